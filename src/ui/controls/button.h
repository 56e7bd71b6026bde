// The client's one push button, and the record that it is built from. A screen fills in what differs from the
// defaults:
//
//     ButtonData data;
//     data.ButtonText = TextIDs::getText(TextIDs::Okay);
//     data.ButtonOnClick = {this, &CartWindow::confirmed};
//     addChild(make<Button>(data));
#pragma once

#include "core/lifetime.h"
#include "text/text_library.h"
#include "ui/controls/tooltip.h"

class ButtonData {
public:
    // Takes the theme's pictures. Before there is a theme, buttons are drawn shapes.
    ButtonData();

    double ButtonSizeWidth = 117, ButtonSizeHeight = 46;
    // A packaged picture's name, or the path of a picture of the theme. Without the first the button is a
    // drawn shape; without the second it looks the same under the pointer.
    Text ButtonInactiveAndDefaultPicName, ButtonActivePicName;
    int ButtonHighlightAndDefaultColor = 0xFFFFFF; // of drawn shapes
    double ButtonGeneralOpacity = 1;
    bool hasFrame = false; // a filled shape behind picture and label

    // A round button may show a picture from the server inside.
    bool IsACircularButton = false;
    Ref<Bitmap> ButtonServerImage;

    Text ButtonText = "ButtonText";             // "" for none
    Text ButtonTextPositionOnButton = "middle"; // or "top", "bottom"
    Text ButtonTextFontName = TextLibrary::MAINFONT;
    unsigned ButtonTextSize = TextLibrary::NORMAL; // one less when the text is too wide
    bool conversationMode = false;                 // readingSize()
    bool buttonShadow = false;
    unsigned RGB_Red = 0, RGB_Green = 0, RGB_Blue = 0, RGB_Alpha = 255;
    void setRGB_Hex(int colour);

    // Each gets the pointer's event. Without the last two a button shows its hover picture and the cursor
    // "button".
    Callback ButtonOnClick, ButtonOnHover, ButtonOnLeave;

    ToolTipData toolTipData;
};

class Button : public Display {
public:
    static constexpr unsigned ACTIVE = 1, INACTIVE = 0;

    // A button may grow downwards to hold its text.
    void build(const ButtonData& data, bool growToFit = false);

    // The hovered or the resting look.
    void setButtonState(unsigned state);
    void disableButton();
    void enableButton();
    // Another tooltip, from the next hover on.
    void generateToolTip(const ToolTipData& data);

    // Enter runs this as long as its window is on the stage, and under no other that holds the keys. Of
    // several such windows the one that came last has it.
    static void setEnterDefault(const Ref<Display>& window, const Callback& handler);

private:
    void drawBackground(const ButtonData& data);
    void drawRoundBackground(const ButtonData& data);
    void drawLabel(const ButtonData& data, bool growToFit);
    void entered(PointerEvent& event);
    void left(PointerEvent& event);
    static void keyDownHandler(int number, KeyEvent& event);

    Ref<Display> picture, hoverPicture; // both there from the start, one of them visible
    Ref<ToolTip> toolTip;
    Callback onClick, onHover, onLeave;
    struct EnterDefault {
        Weak<Display> window;
        Callback handler;
    };
    static inline OfRun<std::vector<EnterDefault>> enterDefaults;
    static inline OfRun<int> latestDefaultNumber = 0; // of the last one
};
