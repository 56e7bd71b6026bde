/*
 * Draws what `Notification::notificationsArray` holds in three ways: as a scrolled list, as an
 * alert that goes away by itself, and as a badge with a number. The list and the alert build their
 * rows with the same class, so a click in either of them leads to `clicked`, which removes the
 * list and then opens the entity. Nothing here watches the array: the list and the alert read it
 * in `build`, and the badge in `setNotificationCounter`.
 */
#include "play/notices/notification_display.h"

#include "core/global.h"
#include "platform/tween.h"
#include "play/main_screen_dynamic.h"
#include "play/notices/texts.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/play_ui.h"
#include "text/common_texts.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/scrolled_list.h"
#include "ui/controls/server_picture.h"

#include <ranges>

using namespace PlayUI;

namespace {

constexpr double PICTURE = 60, CORNER = 5;
constexpr double LIST_WIDTH = 298, LIST_SHIFT = -204, ALERT_WIDTH = 350;
// Both times count from `build`. The fade-out has to fit between them, or the alert would vanish
// halfway through it.
constexpr double FADE_AFTER = 4000, GONE_AFTER = 5000;
constexpr Shadow TEXT_SHADOW{.distance = 1, .angle = 90, .opacity = 0.5, .blurX = 0, .blurY = 1};

// Returns the name of an entity, cut off if it is wider than the row. The name of an event is never cut,
// because it says what has happened.
Text shortName(int kind, const Text& id, const TextFont& nameFont, double rowWidth) {
    auto fits = [&](const Text& text) { return nameFont.getTextBoundaries(text).width <= rowWidth; };
    const Text name = EntityKinds::nameOf(kind, id);
    if (kind == TextEntity::EVENT || fits(name)) return name;
    // A name that is too wide is first cut to 60 characters, then shortened one by one until it
    // fits. At least one character stays.
    size_t length = 60;
    while (length > 1 && !fits(cut(name, 0, length))) --length;
    return cut(name, 0, length) + "...";
}

// Returns the path of the picture beside an entity's name. Clues and notes always have the theme's icon for
// their kind, because they have no pictures of their own.
Text pictureOf(int kind, const Text& id) {
    const bool isSign = kind == TextEntity::CLUE || kind == TextEntity::NOTES;
    return isSign ? EntityKinds::standInOf(kind) : EntityKinds::pictureOrStandInOf(kind, id);
}

// Returns a label with the number of notifications that the alert doesn't show, such as "+ 12", and the bell
// of the navigation bar. Without the bell, the number would look like a gain of points.
Ref<Display> othersLabel(size_t count, const Ref<TextFont>& countFont) {
    constexpr double BELL = 22;
    auto others = make<Display>();
    others->name = "others";
    auto words = printed("+ " + textOf(unsigned(count)), countFont);
    put(*others, words, 0, std::round((BELL - words->height()) / 2));
    put(*others,
        make<ServerPicture>(theme().notificationButtonImage, BELL, BELL, ServerPicture::Meanwhile::nothing),
        rightOf(words) + 3, 0);
    return others;
}

// Each call returns a new paint, so the list can add its border without changing the alert's
// background.
Paint backgroundPaint() {
    return {.fill = int(theme().notificationBkgrdColour), .opacity = theme().notificationBkgrdOpacity};
}

} // namespace

// --- a row ---

