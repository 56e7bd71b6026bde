// Many people click everything twice or more. These tests click controls outside the plays four times each.
// Only the first click may do anything, except on controls that are meant to be clicked repeatedly.
#include "account/texts.h"
#include "core/local_storage.h"
#include "hub/open_case_page.h"
#include "platform/system.h"
#include "play/main_screen_dynamic.h"
#include "play/upper_layers.h"
#include "server/calls/shop.h"
#include "sleuths/screens/creation/template_card.h"
#include "tests/commerce/shopper.h"
#include "tests/rough/random_player.h"
#include "tests/sleuths/screens/profile_owner.h"
#include "text/printed_text.h"
#include "ui/controls/input.h"
#include "ui/store/tile_row.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <gtest/gtest.h>
#include <map>
#include <random>
#include <set>

namespace {

// Clicks controls four times each, and then goes on to the screens that they open.
class QuickClicker {
public:
    explicit QuickClicker(Game& game) : game(game) {
        game.stage->on("rightPress", {pointerTarget.get(), &PointerTarget::pressed});
    }

    // Tries the controls that can be reached from one screen, except those in a play. `open` must open this
    // screen; it is called again for each control.
    void explore(const std::function<void()>& open) {
        path.clear();
        open();
        // Try all controls of this screen, even if a control with the same label was tried on another screen.
        for (const auto& control : controls()) tried.erase(labelOf(control));
        std::deque<Path> screens{{}};
        for (; !screens.empty(); screens.pop_front()) {
            triedHere.clear();
            for (path = screens.front(); followPath(open);) {
                const auto control = firstUntried();
                if (!control) break;
                const std::string label = labelOf(control);
                const bool hasOpened = clickFourTimes(control);
                triedHere.insert(label);
                // A control that does nothing on this screen may do something on another one, so try it there
                // too. Give it up when it has done nothing for the third time.
                if (hasOpened || ++timesIdle[label] == 3) tried.insert(label);
                game.pass(1000);
                if (!hasOpened || MainScreenDynamic::shown()) continue;
                path.push_back(label);
                const auto here = std::exchange(triedHere, {});
                if (firstUntried()) screens.push_back(path);
                triedHere = here;
                path.pop_back();
            }
        }
    }

    // For each control that has reacted to its second, third or fourth click: what has changed then.
    std::map<std::string, std::string> laterChanges;

private:
    using Path = std::vector<std::string>;
    using Snapshot = std::multiset<std::string>;

    struct PointerTarget : Object {
        void pressed(PointerEvent& event) { display = event.target; }
        Weak<Display> display;
    };

    // Returns the classes of the displays around a display, then its own class, and then its name. For
    // example, "AttributeWheel Button +" is a button with the name "+" in an AttributeWheel.
    static std::string labelOf(Ref<Display> display, int mostClasses = 100) {
        std::string label = display->name.str();
        for (; display->parent && mostClasses > 0; display = display->parent) {
            const std::string kind = classOf(*display);
            if (kind != "Display") label = kind + " " + label, --mostClasses;
        }
        return label;
    }
    static std::string classOf(const Display& display) {
        const std::string name = typeid(display).name(); // begins with the length of the name
        return name.substr(name.find_first_not_of("0123456789"));
    }

    bool isReached(const Ref<Display>& display, Point place) {
        if (!Rect{0, 0, game.stage->stageWidth, game.stage->stageHeight}.contains(place)) return false;
        game.stage->pointerPressed(place, true);
        return pointerTarget->display && display->contains(pointerTarget->display.get());
    }
    std::vector<Ref<Display>> controls() {
        auto found = all<Display>(game.stage);
        std::erase_if(found, [&](const auto& display) {
            return !display->hears("click") || !isInSight(display) ||
                   !isReached(display, middleOnStage(display));
        });
        return found;
    }
    Ref<Display> firstUntried() {
        for (const auto& control : controls())
            if (const auto label = labelOf(control); !tried.contains(label) && !triedHere.contains(label))
                return control;
        return {};
    }

    bool followPath(const std::function<void()>& open) {
        open();
        fillIn();
        for (const std::string& step : path) {
            const auto shown = controls();
            const auto control =
                std::ranges::find(shown, step, [](const auto& each) { return labelOf(each); });
            if (control == shown.end()) return false;
            game.click(middleOnStage(*control));
            game.pass(1000);
            fillIn();
        }
        return true;
    }
    void fillIn() {
        for (const auto& input : all<Input>(game.stage))
            if (input->text().empty() && !input->name.str().starts_with("search"))
                input->setText(input->name == Text(TextIDs::Email) ? "anna@example.com" : "anna");
    }

    // Returns everything that can be seen on the stage, and all requests of the game that are not just
    // downloads.
    Snapshot snapshot() const {
        Snapshot seen;
        for (const auto& display : all<Display>(game.stage)) {
            if (!isInSight(display)) continue;
            const Point at = display->toStage({0, 0});
            const auto text = as<PrintedText>(display);
            seen.insert(labelOf(display, 1) + " at " + std::to_string(std::lround(at.x)) + ", " +
                        std::to_string(std::lround(at.y)) + (text ? ": " + text->words().str() : "") +
                        (game.stage->focus() == display ? ", with the keys" : ""));
        }
        for (const std::string& operation : game.server.received())
            if (!operation.ends_with("Grab") && !operation.starts_with("get") &&
                operation != "userPermission" && operation != "newAnalyticData")
                seen.insert("asks for " + operation);
        return seen;
    }
    static std::string difference(const Snapshot& before, const Snapshot& after) {
        std::vector<std::string> gone, come;
        std::ranges::set_difference(before, after, std::back_inserter(gone));
        std::ranges::set_difference(after, before, std::back_inserter(come));
        std::string told;
        for (const auto& one : gone) told += "\n  - " + one;
        for (const auto& one : come) told += "\n  + " + one;
        return told;
    }

