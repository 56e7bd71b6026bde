/*
 * Sends requests about accounts, logins, settings, relations, searches and profiles to the server,
 * and compares the answers with what the database holds afterwards. The fixture adds a registered
 * user to the guest and the database that the tests share with other server tests, and wraps the
 * requests for registration and login. Many tests first send requests that must be refused, check
 * that nothing has changed, and then send one that must succeed. Steps within a test build on each
 * other, because a registration, a login or a new password changes what the next request may do.
 */
#include "core/json.h"
#include "server/calls/reasons.h"
#include "server/calls/relations.h"
#include "server/calls/shop.h"
#include "server/rights.h"
#include "tests/server/asking.h"
#include "tests/support/exchange.h"

using namespace server;

namespace {

// GoogleTest makes a new fixture for each test, so `anna` is registered again before each test
// body runs.
struct Accounts : Asking {
    // The default password is the one that member() gives, so tests can log in to either kind of
    // account with "pw".
    Record registration(const NewUser& who, const std::string& name, const std::string& email,
                        const std::string& password = "pw") {
        return ask(who, "checkRegister",
                   {{"username", name}, {"email", email}, {"password", password}, {"autoLogin", "1"}});
    }
    // The request comes from the guest, so a login that succeeds can also hand the guest's
    // belongings to the account.
    Record login(const std::string& name, const std::string& password) {
        return ask(guest, "checkLogin", {{"username", name}, {"password", password}});
    }
    NewUser member(const std::string& name) {
        NewUser user = createGuest(database);
        createAccount(database, user.userID, name, name + "@example.com", "pw");
        return user;
    }
    // Returns the values of one field in all rows of a list, each followed by a blank. Each row is a text
    // that contains JSON.
    static std::string column(const std::string& list, const char* key) {
        std::string values;
        // Two rows with the names anna and ben give "anna ben ". An empty list gives an empty
        // text, but an empty value still adds its blank.
        for (const Json& row : Json::parse(list)) values += Json::parse(row.text())[key].text().str() + " ";
        return values;
    }

    const NewUser anna = member("anna");
    // One character more than the longest text that is accepted.
    const std::string tooLong = std::string(201, 'x');
};

} // namespace

TEST_F(Accounts, AGuestWhoRegistersKeepsTheirIdAndEachLoginGetsATokenOfItsOwn) {
    // The name and the address are already anna's, although the case differs and a blank follows
    // the address. "-5" stands for a taken name, "-6" for a taken address.
    EXPECT_EQ(registration(guest, "ANNA", "x@example.com")["result"], "-5");
    EXPECT_EQ(registration(guest, "Ben", "Anna@example.com ")["result"], "-6");
    EXPECT_EQ(registration(guest, "Ben", "ben@example.com", tooLong)["result"], "0");
    EXPECT_EQ(registration(guest, "Ben", "ben@example.com extra")["message"], reason::NO_ADDRESS);
    // The refusals above must leave the guest as it was, because the same guest registers below.
    EXPECT_FALSE(isAccount(database, guest.userID));
    std::string umlauts;
    // In UTF-8 an "ä" takes two bytes, so this password has 400 bytes but 200 characters. It is
    // accepted, which shows that the limit counts characters.
    for (int i = 0; i < 200; ++i) umlauts += "ä";
    EXPECT_EQ(registration(guest, "Ben", "ben@example.com", umlauts)["userID"], guest.userID);
    // The guest has become Ben's account by now, so a second registration from it must make
    // another user and not rename Ben.
    EXPECT_NE(registration(guest, "Cleo", "cleo@example.com")["userID"], guest.userID);

    Record first = login("ben", umlauts), second = login("BEN", umlauts);
    EXPECT_EQ(first["username"], "Ben");
    EXPECT_NE(first["accessToken"], second["accessToken"]);
    for (const std::string& token : {guest.accessToken, first["accessToken"], second["accessToken"]})
        EXPECT_TRUE(isSession(database, guest.userID, token));
    EXPECT_EQ(login("ben", "pw")["result"], "0");
    // Compares the whole answers, so that a wrong password cannot be told from an unknown name.
    EXPECT_EQ(login("ben", "pw"), login("nobody", "pw"));
    EXPECT_EQ(login("", guest.password)["result"], "0");
    EXPECT_EQ(ask(guest, "facebookLogin", {{"email", "anna@example.com"}})["result"], "0");
}

