// A box that shows one of several options. A click on it opens the list of them all, right below; another
// one, or one beside it, closes it. The player's choice is told as ControlEvent::OPTION_CHANGE.
#pragma once

#include "text/text_font.h"
#include "ui/controls/control.h"
#include "ui/controls/ink.h"

class ComboBox : public Control {
public:
    // The colours. NONE has those of the theme's lists, and a font of its own.
    static constexpr unsigned WHITE = 0, BLACK = 1, BLUE = 2, NONE = 3;

    // Without a height the list is as high as its options, up to ten of them.
    void build(double x, double y, double width, double height, const Ref<TextFont>& font = {},
               double listHeight = 0, bool showOptions = false, unsigned blackOrWhite = NONE);

    // The first one added is the selection at first.
    void addOption(const Text& display, const Text& value);
    void setSelectedByValue(const Text& value);
    // The same, and what differs from before is told as the player's choice.
    void choose(const Text& value);
    // The value; unset without options.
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
