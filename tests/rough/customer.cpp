#include "tests/rough/customer.h"

#include "account/texts.h"
#include "commerce/checkout_screen.h"
#include "commerce/gift_screen.h"
#include "commerce/model/offers.h"
#include "commerce/order.h"
#include "commerce/processing_transaction.h"
#include "commerce/story_purchase_invoice.h"
#include "commerce/texts.h"
#include "commerce/user_cart_screen.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "core/user.h"
#include "hub/case_control.h"
#include "hub/case_page/case_info.h"
#include "hub/main_interface.h"
#include "hub/texts.h"
#include "platform/loop.h"
#include "platform/system.h"
#include "server/calls/shop.h"
#include "server/rights.h"
#include "sleuths/screens/characters_row.h"
#include "sleuths/screens/creation/create_template_sleuth.h"
#include "sleuths/screens/own_sleuths.h"
#include "sleuths/screens/texts.h"
#include "social/texts.h"
#include "tests/support/caller.h"
#include "tests/support/words_on.h"
#include "text/language_translated_text.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/input.h"
#include "ui/services/message_box.h"
#include "ui/store/store_case_list_item.h"
#include "ui/store/texts.h"
#include "ui/store/tile_row.h"

namespace {

Text words(const TextID& id) { return TextIDs::getText(id); }

std::string lineOf(const Product& product) {
    return product.itemType == Product::TYPE_STORY
               ? "story " + product.itemID.str()
               : "tip " + product.itemID.str() + " for story " + product.tipStoryID.str();
}
std::string lineOf(const CartItem& line) { return lineOf(line.product()); }

bool isInAnyCart(const std::string& line) {
    return std::ranges::any_of(CartItem::cartItemDict,
                               [&](const auto& other) { return lineOf(*other) == line; });
}

} // namespace

Customer::Customer(const PlayOptions& options, unsigned seed, bool losesCalls)
    : RandomPlayer(options, seed, losesCalls) {
    System::addressListener = [this](const std::string& address) { pages.push_back(address); };
}

Customer::~Customer() {
    System::addressListener = [](const std::string&) {};
}

void Customer::complain(const std::string& what) {
    addToTrace(what);
    reports.push_back(what + "\nThe screen says: " + wordsOn(stage));
}

// --- how it uses the screens ---

// Closes open message boxes, and waits until the game isn't busy any more. Returns false in these cases:
// - A request was lost, and the customer doesn't try again.
// - The game has refused to create or delete a detective, and says why. For example, the customer has no room
//   for another one. This function then closes the notice with the reason.
// - The game stays busy.
bool Customer::waitUntilReady() {
    for (int turns = 0; turns < 300; ++turns) {
        if (const auto boxes = all<MessageBox>(stage); !boxes.empty()) {
            const bool isLost = boxes.back()->message.str().starts_with(words(TextIDs::NoAnswer).str());
            addToTrace("reads " + boxes.back()->message.str());
            boxesRead += !isLost;
            const bool triesAgain = isLost && randomBelow(3) != 0;
            if (triesAgain)
                click(middleOnStage(all<Button>(boxes.back()).at(0)));
            else
                press(Key::ENTER);
            if (isLost && !triesAgain) return false;
        } else if (const auto notice = topmostNamed(stage, "overlay")) {
            const Text noRoom = LanguageTranslatedText::getTextByID("700121");
            if (wordsOn(notice).find(noRoom.str()) == std::string::npos)
                complain("It has done something wrong.");
            click(middleOnStage(all<Button>(notice).at(0)));
            letTimePass(100);
            return false;
        } else if (!stage->childNamed("busy")) {
            return true;
        }
        letTimePass(turns < 10 ? 300 : 5000);
    }
    complain("It waits for ever.");
    return false;
}

void Customer::disturbSometimes() {
    if (randomBelow(4) == 0) {
        stage->setFocus({}); // closes the keyboard of a phone
        changeSize();
        letTimePass(300); // finish the redraw before another field gets the focus
    }
    if (randomBelow(6) == 0) changeQuality();
    if (randomBelow(2)) letTimePass(double(randomBelow(1500)));
    checkForm();
}

