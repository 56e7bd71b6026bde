#include "server/tables/texts.h"
#include "tests/server/asking.h"
#include "tests/support/exchange.h"

#include <numeric>
#include <set>

using namespace server;

namespace {

struct SleuthOperations : Asking {
    // Asks the server to create a detective, and returns the answer. The request is valid unless `variables`
    // make it invalid.
    Record create(Record variables = {}) {
        variables.merge(sleuthPartsIn(database));
        variables.insert({{"sleuthFirstName", "Ann"}, {"sleuthLastName", "Reed"}});
        return ask(guest, "createSleuth", {variables.begin(), variables.end()});
    }
    const std::vector<Record>& section(const char* name) { return tables.sections.at(name); }
    // Looks up a value in the table `name`. Returns "none" if no row fits. For example, this returns the
    // `genderID` of the first row whose `internalName` is "Woman":
    //
    //     look("Gender", "internalName", "Woman", "genderID")
    std::string look(const char* name, const char* key, const std::string& value, const char* wanted) {
        for (const Record& row : section(name))
            if (row.at(key) == value) return row.at(wanted);
        return "none";
    }
};

} // namespace

// All professions give the same number of points, so that none is better than the others. Each has seven
// attributes, because the wheel that shows them has no room for more.
TEST_F(SleuthOperations, EveryProfessionIsEquallyGood) {
    std::map<std::string, std::vector<int>> values, ofTemplates;
    for (const Record& row : section("ProfessionAttribute")) {
        EXPECT_NE(look("Attributes", "attributeID", row.at("attributeID"), "nameID"), "none");
        values[row.at("professionID")].push_back(std::stoi(row.at("startingValue")));
    }
    for (const Record& row : section("TemplateSleuths.SleuthAttributesArray"))
        ofTemplates[row.at("sleuthID")].push_back(std::stoi(row.at("level")));
    EXPECT_EQ(values.size(), section("Professions").size());
    EXPECT_EQ(ofTemplates.size(), section("TemplateSleuths.SleuthArray").size());
    for (const auto& [all, points] : {std::pair(values, 28), {ofTemplates, 31}})
        for (const auto& [id, levels] : all) {
            EXPECT_EQ(levels.size(), 7u);
            EXPECT_EQ(std::accumulate(levels.begin(), levels.end(), 0), points) << id;
            EXPECT_LE(*std::max_element(levels.begin(), levels.end()), 10);
        }
}

// After each choice in the wizard that creates a detective, the next step must have something to offer.
TEST_F(SleuthOperations, EveryGenderHasPortraitsAndATitle) {
    for (const Record& gender : section("Gender")) {
        auto isForThem = [&](const Record& row) { return row.at("genderID") == gender.at("genderID"); };
        EXPECT_GE(std::ranges::count_if(section("Profile"), isForThem), 5);
        EXPECT_GE(std::ranges::count_if(section("Prefix"), isForThem), 1);
    }
    std::multiset<std::string> faces; // the portraits that players can also choose for their own profile
    for (const Record& portrait : section("Profile"))
        if (portrait.at("packID") != "0") faces.insert(portrait.at("graphic"));
    EXPECT_EQ(faces.size(), 20u);
    EXPECT_EQ(std::set(faces.begin(), faces.end()).size(), 20u);
}

TEST_F(SleuthOperations, ATableCanContainItsOwnTranslations) {
    const std::string id = look("Professions", "internalName", "Taxi driver", "nameID");
    EXPECT_EQ(tables.texts("1").at(id), "Taxi driver");
    EXPECT_EQ(tables.texts("2").at(id), "Taxi");
    EXPECT_EQ(tables.texts("no such language").at(id), "Taxi driver");
}

// The table has a "Woman" for each time period, but "Gender.Woman" in a script means only the first one. So
// every detective who is a woman must get the id of the first one.
TEST_F(SleuthOperations, NewDetectivesGetTheSameGenderIdInEveryTimePeriod) {
    std::vector<std::string> women;
    for (const Record& gender : section("Gender"))
        if (gender.at("internalName") == "Woman") women.push_back(gender.at("genderID"));
    ASSERT_EQ(women.size(), 3u);
    const std::string programmer = look("Professions", "internalName", "Programmer", "professionID");
    create({{"genderID", women[2]}, {"professionID", programmer}, {"attributeDataString", "3:5;10:2;"}});
    Record sleuth = database.all("sleuth", guest.userID).at(0);
    EXPECT_EQ(sleuth["genderID"], women[0]);
    EXPECT_EQ(sleuth["professionID"], programmer);
}

