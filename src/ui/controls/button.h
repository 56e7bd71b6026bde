// A push button. Most screens use the ready-made buttons of PlayUI (in a play) or StoreUI (everywhere else).
//
// To make a different button, fill in a ButtonData. Set only the fields that should differ from their
// defaults:
//
//     ButtonData data;
//     data.ButtonText = TextIDs::getText(TextIDs::Okay);
//     data.ButtonOnClick = {this, &MyWindow::confirmed};
//     addChild(make<Button>(data));
#pragma once

#include "core/lifetime.h"
#include "text/text_library.h"
#include "ui/controls/tooltip.h"

class ButtonData {
public:
    // Takes the button's pictures from the current theme, which sets the look of the screens. While no theme
    // is loaded, as when the game starts, the button has no pictures until you set them.
    ButtonData();

    double ButtonSizeWidth = 117, ButtonSizeHeight = 46;
    // The button's normal picture, and the hover picture that it shows while the pointer is over it. Each is
    // the name of a picture that comes with the game, or the path of a picture of the current theme. Without
    // a normal picture, the button is drawn as a plain shape.
    Text ButtonInactiveAndDefaultPicName, ButtonActivePicName;
    int ButtonHighlightAndDefaultColor = 0xFFFFFF; // fill of all shapes that the button draws
    double ButtonGeneralOpacity = 1;
    // If true, the button's picture and its text each get a filled background. The name is misleading: no
    // frame is drawn.
    bool hasFrame = false;

    // A round button can also show `ButtonServerImage`, such as a portrait from the server, behind its own
    // picture.
    bool IsACircularButton = false;
    Ref<Bitmap> ButtonServerImage;

    Text ButtonText = "ButtonText";             // "" for no label
    Text ButtonTextPositionOnButton = "middle"; // "top", "middle" or "bottom"
    Text ButtonTextFontName = TextLibrary::MAINFONT;
    unsigned ButtonTextSize = TextLibrary::NORMAL; // the next smaller size is used if the text is too wide
    bool conversationMode = false; // true: the letters are as large as in long texts of the story
    bool buttonShadow = false;
    unsigned RGB_Red = 0, RGB_Green = 0, RGB_Blue = 0, RGB_Alpha = 255;
    void setRGB_Hex(int colour);

    // These functions run at a click, and when the pointer enters or leaves the button. They usually get the
    // pointer's event. Without the last two, the button shows its hover picture and the cursor "button" while
    // the pointer is over it.
    Callback ButtonOnClick, ButtonOnHover, ButtonOnLeave;

    ToolTipData toolTipData;
};

class Button : public Display {
public:
    static constexpr unsigned ACTIVE = 1, INACTIVE = 0;

    // With `growToFit`, the button becomes higher if its text needs more room.
    void build(const ButtonData& data, bool growToFit = false);

    // Shows the button as it looks under the pointer (ACTIVE) or at rest (INACTIVE).
    void setButtonState(unsigned state);
    void disableButton();
    void enableButton();
    // Sets another tooltip. If the old one is on the screen, it stays there until the pointer leaves.
    void generateToolTip(const ToolTipData& data);

    // Makes Enter run `handler` while `window` is on the stage, unless another window gets all keys
    // (`trapsFocus`). If Enter could run several handlers, it runs only the one that was set last.
    static void setEnterDefault(const Ref<Display>& window, const Callback& handler);

private:
    void drawBackground(const ButtonData& data);
    void drawRoundBackground(const ButtonData& data);
    void drawLabel(const ButtonData& data, bool growToFit);
    void entered(PointerEvent& event);
    void left(PointerEvent& event);
    static void keyDownHandler(int number, KeyEvent& event);

    Ref<Display> picture, hoverPicture; // at rest and under the pointer; only one is visible
    Ref<ToolTip> toolTip;
    Callback onClick, onHover, onLeave;
    struct EnterDefault {
        Weak<Display> window;
        Callback handler;
    };
    static inline OfRun<std::vector<EnterDefault>> enterDefaults;
    static inline OfRun<int> latestDefaultNumber = 0; // how often setEnterDefault has been called
};