bool Customer::clickControl(const Text& name) {
    ++clicks;
    for (int tries = 0; tries < 12; ++tries) {
        if (!waitUntilReady()) return false;
        if (clickIfReached(name)) {
            disturbSometimes();
            return true;
        }
        if (tries > 2)
            stage->wheelTurned({stage->stageWidth / 2, stage->stageHeight / 2}, tries < 8 ? -3 : 9);
        letTimePass(400);
    }
    complain("It can't get to " + name.str() + ".");
    return false;
}

template <class T> bool Customer::clickAny() {
    ++clicks;
    for (int tries = 0; tries < 12; ++tries) {
        if (!waitUntilReady()) return false;
        auto things = all<T>(stage);
        while (!things.empty()) {
            std::swap(things[randomBelow(things.size())], things.back());
            if (clickIfReached(things.back())) {
                disturbSometimes();
                return true;
            }
            things.pop_back();
        }
        letTimePass(400);
    }
    complain(std::string("It can't get to any ") + typeid(T).name());
    return false;
}

// Clicks one tile of the row that was added last.
bool Customer::chooseTile() {
    ++clicks;
    for (int tries = 0; tries < 12; ++tries) {
        if (!waitUntilReady()) return false;
        const auto rows = all<TileRow>(stage);
        if (!rows.empty())
            for (int tile = 0; tile < 12; ++tile)
                if (const auto& tiles = rows.back()->tiles;
                    !tiles.empty() && clickIfReached(tiles[randomBelow(tiles.size())])) {
                    disturbSometimes();
                    return true;
                }
        letTimePass(400);
    }
    complain("It can't get to any tile.");
    return false;
}

bool Customer::fillIn(const Text& field, const std::string& text) {
    if (!Global::isMobile && randomBelow(2)) press(Key::TAB);
    const auto focus = stage->focus();
    if (focus && !stage->hasKeys(*focus)) complain("The keys have gone behind the window.");
    if ((!focus || focus->name != field) && !clickControl(field)) return false;
    const auto input = as<Input>(topmostNamed(stage, field));
    if (!input) return complain("The field " + field.str() + " has gone."), false;
    if (!stage->hasKeys(*input)) return false; // a message covers the field
    input->clear();
    input->setActive(true);
    type(text);
    typed[field] = text;
    disturbSometimes();
    return true;
}

bool Customer::tick(const Text& name) {
    const auto box = as<CheckBox>(topmostNamed(stage, name));
    if (box && !box->checked() && !clickControl(name)) return false;
    typed[name] = "ticked";
    return true;
}

void Customer::checkForm() {
    for (const auto& [name, text] : typed) {
        const auto control = topmostNamed(stage, name);
        std::string found = "gone";
        if (const auto input = as<Input>(control)) found = input->text().str();
        if (const auto box = as<CheckBox>(control)) found = box->checked() ? "ticked" : "not ticked";
        if (found != text) complain(name.str() + " was \"" + text + "\" and is \"" + found + "\".");
    }
    if (!reports.empty()) typed.clear();
}

// Submits the form with `push`. If this fails, the form must still contain what was typed, and the customer
// usually tries again.
//
// The form isn't checked if the customer was a guest and is now logged in. This can happen if the login has
// worked, but a later request was lost. The game may then have closed the form, because only guests need it.
bool Customer::submit(const std::function<bool()>& push) {
    const bool isGuest = LocalStorage::getIsTemp();
    for (int tries = 0; tries < 20; ++tries) {
        const auto written = std::exchange(typed, {});
        if (push() && waitUntilReady()) return true;
        if (!reports.empty()) return false;
        if (LocalStorage::getIsTemp() == isGuest) typed = written;
        checkForm();
        if (randomBelow(4) == 0) break;
    }
    typed.clear();
    return false;
}

void Customer::returnToHub() {
    typed.clear();
    for (int tries = 0; tries < 60; ++tries) {
        if (find("FatalError")) { // a call at the start was lost
            waitForAnswers();
            restart(false);
        }
        if (isHubInReach()) return;
        letTimePass(tries < 10 ? 500 : 5000);
        if (!waitUntilReady()) continue;
        if (randomBelow(2) &&
            (clickIfReached("closeButton") || clickIfReached("X") || clickIfReached("back")))
            continue;
        clickIfReached("back");
    }
    complain("It can't get back to the hub.");
}

// --- what it remembers ---

void Customer::remember(Things& things, const std::string& thing, bool isThere, bool isSure) {
    addToTrace((isSure ? isThere ? "has " : "has no more " : "may have ") + thing);
    wanted.insert(thing);
    if (!isSure)
        things[thing] = perhaps;
    else if (isThere)
        things[thing] = there;
    else
        things.erase(thing);
}

