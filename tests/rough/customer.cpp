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
    note(what);
    reports.push_back(what + "\nThe screen says: " + wordsOn(stage));
}

// --- what it can do ---

// Deals with the boxes that come up, until no answer is awaited.
bool Customer::waits() {
    for (int turns = 0; turns < 300; ++turns) {
        if (const auto boxes = all<MessageBox>(stage); !boxes.empty()) {
            const bool isLost = boxes.back()->message.str().starts_with(words(TextIDs::NoAnswer).str());
            note("reads " + boxes.back()->message.str());
            boxesRead += !isLost;
            const bool triesAgain = isLost && below(3) != 0;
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
            letHappen(100);
            return false;
        } else if (!stage->childNamed("busy")) {
            return true;
        }
        letHappen(turns < 10 ? 300 : 5000);
    }
    complain("It waits for ever.");
    return false;
}

void Customer::getsDisturbed() {
    if (below(4) == 0) {
        stage->setFocus({}); // a phone's keyboard closes
        changeSize();
        letHappen(300); // or it would seem to open again
    }
    if (below(6) == 0) changeWeather();
    if (below(2)) letHappen(double(below(1500)));
    looksAtTheForm();
}

bool Customer::goes(const Text& name) {
    ++clicks;
    for (int tries = 0; tries < 12; ++tries) {
        if (!waits()) return false;
        if (clickIfReached(name)) {
            getsDisturbed();
            return true;
        }
        if (tries > 2)
            stage->wheelTurned({stage->stageWidth / 2, stage->stageHeight / 2}, tries < 8 ? -3 : 9);
        letHappen(400);
    }
    complain("It can't get to " + name.str() + ".");
    return false;
}

template <class T> bool Customer::goesToAny() {
    ++clicks;
    for (int tries = 0; tries < 12; ++tries) {
        if (!waits()) return false;
        auto things = all<T>(stage);
        while (!things.empty()) {
            std::swap(things[below(things.size())], things.back());
            if (clickIfReached(things.back())) {
                getsDisturbed();
                return true;
            }
            things.pop_back();
        }
        letHappen(400);
    }
    complain(std::string("It can't get to any ") + typeid(T).name());
    return false;
}

// One of the row that came last.
bool Customer::choosesTile() {
    ++clicks;
    for (int tries = 0; tries < 12; ++tries) {
        if (!waits()) return false;
        const auto rows = all<TileRow>(stage);
        if (!rows.empty())
            for (int tile = 0; tile < 12; ++tile)
                if (const auto& tiles = rows.back()->tiles;
                    !tiles.empty() && clickIfReached(tiles[below(tiles.size())])) {
                    getsDisturbed();
                    return true;
                }
        letHappen(400);
    }
    complain("It can't get to any tile.");
    return false;
}

bool Customer::writes(const Text& field, const std::string& text) {
    if (!Global::isMobile && below(2)) press(Key::TAB);
    const auto focus = stage->focus();
    if (focus && !stage->hasKeys(*focus)) complain("The keys have gone behind the window.");
    if ((!focus || focus->name != field) && !goes(field)) return false;
    const auto input = as<Input>(topmostNamed(stage, field));
    if (!input) return complain("The field " + field.str() + " has gone."), false;
    if (!stage->hasKeys(*input)) return false; // a message has come over it
    input->clear();
    input->setActive(true);
    type(text);
    typed[field] = text;
    getsDisturbed();
    return true;
}

bool Customer::ticks(const Text& name) {
    const auto box = as<CheckBox>(topmostNamed(stage, name));
    if (box && !box->checked() && !goes(name)) return false;
    typed[name] = "ticked";
    return true;
}

void Customer::looksAtTheForm() {
    for (const auto& [name, text] : typed) {
        const auto control = topmostNamed(stage, name);
        std::string found = "gone";
        if (const auto input = as<Input>(control)) found = input->text().str();
        if (const auto box = as<CheckBox>(control)) found = box->checked() ? "ticked" : "not ticked";
        if (found != text) complain(name.str() + " was \"" + text + "\" and is \"" + found + "\".");
    }
    if (!reports.empty()) typed.clear();
}

