#include "ui/controls/list_box.h"

#include "core/control_event.h"
#include "platform/fingertip.h"
#include "platform/stage.h"
#include "text/text_library.h"
#include "ui/controls/header_button.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

constexpr double WHEEL_STEP = 30;
constexpr double MARGIN = 3, ROW_PADDING = 10;

Ref<TextFont> fontOf(const Ink& ink) {
    return TextLibrary::requestTextColour(TextLibrary::MAINFONT, TextLibrary::NORMAL, ink.colour,
                                          ink.opacity);
}

} // namespace

void ListBox::build(double x, double y, double width, double height) {
    const auto& theme = *Global::UIController;
    font = fontOf(
        inkOr(theme.entityListTextColour, theme.entityListTextOpacity, {HeaderButton::descTextColour}));
    highlightFont = fontOf(inkOr(theme.entityListSelectedTextColour, theme.entityListSelectedTextOpacity,
                                 {HeaderButton::selectedButtonTextColor}));
    border = {int(theme.entityListBorderColour), theme.entityListBorderOpacity};
    body = {int(theme.entityListBodyColour), theme.entityListBodyOpacity};
    selectedBody = inkOr(theme.entityListSelectedBodyColour, theme.entityListSelectedBodyOpacity,
                         {HeaderButton::selectedBarButtonColor, HeaderButton::selectedButtonOpacity});
    hoverBody = {int(theme.entityListHoverBodyColour), theme.entityListHoverBodyOpacity};
    Control::build(x, y, width, height);
    rows = make<Display>();
    rows->moveTo(0, TOP);
    addChild(rows);
    scrollbar = make<Scrollbar>(Ref<Display>(this), rows, 0.0, 0.0, width, height - 2 * TOP);
    scrollbar->moveTo(width - Scrollbar::SCROLLBAR_WIDTH, 0);
    scrollbar->followWheel(Ref<Display>(this), WHEEL_STEP);
    on("wheel", {this, &ListBox::keepWheel});
}

// Keeps the wheel from also scrolling the page around the list, unless the list has nothing to scroll.
void ListBox::keepWheel(Event& event) {
    if (scrollbar->isActive()) event.stop();
}

void ListBox::renderBorder() {
    clearDrawing();
    drawRect(
        {0, 0, controlWidth, controlHeight},
        {.fill = body.colour, .opacity = body.opacity, .line = border.colour, .lineOpacity = border.opacity});
}

// --- options ---

void ListBox::addOption(const Text& display, const Text& value, bool filterNeeded, int sortIndex) {
    auto row = make<Row>();
    row->name = display.isSet() ? display : "ERROR";
    row->display = display;
    row->value = value;
    row->sortKey = textOf(sortIndex);
    const Text lines = font->wrapText(display, controlWidth - 2 * MARGIN - Scrollbar::SCROLLBAR_WIDTH);
    const double needed =
        std::max<double>(font->lineHeight(), font->getTextBoundaries(lines).height) + ROW_PADDING;
    row->rowHeight = Fingertip::widened(needed);
    (filterNeeded ? highlightFont : font)->print(row, lines, MARGIN, MARGIN + (row->rowHeight - needed) / 2);
    row->clicksOnce = true;
    row->on("over", {this, &ListBox::rowEntered});
    options.push_back(row);
    paint(*row);
    putBelow(*row);
    rows->addChild(row);
    scrollbar->setTotal(rowsHeight);
}

void ListBox::putBelow(Row& row) {
    row.moveTo(2, rowsHeight);
    rowsHeight += row.rowHeight;
}

void ListBox::clearOptions() {
    options.clear();
    scrollbar->scrollToTop();
    rows->removeChildren();
    onRender();
}

void ListBox::sortOn(const Text& identifier) {
    auto sortBy = [&](Text Row::*key) {
        std::stable_sort(options.begin(), options.end(),
                         [&](const auto& a, const auto& b) { return (*a).*key < (*b).*key; });
    };
    if (identifier == ".display") sortBy(&Row::display);
    if (identifier == ".sort") sortBy(&Row::sortKey);
    onRender();
}

void ListBox::onRender() {
    rowsHeight = TOP;
    for (const auto& row : options) putBelow(*row);
    scrollbar->setTotal(rowsHeight);
}

void ListBox::onResize(double width, double height) {
    controlWidth = width;
    controlHeight = height;
    renderBorder();
    scrollbar->onResize(width, height - 2 * TOP);
}

void ListBox::paint(Row& row) {
    const Ink& ink = hovered == &row ? hoverBody : selected == &row ? selectedBody : body;
    row.clearDrawing();
    row.drawRect({0, 0, controlWidth - MARGIN, row.rowHeight}, {.fill = ink.colour, .opacity = ink.opacity});
}

// --- the selection ---

void ListBox::select(const Ref<Row>& row) {
    auto before = std::exchange(selected, row);
    // Show the colour of a selected row at once, even if the pointer is over the row. The hover colour would
    // hide that the row is selected.
    if (hovered == row) hovered = nullptr;
    if (before) paint(*before);
    paint(*row);
}

void ListBox::selectNothing() {
    if (auto before = std::exchange(selected, {})) paint(*before);
}

void ListBox::setSelectedByValue(const Text& value) {
    auto row = std::find_if(options.begin(), options.end(), [&](auto& each) { return each->value == value; });
    if (row != options.end()) select(*row);
}

void ListBox::setSelectedByIndex(size_t index) {
    if (index < options.size()) select(options[index]);
}

void ListBox::revealSelection() {
    if (selected) scrollbar->reveal(*selected);
}

void ListBox::tellChoice() {
    auto event = make<ControlEvent>(ControlEvent::OPTION_CHANGE);
    event->selected = selected->value;
    send(event);
}

// --- pointer and keys ---

void ListBox::onMouseClick(PointerEvent& event) {
    // The player may click beside the rows by mistake, and then quickly click a row. Let the stage forget the
    // first click. Otherwise the second would count as a double click, which doesn't select the row.
    //
    // In a combo box, a click beside the rows closes the list. A quick second click then hits what was behind
    // the list, such as a button. The stage must ignore this second click, and can do so only if it remembers
    // the first. So don't call `forgetClick` there.
    const bool isInComboBox = parent->hears("click");
    if (event.target == this && !isInComboBox) stage->forgetClick();
    auto row = as<Row>(event.target);
    if (!row) return;
    select(row);
    tellChoice();
}

void ListBox::rowEntered(Event& event) {
    hovered = as<Row>(event.currentTarget);
    paint(*hovered);
}

void ListBox::onMouseOut(PointerEvent&) {
    if (auto row = std::exchange(hovered, {})) paint(*row);
}

void ListBox::onKeyDown(KeyEvent& event) {
    if (options.empty() || (event.keyCode != Key::UP && event.keyCode != Key::DOWN)) return;
    if (!selected) {
        select(options.front());
        revealSelection();
        return tellChoice();
    }
    const bool isUp = event.keyCode == Key::UP;
    const Ref<Row> before = selected;
    auto row = std::find(options.begin(), options.end(), selected);
    if (row != options.end()) setSelectedByIndex(size_t(row - options.begin() + (isUp ? -1 : 1)));
    // When the selection moves by one row, scroll the list by one row too. The newly selected row then
    // appears where the previous one was, unless the list can't scroll any further.
    scrollbar->scroll(isUp ? selected->rowHeight : -before->rowHeight);
    tellChoice();
}
