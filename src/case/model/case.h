// One revision of a story, as the catalogue describes it. The revisions of a story are the base story, which
// its author works on, and those that were published from it.
//
// Plays refer to the `ID` of a revision. All revisions of a story share one `sourceCaseID`, which stands for
// the whole story, for example in rights, carts and gifts.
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
    // Web pages about the story. If one of these fields is unset, the game shows no link to that page.
    Text generalLink; // complete address of a page about the story, such as "https://example.com/bells"
    // Only the ends of addresses: the game adds the beginning.
    Text amazonInfo, facebookInfo;
    Text goodreadsInfo;

    struct AuthorName {
        Text name, authorID;
    };
    std::vector<AuthorName> authorNameArray;
    std::vector<Ref<User>> authorDataArray; // the authors in `authorNameArray`, in the same order

    // How a play of this story starts.
    Text startingThemeID = "0";
    Text startingLocationID, startingQuestionID;
    // Which sleuths the player can choose from. "1": only the sleuths that the story provides, or the
    // player's own if the story provides none. "0": both kinds.
    Text hasOverrideSleuths;
    // Whether all other sleuths of the story join the sleuths that the player chooses. Only counts if the
    // player chooses two or more.
    bool allowPartySleuths = false;
    int numOfPlayerSleuths = 0; // how many sleuths the player chooses; 0 counts as 1

    // Ids of the script flags (numbers that scripts can change) that hold the story's score and its calendar.
    Text scoreFlagID; // "0" in a story without a score
    // Each is unset if the story doesn't use that part of the calendar.
    Text yearFlagID, monthFlagID, dayFlagID, hoursFlagID, minutesFlagID, dayOfTheWeekFlagID;
    Text strictDateTimeSetting;           // "0": the story's scripts set the names of weekdays and months
    bool useDynamicTimeIndicator = false; // the navigation bar shows a clock

    // Returns the id with leading zeros, 12 digits long, so that lists can sort it as a text.
    Text FormattedID() const;
    bool isBaseCase() const;

    static inline OfSession<Registry<Case, Repeated::movedToEnd>> CaseDictionary;
    // The newest revision of each story, by `sourceCaseID`: the one that the store and the library show.
    static inline OfSession<Registry<Case>> latestVersionOfCasesDictionary;
    // Stories that are announced, but can't be played yet. They are neither in `CaseDictionary` nor in
    // `latestVersionOfCasesDictionary`.
    static inline OfSession<Registry<Case>> comingSoonUnpublishedCases;
    static void addCaseToDictionary(const Ref<Case>& revision);

    // Another language in which a Case can be played, besides its `LanguageID`. `caseID` is the Case's `ID`.
    struct Language {
        Text caseID, languageID;
    };
    static inline OfSession<std::vector<Language>> OtherLanguages;

    static void clearCollections();
};