// The form stays as it was as long as nothing has come of it. Whoever has joined at the checkout needs none.
bool Customer::sends(const std::function<bool()>& push) {
    const bool isGuest = LocalStorage::getIsTemp();
    for (int tries = 0; tries < 20; ++tries) {
        const auto written = std::exchange(typed, {});
        if (push() && waits()) return true;
        if (!reports.empty()) return false;
        if (LocalStorage::getIsTemp() == isGuest) typed = written;
        looksAtTheForm();
        if (below(4) == 0) break;
    }
    typed.clear();
    return false;
}

void Customer::reachesTheHub() {
    typed.clear();
    for (int tries = 0; tries < 60; ++tries) {
        if (find("FatalError")) { // a call of the start was lost
            clearUp();
            restart(false);
        }
        if (isHubInReach()) return;
        letHappen(tries < 10 ? 500 : 5000);
        if (!waits()) continue;
        if (below(2) && (clickIfReached("closeButton") || clickIfReached("X") || clickIfReached("back")))
            continue;
        clickIfReached("back");
    }
    complain("It can't get back to the hub.");
}

// --- what it remembers ---

void Customer::remember(Things& things, const std::string& thing, bool isThere, bool isSure) {
    note((isSure ? isThere ? "has " : "has no more " : "may have ") + thing);
    wanted.insert(thing);
    if (!isSure)
        things[thing] = perhaps;
    else if (isThere)
        things[thing] = there;
    else
        things.erase(thing);
}

// And knows it for sure from then on.
void Customer::compare(Things& things, const std::set<std::string>& found, const char* what) {
    ++comparisons;
    for (const auto& [thing, memory] : things)
        if (memory == there && !found.contains(thing)) complain(thing + " is not among the " + what + ".");
    for (const auto& thing : found)
        if (!things.contains(thing)) complain(thing + " is among the " + what + ", unasked.");
    things.clear();
    for (const auto& thing : found) things[thing] = there;
}

// As a guest, while what they have is the account's.
bool Customer::isAway() {
    if (LocalStorage::getIsTemp()) return hasAccount;
    // Put into a cart once more, by a guest or before the game knew of the payment, it may be there to give
    // away.
    for (const auto& story : owned)
        if (unpaid.contains(story)) unpaid[story] = perhaps;
    return false;
}

