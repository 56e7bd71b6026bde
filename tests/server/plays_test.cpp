// Tests the server's calls about plays, mostly which requests it refuses. Saving a play is tested together
// with the game, in tests/case/saving_test.cpp.
#include "server/accounts.h"
#include "server/calls/careers.h"
#include "server/calls/play/play.h"
#include "server/calls/reasons.h"
#include "server/rights.h"
#include "tests/platform/folder.h"
#include "tests/support/exchange.h"
#include "tests/support/project.h"

#include <fstream>
#include <rapidjson/document.h>

using namespace server;
namespace fs = std::filesystem;

namespace {

// Two stories here have the same people and things, because for-sale starts as a copy of
// two-on-the-stairs. Opening its story.lua for writing empties the copied file, so the new text
// with the price replaces the old one. The stream is a temporary object that is closed at the end
// of its statement, so the file is complete before readStories reads it.
Stories storiesIn(const std::string& folder, Database& database) {
    fs::copy(inProject("/tests/stories"), folder, fs::copy_options::recursive);
    fs::copy(inProject("/tests/stories/two-on-the-stairs"), folder + "/for-sale",
             fs::copy_options::recursive);
    std::ofstream(folder + "/for-sale/story.lua")
        << R"(return { title = "For Sale", authors = { "Dellbrine" },
        timePeriod = "The 1950s", city = "Lindhaven", description = "It costs.", cover = "cover.svg", rating = "kids", price = 2.99 })";
    return readStories(folder, database);
}

// A user with two plays of the same story, which have the ids 1 and 2. Each play has one sleuth, whose row
// has the same id as the play. Play 1 also has a chapter and a note.
struct Plays : testing::Test {
    // The members below are ready before this body runs, so it can already send requests. The
    // server numbers the plays in the order of the CreateCaseInstance requests, and
    // CreateGameInstance then has to name the right one. The last two requests keep the values of
    // their examples, which name play 1.
    Plays() {
        for (const char* play : {"1", "2"}) {
            send("CreateCaseInstance");
            send("CreateGameInstance", {{"caseInstanceID", play}});
        }
        send("CreateChapterInstance");
        send("UserCreateNewNote");
    }
    // Sends the request of an example from tests/calls/, and returns the answer. `changes` has other values
    // for some of the request's variables. Names that the request doesn't have are ignored.
    Record send(const std::string& example, Record changes = {}) {
        const Exchange exchange(example);
        FormVariables variables = requestOf(exchange, tables.stories);
        for (auto& [name, value] : variables)
            if (changes.contains(name)) value = changes[name];
        // These two come after the loop, so `changes` can't set them. A test that wants to send as
        // somebody else points `sender` at that user.
        variables.insert(variables.end(), {{"userID", sender->userID}, {"accessToken", sender->accessToken}});
        FormVariables answer = answerTo({database, tables, "", exchange.script, variables}, allOperations());
        // As a Record, the answer gives an empty string for a name that it doesn't have. An answer
        // that is one whole document has it under the empty name.
        return {answer.begin(), answer.end()};
    }
    // Returns whether the server refuses this request and changes nothing. An internal error of the server
    // doesn't count as a refusal.
    bool isRefused(const std::string& example, const Record& changes = {}) {
        // The request is really carried out. If it isn't refused, its effects stay in the database
        // and the lines after it in the test see them, so the order of such checks matters.
        const auto before = allKept();
        Record answer = send(example, changes);
        return answer["result"] == "0" && answer["message"] != server::reason::SERVER_FAILED &&
               allKept() == before;
    }
    // Reads the rows of all users, so that a change to somebody else's rows is noticed too.
    // isRefused compares only what is listed here. A test about another kind of row must look at
    // that row itself.
    std::vector<Rows> allKept() {
        std::vector<Rows> kept = {database.all("play"), database.all("savedPlay"),
                                  database.all("lastPlayed")};
        for (const char* kind : ALL_OF_A_PLAY) kept.push_back(database.all(kind));
        return kept;
    }
    // Names the examples that must work on a play while it exists and must be refused for
    // strangers and after its deletion. SvrGameInstanceDelete can't be among them, because
    // deleting a play a second time succeeds. The tests send it separately.
    static std::vector<std::string> callsAboutAPlay() {
        auto names = exchangeNames("saves");
        std::erase(names, "SvrCaseRewardsInit");
        names.insert(names.end(),
                     {"CreateGameInstance", "SvrCaseInstanceUpdate", "SvrCaseInstanceButtonHideUpdate",
                      "SvrCaseIntroductionUpdate", "SvrSleuthInstanceCaseEnd", "SvrSleuthInstanceUpdate",
                      "UserGameLastPlayedUpdate"});
        return names;
    }

