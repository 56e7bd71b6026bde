/*
 * Shows the script flags or the clues as a scrolling list of names with their values. Each resize
 * removes what was drawn and builds the window anew, so the list starts again with the flags. A
 * choice in the combo box reaches showLines through getSelectedInfo. showLines then reads the
 * values, sorts them by name and lays out one row for each.
 */
#include "account/debug_control.h"

#include "account/settings_content.h"
#include "account/texts.h"
#include "case/model/clue.h"
#include "case/state/clue_instance.h"
#include "case/state/script_flag.h"
#include "core/control_event.h"
#include "play/ui/framed_panel.h"
#include "text/common_texts.h"
#include "text/language_translated_text.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/scrolled_list.h"

#include <map>

using namespace PlayUI;

namespace {

// These are the values of the combo box's options, and they come back through the change event.
// linesOf compares only with FLAGS, so it would treat a third option as the clues.
constexpr auto FLAGS = "1", CLUES_KNOWN = "2";
constexpr double GAP = 4;

// The lines of the list that the window shows, each with its key for sorting. Capital letters come before
// small ones.
using Lines = std::multimap<std::u16string, Text>;

// A name without an entry in the dictionary adds no line. The key joins name and value with "~",
// which sorts after letters and digits: "Keys~0" comes before "Key~1". Values are compared as
// text, so for equal names 10 comes before 9. Lines with equal keys all stay, because the map is a
// multimap.
void addLine(Lines& lines, const Text& nameID, int value) {
    if (const auto name = LanguageTranslatedText::translatedTextDictionary.find(nameID))
        lines.emplace(unitsOf(name->translatedText + "~" + textOf(value)),
                      name->translatedText + " = " + textOf(value));
}

Lines linesOf(const Text& choice) {
    Lines lines;
    if (choice == FLAGS) {
        // A row whose flag can't be found is left out, and the clues below are treated the same
        // way.
        for (const auto& row : ScriptFlagInstance::scriptInstanceDictionary)
            if (auto flag = ScriptFlag::getScriptFlagByID(row->scriptflagid))
                addLine(lines, flag->nameID, row->currentvalue);
    } else {
        for (const auto& row : ClueInstance::clueDictionary)
            if (auto clue = Clue::getClueById(row->clueId)) addLine(lines, clue->id, row->knownToSleuths);
    }
    return lines;
}

} // namespace

// Draws the window at the lower edge of the stage, in the middle of its width.
void DebugControl::MarketPlaceModuleResize(double stageWidth, double stageHeight) {
    // On a stage of 1000 by 700, the window is 300 wide, or wider if the settings need more. It
    // starts at 140 and is 560 high, so it ends exactly at the lower edge.
    const double width = std::round(std::max(0.3 * stageWidth, SettingsContent::leastWidth()));
    moveTo(std::round((stageWidth - width) / 2), std::round(0.2 * stageHeight));
    // Without this, each resize would put a second set of controls over the first.
    removeChildren();
    draw(width, std::round(0.8 * stageHeight));
}

void DebugControl::draw(double width, double height) {
    addChild(
        make<FramedPanel>(width, height, Ground{theme().chapterBackgroundImage, theme().settingBkgrdColour}));
    const double line = frameThickness(), close = UIThemeController::CloseButtonSize;
    const auto white = font(TextLibrary::NORMAL, 0xFFFFFF);
    // The strip is never lower than the close button, which sits at its right end.
    const Rect strip{0, 0, width - 2 * line, std::max(close, 1.5 * white->lineHeight())};
    auto title = put(*this, make<Display>(), line, line);
    title->drawRect(strip, {.fill = 0, .opacity = 0.4});
    white->printCentered(title, TextIDs::getText(TextIDs::DebugControl), strip.width, strip.height);
    // Let only its own button close this window, because authors keep it open while they play.
    put(*title, closeButton({this, &DebugControl::removeFromParent}), strip.width - close, 0)->closesWindow =
        false;

    const double left = std::round(0.1 * width), gap = std::round(0.025 * height);
    const Rect choice{left, line + strip.height + gap, width - 2 * left,
                      std::max(25.0, std::round(0.05 * height))};
    const double top = choice.bottom() + gap;
    // The list takes three quarters of the window's height, or less if the title and the combo box
    // leave less room. The second value keeps one gap free above the lower frame.
    const Rect area{left, top, choice.width, std::round(std::min(0.75 * height, height - line - gap - top))};
    put(*this, make<Display>(), 0, 0)->drawRect(area, {.fill = 0xF3E9D2});
    list = put(*this, make<ScrolledList>(area.width, area.height), area.x, area.y);
    list->name = "debugLines";
    list->bar->followWheel(this);

    auto picker = make<ComboBox>(choice.x, choice.y, choice.width, choice.height);
    picker->addOption(TextIDs::getText(TextIDs::Flags), FLAGS);
    picker->addOption(TextIDs::getText(TextIDs::KnownClues), CLUES_KNOWN);
    picker->on(ControlEvent::OPTION_CHANGE, {this, &DebugControl::getSelectedInfo});
    picker->name = "debugChoice";
    addChild(picker);
    // The first list is filled here, without waiting for a change event. It matches the option
    // added first, and it needs `list`, which was set above.
    showLines(FLAGS);
}

void DebugControl::getSelectedInfo(ControlEvent& event) { showLines(event.selected); }

void DebugControl::showLines(const Text& choice) {
    list->clear();
    for (const auto& [order, words] : linesOf(choice)) {
        auto row = make<Display>();
        // The text is narrower than the row by one GAP on each side.
        auto text =
            put(*row, printed(words, font(TextLibrary::SMALL, 0), list->rowWidth() - 2 * GAP), GAP, GAP);
        // This invisible rectangle gives the row the full width of the list, even if its text is
        // short.
        row->drawRect({0, 0, list->rowWidth(), bottomOf(text)}, {.fill = 0, .opacity = 0});
        list->addRow(row);
    }
}
