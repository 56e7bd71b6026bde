// Lets the random player open screens that are finished, but seldom or never open in the game. Most of them
// can't be reached by any control, story or answer of our server.
#include "commerce/wishlist_calls.h"
#include "core/global.h"
#include "core/upper_layers.h"
#include "hub/case_page/case_info.h"
#include "hub/main_interface.h"
#include "play/entities/context/contextual_dynamic_control.h"
#include "play/main_screen_dynamic.h"
#include "sleuths/screens/office/sleuth_office.h"
#include "sleuths/screens/texts.h"
#include "social/profile_interface.h"
#include "tests/rough/random_player.h"
#include "tests/rough/tour.h"
#include "tests/sleuths/screens/small_office.h"
#include "ui/services/music_ciron.h"

#include <iterator>

void RandomPlayer::takeASideDoor() {
    if (!takesSideDoors) return clickSomething();
    if (randomBelow(12) == 0)
        return addToTrace("server's notice"), Global::followServerStatus("Tonight_12_5 minutes");
    if (stage->childNamed("Office")) { // try to place furniture there
        if (!clickIfReached(TextIDs::getText(TextIDs::Renovate)) && !clickIfReached("f1")) clickSomething();
        return;
    }
    const auto page = as<CaseInfo>(stage->childNamed("caseInfo"));
    if (page && reaches(page->leftHalf, randomPlaceOn(page->leftHalf))) return sideDoorOfThePage(*page);
    if (isHubInReach()) return sideDoorOfTheHub();
    isMapInReach() ? sideDoorOfThePlay() : clickSomething();
}

void RandomPlayer::sideDoorOfThePage(CaseInfo& page) {
    // The function `showCareer` below does nothing unless the page has found a saved play. The page looks for
    // one after a click on its Play button, so click this button often.
    if (randomBelow(2) && clickIfReached("play")) return;
    constexpr void (CaseInfo::*doors[])() = {&CaseInfo::showCareer, &CaseInfo::showCareer,
                                             &CaseInfo::addToWishlist, &CaseInfo::removeFromWishlist,
                                             &CaseInfo::purchaseWithKeys};
    const size_t door = randomBelow(std::size(doors));
    addToTrace("side door " + std::to_string(door) + " of the page");
    (page.*doors[door])();
}

void RandomPlayer::sideDoorOfTheHub() {
    const auto hub = as<MainInterface>(stage->childNamed("mainInterface"));
    if (const auto profile = as<ProfileInterface>(hub->getCurrentInterfaceDisplayed("profile"))) {
        addToTrace("side door to all sleuths");
        return profile->openSleuthManagement();
    }
    if (randomBelow(2) && clickIfReached(randomBelow(2) ? MainInterface::PROFILE : story()->CaseClass->ID))
        return;
    addToTrace("side door to the wishlist");
    for (const auto& wish : Case::latestVersionOfCasesDictionary)
        if (randomBelow(2)) make<UserNewWishlistItem>(wish->sourceCaseID)->runServerCall();
    letTimePass(300);
    if (hub->stage) hub->openWishlist();
}

void RandomPlayer::sideDoorOfThePlay() {
    using Panel = ContextualDynamicControl;
    const size_t door = randomBelow(9);
    addToTrace("side door " + std::to_string(door) + " of the play");
    if (door == 0) return Global::mainScreenDynamic->addPersonGrid();
    if (door <= 2) {
        furnishAnOffice(*this);
        const auto office = make<SleuthOffice>(stage->stageWidth, stage->stageHeight);
        office->isInGame = true;
        stage->addChild(office);
        return;
    }
    if (door == 3) return Panel::open(randomBelow(3) ? Panel::JOURNAL : Panel::SLEUTH, 0, "0");
    if (door == 4) return MusicCiron::show("A whistler", "https://example.org/", int(randomBelow(4)));
    const auto kinds = Tour::entities();
    const auto& [kind, ids] = *std::next(kinds.begin(), int(randomBelow(kinds.size())));
    if (!ids.empty())
        Panel::open(randomBelow(2) ? Panel::NOTES : Panel::ENTITY, kind, ids[randomBelow(ids.size())]);
}
