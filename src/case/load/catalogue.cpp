/*
 * Turns the sections of the downloaded catalogue into records in the static collections of the
 * model classes. Tables of columns pair a key of a JSON row with a field, and the readers use them
 * to build records and file them under an id. The table `sections` ties the name of each section
 * to its reader, and `catalogueSections` hands this table to the download calls. The readers
 * return nothing: the rest of the game sees their work only through the collections. Readers that
 * add records one by one first empty the collection, so that nothing of an earlier download stays
 * behind.
 */
#include "case/load/catalogue.h"

#include "case/catalogue/case_library_info.h"
#include "case/catalogue/case_tag.h"
#include "case/catalogue/countries.h"
#include "case/catalogue/ratings_system.h"
#include "case/catalogue/story_certifications.h"
#include "case/load/texts.h"
#include "case/model/case.h"
#include "case/model/case_permissions.h"
#include "case/model/city.h"
#include "commerce/model/shop_tables.h"
#include "core/talvenor_version.h"
#include "core/user_calls.h"
#include "core/utility_functions.h"
#include "sleuths/model/sleuth_calls.h"
#include "sleuths/model/sleuth_instance_calls.h"
#include "sleuths/model/sleuth_tables.h"
#include "social/model/permission.h"
#include "ui/theme/ui_themes.h"