    Point somewhereOn(const Ref<Display>& control) {
        const Rect& box = control->measured();
        for (int tries = 0; tries < 20; ++tries) {
            const Point place = control->toStage({box.x + box.width * double(1 + dice() % 9) / 10,
                                                  box.y + box.height * double(1 + dice() % 9) / 10});
            if (isReached(control, place)) return place;
        }
        return middleOnStage(control);
    }

    // Returns whether the control did anything at all.
    bool clickFourTimes(const Ref<Display>& control) {
        const Point place = somewhereOn(control);
        std::string kind = labelOf(control, 2);
        std::erase_if(kind, [](char letter) { return letter >= '0' && letter <= '9'; });
        RandomPlayer::printDetail("click four times " + labelOf(control));
        const Snapshot before = snapshot();
        game.click(place);
        bool hasOpened = false;
        for (int more = 0; more < 3; ++more) {
            game.pass(150); // so that answers arrive
            const Snapshot until = snapshot();
            hasOpened |= before != until;
            pressAndRelease(*game.stage, place);
            game.pass(0);
            const std::string change = difference(until, snapshot());
            if (!change.empty()) RandomPlayer::printDetail(laterChanges[kind] = change);
        }
        return hasOpened;
    }

    Game& game;
    Ref<PointerTarget> pointerTarget = make<PointerTarget>();
    std::mt19937 dice;
    Path path; // labels of the controls to click, one after the other
    std::set<std::string> tried, triedHere;
    std::map<std::string, int> timesIdle;
};

// A member who has something in every list of the hub.
struct Owner : ProfileOwner {
    explicit Owner(bool isOnPhone) : ProfileOwner(isOnPhone) {
        System::addressListener = [](const std::string&) {};
        addSleuth(*this, "Ada", "Reed");
        addSleuth(*this, "Bea", "Reed");
        server::Database database(serverOptions.dataFolder + "/server.db");
        for (const char* name : {"ben", "cleo"}) addFriend(database, name);
        for (int count = 0; count < 40; ++count) {
            const std::string name = "owl" + std::to_string(count);
            server::createAccount(database, server::createGuest(database).userID, name, name + "@example.com",
                                  "");
        }
        for (const auto& story : Case::latestVersionOfCasesDictionary)
            if (story->Cost != "0.00")
                server::addGiftCopies(database, Global::currentUserID.str(), story->sourceCaseID.str(), 3);
    }
    ~Owner() { System::addressListener = {}; }

    void openHub() {
        if (LocalStorage::getIsTemp()) return logIn("anna");
        UpperLayers::quitToStore();
        waitUntil([&] { return bool(stage->childNamed("mainInterface")); });
        pass(0);
    }
    void openCreation(const TextID& way) {
        openHub();
        tap(MainInterface::PROFILE);
        tap("newSleuth");
        tapButton(way);
        chooseTile();
    }
    void chooseTile() {
        click(middleOnStage(all<TileRow>(stage).back()->tiles.at(0)));
        pass(1000);
    }
    void openSecondStep() {
        openCreation(TextIDs::CreateFromScratch);
        chooseTile();
        while (topmostNamed(stage, "+")) tapLast("+");
        tapLast(">");
        chooseTile();
        chooseTile();
    }
    void openNames() {
        openCreation(TextIDs::CreateFromTemplate);
        click(middleOnStage(all<TemplateSleuthDisplay>(stage).at(0)));
        pass(1000);
        tapLast(">");
    }
    void openPlay() {
        openHub();
        const auto story = std::ranges::find_if(Case::latestVersionOfCasesDictionary, [](const auto& each) {
            return each->numOfPlayerSleuths > 1;
        });
        openCasePage((*story)->ID, Global::marketPlaceDynamic);
        pass(1000);
        tap("play");
    }
};

// Controls that may react to every click, not only to the first. For example, "AttributeWheel Button +" is a
// button with the name "+" in an AttributeWheel.
const std::set<std::string> repeatable = {
    "AttributeWheel Button +",    "InvitationSearchDisplay Button >",
    "ScrolledArea CheckBox ",     "SettingsContent Button <",
    "SettingsContent Button >",   "SettingsContent CheckBox ",
    "SignUpBlock CheckBox agree", "UserAccount CheckBox ",
};

void tryAll(bool isPhone, int width, int height) {
    Owner game(isPhone);
    game.resize(width, height);
    QuickClicker player(game);
    player.explore([&] { game.openHub(); });
    player.explore([&] { game.openCreation(TextIDs::CreateFromScratch); });
    player.explore([&] { game.openSecondStep(); });
    player.explore([&] { game.openNames(); });
    player.explore([&] { game.openPlay(); });
    player.explore([&] { game.openPlay(); }); // again, because the page now offers to continue the play
    for (const auto& [control, change] : player.laterChanges)
        EXPECT_TRUE(repeatable.contains(control))
            << "\"" << control << "\" does something at a later click:" << change;
    for (const auto& control : repeatable)
        EXPECT_TRUE(player.laterChanges.contains(control)) << control << " reacts only to the first click.";
}

} // namespace

TEST(Twice, OnlyRepeatableControlsReactToLaterClicks) { tryAll(false, 900, 600); }

TEST(Twice, OnlyRepeatableControlsReactToLaterTapsOnAPhone) { tryAll(true, 900, 500); }