TEST_F(Accounts, BlanksAroundAUserNameAreIgnored) {
    EXPECT_EQ(registration(guest, " anna ", "x@example.com")["result"], "-5");
    registration(guest, "Otto ", "otto@example.com");
    EXPECT_EQ(login(" Otto", "pw")["username"], "Otto");
}

TEST_F(Accounts, AGuestWhoLogsInGivesTheAccountEverythingTheyHave) {
    // `from` is the guest who logs in, `to` the account that receives everything.
    const std::string &from = guest.userID, &to = anna.userID;
    database.save("play", from, "7", {{"caseInstanceID", "7"}});
    // Some records hold the user's id in their fields as well as in their key. A move that changed
    // the key alone would leave the old owner inside.
    database.save("savedPlay", from, "8",
                  {{"caseInstanceId", "7"}, {"userId", from}, {"hostingUserId", from}});
    database.save("sleuth", from, "9", {{"sleuthID", "9"}, {"ownerUserID", from}});
    database.save("order", from, "2", {{"transactionID", "2"}, {"userID", from}});
    // The code is not stored under its user, so a move of the guest's own rows would miss it.
    database.save("code", "digest", "", {{"userID", from}, {"orderID", "2"}});
    // These kinds have empty records here, so the test asks just whether they arrive under the
    // account.
    const char* const others[] = {"lastPlayed", "sleuthAttributes", "furnishing", "right", "wish"};
    for (const char* kind : others) database.save(kind, from, "90", {});
    // Give the guest and the account the same story, the same furnishing, some gift copies and a cart each.
    for (const auto& [userID, furnishing] : {std::pair(from, "1"), std::pair(to, "2")}) {
        giveStory(database, userID, "5");
        // Both users have furnishing 3, but in different placements. After the login a single
        // placement may be left, or the same furnishing would stand in two places.
        database.save("furnishing", userID, "3", {{"furnishingID", "3"}, {"placementID", furnishing}});
        database.save("placement", userID, furnishing, {{"furnishingplacementid", furnishing}});
        addGiftCopies(database, userID, "5", 2);
    }
    for (const auto& [userID, cart] : {std::pair(from, "4"), std::pair(to, "3")}) {
        database.save("cart", userID, cart, {{"cartID", cart}, {"userID", userID}});
        // Lines are stored under their cart and not under the user, so they can still be found
        // when the cart changes hands.
        database.save("line", cart, "1", {{"storyID", "6"}, {"tipID", "0"}});
    }

    // A wrong password must move nothing, which the next line checks.
    EXPECT_EQ(login("anna", "wrong")["result"], "0");
    EXPECT_EQ(database.all("play", to).size(), 0u);
    for (int i = 0; i < 2; ++i) { // log in again, as a client does that has missed the answer
        EXPECT_EQ(login("anna", "pw")["userID"], to);
        EXPECT_EQ(database.all("play", to).size(), 1u);
        EXPECT_EQ(database.find("savedPlay", to, "8")->at("userId"), to);
        EXPECT_EQ(database.find("sleuth", to, "9")->at("ownerUserID"), to);
        EXPECT_EQ(database.find("order", to, "2")->at("userID"), to);
        EXPECT_EQ(database.find("code", "digest")->at("userID"), to)
            << "the page of the order must still find it";
        // Each user has two gift copies, and the guest's story becomes one more: 2 + 2 + 1 = 5.
        // The second round must find 5 again, so a repeated login must not add copies twice.
        EXPECT_EQ(database.find("gift", to, "5")->at("giftNumber"), "5")
            << "the guest's own copy can be given away too";
        EXPECT_EQ(database.all("gift", to).size(), 1u);
        for (const char* kind : others) EXPECT_TRUE(database.has(kind, to, "90")) << kind;
        EXPECT_EQ(database.all("placement", to).size(), 1u);
        EXPECT_EQ(database.all("cart", to).size(), 2u);
        EXPECT_EQ(database.all("line", "4").size(), 1u) << "the two carts are not joined";
    }
    // Ben is a registered user and not a guest, so the same login must leave his play with him.
    const NewUser ben = member("ben");
    database.save("play", ben.userID, "10", {{"caseInstanceID", "10"}});
    ask(ben, "checkLogin", {{"username", "anna"}, {"password", "pw"}});
    EXPECT_EQ(database.all("play", ben.userID).size(), 1u)
        << "an account that logs in to another one keeps its plays";
}

