// What a screen lays over a picture of a story: "+" shows the whole picture on top of everything, until it is
// closed or the screen shows that picture no more, and "¶" names its source and opens it in the browser.
#pragma once

#include "ui/controls/button.h"

class ImageHover : public Display {
public:
    static constexpr double hoverButtonWidth = 20, hoverButtonHeight = 20;

    // Each puts its one button at a place, and both open what came last. `contextDisplay`: during play.
    void createImageHover(const Text& imagePath, const Text& attribText, const Text& attribURLText, double x,
                          double y, bool contextDisplay = false);
    // A picture needs both a text and a link to have this one.
    void createImageHoverForAttribution(const Text& imagePath, const Text& attribText,
                                        const Text& attribURLText, double x, double y,
                                        bool contextDisplay = false);

    // While a whole picture covers the story's page in the hub, the page's buttons are gone.
    void returnCaseInfoButtons() { setVisible(true); }

private:
    void rememberPicture(const Text& imagePath, const Text& attribText, const Text& attribURLText,
                         bool contextDisplay);
    void addButton(const Text& buttonName, const Ref<Button>& button, double x, double y);
    void openWholePicture();
    void openSource();

    Text path, attributionText, attributionURL;
    bool isInCase = false;
};