// Compares what the player remembers with what is there. Afterwards the player remembers exactly that.
void Customer::compare(Things& things, const std::set<std::string>& found, const char* what) {
    ++comparisons;
    for (const auto& [thing, memory] : things)
        if (memory == there && !found.contains(thing)) complain(thing + " is not among the " + what + ".");
    for (const auto& thing : found)
        if (!things.contains(thing)) complain(thing + " is among the " + what + ", unasked.");
    things.clear();
    for (const auto& thing : found) things[thing] = there;
}

bool Customer::isLoggedOut() const { return hasAccount && LocalStorage::getIsTemp(); }

// Changes `unpaid`, the list of what should be in the carts. A story that the customer owns by now may be
// there or not: the server takes it out of the carts, except for copies that are gifts for others.
void Customer::allowOwnedStoriesInCarts() {
    if (LocalStorage::getIsTemp()) return;
    for (const auto& story : owned)
        if (unpaid.contains(story)) unpaid[story] = perhaps;
}

void Customer::restartAndCompare() {
    addToTrace("restarts the game");
    typed.clear();
    waitForAnswers();
    restart(false);
    returnToHub();
    changeQuality();
    if (isLoggedOut()) return;
    allowOwnedStoriesInCarts();
    std::set<std::string> names;
    for (const auto& sleuth : ownSleuths())
        if (!names.insert(sleuth->sleuthName.str()).second)
            complain(sleuth->sleuthName.str() + " is there twice.");
    compare(detectives, names, "detectives");
    std::set<std::string> lines;
    for (const auto& line : CartItem::cartItemDict) lines.insert(lineOf(*line));
    compare(unpaid, lines, "carts' lines");
    if (!LocalStorage::getIsTemp()) compare(aliases, {Global::currentUser->Alias.str()}, "names");
}

// --- an account ---

void Customer::useAnAccount() {
    if (!LocalStorage::getIsTemp()) {
        if (randomBelow(3) || !clickControl(words(TextIDs::Logout))) return;
        returnToHub();
    }
    if ((hasAccount || signUp()) && LocalStorage::getIsTemp()) logInAsMember();
}

bool Customer::fillInSignUp() {
    return fillIn(TextIDs::Username, MEMBER) &&
           fillIn(TextIDs::Email, MEMBER + std::string("@example.com")) &&
           fillIn(TextIDs::Password, PASSWORD) && tick("agree");
}

bool Customer::signUp() {
    if (!clickControl(words(TextIDs::NewUser)) || !fillInSignUp() ||
        !submit([&] { return clickControl(words(TextIDs::Accept)); }))
        return false;
    hasAccount = true;
    returnToHub();
    return reports.empty();
}

void Customer::logInAsMember() {
    if (!clickControl("login") || !fillIn(TextIDs::Username, MEMBER) ||
        !fillIn(TextIDs::Password, PASSWORD) || !submit([&] { return clickControl(words(TextIDs::Login)); }))
        return;
    returnToHub();
    if (reports.empty() && (LocalStorage::getIsTemp() || Global::currentUser->Username != MEMBER))
        complain("It is not logged in.");
}

void Customer::changeAlias() {
    if (LocalStorage::getIsTemp() || !clickControl(MainInterface::PROFILE) ||
        !clickControl(words(TextIDs::AccountSettings)) || !waitUntilReady())
        return;
    const std::string alias = "Owl " + std::to_string(++count);
    if (!fillIn(TextIDs::Alias, alias)) return;
    const bool isSure = submit([&] { return clickControl("save"); });
    if (isSure) aliases.clear();
    for (auto& [earlier, memory] : aliases) memory = perhaps;
    remember(aliases, alias, true, isSure);
}

// --- detectives ---

void Customer::makeOrDeleteDetective() {
    if (LocalStorage::getIsTemp()) return useAnAccount();
    if (!clickControl(MainInterface::PROFILE)) return;
    letTimePass(2000);
    if (ownSleuths().size() >= CharactersRow::MAX_CHARS) return deleteDetective();
    const std::string lastName = "Reed " + std::to_string(++count);
    if (!clickControl("newSleuth")) return;
    const bool isMade = randomBelow(2) ? makeFromTemplate(lastName) : makeFromScratch(lastName);
    remember(detectives, "Ann " + lastName, true, isMade);
}

