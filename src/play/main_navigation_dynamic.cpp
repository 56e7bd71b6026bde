/*
 * Builds the bar anew whenever its width or its disabled state changes: `draw` removes every
 * child, then adds the background, the buttons, the title and the score. Between redraws,
 * `updateScore` and `refreshTime` change only their own part of the bar. The pointers to these
 * parts are empty while the bar is disabled, and the methods that use them test for that. The
 * list, the alert and the date box lie on the stage, so the bar has to place or remove them
 * itself.
 */
#include "play/main_navigation_dynamic.h"

#include "analytics/analytic_data.h"
#include "case/model/current_case.h"
#include "case/state/notification.h"
#include "core/global.h"
#include "core/settings.h"
#include "core/user_dellbrine_settings.h"
#include "platform/fingertip.h"
#include "platform/picture.h"
#include "platform/system.h"
#include "platform/tween.h"
#include "play/main_screen_dynamic.h"
#include "play/notices/notification_display.h"
#include "play/texts.h"
#include "play/ui/play_ui.h"
#include "play/ui/texts.h"
#include "play/upper_layers.h"
#include "script/game_score.h"
#include "script/game_time.h"
#include "text/common_texts.h"

using namespace PlayUI;

namespace {

using Node = AnalyticsConstants;

// SPACING is a share of the bar's width.
constexpr double SIZE = MainNavigationDynamic::HEIGHT, LOGO_WIDTH = 100, SPACING = 0.0085;
constexpr double FADE_AFTER = 4000, TALLY_AFTER = 5000;
constexpr auto LIST = NotificationList::NAME;
constexpr Shadow GLOW{.colour = 0xE8D909, .blurX = 8, .blurY = 8, .strength = 2};

Ref<TextFont> scoreFont() { return font(TextLibrary::NORMAL, theme().entityCaseColour, 0.75); }

// Takes the revision number from the listed case with the same ID, if there is one, otherwise from
// the story itself. Revision "3" gives "Name v.3", and "0" gives the text for the base story
// instead of a number.
Text titleOf(const Case& story) {
    const auto listed = Case::CaseDictionary.find(story.ID);
    const Text revision = (listed ? *listed : story).revisionNumber;
    return story.Name + " v." + (revision == "0" ? TextIDs::getText(TextIDs::BaseStory) : revision);
}

void openHomePage() { System::openAddress(Settings::text("homePage")); }

// Returns a hand of the clock, which turns around `pivot`, a point of its picture.
Ref<Display> hand(const char* name, const Ref<Bitmap>& picture, Point pivot, double degrees) {
    // A display turns around its own (0, 0). Shifting the picture back by the pivot puts the pivot
    // on that point, which then lies at the clock face's offset. Without a picture, the hand is an
    // empty display.
    auto turned = make<Display>();
    turned->name = name;
    if (picture) put(*turned, make<Picture>(picture), -pivot.x, -pivot.y);
    turned->moveTo(theme().clockFaceOffsetX, theme().clockFaceOffsetY);
    turned->setRotation(degrees);
    return turned;
}

} // namespace

void MainNavigationDynamic::bounds(double width, double) {
    name = "mainNavigation";
    barWidth = width;
    draw();
}

// `draw` stops after the background while this flag is set. The score and the time can still
// change meanwhile, because `enableButtons` draws the bar from their current values.
void MainNavigationDynamic::disableButtons() {
    isDisabled = true;
    draw();
}

void MainNavigationDynamic::enableButtons() {
    isDisabled = false;
    draw();
}