TEST_F(Accounts, AnUpdateSavesItsOtherPartsIfOneIsRefused) {
    member("ben");
    EXPECT_EQ(ask(guest, "accountUpdate", {{"alias", "Owl"}})["result"], "0");
    // Sends an alias along with the address. The address is refused in the cases below, but the
    // alias must be saved, as the check for "Owl" shows.
    auto email = [](std::string current, std::string next) {
        return FormVariables{
            {"emailCurrent", current}, {"emailNew", next}, {"emailNewVerify", next}, {"alias", "Owl"}};
    };
    auto password = [](std::string current, std::string next, std::string again) {
        return FormVariables{
            {"passwordCurrent", current}, {"passwordNew", next}, {"passwordNewVerify", again}};
    };
    // Each row breaks one rule, such as a missing current address, an address that ben has in
    // another case, or a repeated password that differs. The second part is the start of the
    // message that must come back.
    const std::pair<FormVariables, std::string> cases[] = {
        {email("", "new@example.com"), "EmailFail"},
        {email("anna@example.com", "BEN@example.com"), "EmailFail"},
        {email("anna@example.com", tooLong), "EmailFail"},
        {email("anna@example.com", "anna at home"), "EmailFail"},
        {password("", "new", "new"), "PasswordFail"},
        {password("pw", "new", "neu"), "PasswordFail"},
        {{{"alias", tooLong}}, "aliasFail"},
        {{{"infoPublic", "2"}}, "publicInfoFail"},
    };
    for (const auto& [variables, key] : cases)
        EXPECT_TRUE(ask(anna, "accountUpdate", variables)["message"].starts_with(key + ": ")) << key;
    EXPECT_EQ(ask(anna, "accountUpdate")["message"], "");
    // All cases ran on the same account, so the old address shows that none of the refused ones
    // got through.
    EXPECT_EQ(accountOf(database, anna.userID)["email"], "anna@example.com");
    EXPECT_EQ(accountOf(database, anna.userID)["aliasname"], "Owl");

    ask(anna, "accountUpdate", password("pw", "new", "new"));
    ask(anna, "accountUpdate", email("anna@example.com", "new@example.com"));
    // "pw" is no longer the password at this point, but the request still succeeds because the new
    // password is already in place.
    EXPECT_EQ(ask(anna, "accountUpdate", password("pw", "new", "new"))["result"], "1")
        << "the same change again, after a lost answer";
    EXPECT_EQ(ask(anna, "accountUpdate", email("anna@example.com", "new@example.com"))["result"], "1");
    // The address differs from anna's own just in its case, so it must not count as taken by
    // somebody else.
    EXPECT_EQ(ask(anna, "accountUpdate", email("new@example.com", "New@example.com"))["result"], "1");
    // Joins two results: "0" for the old password and "1" for the new one.
    EXPECT_EQ(login("anna", "pw")["result"] + login("anna", "new")["result"], "01");
    EXPECT_EQ(registration(guest, "cleo", "new@example.com")["result"], "-6");
    // Anna has given up this address, so another user may register with it.
    EXPECT_EQ(registration(guest, "cleo", "anna@example.com")["result"], "1");
}

TEST_F(Accounts, ANewPasswordEndsTheUsersOtherSessions) {
    // A second session of anna, made from the token of another login.
    const NewUser elsewhere{anna.userID, login("anna", "pw")["accessToken"], ""};
    auto change = [&](const std::string& current) {
        ask(anna, "accountUpdate",
            {{"passwordCurrent", current}, {"passwordNew", "new"}, {"passwordNewVerify", "new"}});
    };
    auto isValid = [&](const NewUser& who) { return isSession(database, who.userID, who.accessToken); };
    // A refused change must not end any session, or a wrong guess would log the user out
    // elsewhere.
    change("wrong");
    EXPECT_TRUE(isValid(elsewhere));
    change("pw");
    EXPECT_FALSE(isValid(elsewhere));
    EXPECT_EQ(ask(elsewhere, "userDataGrab")["result"], "-2")
        << "this result makes the game start with a new guest";
    // The session that asked for the change stays valid, and so does that of another user.
    EXPECT_TRUE(isValid(anna));
    EXPECT_TRUE(isValid(guest));
}