bool Customer::makeFromTemplate(const std::string& lastName) {
    if (!clickControl(words(TextIDs::CreateFromTemplate)) || !chooseTile() ||
        !clickAny<TemplateSleuthDisplay>())
        return false;
    letTimePass(800);
    return clickControl(">") && nameDetective(lastName, words(TextIDs::SaveSleuth));
}

bool Customer::makeFromScratch(const std::string& lastName) {
    if (!clickControl(words(TextIDs::CreateFromScratch)) || !chooseTile() || !chooseTile()) return false;
    while (topmostNamed(stage, "+")) // until all points are spent
        if (!clickControl("+")) return false;
    return clickControl(">") && chooseTile() && chooseTile() && nameDetective(lastName, ">");
}

bool Customer::nameDetective(const std::string& lastName, const Text& save) {
    return fillIn(words(TextIDs::FirstName), "Ann") && fillIn(words(TextIDs::LastName), lastName) &&
           submit([&] { return clickControl(save); });
}

void Customer::deleteDetective() {
    const auto own = ownSleuths();
    const Text name = own[randomBelow(own.size())]->sleuthName;
    if (!clickControl(name) || !clickControl(words(TextIDs::DeleteCharacter))) return;
    const bool isSure = clickControl(words(TextIDs::Accept)) && waitUntilReady();
    remember(detectives, name.str(), false, isSure);
}

// --- stories and tips ---

void Customer::orderStory() {
    if (!clickControl(MainInterface::STORE) || !clickAny<CaseControl>() || !waitUntilReady()) return;
    const auto page = as<CaseInfo>(stage->childNamed("caseInfo"));
    if (!page) return complain("No story's page has opened.");
    waitForPayments();
    const Product story = Product::story(page->currentCaseToDisplay->CaseClass->sourceCaseID);
    if (!find("cart") || randomBelow(3) == 0) return tipAuthor(story.itemID);
    const bool wasIn = isInCart(story), buys = randomBelow(2);
    const int before = boxesRead;
    const bool isSure = clickControl(buys ? "purchase" : "cart") && waitUntilReady() && boxesRead == before;
    // After the click on "purchase", the game may learn from the server that the customer already owns the
    // story, for example because it was paid in the browser. The game then opens no checkout, and the story's
    // page shows the button "play".
    if (isSure && buys && all<CheckoutScreen>(stage).empty() && find("play")) return;
    remember(unpaid, lineOf(story), buys || !wasIn || isInAnyCart(lineOf(story)), isSure);
    if (isSure && buys) checkOut();
}

void Customer::tipAuthor(const Text& story) {
    const auto tips = AuthorTip::tipDict.all();
    const AuthorTip& tip = *tips[randomBelow(tips.size())];
    const std::string line = lineOf(Product::tip(tip.authorTipID, story));
    if (unpaid.contains(line) || !clickControl("tip")) return;
    const int before = boxesRead;
    const bool isSure =
        clickControl("$" + textOf(numberOf(tip.price))) && waitUntilReady() && boxesRead == before;
    remember(unpaid, line, true, isSure);
    if (isSure) checkOut();
}

void Customer::checkOut() {
    if (all<CheckoutScreen>(stage).empty()) return complain("No checkout has opened.");
    if (randomBelow(4) == 0) return; // only looks at the checkout
    const bool signsUp = LocalStorage::getIsTemp() && !Order::isRegistered();
    if (signsUp && !fillInSignUp()) return;
    press(Key::ENTER); // must not reach a form behind the window
    const size_t before = pages.size();
    const int boxesBefore = boxesRead;
    // The checkout closes by itself if the order turns out to be paid already, even if the download of the
    // receipt fails.
    const bool isSent = submit(
        [&] { return all<CheckoutScreen>(stage).empty() || clickControl(words(TextIDs::PlaceOrder)); });
    hasAccount = hasAccount || !LocalStorage::getIsTemp();
    if (!isSent) return;
    if (pages.size() > before) return decideInBrowser();
    // If the customer signs up with the name and password of an account that they already have, the game
    // usually logs them in and opens the hub again. This closes the checkout, and nothing has been ordered
    // yet.
    if (signsUp && all<CheckoutScreen>(stage).empty()) return;
    if (boxesRead == boxesBefore) complain("The order has led nowhere.");
}