void MainNavigationDynamic::draw() {
    // Remove the list of notifications, because its arrow points at a button that moves or disappears now.
    Global::stage->removeChildNamed(LIST);
    hideTime();
    // This must come before `removeChildren`, as it takes the increment off the bar itself and
    // stops its timers. The pending change isn't lost: `drawScore` below prints the current total.
    endTally();
    removeChildren();
    // `updateScore`, `refreshTime`, `showGlow` and `placeAlert` take an empty pointer to mean that
    // the part isn't on the bar, so none may keep pointing at a removed child.
    iconRow = notificationButton = clock = scoreLine = nullptr;
    addChild(stretched(theme().navBackgroundImage, barWidth, HEIGHT));
    if (isDisabled) return;

    ButtonData logo = pictureButtonData(theme().companyLogo, {}, SIZE, {&openHomePage},
                                        {TextIDs::getText(TextIDs::QVRNWebsite), ToolTipData::BOTTOM_RIGHT});
    logo.ButtonSizeWidth = LOGO_WIDTH;
    const auto logoButton = put(*this, make<Button>(logo), 0, 0);
    logoButton->name = "logo";
    // Without a home page, the logo has nothing to open, and is only a picture.
    logoButton->mouseEnabled = !Settings::text("homePage").empty();
    // The row comes before the title, because its left edge limits the title's width. If the row
    // begins at 700, the title has 700 - 107 - 7 = 586 to fill.
    drawIconRow();

    const double left = LOGO_WIDTH + 7, room = iconRow->measuredInParent().x - left - 7;
    auto title = put(*this, printedLine(titleOf(*Global::caseInPlay->CaseClass), scoreFont(), room), left, 7);
    title->name = "storyTitle";
    // The score goes 14 below the title, but not so low that a line of the title's height would
    // come closer than 7 to the bar's lower edge. A title 20 high that ends at 27 would give 41,
    // so the limit 64 - 20 - 7 = 37 counts.
    scorePlace = {left, std::min(bottomOf(title) + 14, HEIGHT - title->height() - 7)};
    drawScore();
}

void MainNavigationDynamic::drawIconRow() {
    iconRow = make<Display>();
    auto add = [&](const char* buttonName, const Text& picture, const Text& hoverPicture, const TextID& tip,
                   unsigned side, void (MainNavigationDynamic::*clicked)()) {
        auto button =
            pictureButton(picture, hoverPicture, SIZE, {this, clicked}, {TextIDs::getText(tip), side});
        button->name = buttonName;
        // The number of buttons already in the row gives the next one its place. On a bar 1000
        // wide, a step is 64 + 8.5 = 72.5, so the buttons start at 0, 73 and 145.
        return put(*iconRow, button,
                   std::round(double(iconRow->children().size()) * (SIZE + SPACING * barWidth)), 0);
    };
    notificationButton =
        add("notification", theme().notificationButtonImage, theme().notificationButtonActive,
            TextIDs::Notifications, ToolTipData::BOTTOM, &MainNavigationDynamic::notificationsClicked);
    notificationButton->clicksOnce = true;
    add("setting", theme().settingsButtonImage, theme().settingsButtonActive, TextIDs::Settings,
        ToolTipData::BOTTOM, &MainNavigationDynamic::settingsClicked);
    add("quit", theme().logoutButtonImage, theme().logoutButtonActive, TextIDs::BackToStore,
        ToolTipData::BOTTOM_LEFT, &MainNavigationDynamic::quitClicked);
    // The row is aligned to the right edge before `refreshTime` adds the clock. The clock gets a
    // negative x in the row, so it extends the row to the left and the buttons stay where they
    // are.
    put(*this, iconRow, barWidth - iconRow->width(), 0);
    refreshTime();
    // The button is new after each redraw, so it needs the remembered glow again.
    showGlow(isGlowing);
    // An alert that is still on the stage must follow the new width. This comes after
    // `refreshTime`, so that the clock counts as part of the row.
    if (auto alert = Global::stage->childNamed(NotificationAlert::NAME)) placeAlert(*alert);
}

// --- the score ---

void MainNavigationDynamic::drawScore() {
    if (scoreLine) removeChild(std::exchange(scoreLine, {}));
    if (!Global::currentGameScore) return;
    const Text line =
        TextIDs::getText(TextIDs::Score) + ": " + textOf(Global::currentGameScore->getCurrentScore());
    scoreLine = put(*this, printed(line, scoreFont()), scorePlace.x, scorePlace.y);
    scoreLine->name = "scoreLine";
}

