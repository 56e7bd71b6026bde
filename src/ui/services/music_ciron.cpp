/*
 * Shows a badge near the bottom of the stage that credits the author of a sound or a picture, and
 * takes it away again after a while. show() is the way in: it creates the badge, fades it in and
 * sets two timers, one to fade it out and one to remove it. build() lays out the text, the frame
 * and a sign for the kind of work, and a click on the badge opens the author's page if there is an
 * address.
 */
#include "ui/services/music_ciron.h"

#include "core/global.h"
#include "core/text_utility.h"
#include "platform/system.h"
#include "platform/tween.h"
#include "ui/controls/button.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/main_border_display_dynamic.h"
#include "ui/services/audio_controller.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

constexpr double BUTTON_SIZE = 64;

Text trimmedOrEmpty(const Text& text) { return text.isSet() ? TextUtility::trim(text) : ""; }

} // namespace

// Blank text counts as missing, so spaces alone don't bring up a badge. One of the two values is
// enough: an address without a text still gives a badge with its sign.
void MusicCiron::show(const Text& attributionText, const Text& attributionURL, int kind) {
    if (trimmedOrEmpty(attributionText).empty() && trimmedOrEmpty(attributionURL).empty()) return;
    auto badge = make<MusicCiron>(attributionText, attributionURL, kind);
    Global::stage->addChild(badge);
    tween(badge, Property::opacity, 0, 1, 1, Easing::strongIn);
    after(FADE_TIME, {badge, &MusicCiron::fadeOut});
    // fadeOut() only makes the badge transparent, so it has to be removed separately. CIRON_TIME
    // must leave enough time after FADE_TIME for the fade to finish, or the badge vanishes
    // abruptly.
    after(CIRON_TIME, {badge, &MusicCiron::removeFromParent});
}

void MusicCiron::build(const Text& attributionText, const Text& attributionURL, int kind) {
    address = trimmedOrEmpty(attributionURL);
    const auto& line = Global::UIController->borderLeft;
    const double padding = line ? line->width : 0, stageWidth = Global::stage->stageWidth;

    auto text = make<Display>();
    TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::SMALL, 255, 255, 255, 200)
        ->printWithWrap(text, trimmedOrEmpty(attributionText), 0, 0, 0.7 * stageWidth);
    text->moveTo(padding + BUTTON_SIZE / 2, 2 * padding);
    // The sign covers the first 32 units, half of BUTTON_SIZE. With a padding of 4, a text of 200
    // by 20 starts at 36, 8 and gives a badge of 244 by 36, which leaves 8 free at the right and
    // below.
    const double width = text->width() + 3 * padding + BUTTON_SIZE / 2, height = text->height() + 4 * padding;
    drawRect({0, 0, width, height}, {.fill = 0x333333});
    auto frame = make<MainBorderDisplayDynamic>();
    frame->bounds(width, height);
    addChild(frame);
    addChild(text);
    // Comes after the background is drawn, because the sign is centred on the badge's measured
    // height.
    addKindButton(kind);

    moveTo(0.15 * stageWidth, Global::stage->stageHeight - 1.5 * height);
    on("click", {this, &MusicCiron::openPage});
    showButtonCursor(Ref<Display>(this));
}

// Adds a sign to the left edge of the badge. This badge names the author of a sound or a picture, and the
// sign shows what it is: a voice, an effect or music. Themes have no sign for pictures, so a picture gets the
// sign for music.
void MusicCiron::addKindButton(int kind) {
    const double boxHeight = height();
    const auto& theme = *Global::UIController;
    ButtonData data;
    data.ButtonText = "";
    data.ButtonSizeWidth = data.ButtonSizeHeight = BUTTON_SIZE;
    data.ButtonInactiveAndDefaultPicName = kind == AudioController::SOUND_VO   ? theme.voButton
                                           : kind == AudioController::SOUND_FX ? theme.sfxButton
                                                                               : theme.musicButton;
    data.ButtonActivePicName = kind == AudioController::SOUND_VO   ? theme.voButtonActive
                               : kind == AudioController::SOUND_FX ? theme.sfxButtonActive
                                                                   : theme.musicButtonActive;
    auto button = make<Button>(data);
    // Half of the sign sticks out at the left. On a badge 36 high, its top is at -14, so it also
    // stands out above and below.
    button->moveTo(-BUTTON_SIZE / 2, (boxHeight - BUTTON_SIZE) / 2);
    addChild(button);
}

void MusicCiron::openPage() {
    if (!address.empty()) System::openAddress(address);
}

void MusicCiron::fadeOut() { tween(Ref<Display>(this), Property::opacity, 1, 0, 1, Easing::strongOut); }
