/*
 * Lays out the career column and lets the player distribute points. `build` draws the frame, the
 * portrait and the buttons, and then opens the panel with the details; the buttons switch panels
 * through `replacePanel`. Each change of a point goes through `spend`, which updates the shared
 * `SleuthInstance` and redraws the rows from it. Confirming opens a box, whose own button sends
 * the record to the server, and `levelUpAnswered` handles the reply.
 */
#include "sleuths/screens/career/sleuth_career_stats.h"

#include "analytics/analytic_data.h"
#include "case/model/case.h"
#include "sleuths/model/sleuth_calls.h"
#include "sleuths/model/sleuth_profile.h"
#include "sleuths/screens/texts.h"
#include "sleuths/ui/sleuth_ui.h"
#include "text/common_texts.h"
#include "text/language_translated_text.h"
#include "ui/controls/store_ui.h"
#include "ui/services/manage_message_box.h"
#include "ui/store/form_message.h"
#include "ui/store/modal_request.h"

using namespace StoreUI;
using namespace SleuthUI;

namespace {

// Both the number of points at the start and the limit up to which points can be taken back.
constexpr int TOTAL_POINTS = 40;
constexpr double LEAST_BUTTON = 28;

} // namespace

// Places the icon from the left and the buttons from the right, and gives the text the space
// between them. With a width of 200 and a height of 28, `side` is min(22, 25) = 22. The text then
// starts at 4 + 22 + 2 = 28, "+" is at 197 - 22 = 175 and "-" at 175 - 24 = 151, which leaves 123
// for the name and the value.
void SleuthStatLevel::build(double width, double height, const Text& statIcon, const Text& statName,
                            int statValue, const Callback& incStat, const Callback& decStat) {
    name = statName;
    addChild(plate(width, height));
    const double side = std::min(height - 6, 0.125 * width);
    const double x = rightOf(put(*this, stretchedPicture(statIcon, side, side), 4, (height - side) / 2)) + 2;
    double right = width - 3;
    // Only `incStat` is checked, so callers have to pass both callbacks or neither.
    if (incStat) {
        const double y = (height - side) / 2;
        put(*this, signButton("+", side, incStat), right -= side, y);
        put(*this, signButton("-", side, decStat), right -= side + 2, y);
    }
    auto small = white(TextLibrary::SMALL);
    const Text value = (incStat ? ":" : "") + textOf(statValue);
    // The width of the value is subtracted first, so that a long name is shortened but the number
    // stays complete.
    const Text line = shortened(statName, small, right - x - small->getTextBoundaries(value).width);
    put(*this, printed(line + value, small), x, (height - small->lineHeight()) / 2);
}

void SleuthCareerStats::build(const Ref<SleuthInstance>& sleuth, double width, double height,
                              bool needsOverlay) {
    constexpr double WINDOW_WIDTH = 300, CLOSE = 16;
    careerSleuth = sleuth;
    // Every build starts with all 40 points again, whatever the record held before.
    sleuth->remainingPoints = TOTAL_POINTS;
    columnWidth = needsOverlay ? std::min(width, WINDOW_WIDTH) : width;
    columnHeight = needsOverlay ? std::round(0.8 * height) : height;
    column = plate(columnWidth, columnHeight);
    // Empties this display but leaves the display itself in its parent.
    const Callback close{this, &Display::removeChildren};
    if (needsOverlay) put(*this, dimLayer(width, height, 0.3), 0, 0)->on("click", close);
    putInMiddle(*this, column, {0, 0, width, height});
    if (needsOverlay) {
        ButtonData data = buttonData("", CLOSE, CLOSE, "Updated_CloseButton_Inactive.jpg",
                                     "Updated_CloseButton_Active.jpg", close);
        data.toolTipData.ToolTipText = TextIDs::getText(TextIDs::Close);
        data.toolTipData.ToolTipPosition = ToolTipData::TOP;
        // The negative y puts the button just above the top right corner of the column.
        put(*column, make<Button>(data), columnWidth - CLOSE, -CLOSE)->name = "close";
    }
    put(*column, stretchedPicture(portraitPath(), 0.95 * columnWidth, 0.3 * columnHeight),
        0.025 * columnWidth, 0.02 * columnHeight);
    // The buttons come first because `addButtons` sets `panelTop`, which the panel with the
    // details needs for its layout.
    addButtons(needsOverlay);
    createSleuthDetails();
}

// Returns the path of the sleuth's portrait. Unset if there is no such portrait. In that case, the screen
// shows a general picture.
Text SleuthCareerStats::portraitPath() const {
    const auto portrait = SleuthProfile::sleuthProfileDictionary.find(careerSleuth->profileId);
    return portrait ? portrait->Graphic : Text();
}