TEST_F(Accounts, AForgottenPasswordIsReplacedIfTheAddressIsKnown) {
    auto change = [&](const std::string& email, const std::string& password) {
        return ask(guest, "checkForgotPassword", {{"email", email}, {"passwordNew", password}});
    };
    EXPECT_EQ(change("", "new")["result"] + change("nobody@example.com", "new")["result"], "-2-2");
    // An empty password with a known address is answered with a request for a password. The checks
    // below show that neither this nor the one that is too long changes the password or ends a
    // session.
    EXPECT_EQ(change("anna@example.com", "")["needsPassword"], "1");
    EXPECT_EQ(change("anna@example.com", tooLong)["message"], reason::TOO_LONG);
    EXPECT_TRUE(isPassword(database, anna.userID, "pw"));
    EXPECT_TRUE(isSession(database, anna.userID, anna.accessToken));

    EXPECT_EQ(change("ANNA@example.com ", "new")["username"], "anna");
    EXPECT_TRUE(isPassword(database, anna.userID, "new"));
    // Here the guest asks and not anna, so even her first session ends, unlike after a change from
    // her own session.
    EXPECT_FALSE(isSession(database, anna.userID, anna.accessToken));
    EXPECT_TRUE(isSession(database, guest.userID, guest.accessToken));

    // The guest is now ben, so the next change comes from a session of the very account that gets
    // the new password.
    registration(guest, "ben", "ben@example.com");
    EXPECT_EQ(change("ben@example.com", "new")["result"], "1");
    EXPECT_TRUE(isSession(database, guest.userID, guest.accessToken))
        << "a player who has just registered must still be able to log in";
}

TEST_F(Accounts, SettingsOutOfRangeAreRefused) {
    const FormVariables sound = exampleOf(Exchange("UserGameSettingsUpdate").request);
    for (auto wrong : FormVariables{{"inputMusicVolume", "11"},
                                    {"inputLocMarkerSize", "6"},
                                    {"inputVoMute", "-1"},
                                    {"inputLargeText", ""}}) {
        FormVariables variables = sound;
        // The wrong value goes to the front, so if the example has an entry of the same name, the
        // wrong one comes first.
        variables.insert(variables.begin(), wrong);
        EXPECT_EQ(ask(guest, "gameSettingsUpdate", variables)["result"], "0") << wrong.first;
    }
    EXPECT_EQ(settingsOf(database, guest.userID)["soundVolume"], "10");
}

TEST_F(Accounts, OnlyTheEntitledUserCanAcceptBlockOrEndARelation) {
    const NewUser cleo = member("cleo"), ben = member("ben");
    // Names cleo as the source and claims that the relation is accepted, whoever asks. The server
    // must ignore both: when anna asks, the source is anna and `accepted` is 0.
    auto request = [&](const NewUser& who, const std::string& whom) {
        return ask(who, "newUserRelationRecord",
                   {{"relationTypeID", "1"},
                    {"sourceUserID", cleo.userID},
                    {"targetUserID", whom},
                    {"accepted", "1"}});
    };
    // Anna cannot ask herself, a guest, an author or an id that nobody has.
    for (const std::string& whom :
         {anna.userID, guest.userID, findOrCreateAuthor(database, "Poet"), std::string("99")})
        EXPECT_EQ(request(anna, whom)["userRelations"], "[]") << whom;
    EXPECT_EQ(request(guest, anna.userID)["result"], "0");
    const std::string asked = request(anna, ben.userID)["userRelations"];
    EXPECT_EQ(column(asked, "userSourceID") + column(asked, "accepted"), anna.userID + " 0 ");
    // When ben asks back, he gets the same relation, still not accepted, and not a second one.
    EXPECT_EQ(request(ben, anna.userID)["userRelations"], asked);
    // Give Anna a second relation. It is the first one in her list, so the steps below only work if the
    // server finds relations by their ids.
    request(cleo, anna.userID);

    // The steps act on relation 1, from anna to ben, and each continues from the state that the
    // last one left. Cleo may do nothing. Anna cannot accept her own request, but ben can. After
    // ben's block, anna can neither accept nor delete it. Once ben has accepted again, anna may
    // delete it.
    const struct {
        const NewUser& who;
        const char *operation, *result;
        bool areFriendsThen;
    } steps[] = {
        {anna, "editUserRelation", "0", false},  {cleo, "editUserRelation", "0", false},
        {ben, "blockUserRelation", "0", false},  {ben, "editUserRelation", "1", true},
        {cleo, "deleteUserRelation", "0", true}, {cleo, "blockUserRelation", "0", true},
        {ben, "blockUserRelation", "1", false},  {anna, "blockUserRelation", "0", false},
        {anna, "editUserRelation", "0", false},  {anna, "deleteUserRelation", "0", false},
        {ben, "editUserRelation", "1", true},    {anna, "deleteUserRelation", "1", false},
    };
    for (const auto& step : steps) {
        Record answer = ask(step.who, step.operation,
                            {{"userRelationID", "1"},
                             {"accepted", "1"},
                             {"userRelationType", "1"},
                             {"sourceUserID", anna.userID}});
        // The index of the step, counted from 0. It needs `step` to be a reference into the array;
        // a copy would have another address.
        EXPECT_EQ(answer["result"], step.result) << &step - steps;
        EXPECT_EQ(areFriends(database, anna.userID, ben.userID), step.areFriendsThen) << &step - steps;
        EXPECT_EQ(areFriends(database, ben.userID, anna.userID), step.areFriendsThen) << &step - steps;
    }
    EXPECT_EQ(ask(ben, "userInvitationRecordsGrab")["userRelations"], "[]");
}