void MainNavigationDynamic::updateScore(double amount) {
    // Without a score line there is nothing to put the change beside. The next `drawScore` shows
    // the total anyway.
    if (!scoreLine) return;
    // Add up before calling `endTally`, which sets the pending sum to 0. After +10, a change of -4
    // shows + 6 and starts both timers again. A further -6 gives 0, so the increment just
    // disappears.
    const double sum = pendingIncrement + amount;
    endTally();
    if (sum == 0) return;
    pendingIncrement = sum;
    const Text change = (sum < 0 ? " - " : " + ") + textOf(std::abs(sum));
    incrementText = put(*this, printed(change, scoreFont()), rightOf(scoreLine) + 5, scorePlace.y);
    incrementText->name = "scoreIncrement";
    tween(incrementText, Property::opacity, 0, 1, 1, Easing::strongIn);
    fadeTimer = after(FADE_AFTER, {this, &MainNavigationDynamic::fadeTimerComplete});
    tallyTimer = after(TALLY_AFTER, {this, &MainNavigationDynamic::tallyUpNewScore});
}

// Starts 1000 ms before `tallyUpNewScore` removes the increment.
void MainNavigationDynamic::fadeTimerComplete() {
    tween(incrementText, Property::opacity, 1, 0, 1, Easing::strongOut);
}

void MainNavigationDynamic::tallyUpNewScore() {
    endTally();
    drawScore();
}

// The increment and the two timers are created together in `updateScore`, so an existing increment
// means that both timers exist. They must stop with it, or they would act on a label that is gone
// or on the next one.
void MainNavigationDynamic::endTally() {
    pendingIncrement = 0;
    if (!incrementText) return;
    removeChild(std::exchange(incrementText, {}));
    fadeTimer->stop();
    tallyTimer->stop();
}

// --- the clock ---

void MainNavigationDynamic::refreshTime() {
    if (!iconRow || !Global::currentGameTime || !Global::caseInPlay->CaseClass->useDynamicTimeIndicator)
        return;
    // Keep the clock and redraw only what is in it, so that the date box stays open while the mouse points at
    // the clock.
    if (!clock) {
        clock = make<Display>();
        clock->name = "clock";
        clock->mouseChildren = false;
        clock->clicksOnce = true;
        if (Global::isMobile) {
            clock->on("click", {this, &MainNavigationDynamic::clockTapped});
        } else {
            clock->on(Fingertip::hoverEvent(), {this, &MainNavigationDynamic::showTime});
            clock->on("leave", {this, &MainNavigationDynamic::hideTime});
        }
        iconRow->addChild(clock);
    }
    clock->removeChildren();
    if (theme().clockFaceMedia) clock->addChild(make<Picture>(theme().clockFaceMedia));
    // The height is taken while the clock holds only its face, so hands that reach beyond the face
    // don't shift it from the middle of the bar.
    clock->moveTo(-std::round(SIZE + SPACING * barWidth), (SIZE - clock->height()) / 2);
    const double hour = GameTime::getCurrentDate(GameTime::HOUR),
                 minute = GameTime::getCurrentDate(GameTime::MINUTE);
    // The hour hand moves 30 degrees an hour and half a degree a minute. At 15:30 this is 450 + 15
    // = 465, which leaves 105, and the minute hand stands at 180.
    clock->addChild(hand("hourHand", theme().clockHourHandMedia,
                         {theme().clockHourHandOffsetX, theme().clockHourHandOffsetY},
                         std::fmod(hour * 30 + minute / 2, 360)));
    clock->addChild(hand("minuteHand", theme().clockMinuteHandMedia,
                         {theme().clockMinuteHandOffsetX, theme().clockMinuteHandOffsetY}, minute * 6));
    if (dateBox) drawDate();
}

void MainNavigationDynamic::clockTapped() {
    if (dateBox) return hideTime();
    showTime();
}