void SleuthCareerStats::addButtons(bool isWindow) {
    // With a column height of 600, the buttons start at y = 192. Their height would be 21, so
    // `LEAST_BUTTON` raises it to 28. The two rows end at 248, and `panelTop` becomes 250.
    const double x = 0.01 * columnWidth, half = 0.49 * columnWidth, y = std::round(0.32 * columnHeight);
    const double height = std::max(LEAST_BUTTON, std::round(0.035 * columnHeight));
    put(*column,
        dialogButton(TextIDs::Details, half, height, {this, &SleuthCareerStats::createSleuthDetails},
                     TextIDs::getText(TextIDs::Sleuthcareerdetails)),
        x, y);
    put(*column,
        dialogButton(TextIDs::LevelSleuth, half, height, {this, &SleuthCareerStats::createSleuthLevel},
                     TextIDs::getText(TextIDs::Checksleuthslevel)),
        x + half, y);
    // Only a window has "Start", which closes it. Otherwise "Confirm" takes the full width of the
    // second row.
    if (isWindow)
        put(*column, dialogButton(TextIDs::Start, half, height, {this, &Display::removeChildren}), x,
            y + height);
    put(*column,
        dialogButton(TextIDs::Confirm, isWindow ? half : 2 * half, height,
                     {this, &SleuthCareerStats::confirmSleuthAdvancement}),
        isWindow ? x + half : x, y + height);
    panelTop = y + 2 * height + 2;
}

// --- the two panels ---

// Replaces the open panel with an empty one that has the name `panelName`. Returns false and does nothing if
// the panel with this name is already open. The new panel is behind everything else, so that it doesn't cover
// the box that asks for a confirmation.
bool SleuthCareerStats::replacePanel(const char* panelName) {
    if (panel && panel->name == panelName) return false;
    if (panel) panel->removeFromParent();
    column->addChildAt(panel = make<Display>(), 0);
    panel->name = panelName;
    return true;
}

void SleuthCareerStats::createSleuthDetails() {
    if (!replacePanel("details")) return;
    const SleuthInstance& row = *careerSleuth;
    // If the story isn't known, its name stays empty and the picture below is left out.
    const auto story = Case::CaseDictionary.find(row.caseId);
    auto line = [](const TextID& what, const Text& words) {
        return TextIDs::getText(what) + ": " + words + "\n";
    };
    const Text dashes = std::string(20, '-');
    const Text details = row.sleuthFirstName + " " + row.sleuthLastName + "\n" + dashes + "\n" +
                         line(TextIDs::Gender, row.genderName) +
                         line(TextIDs::Profession, row.professionName) +
                         line(TextIDs::PlayingCase, story ? story->Name : "") + dashes;
    const double x = std::max(5.0, 0.015 * columnWidth), width = columnWidth - 2 * x;
    auto words = put(*panel, printed(details, white(TextLibrary::SMALL), width), x, panelTop);
    // The picture starts below the text, but not higher than the smaller of the two other values.
    // With a column of 200 x 600, `x` is 5 and `panelTop` 250, so that value is min(448, 430) =
    // 430. The picture is then min(165, 165) = 165 high and ends 5 above the bottom. If the text
    // reaches down to 480, only 115 remain for the picture.
    const double y =
        std::max(bottomOf(words), std::min(panelTop + 0.33 * columnHeight, 0.725 * columnHeight - x));
    // Long details can use up the column. Without the second condition, the picture would get a
    // height of zero or less.
    if (story && y < columnHeight - x)
        put(*panel,
            stretchedPicture(story->Graphic, width, std::min(0.275 * columnHeight, columnHeight - x - y)), x,
            y);
}

// The area of the list of attributes, which the confirmation box also covers. With a column height
// of 600 and `panelTop` at 250, the height is min(360, 346) = 346.
Rect SleuthCareerStats::levelArea() const {
    return {2, panelTop, columnWidth - 4, std::min(0.6 * columnHeight, columnHeight - panelTop - 4)};
}

// Fills the panel only if it is new. Later changes redraw the rows through `spend`.
void SleuthCareerStats::createSleuthLevel() {
    if (replacePanel("level")) addRows();
}