void Customer::startAnewAndCompare() {
    note("starts anew");
    typed.clear();
    clearUp();
    restart(false);
    reachesTheHub();
    changeWeather();
    if (isAway()) return;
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

void Customer::wantsAnAccount() {
    if (!LocalStorage::getIsTemp()) {
        if (below(3) || !goes(words(TextIDs::Logout))) return;
        reachesTheHub();
    }
    if ((hasAccount || signsUp()) && LocalStorage::getIsTemp()) logsIn();
}

bool Customer::fillsInTheSignUp() {
    return writes(TextIDs::Username, MEMBER) &&
           writes(TextIDs::Email, MEMBER + std::string("@example.com")) &&
           writes(TextIDs::Password, PASSWORD) && ticks("agree");
}

bool Customer::signsUp() {
    if (!goes(words(TextIDs::NewUser)) || !fillsInTheSignUp() ||
        !sends([&] { return goes(words(TextIDs::Accept)); }))
        return false;
    hasAccount = true;
    reachesTheHub();
    return reports.empty();
}

void Customer::logsIn() {
    if (!goes("login") || !writes(TextIDs::Username, MEMBER) || !writes(TextIDs::Password, PASSWORD) ||
        !sends([&] { return goes(words(TextIDs::Login)); }))
        return;
    reachesTheHub();
    if (reports.empty() && (LocalStorage::getIsTemp() || Global::currentUser->Username != MEMBER))
        complain("It is not logged in.");
}

void Customer::wantsAnotherName() {
    if (LocalStorage::getIsTemp() || !goes(MainInterface::PROFILE) ||
        !goes(words(TextIDs::AccountSettings)) || !waits())
        return;
    const std::string alias = "Owl " + std::to_string(++count);
    if (!writes(TextIDs::Alias, alias)) return;
    const bool isSure = sends([&] { return goes("save"); });
    if (isSure) aliases.clear();
    for (auto& [earlier, memory] : aliases) memory = perhaps;
    remember(aliases, alias, true, isSure);
}

// --- detectives ---

void Customer::wantsADetective() {
    if (LocalStorage::getIsTemp()) return wantsAnAccount();
    if (!goes(MainInterface::PROFILE)) return;
    letHappen(2000);
    if (ownSleuths().size() >= CharactersRow::MAX_CHARS) return dismissesADetective();
    const std::string lastName = "Reed " + std::to_string(++count);
    if (!goes("newSleuth")) return;
    const bool isMade = below(2) ? makesFromTemplate(lastName) : makesFromScratch(lastName);
    remember(detectives, "Ann " + lastName, true, isMade);
}

bool Customer::makesFromTemplate(const std::string& lastName) {
    if (!goes(words(TextIDs::CreateFromTemplate)) || !choosesTile() || !goesToAny<TemplateSleuthDisplay>())
        return false;
    letHappen(800);
    return goes(">") && namesThem(lastName, words(TextIDs::SaveSleuth));
}

bool Customer::makesFromScratch(const std::string& lastName) {
    if (!goes(words(TextIDs::CreateFromScratch)) || !choosesTile() || !choosesTile()) return false;
    while (topmostNamed(stage, "+")) // as long as there are points left
        if (!goes("+")) return false;
    return goes(">") && choosesTile() && choosesTile() && namesThem(lastName, ">");
}

bool Customer::namesThem(const std::string& lastName, const Text& save) {
    return writes(words(TextIDs::FirstName), "Ann") && writes(words(TextIDs::LastName), lastName) &&
           sends([&] { return goes(save); });
}

void Customer::dismissesADetective() {
    const auto own = ownSleuths();
    const Text name = own[below(own.size())]->sleuthName;
    if (!goes(name) || !goes(words(TextIDs::DeleteCharacter))) return;
    const bool isSure = goes(words(TextIDs::Accept)) && waits();
    remember(detectives, name.str(), false, isSure);
}

// --- stories and tips ---

void Customer::wantsAStory() {
    if (!goes(MainInterface::STORE) || !goesToAny<CaseControl>() || !waits()) return;
    const auto page = as<CaseInfo>(stage->childNamed("caseInfo"));
    if (!page) return complain("No story's page has opened.");
    hearsOfPayments();
    const Product story = Product::story(page->currentCaseToDisplay->CaseClass->sourceCaseID);
    if (!find("cart") || below(3) == 0) return tipsTheAuthor(story.itemID);
    const bool wasIn = isInCart(story), buys = below(2);
    const int before = boxesRead;
    const bool isSure = goes(buys ? "purchase" : "cart") && waits() && boxesRead == before;
    // Paid in the browser when nobody waited for it any more: the page learns it only now.
    if (isSure && buys && all<CheckoutScreen>(stage).empty() && find("play")) return;
    remember(unpaid, lineOf(story), buys || !wasIn || isInAnyCart(lineOf(story)), isSure);
    if (isSure && buys) goesThroughTheCheckout();
}

void Customer::tipsTheAuthor(const Text& story) {
    const auto tips = AuthorTip::tipDict.all();
    const AuthorTip& tip = *tips[below(tips.size())];
    const std::string line = lineOf(Product::tip(tip.authorTipID, story));
    if (unpaid.contains(line) || !goes("tip")) return;
    const int before = boxesRead;
    const bool isSure = goes("$" + textOf(numberOf(tip.price))) && waits() && boxesRead == before;
    remember(unpaid, line, true, isSure);
    if (isSure) goesThroughTheCheckout();
}

void Customer::goesThroughTheCheckout() {
    if (all<CheckoutScreen>(stage).empty()) return complain("No checkout has opened.");
    if (below(4) == 0) return; // it only looks
    const bool signsUp = LocalStorage::getIsTemp() && !Order::isRegistered();
    if (signsUp && !fillsInTheSignUp()) return;
    press(Key::ENTER); // no form behind the window hears it
    const size_t before = pages.size();
    const int boxesBefore = boxesRead;
    // It closes when the order turns out to be paid by now, also if the receipt is lost on its way.
    const bool isSent =
        sends([&] { return all<CheckoutScreen>(stage).empty() || goes(words(TextIDs::PlaceOrder)); });
    hasAccount = hasAccount || !LocalStorage::getIsTemp();
    if (!isSent) return;
    if (pages.size() > before) return decidesInTheBrowser();
    // A member who signs up anew is in their own hub first, with this cart.
    if (signsUp && all<CheckoutScreen>(stage).empty()) return;
    if (boxesRead == boxesBefore) complain("The order has led nowhere.");
}

void Customer::decidesInTheBrowser() {
    const size_t decision = below(4);
    const auto isWaiting = [&] { return !all<ProcessingTransaction>(stage).empty(); };
    if (decision == 0 || !confirms(pages.back(), decision == 1 ? "cancel" : "get")) {
        // It stops waiting, unless an earlier page has settled the matter.
        while (isWaiting() && !clickIfReached(words(TextIDs::CheckTransaction))) letHappen(400);
        return;
    }
    for (int turns = 0; turns < 100 && isWaiting(); ++turns) {
        letHappen(2000);
        if (turns % 10 == 9) changeWeather(); // on some days nothing arrives
        if (decision == 1 && topmostNamed(stage, words(TextIDs::CheckStatus)))
            return void(goes(words(TextIDs::CheckTransaction)));
    }
    if (isWaiting()) return complain("The game doesn't see the decision.");
    if (waits() && all<StoryPurchaseInvoice>(stage).empty()) complain("There is no receipt.");
}

// What has been paid must be what it wanted, and is done with.
bool Customer::confirms(const std::string& address, const std::string& choice) {
    note("chooses to " + choice + " in the browser");
    const std::string page =
        Caller(server).postTo(address.substr(address.find("order/")), "choice=" + choice).body;
    // A page that was left open may be of another cart, which has the same tip.
    const bool isNewest = address == pages.back();
    server::Database database(serverOptions.dataFolder + "/server.db");
    for (const server::Record& order : database.all("order")) {
        if (order.at("status") != server::ORDER_DONE || !paid.insert(order.at("transactionID")).second)
            continue;
        for (const server::Line& line : server::linesOf(database, order.at("cartID"))) {
            const std::string name =
                lineOf(line.isTip() ? Product::tip(line.tipID, line.storyID) : Product::story(line.storyID));
            if (!wanted.contains(name)) complain(name + " is paid, unasked.");
            remember(unpaid, name, false, (isNewest || !line.isTip()) && !copied.contains(name));
            if (!line.isTip()) owned.insert(name);
        }
    }
    return page.find("There’s nothing left to confirm here") == page.npos &&
           page.find("You already have everything in this order") == page.npos;
}

void Customer::looksAtTheCarts() {
    if (!goes("cart_")) return;
    hearsOfPayments();
    std::set<std::string> lines;
    const auto isShown = [&] { return !all<UserCartScreen>(stage).empty(); };
    for (size_t carts = Cart::cartDict.size(); isShown(); --carts) {
        lines.merge(linesOnShow());
        if (carts < 2 || !find(words(TextIDs::OtherCart)) || !goes(words(TextIDs::OtherCart))) break;
    }
    if (!isAway())
        for (const auto& [line, memory] : unpaid)
            if (memory == there && !lines.contains(line)) complain(line + " is in no cart.");
    if (!isShown() || linesOnShow().empty()) return;
    choosesCopies();
    const size_t wish = below(5);
    if (wish == 0 && find(words(TextIDs::ProceedToCheckout)))
        return goes(words(TextIDs::ProceedToCheckout)) && waits() ? goesThroughTheCheckout() : void();
    if (wish > 2) return;
    lines = linesOnShow();
    if (lines.empty()) return; // the wish for copies has shown that all is paid
    const bool isSure = goes(wish == 1 ? words(TextIDs::EmptyCart) : Text("removeClicked")) && waits();
    for (const auto& line : lines)
        if (!isSure || !isInAnyCart(line)) remember(unpaid, line, false, isSure);
}

// More than one of something. Of a story, the others are to give away.
void Customer::choosesCopies() {
    const auto rows = all<StoreCaseListItem>(all<UserCartScreen>(stage).back());
    const auto& row = rows[below(rows.size())];
    const auto choosers = all<ComboBox>(row);
    if (below(2) || choosers.empty() || !clickIfReached(choosers[0])) return;
    copied.merge(linesOnShow());
    if (clickIfReached(textOf(int(2 + below(4))))) waits();
}

// What the game asks about when it opens a page or the cart, it knows by now.
void Customer::hearsOfPayments() {
    const auto weather = line->weather;
    clearUp();
    waits();
    line->weather = weather;
}

// By the server's word, and by what the hub shows.
void Customer::looksAtWhatItOwns() {
    if (LocalStorage::getIsTemp()) return;
    clearUp();
    if (!waits() || !clickIfReached(Text(MainInterface::LIBRARY))) return;
    hearsOfPayments();
    const std::string user = Global::currentUserID.str();
    server::Database database(serverOptions.dataFolder + "/server.db");
    std::set<std::string> has, shown;
    for (const auto& story : Case::latestVersionOfCasesDictionary)
        if (story->Cost == "0.00" || server::hasRight(database, user, story->sourceCaseID.str()))
            has.insert("story " + story->sourceCaseID.str());
    for (const auto& gift : database.all("gift", user))
        has.insert(gift.at("giftNumber") + " copies of story " + gift.at("caseID"));
    for (const auto& row : all<StoreCaseListItem>(stage)) shown.insert("story " + row->caseID.str());
    bool isOpen = false; // the badge makes the icon's box larger than the icon
    for (int tries = 0; tries < 9 && !isOpen; ++tries) isOpen = clickIfReached("gifts_");
    if (!isOpen) return complain("It can't get to its gifts.");
    for (const auto& row : all<StoreCaseListItem>(all<GiftScreen>(stage).at(0)))
        shown.insert(std::to_string(row->storyQuantity) + " copies of story " + row->caseID.str());
    ++comparisons;
    if (has != shown)
        complain("It has " + testing::PrintToString(has) + ", and sees " + testing::PrintToString(shown) +
                 ".");
}

// From a friend, who doesn't say so.
void Customer::getsAStory() {
    if (LocalStorage::getIsTemp() || below(4) != 0) return;
    server::Database database(serverOptions.dataFolder + "/server.db");
    for (const auto& story : Case::latestVersionOfCasesDictionary) {
        const std::string id = story->sourceCaseID.str();
        if (story->Cost == "0.00" || !server::giveStory(database, Global::currentUserID.str(), id)) continue;
        note("gets story " + id);
        owned.insert("story " + id);
    }
}

std::set<std::string> Customer::linesOnShow() const {
    std::set<std::string> lines;
    for (const auto& row : all<StoreCaseListItem>(all<UserCartScreen>(stage).back()))
        lines.insert(lineOf(leadingInteger(row->authorTipID) > 0 ? Product::tip(row->authorTipID, row->caseID)
                                                                 : Product::story(row->caseID)));
    return lines;
}

// --- the course of a run ---

void Customer::comeAndGo(int wantedClicks) {
    static constexpr void (Customer::*wishes[])() = {
        &Customer::wantsAnAccount,  &Customer::wantsADetective,  &Customer::wantsADetective,
        &Customer::wantsAStory,     &Customer::wantsAStory,      &Customer::wantsAStory,
        &Customer::looksAtTheCarts, &Customer::wantsAnotherName, &Customer::looksAtWhatItOwns,
        &Customer::getsAStory};
    changeWeather();
    while (clicks < wantedClicks && reports.empty()) {
        (this->*wishes[below(std::size(wishes))])();
        if (reports.empty()) reachesTheHub();
        if (reports.empty() && below(8) == 0) startAnewAndCompare();
        // The page may still be open in the browser.
        if (reports.empty() && !pages.empty() && below(6) == 0) confirms(pages[below(pages.size())], "get");
    }
    if (reports.empty()) startAnewAndCompare();
}
