#include "ui/controls/combo_box.h"

#include "core/control_event.h"
#include "platform/fingertip.h"
#include "platform/stage.h"
#include "text/text_library.h"
#include "ui/controls/header_button.h"
#include "ui/controls/list_box.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

constexpr double ROW_HEIGHT = 30, HIGHEST_LIST = 310;

} // namespace

const ComboBox::Colours ComboBox::fixedColours[] = {
    {.text = {0x000000}, .ground = {0xFFFFFF}, .border = 0x000000, .activeBorder = 0xFFCC00},
    {.text = {0xFFFFFF}, .ground = {0x333333}, .border = 0xFFFFFF, .activeBorder = 0xFFCC00},
    {.text = {HeaderButton::descTextColour, HeaderButton::selectedTextOpacity},
     .ground = {HeaderButton::barButtonColor, HeaderButton::buttonOpacity},
     .border = HeaderButton::selectedBarButtonColor,
     .activeBorder = HeaderButton::selectedButtonTextColor},
};

ComboBox::Colours ComboBox::themesColours() {
    const auto& theme = *Global::UIController;
    return {.text = inkOr(theme.entityListTextColour, theme.entityListTextOpacity,
                          {HeaderButton::descTextColour}),
            .ground = {int(theme.entityListBodyColour), theme.entityListBodyOpacity},
            .border = int(theme.entityListBodyColour),
            .activeBorder = int(theme.entityListBorderColour)};
}

void ComboBox::build(double x, double y, double width, double height, const Ref<TextFont>& ownFont,
                     double newListHeight, bool isOpen, unsigned blackOrWhite) {
    colours = blackOrWhite == NONE ? themesColours() : fixedColours[blackOrWhite];
    borderOpacity = inkOr(0, Global::UIController->entityListBorderOpacity, {}).opacity;
    listHeight = newListHeight;
    showOptions = isOpen;
    font = blackOrWhite == NONE ? nullptr : ownFont;
    if (!font)
        font = TextLibrary::requestTextColour(TextLibrary::MAINFONT, TextLibrary::NORMAL, colours.text.colour,
                                              colours.text.opacity);
    Control::build(x, y, width, height);
}

// --- options ---

void ComboBox::addOption(const Text& display, const Text& value) {
    options.push_back({display, value});
    if (options.size() == 1) onRender();
}

void ComboBox::setSelectedByValue(const Text& value) {
    auto option =
        std::find_if(options.begin(), options.end(), [&](auto& each) { return each.value == value; });
    if (option == options.end()) return;
    selectedOption = size_t(option - options.begin());
    onRender();
}

void ComboBox::choose(const Text& value) {
    const size_t before = selectedOption;
    setSelectedByValue(value);
    if (selectedOption != before) tellChoice();
}

// --- drawing ---

void ComboBox::onRender() {
    renderBorder();
    // The stage ignores the second click of a double click if the "click" handler has changed since the first
    // one. A new argument is enough. So set `showList(true)` while the list is closed, and `showList(false)`
    // while it is open. Otherwise, a double click would open the list and close it again at once.
    off("click", {this, &ComboBox::showList, showOptions});
    on("click", {this, &ComboBox::showList, !showOptions});
    removeChildren();
    if (options.empty()) return;
    printSelected();
    if (showOptions) openList();
}

void ComboBox::renderBorder() {
    Paint paint{.fill = colours.ground.colour,
                .opacity = colours.ground.opacity,
                .line = active() ? colours.activeBorder : colours.border,
                .lineOpacity = borderOpacity};
    clearDrawing();
    drawRect({0, 0, controlWidth, controlHeight}, paint);
    // Draw the arrow in the text's colour, because the border may have the same colour as the background.
    paint.line = colours.text.colour;
    double top = std::floor((controlHeight - 15) / 2);
    drawPolygon({{controlWidth - 20, top}, {controlWidth - 5, top}, {controlWidth - 12, top + 15}}, paint);
}

void ComboBox::printSelected() {
    Text shown = font->wrapText(options[selectedOption].display, controlWidth - 12);
    if (font->getTextBoundaries(shown).height > controlHeight)
        shown = font->wrapText(". . . . . . . . . .", controlWidth - 12);
    auto text = make<Display>();
    font->print(text, shown, 0, 0);
    text->moveTo(3, (controlHeight - text->height()) / 2);
    addChild(text);
}

void ComboBox::openList() {
    const double rows = double(options.size());
    // Make the list a little higher than its rows, because its frame needs space too. Otherwise even a short
    // list would scroll.
    const double spareHeight = std::max(4.0, rows);
    const double needed = rows * Fingertip::widened(ROW_HEIGHT) + spareHeight;
    const double height = listHeight > 0 ? listHeight : std::min(needed, HIGHEST_LIST);
    auto list = make<ListBox>(0.0, controlHeight, controlWidth, height);
    for (const auto& option : options) list->addOption(option.display, option.value);
    list->setSelectedByIndex(selectedOption);
    list->on("click", {this, &ComboBox::rowClicked});
    addChild(list);
}

// --- pointer and keys ---

// Closes the open list when the box loses the focus, because the player has moved on to something else.
void ComboBox::onActive() {
    if (stage && !active() && std::exchange(showOptions, false)) return onRender();
    renderBorder();
}

void ComboBox::tellChoice() {
    auto event = make<ControlEvent>(ControlEvent::OPTION_CHANGE);
    event->selected = selected();
    send(event);
}

// Selects the option whose row was clicked. A row's name is its text, so if two options have the same text,
// the first one is selected.
void ComboBox::rowClicked(PointerEvent& event) {
    const Text& row = event.target->name;
    if (!row.isSet()) return; // the click was beside the rows
    auto option =
        std::find_if(options.begin(), options.end(), [&](auto& each) { return each.display == row; });
    if (option == options.end()) return;
    selectedOption = size_t(option - options.begin());
    tellChoice();
}

// Opens or closes the list. A click on an option first runs `rowClicked`, which selects the option, and then
// this function, which closes the list.
void ComboBox::showList(bool isOpen) {
    if (stage) stage->setFocus(Ref<Display>(this));
    moveToTop(); // so that the list covers what is below the box
    showOptions = isOpen;
    onRender();
    if (!isOpen) send("listClosed");
}

void ComboBox::onKeyDown(KeyEvent& event) {
    if (event.keyCode == Key::ESCAPE && showOptions) {
        event.cancel(); // or the stage would also close the window behind the list
        return showList(false);
    }
    if (options.empty() || (event.keyCode != Key::UP && event.keyCode != Key::DOWN)) return;
    size_t next = selectedOption + (event.keyCode == Key::UP ? -1 : 1);
    showOptions = false;
    if (next < options.size()) selectedOption = next;
    tellChoice();
    onRender();
}