void DynamicNotificationSprite::build(double width, const Notification& notification, bool isAlert,
                                      size_t othersCount) {
    const int kind = notification.notificationEntityType;
    const Text& id = notification.notificationEntityID;
    Paint body{.fill = int(theme().notificationBodyColour), .opacity = theme().notificationBodyOpacity};
    // Other types get an empty body of the standard height, with no name and no click handler.
    if (notification.notificationType != Notification::NEW_INFORMATION_FOR)
        return drawRect({0, 0, width, ALERT_HEIGHT}, body);

    name = "notificationOf_" + textOf(kind) + "_" + id;
    put(*this, make<ServerPicture>(pictureOf(kind, id), PICTURE, PICTURE), 2, 2);

    auto titleFont =
        font(TextLibrary::SMALL, theme().notificationsTitleColour, theme().notificationTitleOpacity);
    auto title = printed(isAlert ? TextIDs::getText(TextIDs::Newinformationaddedfor) + ": "
                                 : TextEntity::getEntityTypeName_LOCALIZED(kind),
                         titleFont);
    // In a row 294 wide, a title of 240 doesn't fit beside the picture (60 + 240 > 294), so title
    // and name go below it, at x = 3. A title of 200 stays beside it, at x = 68.
    const bool isBelow = PICTURE + title->width() > width;
    if (isBelow) body = {.fill = 0, .opacity = 0.8};
    const double left = isBelow ? 3 : PICTURE + 8;
    auto nameFont = typewriterFont(TextLibrary::NORMAL, EntityKinds::inkOf(kind));
    // The name is measured against the whole row, but printed in the space that is left. In a row
    // of 294 with the title beside the picture, that is 294 - 68 - 2 = 224, so an uncut name can
    // still need two lines.
    auto entityName = printedWithLinks(shortName(kind, id, *nameFont, width), nameFont, width - left - 2);
    // If the name has two lines, begin further up.
    const double top = std::clamp(ALERT_HEIGHT - title->height() - entityName->height() - 2, 2.0, 13.0);
    put(*this, title, left, isBelow ? PICTURE + 2 : top)->setShadows({TEXT_SHADOW});
    put(*this, entityName, left, bottomOf(title))->setShadows({TEXT_SHADOW});
    // The body can only be drawn now, because the name decides its height. With a title 16 high
    // and a name 60 high, `top` is 2, the name ends at 78 and the row grows from 65 to 80.
    const double height = std::max(ALERT_HEIGHT, bottomOf(entityName) + 2);
    drawRect({0, 0, width, height}, body);

    if (isAlert && othersCount > 0) {
        constexpr double INSET = 2 * UIThemeController::MAIN_PADDING;
        auto others = othersLabel(othersCount, titleFont);
        // If the name reaches the lower right corner, put the number of the other notifications into the
        // upper right corner.
        const bool isCornerFree = rightOf(entityName) + others->width() + INSET < width;
        put(*this, others, width - others->width() - INSET,
            isCornerFree ? height - others->height() - INSET / 2 : INSET / 2);
    }
    on("click", {this, &DynamicNotificationSprite::clicked, kind, id});
    showButtonCursor(Ref<Display>(this));
}

void DynamicNotificationSprite::clicked(int kind, const Text& id) {
    // Remove the list, because it would cover what opens now.
    Global::stage->removeChildNamed(NotificationList::NAME);
    // Only the list was removed. If the click was in an alert, its own timer still takes it away.
    EntityKinds::open(kind, id);
}

// --- the list ---