    // The order of these members matters, because they are made from top to bottom: the database
    // file lies in the folder, the tables need the stories and the database, and the users are
    // rows of that database.
    Folder folder;
    Database database{folder.path + "server.db"};
    const Tables tables{storiesIn(folder.path + "stories", database), database};
    const NewUser user = createGuest(database), other = createGuest(database);
    const NewUser* sender = &user;
};

} // namespace

TEST_F(Plays, UsersCannotChangeOrDeleteThePlaysOfOthers) {
    // The examples still name play 1, which belongs to `user`. Only the sender is different, so
    // the refusal must come from the check of the owner.
    sender = &other;
    for (const std::string& name : callsAboutAPlay()) EXPECT_TRUE(isRefused(name)) << name;
    EXPECT_TRUE(isRefused("SvrGameInstanceDelete"));
}

TEST_F(Plays, ThingsOfOtherPlaysAndStoriesAndInvalidValuesAreRefused) {
    // This id exists, but in another story than that of the plays. A server that checked only
    // whether the id is known would accept it.
    const std::string foreign = database.idOf("two-on-the-stairs", "person", "Mrs Pike");
    for (const std::string& name : callsAboutAPlay())
        for (const auto& [variable, value, isExample] : Exchange(name).request) {
            // Picks the variables that hold the id of a thing in the story, judging by the
            // example's value: four characters that begin with "90". "9012" would count, but "90"
            // or "19" wouldn't. The caseID and the names that begin with "current" or "found" are
            // left out.
            const bool namesTheThing = value.size() == 4 && value.starts_with("90") && variable != "caseID" &&
                                       !variable.starts_with("current") && !variable.starts_with("found");
            if (namesTheThing) {
                EXPECT_TRUE(isRefused(name, {{variable, foreign}})) << name << " " << variable;
            }
            // Sleuth row 1 and the chapter belong to play 1. Both plays have the same owner, so
            // with play 2 in the request only the mismatch between the ids can be the reason for
            // the refusal.
            if (variable == "sleuthInstanceID" || variable == "caseInstanceChapterID") {
                EXPECT_TRUE(isRefused(name, {{"caseInstanceID", "2"}})) << name;
            }
        }
    // Here the play and the sleuth fit together, but the fixture has made a note only in play 1,
    // so play 2 has none to change.
    EXPECT_TRUE(isRefused("UserNotesUpdate", {{"caseInstanceID", "2"}, {"sleuthInstanceID", "2"}}));
    EXPECT_TRUE(isRefused("UserEntityUnlock", {{"entityType", "19"}}));
    // The longest text that is allowed has 65536 characters. The two lines test both sides of this
    // limit.
    EXPECT_TRUE(isRefused("UserNotesUpdate", {{"playerText", std::string(65537, 'x')}}));
    EXPECT_FALSE(isRefused("UserNotesUpdate", {{"playerText", std::string(65536, 'x')}}));
    EXPECT_TRUE(isRefused("UserCaseInstanceStatesUpdate", {{"entitytype", "99"}}));
    // 2147483648 is one more than the largest signed number of 32 bits. The other values are
    // empty, a fraction and a word. None of them may be rounded or read as 0.
    for (const char* value : {"", "1.5", "2147483648", "ten"})
        EXPECT_TRUE(isRefused("UserScriptFlagInstanceUpdate", {{"newFlagValue", value}})) << value;
    EXPECT_FALSE(isRefused("UserScriptFlagInstanceUpdate", {{"newFlagValue", "-2147483648"}}))
        << "any whole number of 32 bits is allowed";
    // A result of "0" is valid. It ends the play like another result, and the call for the rewards
    // then answers with an empty list instead of an error.
    EXPECT_FALSE(isRefused("SvrSleuthInstanceCaseEnd", {{"caseResultID", "0"}}));
    EXPECT_EQ(send("SvrCaseRewardsInit", {{"caseResultID", "0"}})["rewardArray"], "[]");
}