namespace {

// --- stories ---

// Stores a time as 14 digits, so that lists can sort stories by it. A missing time becomes a day in 1980, and
// so counts as very old.
void asListTime(const Json& value, Text& field) { field = UtilityFunctions::convertTimeString(value.text()); }

// Columns that both kinds of stories have. `readCases` uses this table alone for stories that are
// coming soon, and together with `publishedCaseColumns` for stories that can be played. A column
// that is added here is therefore read for both.
constexpr Column<Case> caseColumns[] = {
    {"caseID", &Case::ID},
    {"sourceCaseID", &Case::sourceCaseID},
    {"revisionNumber", &Case::revisionNumber, keepsOnNull},
    {"name", &Case::Name, decoded},
    {"internalName", &Case::internalName, decoded},
    {"description", &Case::Description, decoded},
    {"servergraphicfiles", &Case::Graphic},
    {"cityID", &Case::CityID},
    {"languageID", &Case::LanguageID},
    {"cost", &Case::Cost},
    {"startingLocation", &Case::startingLocationID},
    {"startingquestionid", &Case::startingQuestionID},
    {"overrideplayersleuth", &Case::hasOverrideSleuths},
};

// Columns for stories that can be played, but not for those that are coming soon.
constexpr Column<Case> publishedCaseColumns[] = {
    {"published", &Case::isPublished},
    {"attribution", &Case::attribution, keepsOnNull},
    {"attributionurl", &Case::attributionURL, keepsOnNull},
    {"customName", &Case::customSettingName},
    {"lastlogin", &Case::lastPlayed, asListTime},
    {"publishdate", &Case::publishDate, asListTime},
    {"generalLink", &Case::generalLink},
    {"amazonLink", &Case::amazonInfo},
    {"facebookLink", &Case::facebookInfo},
    {"goodReadsLink", &Case::goodreadsInfo},
    {"defaultThemeID", &Case::startingThemeID},
    {"allowPartySleuths", &Case::allowPartySleuths},
    {"numOfPlayerSleuths", &Case::numOfPlayerSleuths},
    {"scoreFlagID", &Case::scoreFlagID},
    {"yearFlagID", &Case::yearFlagID},
    {"monthFlagID", &Case::monthFlagID},
    {"dayFlagID", &Case::dayFlagID},
    {"hoursFlagID", &Case::hoursFlagID},
    {"minutesFlagID", &Case::minutesFlagID},
    {"dayOfWeekFlagID", &Case::dayOfTheWeekFlagID},
    {"strictDateTimeSetting", &Case::strictDateTimeSetting},
    {"useDynamicTimeIndicator", &Case::useDynamicTimeIndicator},
};

// One row stands for one pair of story and language, so a story with two further languages takes
// two rows with the same `caseID`.
constexpr Column<Case::Language> languageColumns[] = {
    {"caseID", &Case::Language::caseID},
    {"languageID", &Case::Language::languageID},
};

// Chooses the name under which an author appears: first and last name if at least one of them is
// given, else the alias, else the user name. For example, an author without first and last name,
// with the alias "Fox" and the user name "fox12", appears as "Fox".
Text shownName(const User& author) {
    if (!author.FirstName.empty() || !author.LastName.empty())
        return author.FirstName + " " + author.LastName;
    return author.Alias.empty() ? author.Username : author.Alias;
}

// Returns the authors of each story. The keys are the `sourceCaseID`s of the stories. The rows of authors
// have this id in the column "caseID".
std::unordered_map<Text, std::vector<Ref<User>>> authorsOf(const Json& rows) {
    // The first row of a story creates its list, and later rows append to it. A story with two
    // authors thus has two entries, in the order of the rows. A story without rows has no key
    // here.
    std::unordered_map<Text, std::vector<Ref<User>>> authors;
    for (const Json& row : rows) authors[row["caseID"].text()].push_back(otherUserOf(row));
    return authors;
}

// Rebuilds the collections of stories from the three lists of the section: playable stories,
// stories that are coming soon, and further languages. The authors come in a fourth list and are
// joined to the playable stories by `sourceCaseID`.
void readCases(const Json& cases) {
    // This comes before the check below, so that a server without stories also removes the stories
    // of the last download.
    Case::clearCollections();
    if (!cases.isObject()) return; // a server without stories may send a text instead of an object
    // Grouping the authors once lets each story look up its own, instead of going through all rows
    // of authors for each story.
    auto authors = authorsOf(cases["authorNameArray"]);
    for (const Json& row : cases["casesArray"]) {
        // Three tables fill the same record one after the other: the common columns, those of
        // playable stories, and the flags that hide parts of the game.
        auto story = recordOf(row, caseColumns);
        readRow(row, *story, publishedCaseColumns);
        // `HideFlags` has to be named here, because the record is a `Case` while the columns
        // belong to `HideFlags`. The compiler can't find one type that fits both arguments by
        // itself.
        readRow<HideFlags>(row, *story, hideFlagColumns);
        // Copies the list and doesn't move it, because several stories can have the same
        // `sourceCaseID`, and the next one must still find its authors. If a story has no authors,
        // the lookup creates an empty list, so the story gets an empty list too.
        story->authorDataArray = authors[story->sourceCaseID];
        // Pairs each shown name with the user's id, in the same order as `authorDataArray`. Entry
        // 0 of one list belongs to entry 0 of the other.
        for (const auto& author : story->authorDataArray)
            story->authorNameArray.push_back({shownName(*author), author->UserID});
        // The story is added last, when its fields and authors are set, so that the collections
        // never receive a half-filled record.
        Case::addCaseToDictionary(story);
    }
    // These stories get neither authors nor the columns in `publishedCaseColumns`. Code that shows
    // them can't rely on such fields, for example on `publishDate`.
    fill(Case::comingSoonUnpublishedCases, cases["comingSoonArray"], caseColumns, &Case::ID);
    // Each row is read straight into a new element at the end of the list. There is no key, so
    // equal rows would give equal elements.
    for (const Json& row : cases["caseLanguages"])
        readRow(row, Case::OtherLanguages.emplace_back(), languageColumns);
}

constexpr Column<City> cityColumns[] = {
    {"cityID", &City::cityID},
    {"nameID", &City::nameID},
    {"descriptionID", &City::descriptionID},
    {"graphic", &City::graphic},
    {"timePeriodID", &City::TimePeriodID},
    {"isBlankCity", &City::isBlankCity},
};
// Files the cities under `cityID`. Their names and descriptions stay ids of texts here.
void readCities(const Json& rows) { fill(City::CityDictionary, rows, cityColumns, &City::cityID); }

constexpr Column<CaseTag> tagColumns[] = {
    {"tagID", &CaseTag::TagID},
    {"nameID", &CaseTag::NameID},
    {"descriptionID", &CaseTag::DescriptionID},
    {"approved", &CaseTag::Approved},
};
constexpr Column<TaggedCase> taggedCaseColumns[] = {
    {"caseID", &TaggedCase::caseID},
    {"tagID", &TaggedCase::tagID},
};
// Reads the tags, and then which story has which tag. The second list needs its own loop, because
// `fill` takes a single field as the key, and a story can have many tags just as a tag can have
// many stories.
void readTags(const Json& tags) {
    fill(CaseTag::CaseTagDictionary, tags["caseTagArray"], tagColumns, &CaseTag::TagID);
    TaggedCase::taggedCaseDict.clear();
    for (const Json& row : tags["taggedCasesArray"]) {
        auto pair = recordOf(row, taggedCaseColumns);
        // The key joins both ids. Story "12" with tag "7" gives "12;7". Without the separator,
        // story "1" with tag "27" would give the same key, "127". Code that looks up a pair must
        // build the key in the same way and order.
        TaggedCase::taggedCaseDict.add(pair->caseID + ";" + pair->tagID, pair);
    }
}

// --- age ratings ---

constexpr Column<RatingsSystem> systemColumns[] = {
    {"ratingsSystemID", &RatingsSystem::ratingsSystemID},
    {"nameID", &RatingsSystem::nameID},
    {"webLink", &RatingsSystem::webLink},
};
// Files the rating systems under their own id. Categories and descriptors refer to them by
// `ratingsSystemID`.
void readRatingsSystems(const Json& rows) {
    fill(RatingsSystem::ratingsSystemDict, rows, systemColumns, &RatingsSystem::ratingsSystemID);
}

constexpr Column<RatingsCategory> categoryColumns[] = {
    {"ratingsCategoryID", &RatingsCategory::ratingsCategoryID},
    {"ratingsSystemID", &RatingsCategory::ratingsSystemID},
    {"nameID", &RatingsCategory::nameID},
    {"serverGraphicFile", &RatingsCategory::serverGraphicFile},
};
// The key is the id of the category and not that of its system, so the categories of all systems
// share one dictionary. To get those of one system, compare `ratingsSystemID`.
void readRatingsCategories(const Json& rows) {
    fill(RatingsCategory::ratingsCategoryDict, rows, categoryColumns, &RatingsCategory::ratingsCategoryID);
}

constexpr Column<RatingsDescriptor> descriptorColumns[] = {
    {"ratingsDescriptorID", &RatingsDescriptor::ratingsDescriptorID},
    {"ratingsSystemID", &RatingsDescriptor::ratingsSystemID},
    {"nameID", &RatingsDescriptor::nameID},
};
// As with the categories, one dictionary holds the descriptors of all systems, and
// `ratingsSystemID` tells them apart.
void readRatingsDescriptors(const Json& rows) {
    fill(RatingsDescriptor::ratingsDescriptorDict, rows, descriptorColumns,
         &RatingsDescriptor::ratingsDescriptorID);
}

constexpr Column<StoryCertifications> certificationColumns[] = {
    {"storyCertificationID", &StoryCertifications::storyCertificationID},
    {"caseID", &StoryCertifications::caseID},
    {"currentRating", &StoryCertifications::currentRating},
};
// Hands the records to `setStoryCertification` instead of using `fill`, and therefore empties the
// dictionary itself.
void readCertifications(const Json& rows) {
    StoryCertifications::storyCertificationDict.clear();
    for (const Json& row : rows)
        StoryCertifications::setStoryCertification(recordOf(row, certificationColumns));
}

// Fills a collection with two levels: the outer key is the id of a certification, the inner key is
// the field `target` of the link. For example, the rows (5, 1) and (5, 2) give one outer entry "5"
// with the two links "1" and "2". `T` needs a field `storyCertificationID`, and `columns` must
// read both this field and `target`, since the keys are taken from the finished record.
template <class T, size_t count>
void fillLinks(std::unordered_map<Text, Registry<T>>& links, const Json& rows,
               const Column<T> (&columns)[count], Text T::*target) {
    // Emptying the outer level also drops the inner registries, so a certification that has lost
    // all its links has no entry afterwards.
    links.clear();
    for (const Json& row : rows) {
        auto link = recordOf(row, columns);
        // The first link of a certification creates its inner registry. A certification without
        // links gets none, so look it up with `find` or be ready for a missing entry.
        links[link->storyCertificationID].add((*link).*target, link);
    }
}

constexpr Column<StoryCertificationRating> ratingColumns[] = {
    {"storyCertificationID", &StoryCertificationRating::storyCertificationID},
    {"ratingCategoryID", &StoryCertificationRating::ratingCategoryID},
};
// The inner key is the id of the rating category that the certification has been given.
void readCertificationRatings(const Json& rows) {
    fillLinks(StoryCertificationRating::storyCertificationRatingDict, rows, ratingColumns,
              &StoryCertificationRating::ratingCategoryID);
}

constexpr Column<StoryCertificationDescriptor> certificationDescriptorColumns[] = {
    {"storyCertificationID", &StoryCertificationDescriptor::storyCertificationID},
    {"ratingsDescriptorID", &StoryCertificationDescriptor::ratingsDescriptorID},
};
// The same two levels as for the ratings, but with the id of the descriptor as the inner key.
void readCertificationDescriptors(const Json& rows) {
    fillLinks(StoryCertificationDescriptor::storyCertificationDescriptorDict, rows,
              certificationDescriptorColumns, &StoryCertificationDescriptor::ratingsDescriptorID);
}

// --- this client, and where its users live ---

constexpr Column<TalvenorVersion> versionColumns[] = {
    {"talvenorversionid", &TalvenorVersion::VersionID},
    {"year", &TalvenorVersion::Year},
    {"month", &TalvenorVersion::Month},
    {"date", &TalvenorVersion::Date},
    {"major", &TalvenorVersion::Major},
    {"minor", &TalvenorVersion::Minor},
    {"maintenance", &TalvenorVersion::Maintenance},
    {"build", &TalvenorVersion::Build},
};
// Files the versions under their id. The parts of the version number stay separate fields, so a
// comparison has to go through them one by one.
void readVersions(const Json& rows) {
    fill(TalvenorVersion::VersionDictionary, rows, versionColumns, &TalvenorVersion::VersionID);
}

constexpr Column<Countries> countryColumns[] = {
    {"countryID", &Countries::CountryID},
    {"nameID", &Countries::NameID},
};
constexpr Column<Provinces> provinceColumns[] = {
    {"provinceID", &Provinces::ProvinceID},
    {"nameID", &Provinces::NameID},
    {"countryID", &Provinces::CountryID},
};
// Both lists come in one section, but fill separate dictionaries. A province names its country
// only by `countryID`.
void readCountries(const Json& places) {
    fill(Countries::CountryDictionary, places["CountryArray"], countryColumns, &Countries::CountryID);
    fill(Provinces::ProvinceDictionary, places["ProvinceArray"], provinceColumns, &Provinces::ProvinceID);
}

// --- what belongs to the user ---

constexpr Column<PermissionLevels> levelColumns[] = {
    {"permissionLevelID", &PermissionLevels::PermissionLevelID},
    {"name", &PermissionLevels::Name},
    {"description", &PermissionLevels::Description},
    {"graphic", &PermissionLevels::Graphic},
    {"order", &PermissionLevels::Order},
};
// The key is the id of the level and not its rank, which is in the field `Order`.
void readPermissionLevels(const Json& rows) {
    fill(PermissionLevels::PermissionLevelsDictionary, rows, levelColumns,
         &PermissionLevels::PermissionLevelID);
}

// One row is one right: the kind of thing, the id of the thing, and the level that the user has
// for it. An id alone isn't enough to find a right, because it has to be read together with
// `DataType`.
constexpr Column<CasePermissions> permissionColumns[] = {
    {"setDataType", &CasePermissions::DataType},
    {"setDataID", &CasePermissions::dataID},
    {"setPermissionLevelID", &CasePermissions::permissionLevelID},
};
// Reads the user's rights. Unlike the other sections of the catalogue, the rights are sent as a text that
// contains JSON.
void readPermissions(const Json& text) { readCasePermissions(Json::parse(text.text())); }

constexpr Column<CaseLibraryInfo> playColumns[] = {
    {"caseInstanceID", &CaseLibraryInfo::caseInstanceID},
    {"caseID", &CaseLibraryInfo::caseID},
    {"caseResultID", &CaseLibraryInfo::caseResultID},
};
// The key is the id of the play and not that of the story, so several plays of the same story each
// keep their own record.
void readPlays(const Json& plays) {
    fill(CaseLibraryInfo::libraryInfoDict, plays["CaseLibraryInfo"], playColumns,
         &CaseLibraryInfo::caseInstanceID);
}

// The time periods must stay the first entry: when the hub is loaded again,
// `SvrStoreDataGrab::sections` leaves out exactly one entry from the start. With another section
// in this place, that section would be skipped instead. The names are the keys of the document, so
// keep their spelling as it is. Before you move an entry, check whether its reader uses records of
// an earlier section.
constexpr DocumentSection sections[] = {
    {"TimePeriod", TextIDs::TimePeriodsLoading, readTimePeriods},
    {"Cases", TextIDs::CasesLoading, readCases},
    {"Cities", TextIDs::CitiesLoading, readCities},
    {"Gender", TextIDs::GendersLoading, readGenders},
    {"Professions", TextIDs::ProfessionsLoading, readProfessions},
    {"Attributes", TextIDs::AttributesLoading, readAttributes},
    {"ProfessionAttribute", TextIDs::ProfessionAttributesLoading, readProfessionAttributes},
    {"Profile", TextIDs::ProfilesLoading, readPortraits},
    {"PortraitPack", TextIDs::PortraitPacksLoading, readPortraitPacks},
    {"UserPortraitPack", TextIDs::UserProfilePacksLoading, readOwnedPortraitPacks},
    {"Prefix", TextIDs::PrefixesLoading, readSleuthPrefixes},
    {"PermissionLevels", TextIDs::PermissionLevelsLoading, readPermissionLevels},
    {"RatingsSystems", TextIDs::RatingsLevelsLoading, readRatingsSystems},
    {"RatingsCategories", SAME_TEXT, readRatingsCategories},
    {"RatingsDescriptors", SAME_TEXT, readRatingsDescriptors},
    {"StoryCertifications", SAME_TEXT, readCertifications},
    {"StoryCertificationRatings", SAME_TEXT, readCertificationRatings},
    {"StoryCertificationDescriptors", SAME_TEXT, readCertificationDescriptors},
    {"TalvenorLiveVerion", SAME_TEXT, readVersions},
    {"CaseTags", TextIDs::CaseTagsLoading, readTags},
    {"CountriesProvinces", TextIDs::LoadingCountriesProvinces, readCountries},
    {"Sleuth", TextIDs::SleuthDataLoading, readSleuths},
    {"TemplateSleuths", TextIDs::SleuthTemplateDataLoading, readTemplateSleuths},
    {"SleuthCaseHistory", TextIDs::SleuthCaseHistoryLoading, readSleuthHistory},
    {"CasePermissions", TextIDs::CasePermissionsLoading, readPermissions},
    {"SleuthInstances", TextIDs::SleuthInstanceDataLoading, readSleuthInstances},
    {"GameCurrency", TextIDs::GameCurrenciesLoading, readKeyPacks},
    {"SubscriptionTypes", TextIDs::SubscriptionsLoading, readPlans},
    {"CaseLibraryInfo", TextIDs::LoadingCaseLibraryInfo, readPlays},
    {"Carts", TextIDs::LoadingShoppingCarts, readCarts},
    {"CartItems", TextIDs::LoadingShoppingCarts, readCartItems},
    {"Wishlists", TextIDs::LoadingShoppingCarts, readWishes},
    {"Tips", TextIDs::LoadingShoppingCarts, readTips},
    {"Gifts", TextIDs::LoadingShoppingCarts, readGifts},
    {"DefaultThemeData", SAME_TEXT, UIThemes::loadDefaultThemes},
};

} // namespace

// `constinit` makes the compiler set the span before any code runs, so static objects in other
// files can use it at any time. The span doesn't own the table, but the table lives as long as the
// program. The header's `extern` declaration makes the constant visible outside this file.
constinit const std::span<const DocumentSection> catalogueSections = sections;

// Stands outside the unnamed namespace because `SvrCasePermissionsInit` calls it, too. It replaces
// all rights, so an empty list leaves the user with none. That call therefore first makes sure
// that it really has a list.
void readCasePermissions(const Json& rows) {
    CasePermissions::CasePermissionsArray.clear();
    for (const Json& row : rows)
        CasePermissions::CasePermissionsArray.push_back(recordOf(row, permissionColumns));
}