void NotificationList::build() {
    name = NAME;
    const double height = std::round(0.5 * Global::stage->stageHeight);
    auto panel = put(*this, make<Display>(), LIST_SHIFT, 0);
    Paint paint = backgroundPaint();
    paint.line = int(theme().notificationsBorderColour);
    paint.lineOpacity = theme().notificationBorderOpacity;
    paint.lineWidth = 2;
    // The panel is shifted by -204, so subtracting `LIST_SHIFT` turns a place in the list into one
    // in the panel: 149 - 100 + 204 = 253. The arrow's base then reaches from 213 to 293, within
    // the panel's 298.
    const double tip = LIST_WIDTH / 2 - 100 - LIST_SHIFT; // below the middle of the notifications button
    panel->drawPolygon({{tip - 40, 0}, {tip + 40, 0}, {tip, -0.04 * height}}, {.fill = 0, .opacity = 0.8});
    panel->drawRoundRect({0, 0, LIST_WIDTH, height}, CORNER, paint);

    auto rows =
        put(*panel, make<ScrolledList>(LIST_WIDTH - 4, height - 4, ScrolledList::Direction::down, 1), 2, 2);
    rows->wheelStep = 10;
    const auto& all = Notification::notificationsArray;
    // This has to be known before the rows are made, because a row gets its width in `build`. Each
    // row counts as 65 + 1: on a stage 900 high, 446 are free, so six rows (396) don't scroll and
    // seven (462) do.
    const bool scrolls = double(all.size()) * (DynamicNotificationSprite::ALERT_HEIGHT + 1) > height - 4;
    for (const Notification& notification : std::views::reverse(all))
        rows->addRow(
            make<DynamicNotificationSprite>(scrolls ? rows->rowWidth() : LIST_WIDTH - 4, notification));

    if (all.empty())
        putInMiddle(*panel,
                    printed(TextIDs::getText(TextIDs::NoInformation), font(TextLibrary::NORMAL, IVORY)),
                    {0, 0, LIST_WIDTH, height});

    constexpr double CLOSE = UIThemeController::CloseButtonSize;
    put(*panel, closeButton({this, &Display::removeFromParent}), LIST_WIDTH - CLOSE, height + 1);
    if (all.empty()) return;
    ButtonData clear =
        textButtonData(TextIDs::getText(TextIDs::Clear), 76, 26, {this, &NotificationList::clearClicked});
    clear.ButtonInactiveAndDefaultPicName = clear.ButtonActivePicName = nullptr;
    clear.ButtonHighlightAndDefaultColor = 0;
    clear.setRGB_Hex(0xFFFFFF);
    put(*panel, make<Button>(clear), LIST_WIDTH - CLOSE - 5 - clear.ButtonSizeWidth, height + 1)->name =
        "clearNotifications";
}

// The open list would keep its old rows, so it closes, too.
void NotificationList::clearClicked() {
    Notification::clearNotificationsArray();
    removeFromParent();
}

// --- the alert ---

void NotificationAlert::build() {
    // Needs at least one notification: `all.back()` and `all.size() - 1` have no meaning for an
    // empty array.
    const auto& all = Notification::notificationsArray;
    name = NAME;
    auto row =
        make<DynamicNotificationSprite>(ALERT_WIDTH - 2 * frameThickness(), all.back(), true, all.size() - 1);
    // The name may contain links. The whole row has to take the click instead of its parts.
    row->mouseChildren = false;
    row->clicksOnce = true; // or a double click would open the entity twice
    const double height = row->height() + 2 * theme().borderWidth;
    drawRoundRect({0, 0, ALERT_WIDTH, height}, CORNER, backgroundPaint());
    put(*this, row, frameThickness(), frameThickness());
    addChild(frame(ALERT_WIDTH, height));
    tween(Ref<Display>(this), Property::opacity, 0, 1, 1, Easing::strongIn);
    after(FADE_AFTER, {this, &NotificationAlert::fadeOut});
    after(GONE_AFTER, {this, &Display::removeFromParent});
}

// Only makes the alert transparent. The second timer in `build` removes it from the stage.
void NotificationAlert::fadeOut() {
    tween(Ref<Display>(this), Property::opacity, 1, 0, 1, Easing::strongOut);
}

// --- the badge ---

void NotificationControl::build(double width) {
    badgeWidth = width;
    setNotificationCounter(0);
}

void NotificationControl::setNotificationCounter(int count) {
    notificationCounter = count;
    removeChildren();
    clearDrawing();
    // For a width of 40, the line is 3 and the radius 17. Half of the line lies outside the
    // circle, so the badge ends at 18.5, inside its half width of 20.
    const double line = badgeWidth / 2 * 0.15, radius = badgeWidth / 2 - line;
    drawCircle({}, radius, {.fill = 0xFF0000, .line = 0xFFFF66, .lineWidth = line});
    const auto listed = unsigned(Notification::notificationsArray.size());
    putInMiddle(*this, printed(textOf(listed), typewriterFont(TextLibrary::LARGE, 0xFFCC00)),
                {-radius, -radius, 2 * radius, 2 * radius});
    setOpacity(listed > 0 ? 1 : 0);
}
