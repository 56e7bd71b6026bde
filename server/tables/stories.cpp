// The catalogue's lists of stories, authors, cities, tags and age ratings, and of the tips that players can
// give to authors. The game downloads the catalogue for the hub.
#include "server/accounts.h"
#include "server/clock.h"
#include "server/tables/tables.h"

#include <algorithm>

namespace server {

namespace {

// The id of the system of age ratings that the game prefers. This server has no other system.
constexpr const char* RATINGS_SYSTEM = "7";

std::string cityOf(Tables& tables, const Story& story) {
    return tables.idOf("city", story.timePeriod + "/" + story.city);
}

// Returns when the server first found this story in the spotlight. If that is now, also stores the time.
// Returns no date for other stories, because the store lists stories with a date first. Below them, it lists
// the others by their ids, the newest first.
std::string publishDateOf(Tables& tables, const Story& story) {
    if (std::ranges::find(story.tags, "spotlight") == story.tags.end()) return "";
    if (auto known = tables.database.find("published", story.folder)) return known->at("time");
    std::string time = timeNow();
    tables.database.save("published", story.folder, "", {{"time", time}});
    return time;
}

std::string priceOf(const Story& story) {
    char text[32];
    snprintf(text, sizeof text, "%.2f", story.price);
    return text;
}

// Returns the ids of the author's version of a story, and of the published version if there is one.
std::vector<std::string> revisionsOf(const Story& story) {
    if (story.revisionID.empty()) return {story.id};
    return {story.id, story.revisionID};
}

Rows cases(Tables& tables) {
    Rows rows;
    for (const Story& story : tables.stories.stories)
        for (const std::string& id : revisionsOf(story)) {
            Record& row = rows.emplace_back(story.settings);
            row.insert({{"caseID", id},
                        {"sourceCaseID", story.id},
                        {"revisionNumber", id == story.id ? "0" : "1"},
                        {"published", "1"},
                        {"publishdate", publishDateOf(tables, story)},
                        {"name", story.title},
                        {"internalName", story.folder},
                        {"description", story.description},
                        {"servergraphicfiles", story.cover},
                        {"cityID", cityOf(tables, story)},
                        {"languageID", story.languageID},
                        {"cost", priceOf(story)},
                        {"contentRating", story.rating}});
        }
    return rows;
}

Rows caseLanguages(Tables& tables) {
    Rows rows;
    for (const Story& story : tables.stories.stories)
        for (const std::string& languageID : story.otherLanguageIDs)
            rows.push_back({{"caseID", story.playedID()}, {"languageID", languageID}});
    return rows;
}

Rows authors(Tables& tables) {
    Rows rows;
    for (const Story& story : tables.stories.stories)
        for (const std::string& name : story.authors)
            rows.push_back({{"caseID", story.id},
                            {"userID", findOrCreateAuthor(tables.database, name)},
                            {"userName", name},
                            {"aliasName", ""},
                            {"firstName", ""},
                            {"lastName", ""},
                            {"initials", ""},
                            {"email", ""},
                            {"dateOfBirth", ""},
                            {"cityID", "0"},
                            {"countryID", "0"},
                            {"stateProvinceID", "0"}});
    return rows;
}

Rows cities(Tables& tables) {
    // Collect the cities by their ids, so that stories in the same city and time period share one row.
    std::map<std::string, Record> cities;
    for (const Story& story : tables.stories.stories)
        cities[cityOf(tables, story)] = {{"cityID", cityOf(tables, story)},
                                         {"nameID", tables.textOf(story.city)},
                                         {"descriptionID", "0"},
                                         {"graphic", "/assets/system/none.png"},
                                         {"isBlankCity", "0"},
                                         {"timePeriodID", tables.idOf("time period", story.timePeriod)}};
    Rows rows;
    for (const auto& [id, city] : cities) rows.push_back(city);
    return rows;
}

Rows caseTags(Tables& tables) {
    Rows rows;
    for (const Choice& tag : tags)
        rows.push_back({{"tagID", tag.id},
                        {"nameID", tables.textOf(tag.shown)},
                        {"descriptionID", "0"},
                        {"approved", "1"}});
    return rows;
}

Rows taggedCases(Tables& tables) {
    Rows rows;
    for (const Story& story : tables.stories.stories)
        for (const std::string& tag : story.tags)
            rows.push_back({{"caseID", story.id}, {"tagID", choiceNamed(tags, tag).id}});
    return rows;
}

Rows ratingsSystems(Tables& tables) {
    return {{{"ratingsSystemID", RATINGS_SYSTEM},
             {"internalName", "Dellbrine"},
             {"nameID", tables.textOf("Dellbrine")},
             {"webLink", ""}}};
}

Rows ratingsCategories(Tables& tables) {
    Rows rows;
    for (const Choice& rating : ratings) {
        std::string fileName = rating.word;
        std::replace(fileName.begin(), fileName.end(), ' ', '-');
        rows.push_back({{"ratingsCategoryID", rating.id},
                        {"ratingsSystemID", RATINGS_SYSTEM},
                        {"internalName", rating.word},
                        {"nameID", tables.textOf(rating.shown)},
                        {"graphicID", "0"},
                        {"serverGraphicFile", "/assets/ratings/" + fileName + ".png"}});
    }
    return rows;
}

Rows ratingsDescriptors(Tables& tables) {
    Rows rows;
    for (const Choice& warning : warnings)
        rows.push_back({{"ratingsDescriptorID", warning.id},
                        {"ratingsSystemID", RATINGS_SYSTEM},
                        {"internalName", warning.word},
                        {"nameID", tables.textOf(warning.shown)}});
    return rows;
}

// A story has at most one age certificate, so the certificate can have the same id as the story.
Rows certifications(Tables& tables) {
    Rows rows;
    for (const Story& story : tables.stories.stories)
        if (story.rating != NOT_RATED)
            rows.push_back({{"storyCertificationID", story.id},
                            {"caseID", story.id},
                            {"currentRating", "1"},
                            {"submitted", "1"},
                            {"dateSubmitted", ""},
                            {"iarcCertificateID", ""},
                            {"contactEmail", ""}});
    return rows;
}

Rows certificationRatings(Tables& tables) {
    Rows rows;
    for (const Story& story : tables.stories.stories)
        rows.push_back({{"storyCertificationID", story.id},
                        {"ratingCategoryID", choiceNamed(ratings, story.rating).id}});
    return rows;
}

Rows certificationDescriptors(Tables& tables) {
    Rows rows;
    for (const Story& story : tables.stories.stories)
        for (const std::string& warning : story.warnings)
            rows.push_back({{"storyCertificationID", story.id},
                            {"ratingsDescriptorID", choiceNamed(warnings, warning).id}});
    return rows;
}

// Returns the newest version of the game. These numbers must always be the same as those of `currentVersion`
// in core/talvenor_version.h. With a later date, the game would offer players an update that doesn't exist.
Rows liveVersions(Tables&) {
    return {{{"talvenorversionid", "1"},
             {"year", "2019"},
             {"month", "3"},
             {"date", "7"},
             {"major", "2"},
             {"minor", "4"},
             {"maintenance", "1"},
             {"build", "0"}}};
}

Rows tips(Tables& tables) {
    Rows rows;
    for (const std::string dollars : {"1", "2", "5", "10"})
        rows.push_back({{"authorTipID", dollars},
                        {"nameID", tables.textOf("$" + dollars)},
                        {"price", dollars + ".00"},
                        {"active", "1"}});
    return rows;
}

Rows none(Tables&) { return {}; }

constexpr Table tables[] = {
    {"Cases.casesArray", cases},
    {"Cases.authorNameArray", authors},
    {"Cases.comingSoonArray", none},
    {"Cases.caseLanguages", caseLanguages},
    {"Cities", cities},
    {"CaseTags.caseTagArray", caseTags},
    {"CaseTags.taggedCasesArray", taggedCases},
    {"RatingsSystems", ratingsSystems},
    {"RatingsCategories", ratingsCategories},
    {"RatingsDescriptors", ratingsDescriptors},
    {"StoryCertifications", certifications},
    {"StoryCertificationRatings", certificationRatings},
    {"StoryCertificationDescriptors", certificationDescriptors},
    {"TalvenorLiveVerion", liveVersions},

    {"PermissionLevels", none}, // users can't offer each other rights, such as to translate a story
    {"GameCurrency", none},     // this server doesn't sell keys, the store's currency
    {"SubscriptionTypes", none},
    {"Tips", tips},
};

} // namespace

constinit const std::span<const Table> storyTables = tables;

} // namespace server