TEST_F(SleuthOperations, InvalidDetectivesAndASixthOneAreRefusedWithAReason) {
    const std::pair<std::string, std::string> faults[] = {
        {"sleuthFirstName", ""}, {"sleuthLastName", "   "}, {"sleuthLastName", std::string(21, 'a')},
        {"timeperiodID", "0"},   {"genderID", "0"},         {"professionID", "0"},
        {"profileID", "0"},      {"sleuthPrefix", ""},      {"sleuthPrefix", "999999"}};
    for (const auto& fault : faults) {
        auto answer = create({fault});
        EXPECT_EQ(answer["result"], "0") << fault.first;
        EXPECT_NE(answer["message"], "");
    }
    EXPECT_TRUE(database.all("sleuth", guest.userID).empty());

    for (int i = 0; i < 5; ++i)
        EXPECT_EQ(create({{"sleuthFirstName", "ääääääääääääääääääää"}, {"sleuthPrefix", "0"}})["result"],
                  "1");
    EXPECT_EQ(interfaceTexts("1").at(create()["message"]),
              "You have no room for another sleuth. Delete one first.");
    ask(guest, "deleteCreateSleuth", {{"sleuthID", "1000000"}});
    EXPECT_EQ(create()["result"], "1");
}

// This request sets the attribute "=3" to "5", and the attribute "=4" to "{". The game never sends such a
// request, but another program could. The database stores the attributes as JSON, and must put both values in
// quotes: {"=3":"5","=4":"{"}.
//
// In JSON for the game, the server writes a value without quotes if its name begins with "=", and leaves out
// the "=". The database must not follow this rule: the result would be {"3":5,"4":{}, which isn't valid JSON.
TEST_F(SleuthOperations, AnAttributeIdCannotPutJsonIntoTheDatabase) {
    create({{"attributeDataString", "=3:5;=4:{;"}});
    EXPECT_EQ(ask(guest, "grabAccountSleuth")["result"], "1");
    EXPECT_EQ(database.find("sleuthAttributes", guest.userID, "1000000"), (Record{{"=3", "5"}, {"=4", "{"}}));
}

TEST_F(SleuthOperations, OnlyItsOwnerCanDeleteADetectiveTogetherWithItsPlays) {
    create();
    const std::string id = database.all("sleuth", guest.userID).at(0)["sleuthID"];
    EXPECT_EQ(ask(createGuest(database), "deleteCreateSleuth", {{"sleuthID", id}})["result"], "0");
    EXPECT_EQ(database.all("sleuth", guest.userID).at(0)["active"], "1");
    const std::string play = "7";
    database.save("play", guest.userID, play, {{"caseInstanceID", play}});
    for (const char* member : {"8", "9"}) // two detectives who have played it together
        database.save("savedPlay", guest.userID, member,
                      {{"sleuthInstanceID", member},
                       {"caseInstanceId", play},
                       {"sleuthId", member[0] == '8' ? id : "1"},
                       {"active", "1"}});
    for (int times = 0; times < 2; ++times)
        EXPECT_EQ(ask(guest, "deleteCreateSleuth", {{"sleuthID", id}})["result"], "1");
    EXPECT_EQ(database.all("sleuth", guest.userID).at(0)["active"], "0");
    for (auto& row : database.all("savedPlay", guest.userID)) EXPECT_EQ(row["active"], "0");
}

TEST_F(SleuthOperations, AStoryCanHaveATimePeriodThatNoDetectiveIsFrom) {
    Story story;
    story.timePeriod = "The 1890s";
    story.rating = NOT_RATED;
    const Tables withStory({{story}, {}}, database);
    const Record& time = withStory.sections.at("TimePeriod").back();
    EXPECT_EQ(time.at("active"), "0");
    EXPECT_EQ(withStory.texts("2").at(time.at("nameID")), "The 1890s");
    EXPECT_EQ(withStory.sections.at("Cities").at(0).at("timePeriodID"), time.at("timePeriodId"));
}