void Customer::decideInBrowser() {
    const size_t decision = randomBelow(4);
    const auto isWaiting = [&] { return !all<ProcessingTransaction>(stage).empty(); };
    if (decision == 0 || !chooseInBrowser(pages.back(), decision == 1 ? "cancel" : "get")) {
        // Close the window that waits for the payment. If nothing is left to pay, it closes by itself.
        while (isWaiting() && !clickIfReached(words(TextIDs::CheckTransaction))) letTimePass(400);
        return;
    }
    for (int turns = 0; turns < 100 && isWaiting(); ++turns) {
        letTimePass(2000);
        if (turns % 10 == 9) changeQuality(); // the current connection may never bring an answer
        if (decision == 1 && topmostNamed(stage, words(TextIDs::CheckStatus)))
            return void(clickControl(words(TextIDs::CheckTransaction)));
    }
    if (isWaiting()) return complain("The game doesn't see the decision.");
    if (waitUntilReady() && all<StoryPurchaseInvoice>(stage).empty()) complain("There is no receipt.");
}

// Clicks a button on a payment page in the browser. If this completes an order, checks that the customer
// wanted everything in it, and updates `unpaid`, the list of what should be in the carts.
//
// Returns false if the page says that there is nothing left to confirm, or that the customer already has
// everything in the order.
bool Customer::chooseInBrowser(const std::string& address, const std::string& choice) {
    addToTrace("chooses to " + choice + " in the browser");
    const std::string page =
        Caller(server).postTo(address.substr(address.find("order/")), "choice=" + choice).body;
    server::Database database(serverOptions.dataFolder + "/server.db");
    for (const server::Record& order : database.all("order")) {
        if (order.at("status") != server::ORDER_DONE || !paid.insert(order.at("transactionID")).second)
            continue;
        // If two carts contain the same tip and one of them is paid, the tip stays in the other.
        const auto carts = database.all("cart");
        const bool isOnlyCart = std::ranges::all_of(
            carts, [&](const server::Record& cart) { return cart.at("cartID") == order.at("madeOf"); });
        for (const server::Line& line : server::linesOf(database, order.at("cartID"))) {
            const std::string name =
                lineOf(line.isTip() ? Product::tip(line.tipID, line.storyID) : Product::story(line.storyID));
            if (!wanted.contains(name)) complain(name + " is paid, unasked.");
            remember(unpaid, name, false, (isOnlyCart || !line.isTip()) && !copied.contains(name));
            if (!line.isTip()) owned.insert(name);
        }
    }
    return page.find("There’s nothing left to confirm here") == page.npos &&
           page.find("You already have everything in this order") == page.npos;
}

void Customer::checkCarts() {
    if (!clickControl("cart_")) return;
    waitForPayments();
    std::set<std::string> lines;
    const auto isShown = [&] { return !all<UserCartScreen>(stage).empty(); };
    for (size_t carts = Cart::cartDict.size(); isShown(); --carts) {
        lines.merge(shownCartLines());
        if (carts < 2 || !find(words(TextIDs::OtherCart)) || !clickControl(words(TextIDs::OtherCart))) break;
    }
    allowOwnedStoriesInCarts();
    if (!isLoggedOut())
        for (const auto& [line, memory] : unpaid)
            if (memory == there && !lines.contains(line)) complain(line + " is in no cart.");
    if (!isShown() || shownCartLines().empty()) return;
    chooseCopies();
    const size_t wish = randomBelow(5);
    if (wish == 0 && find(words(TextIDs::ProceedToCheckout)))
        return clickControl(words(TextIDs::ProceedToCheckout)) && waitUntilReady() ? checkOut() : void();
    if (wish > 2) return;
    lines = shownCartLines();
    // In `chooseCopies`, the game may have learnt that this cart is already paid. Then the cart is empty now.
    if (lines.empty()) return;
    const bool isSure =
        clickControl(wish == 1 ? words(TextIDs::EmptyCart) : Text("removeClicked")) && waitUntilReady();
    for (const auto& line : lines)
        if (!isSure || !isInAnyCart(line)) remember(unpaid, line, false, isSure);
}