void MainNavigationDynamic::showTime() {
    hideTime();
    const Point pointer = Global::stage->pointerPlace();
    dateBox = put(*Global::stage, make<Display>(), std::round(pointer.x), std::round(pointer.y));
    dateBox->name = Global::isMobile ? "mobileTooltip" : "tooltip";
    // The box lies close to the pointer. If it took the mouse, moving onto it could count as
    // leaving the clock and close it.
    dateBox->mouseEnabled = false;
    drawDate();
    // The box is a child of the stage, so it wouldn't disappear together with the bar.
    on("removedFromStage", {this, &MainNavigationDynamic::hideTime});
}

// Draws the date to the left of the point where the pointer was when the box opened. This point is the (0, 0)
// of the box.
void MainNavigationDynamic::drawDate() {
    dateBox->removeChildren();
    dateBox->clearDrawing();
    auto date = printed(Global::currentGameTime->getFullDate(), font(TextLibrary::NORMAL, OLD_PAPER));
    // The right edge is always 5 to the left of the pointer's place: a date 100 wide gives a box
    // from -115 to -5.
    const Rect box{-date->width() - 15, 0, date->width() + 10, date->height() + 10};
    dateBox->drawRect(box, {.fill = NIGHT, .line = DULL_BRASS});
    putInMiddle(*dateBox, date, box);
}

void MainNavigationDynamic::hideTime() {
    // `dateBox` is a weak reference, so the box isn't kept by the bar once the stage lets go of
    // it.
    if (dateBox) dateBox->removeFromParent();
}

// --- the buttons ---

void MainNavigationDynamic::notificationsClicked() {
    sendAnalytics(Node::Dellbrine_Case_Main_Navigation_Bar_Notifications_Button, 0, "NAVntfcn");
    // A click while the list is open only closes it. Opening the list counts as having seen the
    // news, so it ends the glow as well.
    if (const auto list = Global::stage->childNamed(LIST)) return list->removeFromParent();
    auto list = make<NotificationList>();
    list->moveTo(std::round(iconRow->x() - 0.09 * iconRow->width()), 1.25 * SIZE);
    Global::stage->addChild(list);
    Notification::haveNewNotifications = false;
    showGlow(false);
}

void MainNavigationDynamic::showNotificationsAlerts() {
    // The glow and the alert have separate settings, so the button may glow even if no alert is
    // shown.
    glowForNews();
    if (!Global::currentUserSettings->notificationAlertsOn || Notification::notificationsArray.empty())
        return;
    // Remove an old alert that is fading out, or it would shine through the new one.
    Global::stage->removeChildNamed(NotificationAlert::NAME);
    auto alert = make<NotificationAlert>();
    placeAlert(*alert);
    Global::stage->addChild(alert);
}

void MainNavigationDynamic::placeAlert(Display& alert) const {
    // Put the alert to the left of the buttons and of the clock, which is in the same row.
    const double buttonsLeft = iconRow ? iconRow->measuredInParent().x : barWidth;
    alert.moveTo(std::round(buttonsLeft - SPACING * barWidth - alert.width()), 0);
}

// Makes the notifications button glow, or stops its glow. The glow doesn't blink: a blinking button would
// have to be painted again and again.
void MainNavigationDynamic::showGlow(bool glows) {
    // Remembered even if there is no button now, so that `drawIconRow` can apply it to the next
    // one.
    isGlowing = glows;
    if (notificationButton) notificationButton->setShadows(glows ? std::vector{GLOW} : std::vector<Shadow>{});
}

void MainNavigationDynamic::glowForNews() {
    if (Global::currentUserSettings->notificationPulseOn && Notification::haveNewNotifications)
        showGlow(true);
}

void MainNavigationDynamic::settingsClicked() {
    sendAnalytics(Node::Dellbrine_Case_Main_Navigation_Bar_Settings_Button_Open_Settings_Button, 0, "NAVset");
    // If an alert about new information is due, make the notifications button glow instead. The alert could
    // cover the close button of the settings.
    if (Global::mainScreenDynamic->cancelNotificationCheck()) glowForNews();
    UpperLayers::openSettings();
}

void MainNavigationDynamic::quitClicked() {
    sendAnalytics(Node::Dellbrine_Case_Main_Navigation_Bar_Quit_to_Store_Button, 0, "NAVquit");
    UpperLayers::quitToStore();
}