void SleuthCareerStats::addRows() {
    // Check the panel, not `levels`: after a switch of panels, `levels` can still refer to the
    // list of a panel that was removed. A new panel starts at the top, while a redraw keeps the
    // position.
    const double scrolled = panel->children().empty() ? 0 : levels->offset();
    panel->removeChildren();
    panel->addChild(levels = make<ScrolledArea>(levelArea(), 2, false));
    const double height = std::max(LEAST_BUTTON, std::floor(0.1 * levelArea().height));
    // Counts one extra row for the points to spend, a gap of 2 per row and 2 more at the edge.
    // With an area 346 high, rows are 34 high: 8 attributes need 9 * 36 + 2 = 326 and fit, but 9
    // need 362 and scroll. If everything fits, the rows also take the space of the scrollbar.
    const bool scrolls =
        (careerSleuth->attributeDictionary.size() + 1) * (height + 2) + 2 > levelArea().height;
    const double width = levels->rowWidth() + (scrolls ? 0 : Scrollbar::SCROLLBAR_WIDTH);
    levels->addRow(make<SleuthStatLevel>(width, height, portraitPath(),
                                         TextIDs::getText(TextIDs::PointsToSpend),
                                         careerSleuth->remainingPoints));
    for (const auto& value : careerSleuth->attributeDictionary)
        levels->addRow(make<SleuthStatLevel>(
            width, height, value->graphic, LanguageTranslatedText::getTextByID(value->nameID),
            value->AvaliableAtribValue, Callback{this, &SleuthCareerStats::increaseAttributeStat, value},
            Callback{this, &SleuthCareerStats::decreaseAttributeStat, value}));
    // Restores the position once the rows exist, so that a click on "+" or "-" far down doesn't
    // move the list back to the top.
    levels->setOffset(scrolled);
}

// --- spending points: only the number of points limits an attribute ---

void SleuthCareerStats::increaseAttributeStat(const Ref<AvailableAttribute>& value) {
    if (careerSleuth->remainingPoints > 0) spend(*value, 1);
}

// Points can be taken back only while some are spent, so `remainingPoints` doesn't rise above 40.
void SleuthCareerStats::decreaseAttributeStat(const Ref<AvailableAttribute>& value) {
    if (careerSleuth->remainingPoints < TOTAL_POINTS) spend(*value, -1);
}

// Moves points from the pool to the attribute, or back if `points` is negative, so their sum stays
// the same: 40 left and a value of 5 become 39 and 6. The redraw comes last because it removes the
// row whose button was clicked, along with its callbacks.
void SleuthCareerStats::spend(AvailableAttribute& value, int points) {
    careerSleuth->remainingPoints -= points;
    value.AvaliableAtribValue += points;
    addRows();
}

void SleuthCareerStats::confirmSleuthAdvancement() {
    constexpr double BUTTON_WIDTH = 117, BUTTON_HEIGHT = 36;
    // The box is found by its name, so further clicks on "Confirm" don't stack a second one on
    // top.
    if (column->childNamed("confirmation")) return;
    const Rect area = levelArea();
    auto box = put(*column, make<Display>(), area.x, area.y);
    box->name = "confirmation";
    // Let clicks beside the box's buttons reach the rows behind the box, where the player can still change
    // the points.
    box->mouseEnabled = false;
    box->drawRoundRect({0, 0, area.width, area.height}, 10, {.fill = 0, .opacity = 0.85, .line = RIM});
    put(*box,
        printed(TextIDs::getText(TextIDs::ConfirmTheseChangesD) + "?", white(TextLibrary::NORMAL),
                area.width - 16),
        8, 8);
    auto confirm = putInMiddle(*box,
                               dialogButton(TextIDs::Confirm, BUTTON_WIDTH, BUTTON_HEIGHT,
                                            {this, &SleuthCareerStats::ConfirmChanges}),
                               {0, 0, area.width, area.height});
    put(*box,
        dialogButton(TextIDs::Cancel, BUTTON_WIDTH, BUTTON_HEIGHT, {this, &SleuthCareerStats::CancelChanges}),
        confirm->x(), bottomOf(confirm) + 5);
}

void SleuthCareerStats::ConfirmChanges() {
    // The answer arrives in `levelUpAnswered` after this function has returned, so the callback
    // gets `hold(this)` and not the plain `this` that the buttons use.
    ModalRequest::run(make<SvrLevelSleuthInit>(*careerSleuth),
                      {hold(this), &SleuthCareerStats::levelUpAnswered});
}

void SleuthCareerStats::levelUpAnswered(Answer& answer) {
    // Any result other than 1 shows a message and leaves the box open, so that the player can
    // confirm again or cancel.
    if (answer.result() != 1)
        return ManageMessageBox::addMsgBoxToStage(TextIDs::getText(TextIDs::LevelSleuth),
                                                  FormMessage::reasonOf(answer, TextIDs::Failed));
    sendAnalytics(AnalyticsConstants::Dellbrine_Sleuth_Manager_Advance, careerSleuth->sleuthId, "SLEUTHadv");
    // Only removes the box. The points in the record stay as the player has set them, both here
    // and after a click on "Cancel".
    CancelChanges();
}