TEST_F(Accounts, TheUserSearchFindsOnlyPublicInformation) {
    findOrCreateAuthor(database, "Poet");
    changeAccount(database, anna.userID,
                  {{"firstname", "Änne"}, {"lastname", "O'Hara"}, {"publicInfo", "1"}});
    // Ben shows his alias but not his other information, so searches for his names or his address
    // must find nothing.
    changeAccount(
        database, member("ben").userID,
        {{"firstname", "Secret"}, {"lastname", "Secret"}, {"aliasname", "100%"}, {"showAlias", "1"}});
    auto page = [&](const std::string& text, const char* flag = "searchByAny", const char* index = "0") {
        return ask(
            anna, "userSearchPageGrab",
            {{"userSearchText", text}, {flag, "1"}, {"pageIndex", index}, {"pageSize", "99"}})["users"];
    };
    // Case and outer blanks do not matter, even for "Ä". The quote finds O'Hara, and "%" finds
    // just the alias "100%"; as a wildcard it would find anna too. An address must be complete to
    // be found. The author is not found at all.
    const std::pair<const char*, const char*> cases[] = {
        {"", "anna ben "}, {"NN ", "anna "},        {"änn", "anna "},
        {"'", "anna "},    {"%", "ben "},           {"Anna@example.com", "anna "},
        {"anna@", ""},     {"ben@example.com", ""}, {"secret", ""},
        {"Poet", ""},
    };
    for (auto [text, found] : cases) EXPECT_EQ(column(page(text), "userName"), found) << text;
    // Ben's address and first name come back empty, so just their blank follows anna's values.
    EXPECT_EQ(column(page(""), "email") + column(page(""), "firstName"), "anna@example.com  Änne  ");
    EXPECT_EQ(page("hara", "searchByAlias"), "[]");
    EXPECT_EQ(ask(guest, "userSearchCountGrab", {{"searchByAny", "1"}})["result"], "0");

    // Adds 15 names, 10 to 24, which makes 17 with anna and ben. A page holds 15 at most, although
    // 99 are asked for. The index counts users and not pages: from 15 on, 2 are left. A negative
    // index starts at the beginning.
    for (int number = 10; number < 25; ++number)
        database.save("username", "z" + std::to_string(number), "", {{"userID", anna.userID}});
    EXPECT_EQ(Json::parse(page("", "searchByAny", "-4")).size(), 15u);
    EXPECT_EQ(Json::parse(page("", "searchByAny", "15")).size(), 2u);
    EXPECT_EQ(page("", "searchByAny", "99"), "[]");
}

TEST_F(Accounts, InvalidProfilesAndThoseOfGuestsAreRefused) {
    EXPECT_EQ(ask(guest, "profileEdit", {{"Gender", "x"}})["result"], "0");
    // Unlike an update of the account, a profile is refused as a whole: the gender is fine, but it
    // must not be saved next to a description that is too long.
    EXPECT_EQ(ask(anna, "profileEdit", {{"Gender", "x"}, {"Description", tooLong}})["result"], "0");
    EXPECT_EQ(ask(anna, "profileEdit", {{"Gender", "x"}, {"ProfilePicture", "/etc"}})["result"], "0");
    EXPECT_EQ(profileOf(database, anna.userID)["gender"], "");
}