TEST_F(Plays, AUserGetsEachFurnishingOnlyOnceAndOnlyIfAStoryGivesIt) {
    EXPECT_TRUE(isRefused("CreateSleuthFurnishing", {{"furnishingID", "999999"}}));
    // The first user asks twice. The second request must succeed as well, but add no row, which
    // leaves one row for this user and two in the whole table.
    for (const NewUser* winner : {&user, &user, &other}) {
        sender = winner;
        EXPECT_EQ(send("CreateSleuthFurnishing")["result"], "1");
    }
    EXPECT_EQ(database.all("furnishing", user.userID).size(), 1u);
    EXPECT_EQ(database.all("furnishing").size(), 2u);
}

TEST_F(Plays, AFurnishingIsPlacedOnlyByItsOwnerAndOnlyWithValidNumbers) {
    for (int times = 0; times < 2; ++times) send("CreateSleuthFurnishing");
    ASSERT_EQ(database.all("placement").size(), 1u);
    // Some of these would pass a careless check: "NaN" and "inf" are accepted by the usual parsing
    // functions, "1e999" is too large for a double, and "2 left" begins with a number.
    for (const char* noNumber : {"", "NaN", "inf", "1e999", "2 left"})
        EXPECT_TRUE(isRefused("UserSleuthFurnishingUpdate", {{"scale", noNumber}})) << noNumber;
    sender = &other;
    EXPECT_TRUE(isRefused("UserSleuthFurnishingUpdate", {}));
    // The placement is compared directly, to show that the stranger's request hasn't moved it. The
    // owner then sends the same request, and the example's position arrives.
    EXPECT_EQ(database.all("placement").at(0)["slotid"], "0");
    sender = &user;
    send("UserSleuthFurnishingUpdate");
    EXPECT_EQ(database.all("placement").at(0)["x"], "120.5");
}

TEST_F(Plays, AStoryWithAPriceCanBePlayedOnlyByUsersWhoHaveIt) {
    // The tests reach stories by their index. The assertion stops this one if another folder comes
    // first, because all ids below would then belong to the wrong story.
    const Story& forSale = tables.stories.stories.at(0);
    ASSERT_EQ(forSale.folder, "for-sale");
    const std::string sleuth = database.idOf("for-sale", "sleuth", "Ida Brandt");
    EXPECT_TRUE(isRefused("CreateCaseInstance", {{"caseID", "999999"}}));
    EXPECT_TRUE(isRefused("CreateCaseInstance", {{"caseID", forSale.revisionID}, {"sleuthID", sleuth}}));
    // Rights are kept under the story's id, while the request that succeeds below names its
    // revisionID.
    giveStory(database, other.userID, forSale.id);
    EXPECT_TRUE(isRefused("CreateCaseInstance", {{"caseID", forSale.id}, {"sleuthID", sleuth}}));
    giveStory(database, user.userID, forSale.id);
    // The fixture has used the ids 1 and 2, and the refused requests have used up none, so this
    // play gets 3. Its rows don't exist yet after this request alone.
    EXPECT_EQ(
        send("CreateCaseInstance", {{"caseID", forSale.revisionID}, {"sleuthID", sleuth}})["caseInstanceID"],
        "3");
    for (const char* kind : ALL_OF_A_PLAY) EXPECT_TRUE(database.all(kind, "3").empty());

    // Take the story away again, as if it had been free when the play began, and got its price later.
    database.remove("right", user.userID, forSale.id);
    // The id is searched together with its quotes, so that "1" isn't found inside "12". The answer
    // is for whoever `sender` points to at the moment of the call.
    auto isOwned = [&] {
        const std::string rights = send("SvrCasePermissionsInit")["permissionsArray"];
        return rights.find('"' + forSale.id + '"') != rights.npos;
    };
    // Having begun play 3 is enough to keep the story without the right. The other user has no
    // play of it, so for them it is gone together with the right.
    EXPECT_TRUE(isOwned());
    EXPECT_FALSE(isRefused("CreateCaseInstance", {{"caseID", forSale.revisionID}, {"sleuthID", sleuth}}));
    sender = &other;
    database.remove("right", other.userID, forSale.id);
    EXPECT_FALSE(isOwned());
    sender = &user;

    const std::string document = send("SvrCaseDataGrab", {{"caseID", forSale.revisionID}})[""];
    EXPECT_TRUE(document.find("Ada Quill") != document.npos && document.find("Mrs Pike") == document.npos)
        << "the document is that of the play's story, whatever the request names";
}

