// A drop-down list: a box that shows the selected option.
//
// A click on the box opens the list of all options, and the next click anywhere closes the list. When the
// player chooses an option, the box sends ControlEvent::OPTION_CHANGE.
//
// When the player closes the list with a click on an option or the box, or with Escape, the box takes the
// focus and then sends "listClosed". A screen can then move the focus to another display.
#pragma once

#include "text/text_font.h"
#include "ui/controls/control.h"
#include "ui/controls/ink.h"

class ComboBox : public Control {
public:
    // The colour schemes: WHITE is black text on white, BLACK is white text on dark grey, BLUE has the
    // store's colours, and NONE has the theme's colours for lists. With NONE, `build` ignores the given font.
    static constexpr unsigned WHITE = 0, BLACK = 1, BLUE = 2, NONE = 3;

    // `listHeight` is the height of the open list. If it is 0, the list has room for one line for each
    // option, but is at most 310 units high. `showOptions` opens the list from the start. `blackOrWhite` is
    // the colour scheme: WHITE, BLACK, BLUE or NONE.
    void build(double x, double y, double width, double height, const Ref<TextFont>& font = {},
               double listHeight = 0, bool showOptions = false, unsigned blackOrWhite = NONE);

    // Adds an option with the text `display`. The first option is selected until another one is chosen.
    void addOption(const Text& display, const Text& value);
    void setSelectedByValue(const Text& value);
    // Selects an option like `setSelectedByValue`, but also sends OPTION_CHANGE if the selection changes.
    void choose(const Text& value);
    Text selected() const { return options.empty() ? Text() : options[selectedOption].value; }

protected:
    void onActive() override;
    void onRender() override;
    void onKeyDown(KeyEvent& event) override;

private:
    struct Option {
        Text display, value;
    };

    struct Colours {
        Ink text, ground;
        int border, activeBorder;
    };
    static const Colours fixedColours[];
    static Colours themesColours();

    void renderBorder();
    void printSelected();
    void showList(bool isOpen);
    void openList();
    void rowClicked(PointerEvent& event);
    void tellChoice();

    std::vector<Option> options;
    size_t selectedOption = 0;
    bool showOptions = false;
    double listHeight = 0;
    Ref<TextFont> font;
    Colours colours;
    double borderOpacity = 0;
};
