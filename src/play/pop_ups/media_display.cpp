#include "play/pop_ups/media_display.h"

#include "case/state/in_game_script.h"
#include "case/state/media_library_file.h"
#include "core/global.h"
#include "core/report.h"
#include "core/utility_functions.h"
#include "play/main_navigation_dynamic.h"
#include "play/map/game_map.h"
#include "play/notices/notification_display.h"
#include "play/notices/pending_boxes.h"
#include "play/ui/framed_panel.h"
#include "script/commands.h"
#include "ui/controls/server_picture.h"

using namespace PlayUI;

namespace {

Rect largestFrame() {
    return {0, 0, std::trunc(0.6 * Global::stage->stageWidth), std::trunc(0.7 * Global::stage->stageHeight)};
}

// Returns the frame for a picture. If the size of the picture isn't known, this is the largest frame.
Rect frameFor(const MediaInstance& record) {
    const Rect box = largestFrame();
    if (!(record.width >= 1 && record.height >= 1)) return box;
    auto side = [&](auto fitted) {
        return double(fitted(unsigned(record.width), unsigned(record.height), unsigned(box.width),
                             unsigned(box.height)));
    };
    return {0, 0, side(UtilityFunctions::getScaleImageWidth), side(UtilityFunctions::getScaleImageHeight)};
}

} // namespace

void MediaDisplay::displayGraphic(const Text& id, bool counts) {
    if (!open({id}, {this, &MediaDisplay::closeScreen}, counts)) return;
    _currentInstance = this;
    PendingBoxes::add({PendingBoxes::PICTURE, id});
}

bool MediaDisplay::open(const std::vector<Text>& ids, const Callback& onClose, bool counts) {
    for (const Text& id : ids) {
        if (!MediaLibraryFile::getMediaByID(id)) return false;
        if (MediaInstance::getMediaInstanceByID(id)) continue;
        Global::ReportError(Error("The play has no record of the picture " + id.str() + "."),
                            "Screen.MediaDisplay", "displayGraphic");
        return false;
    }
    if (auto map = GameMap::shown()) map->hideLocationModule();
    mediaID = ids.front();
    firstRecord = MediaInstance::getMediaInstanceByID(mediaID);
    const Rect whole = frameFor(*firstRecord), inside = whole.grown(-frameThickness());
    panel = put(*this, make<FramedPanel>(whole.width, whole.height, Ground{theme().chapterBackgroundImage}),
                0, 0);
    for (const Text& id : ids) {
        auto picture = make<ServerPicture>(MediaLibraryFile::getMediaByID(id)->soundFilePath, inside.width,
                                           inside.height, ServerPicture::Meanwhile::nothing);
        picture->setVisible(pictures.empty());
        pictures.push_back(put(*panel, picture, inside.x, inside.y));
    }
    closeButton =
        put(*panel, PlayUI::closeButton({}), inside.right() - UIThemeController::CloseButtonSize, inside.y);
    awaitClick(pictures.front(), onClose);
    panel->setShadows({PANEL_SHADOW});
    Global::stage->addChild(this);
    // Move an alert about new information above the dark layer, which would cover the alert's lower part.
    if (auto alert = stage->childNamed(NotificationAlert::NAME)) alert->moveToTop();
    Global::stage->on("resize", {this, &MediaDisplay::fitStage});
    fitStage();
    if (counts) firstRecord->countShowing();
    return true;
}

void MediaDisplay::fitStage() {
    constexpr double BAR = MainNavigationDynamic::HEIGHT;
    removeChildNamed(DIM_LAYER);
    addChildAt(dimLayer(stage->stageWidth, stage->stageHeight - BAR, 0.9), 0);
    children().front()->setY(BAR);
    panel->setScale(frameFor(*firstRecord).width / panel->measured().width);
    panel->moveTo(std::round((stage->stageWidth - panel->width()) / 2),
                  std::round((stage->stageHeight - panel->height()) / 2));
}

void MediaDisplay::awaitClick(const Ref<ServerPicture>& picture, const Callback& next) {
    closeButton->off("click", next);
    // While the picture is loading, only a click on the button itself may close the frame.
    const bool wasLoading = !std::exchange(closeButton->closesWindow, bool(picture->picture));
    if (wasLoading) closeButton->appearedAt = Clock::now(); // the player sees the picture only now
    if (picture->picture) return on("click", next);
    closeButton->on("click", next);
    picture->whenShown = {this, &MediaDisplay::awaitClick, picture, next};
}

void MediaDisplay::closeScreen() {
    // Scripts can show a picture again while it is open. If so, it must still open again after a restart.
    const bool isStillOpen = std::ranges::any_of(Global::stage->children(), [this](const auto& shown) {
        const auto other = as<MediaDisplay>(shown);
        return other && other.get() != this && other->mediaID == mediaID;
    });
    if (!isStillOpen) PendingBoxes::remove(PendingBoxes::PICTURE, mediaID);
    InGameScript::triggerMediaScript(mediaID);
    removeFromParent();
    if (auto map = GameMap::shown()) map->showLocationModule();
}

void MediaDisplay::removeCurrentOnes() {
    for (auto* current : {&TriggerMediaDisplay::_currentInstance, &_currentInstance})
        if (Ref<MediaDisplay> popUp = std::exchange(*current, {})) popUp->removeFromParent();
}

void TriggerMediaDisplay::displayTriggerGraphics(const Text& firstID, const Text& secondID,
                                                 const Text& soundID, double seconds, bool counts) {
    mediaID2 = secondID;
    mediaSFX = soundID;
    hideCloseDelayTime = seconds > 0 ? 1000 * seconds : 0;
    if (!open({firstID, secondID}, {this, &TriggerMediaDisplay::reveal}, counts)) return;
    _currentInstance = this;
    PendingBoxes::add({PendingBoxes::REVEAL, firstID, secondID, soundID, textOf(seconds)});
}

void TriggerMediaDisplay::reveal() {
    for (const Ref<Display>& clickable : {Ref<Display>(this), closeButton})
        clickable->off("click", {this, &TriggerMediaDisplay::reveal});
    // Forget that both pictures are to be shown, and remember only the second one. If the play is interrupted
    // now, only this picture opens again.
    PendingBoxes::remove(PendingBoxes::REVEAL, mediaID);
    mediaID = mediaID2;
    PendingBoxes::add({PendingBoxes::PICTURE, mediaID});
    MediaInstance::getMediaInstanceByID(mediaID)->countShowing();
    // Remove the first picture, which may still be loading. If it stayed, `awaitClick` would run when it is
    // loaded, and the next click would then call this function again.
    pictures.front()->removeFromParent();
    pictures.back()->setVisible(true);
    closeButton->setVisible(false);
    closeButton->appearedAt = Clock::now();
    after(hideCloseDelayTime, {this, &TriggerMediaDisplay::letClose});
    if (!mediaSFX.empty() && mediaSFX != "0") LuaScriptUtility::runCommand("playSound", {mediaSFX});
}

void TriggerMediaDisplay::letClose() {
    closeButton->setVisible(true);
    awaitClick(pictures.back(), {this, &TriggerMediaDisplay::closeScreen});
}