TEST_F(Plays, AskingAgainForTheFirstChapterBeginsNoSecondOne) {
    // The fixture has already begun the first chapter. Neither request may add a row to it.
    send("CreateChapterInstance");
    send("UserUpdateNextChapterInstance");
    EXPECT_EQ(database.all(CHAPTER_ROW).size(), 1u);
}

TEST_F(Plays, ASleuthHasOnlyOneNoteAboutAThing) {
    // The fixture's note is about the same thing, so the new text must replace the old one in its
    // row.
    send("UserCreateNewNote", {{"playerText", "Lies."}});
    ASSERT_EQ(database.all(PLAYER_NOTE).size(), 1u);
    EXPECT_EQ(database.all(PLAYER_NOTE)[0]["playerText"], "Lies.");
}

TEST_F(Plays, ADeletedPlayRefusesAllCallsAndLeavesTheCatalogue) {
    // All calls must work before the deletion. Otherwise their refusal afterwards would prove
    // nothing.
    for (const std::string& name : callsAboutAPlay()) EXPECT_FALSE(isRefused(name)) << name;
    // Gives play 2 a saved row, so that the check below can show that deleting play 1 leaves it
    // alone.
    send("UserPeopleInstanceUpdate", {{"caseInstanceID", "2"}});
    // The second request finds the play already deleted and must still get "1". The savedPlay row
    // stays and only becomes inactive, while the other rows of the play are removed.
    for (int member = 0; member < 2; ++member) EXPECT_EQ(send("SvrGameInstanceDelete")["result"], "1");
    for (const std::string& name : callsAboutAPlay()) EXPECT_TRUE(isRefused(name)) << name;
    for (const char* kind : ALL_OF_A_PLAY) EXPECT_TRUE(database.all(kind, "1").empty()) << kind;
    EXPECT_EQ(database.all(SAVED_ROW, "2").size(), 1u);
    EXPECT_EQ(database.find("savedPlay", user.userID, "1")->at("active"), "0");
    EXPECT_EQ(database.find("savedPlay", user.userID, "2")->at("active"), "1");

    send("SvrGameInstanceDelete", {{"caseInstanceID", "2"}});
    rapidjson::Document catalogue;
    catalogue.Parse(send("SvrStoreDataGrab")[""].c_str());
    EXPECT_TRUE(catalogue["CaseLibraryInfo"]["CaseLibraryInfo"].Empty());
    for (const auto& row : catalogue["Cases"]["casesArray"].GetArray())
        EXPECT_STREQ(row["lastlogin"].GetString(), "");
}

