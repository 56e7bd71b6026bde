// One revision of a story, with what the catalogue says about it. A story can have several: the base story,
// which its author works on, and the revisions published from it. Each has an `ID` of its own, which plays
// refer to. All revisions of a story share one `sourceCaseID`, which stands for the whole story in lists,
// rights, carts and gifts.
#pragma once

#include "case/model/hide_flags.h"
#include "core/lifetime.h"
#include "core/user.h"

class Case : public Object, public HideFlags {
public:
    Text ID, sourceCaseID;
    Text revisionNumber = "0"; // number of the revision; "0" for the base story
    bool isPublished = false;
    Text Name, internalName, Description;
    Text Graphic;                               // path of the cover picture
    Text attribution = "", attributionURL = ""; // credit for the cover, and the address it links to
    Text LanguageID;
    Text Cost; // the price; "0.00" if the story is free
    Text CityID;
    Text customSettingName;       // shown instead of the city if `City::isBlankCity` is set
    Text lastPlayed, publishDate; // times as 14 digits, such as "20180825140309"
    Text generalLink;             // complete address of a web page
    // Links to the story's pages on three sites, without the site's own address. Unset ones aren't shown.
    Text amazonInfo, facebookInfo;
    Text goodreadsInfo;

    struct AuthorName {
        Text name, authorID;
    };
    std::vector<AuthorName> authorNameArray;
    std::vector<Ref<User>> authorDataArray; // the same authors in the same order

    // How a play of this story starts.
    Text startingThemeID = "0";
    Text startingLocationID, startingQuestionID;
    // Who can play. "1": only the sleuths that the story provides, or the player's own if it provides none.
    // "0": both.
    Text hasOverrideSleuths;
    bool allowPartySleuths = false; // if the player chooses a party, the story's other sleuths join it
    int numOfPlayerSleuths = 0;     // how many sleuths the player chooses; 0 counts as 1

    // Ids of the script flags that hold the story's score and its calendar. `scoreFlagID` is "0" in a story
    // without a score. The flags for parts of the calendar that the story doesn't use are unset.
    Text scoreFlagID;
    Text yearFlagID, monthFlagID, dayFlagID, hoursFlagID, minutesFlagID, dayOfTheWeekFlagID;
    Text strictDateTimeSetting;           // "0": scripts choose the names of weekdays and months
    bool useDynamicTimeIndicator = false; // the navigation bar shows a clock

    // Returns the id with leading zeros, 12 digits long, so that lists can sort it as a text.
    Text FormattedID() const;
    bool isBaseCase() const;

    static inline OfSession<Registry<Case, Repeated::movedToEnd>> CaseDictionary;
    // The newest revision of each story, by `sourceCaseID`: the one that the store and the library show.
    static inline OfSession<Registry<Case>> latestVersionOfCasesDictionary;
    // Stories that are only announced so far. The two registries above don't have them yet.
    static inline OfSession<Registry<Case>> comingSoonUnpublishedCases;
    static void addCaseToDictionary(const Ref<Case>& revision);

    // A language in which a revision can be played besides its own `LanguageID`.
    struct Language {
        Text caseID, languageID;
    };
    static inline OfSession<std::vector<Language>> OtherLanguages;

    static void clearCollections();
};
