// One revision of a story, as the catalogue tells of it. All revisions of a story share its `sourceCaseID`,
// which stands for the story in lists, rights, carts and gifts; plays name the revision by its own `ID`.
#pragma once

#include "case/model/hide_flags.h"
#include "core/lifetime.h"
#include "core/user.h"

class Case : public Object, public HideFlags {
public:
    Text ID, sourceCaseID;
    Text revisionNumber = "0"; // of the base story; the case page writes that in words
    bool isPublished = false;
    Text Name, internalName, Description;
    Text Graphic;                               // the cover
    Text attribution = "", attributionURL = ""; // and whom to thank for it
    Text LanguageID;
    Text Cost; // "0.00" for a free one
    Text CityID;
    Text customSettingName;        // in place of a blank city's name
    Text lastPlayed, publishDate;  // 14 digits
    Text generalLink;              // a whole address
    Text amazonInfo, facebookInfo; // what follows the site's own address; unset: no link
    Text goodreadsInfo;

    struct AuthorName {
        Text name, authorID;
    };
    std::vector<AuthorName> authorNameArray;
    std::vector<Ref<User>> authorDataArray; // the same, in the same order

    // How a play of it starts.
    Text startingThemeID = "0";
    Text startingLocationID, startingQuestionID;
    Text hasOverrideSleuths;        // "1": only the story's own sleuths, "0": the player's, too
    bool allowPartySleuths = false; // the story's own sleuths join those that the player chose
    int numOfPlayerSleuths = 0;     // that the player chooses

    // The script flags that hold its score and its calendar; "0" for a part that it doesn't have.
    Text scoreFlagID;
    Text yearFlagID, monthFlagID, dayFlagID, hoursFlagID, minutesFlagID, dayOfTheWeekFlagID;
    Text strictDateTimeSetting;           // "0": scripts name the days and months
    bool useDynamicTimeIndicator = false; // shows a clock face

    // The id in 12 digits, so that lists can sort by it as by a text.
    Text FormattedID() const;
    bool isBaseCase() const;

    static inline OfSession<Registry<Case, Repeated::movedToEnd>> CaseDictionary;
    // By `sourceCaseID`: the revision on offer, which has the highest number.
    static inline OfSession<Registry<Case>> latestVersionOfCasesDictionary;
    // Announced, and not among the others yet.
    static inline OfSession<Registry<Case>> comingSoonUnpublishedCases;
    static void addCaseToDictionary(const Ref<Case>& revision);

    // What else a revision can be played in.
    struct Language {
        Text caseID, languageID;
    };
    static inline OfSession<std::vector<Language>> OtherLanguages;

    static void clearCollections();
};