TEST_F(Plays, ACareerHasOnlyTheFirstFinishedPlayOfEachStory) {
    const auto& stories = tables.stories.stories;
    // This sleuth belongs to the story and not to the user, so play 15 must not count, although it
    // ended first of all.
    const std::string ofStory = database.idOf(stories[1].folder, "sleuth", "Jo Finch");
    for (const char* own : {"100", "200"}) database.save("sleuth", user.userID, own, {{"sleuthID", own}});
    // Sleuth 100 finished story 1 in play 12 on the 2nd and again in play 11 on the 4th, so play
    // 12 counts, and play 13 from the 3rd is the second case. Sleuth 200 has only play 14, because
    // play 16 hasn't ended.
    const struct {
        std::string play, sleuth;
        int story;
        std::string day; // the day in January on which the play has ended; empty if it hasn't ended
    } plays[] = {{"11", "100", 1, "04"}, {"12", "100", 1, "02"},   {"13", "100", 2, "03"},
                 {"14", "200", 2, "05"}, {"15", ofStory, 1, "01"}, {"16", "200", 1, ""}};
    for (const auto& [play, sleuth, story, day] : plays) {
        database.save("play", user.userID, play,
                      {{"caseInstanceID", play},
                       {"caseID", stories.at(size_t(story)).revisionID},
                       {"dateEnded", day.empty() ? "" : "2026-01-" + day + " 12:00:00"},
                       // Mark the play as deleted. It must still count for the career.
                       {"dateDeleted", "2026-02-01 12:00:00"}});
        database.save("savedPlay", user.userID, play, {{"caseInstanceId", play}, {"sleuthId", sleuth}});
    }
    const Request request{database, tables, "", "", {{"userID", user.userID}}, ""};
    std::string careers;
    // Each entry reads sleuth, number of the case, play. "100.2:13" is the second case of sleuth
    // 100, which was play 13.
    for (Record& row : careersOf(request, savedPlaysOf(request)))
        careers += row["sleuthID"] + "." + row["careerCase"] + ":" + row["caseInstanceID"] + " ";
    EXPECT_EQ(careers, "100.1:12 100.2:13 200.1:14 ");
}

TEST_F(Plays, TheStoreDescribesAStoryInThePlayersLanguageIfTheStoryHasIt) {
    const std::string id = database.idOf("the-missing-bell", "story", "");
    // Puts together what two calls say in one language, which they take under different names.
    // Both descriptions of the sleuth are searched for, so an answer with the wrong one, or with
    // both, doesn't match.
    const auto descriptionOf = [&](const std::string& languageID) {
        rapidjson::Document catalogue;
        catalogue.Parse(send("SvrStoreDataGrab", {{"languageID", languageID}})[""].c_str());
        std::string words;
        for (const auto& story : catalogue["Cases"]["casesArray"].GetArray())
            if (story["caseID"].GetString() == id)
                words = story["name"].GetString() + std::string(": ") + story["description"].GetString();
        const std::string sleuths =
            send("SvrCaseSleuthInit", {{"inputedLanguageID", languageID}, {"ownerUserID", id}})["CaseSleuth"];
        for (const char* description : {"Knows every lock in town.", "Kennt jedes Schloss der Stadt."})
            if (sleuths.find(description) != sleuths.npos) words += std::string(" ") + description;
        return words;
    };
    const std::string english = "The Missing Bell: The silver bell of the sailors' chapel is gone, and on "
                                "Sunday it must ring. Knows every lock in town.";
    EXPECT_EQ(descriptionOf("1"), english);
    EXPECT_EQ(descriptionOf("2"),
              "Die verschwundene Glocke: Die silberne Glocke der Seemannskapelle ist weg, "
              "und am Sonntag muss sie läuten. Kennt jedes Schloss der Stadt.");
    EXPECT_EQ(descriptionOf("a language that the server doesn't know"), english);
}

TEST_F(Plays, TheTimesOfAPlayAreSentInThePlayersTimeZone) {
    Record play = *database.find("play", user.userID, "1");
    // The time is chosen so that two hours more also change the date, from the 1st to the 2nd of
    // July. An empty end must stay empty and not become a converted date.
    play["dateStarted"] = "2026-07-01 22:30:00";
    database.save("play", user.userID, "1", play);
    const std::string told = send("SvrSleuthInstanceInit")["SleuthInstance"];
    EXPECT_NE(told.find("\"dateStarted\":\"2026-07-02 00:30:00\""), told.npos) << told;
    EXPECT_NE(told.find("\"dateEnded\":\"\""), told.npos) << "the play hasn't ended";
}