// Chooses more than one copy of something in the cart. With a story, the other copies can be given away.
void Customer::chooseCopies() {
    const auto rows = all<StoreCaseListItem>(all<UserCartScreen>(stage).back());
    const auto& row = rows[randomBelow(rows.size())];
    const auto choosers = all<ComboBox>(row);
    if (randomBelow(2) || choosers.empty() || !clickIfReached(choosers[0])) return;
    copied.merge(shownCartLines());
    if (clickIfReached(textOf(int(2 + randomBelow(4))))) waitUntilReady();
}

// Waits until the game knows which orders have been paid. Call this after opening a story's page, the library
// or the cart: the game then asks the server about the orders.
void Customer::waitForPayments() {
    const auto quality = line->quality;
    waitForAnswers();
    waitUntilReady();
    line->quality = quality;
}

// Compares the hub with the server's database. The library must show exactly the stories that the player has,
// including all free ones. The gift screen must show how many copies of each story the player can give away.
void Customer::checkOwnedStories() {
    if (LocalStorage::getIsTemp()) return;
    waitForAnswers();
    if (!waitUntilReady() || !clickIfReached(Text(MainInterface::LIBRARY))) return;
    waitForPayments();
    const std::string user = Global::currentUserID.str();
    server::Database database(serverOptions.dataFolder + "/server.db");
    std::set<std::string> has, shown;
    for (const auto& story : Case::latestVersionOfCasesDictionary)
        if (story->Cost == "0.00" || server::hasRight(database, user, story->sourceCaseID.str()))
            has.insert("story " + story->sourceCaseID.str());
    for (const auto& gift : database.all("gift", user))
        has.insert(gift.at("giftNumber") + " copies of story " + gift.at("caseID"));
    for (const auto& row : all<StoreCaseListItem>(stage)) shown.insert("story " + row->caseID.str());
    // The icon's box also holds its badge, so a click into the box can miss the icon. Try several places.
    bool isOpen = false;
    for (int tries = 0; tries < 9 && !isOpen; ++tries) isOpen = clickIfReached("gifts_");
    if (!isOpen) return complain("It can't get to its gifts.");
    for (const auto& row : all<StoreCaseListItem>(all<GiftScreen>(stage).at(0)))
        shown.insert(std::to_string(row->storyQuantity) + " copies of story " + row->caseID.str());
    ++comparisons;
    if (has != shown)
        complain("It has " + testing::PrintToString(has) + ", and sees " + testing::PrintToString(shown) +
                 ".");
}

// Gives the customer all stories that they don't own yet, as a friend could do. The game isn't told about it.
void Customer::receiveStory() {
    if (LocalStorage::getIsTemp() || randomBelow(4) != 0) return;
    server::Database database(serverOptions.dataFolder + "/server.db");
    for (const auto& story : Case::latestVersionOfCasesDictionary) {
        const std::string id = story->sourceCaseID.str();
        if (story->Cost == "0.00" || !server::giveStory(database, Global::currentUserID.str(), id)) continue;
        addToTrace("gets story " + id);
        owned.insert("story " + id);
    }
}

std::set<std::string> Customer::shownCartLines() const {
    std::set<std::string> lines;
    for (const auto& row : all<StoreCaseListItem>(all<UserCartScreen>(stage).back()))
        lines.insert(lineOf(leadingInteger(row->authorTipID) > 0 ? Product::tip(row->authorTipID, row->caseID)
                                                                 : Product::story(row->caseID)));
    return lines;
}

// --- the course of a run ---

void Customer::useTheHub(int wantedClicks) {
    static constexpr void (Customer::*actions[])() = {&Customer::useAnAccount,
                                                      &Customer::makeOrDeleteDetective,
                                                      &Customer::makeOrDeleteDetective,
                                                      &Customer::orderStory,
                                                      &Customer::orderStory,
                                                      &Customer::orderStory,
                                                      &Customer::checkCarts,
                                                      &Customer::changeAlias,
                                                      &Customer::checkOwnedStories,
                                                      &Customer::receiveStory};
    changeQuality();
    while (clicks < wantedClicks && reports.empty()) {
        (this->*actions[randomBelow(std::size(actions))])();
        if (reports.empty()) returnToHub();
        if (reports.empty() && randomBelow(8) == 0) restartAndCompare();
        // An old payment page may still be open in the browser.
        if (reports.empty() && !pages.empty() && randomBelow(6) == 0)
            chooseInBrowser(pages[randomBelow(pages.size())], "get");
    }
    if (reports.empty()) restartAndCompare();
}
