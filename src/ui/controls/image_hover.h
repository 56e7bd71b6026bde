// Two small buttons for pictures:
//
//     +   opens a full-size picture, which closes at a click on it, or when the small picture disappears
//     ¶   has the source of the picture as its tooltip, and opens the source in the browser
#pragma once

#include "ui/controls/button.h"

class ImageHover : public Display {
public:
    static constexpr double hoverButtonWidth = 20, hoverButtonHeight = 20;

    // Adds the "+" button at (`x`, `y`), which opens the picture in full size. Adds no button while a screen
    // has switched off the buttons in the corners of the stage. `contextDisplay` is true in a play.
    //
    // If you also add the "¶" button with `createImageHoverForAttribution`, pass the same picture and source
    // to both functions. Otherwise the later call could change what the button of the earlier call opens.
    void createImageHover(const Text& imagePath, const Text& attribText, const Text& attribURLText, double x,
                          double y, bool contextDisplay = false);
    // Adds the "¶" button at (`x`, `y`). Its tooltip is `attribText`, which names the source of the picture,
    // and a click opens `attribURLText` in the browser. Adds no button if one of these two is empty, or while
    // a screen has switched off the buttons in the corners of the stage.
    void createImageHoverForAttribution(const Text& imagePath, const Text& attribText,
                                        const Text& attribURLText, double x, double y,
                                        bool contextDisplay = false);

    // Lets a click anywhere on the small picture open it in full size, as the "+" button does. `picture` is
    // its place in this display. Call this after `createImageHover`. Does nothing while a screen has switched
    // off the buttons in the corners of the stage.
    void openAtClickOn(const Rect& picture);

    // Closes the full-size picture if it is open. For screens that show something else from now on.
    void closeWholePicture();
    // Shows the buttons again when the full-size picture closes. On a story's page in the hub, the buttons
    // are hidden while that picture is open.
    void returnCaseInfoButtons() { setVisible(true); }

private:
    void rememberPicture(const Text& imagePath, const Text& attribText, const Text& attribURLText,
                         bool contextDisplay);
    void addButton(const Text& buttonName, const Ref<Button>& button, double x, double y);
    void openWholePicture();
    void pictureClicked();
    void openSource();

    Text path, attributionText, attributionURL;
    bool isInCase = false;
};
