/*
 * Makes the buttons and frames that the screens of a play share. The buttons all begin as a
 * `ButtonData` from `textButtonData`; the other functions change a few fields of it and then make
 * the `Button`. Those changes have to come before `make`, which receives the finished data.
 */
#include "play/ui/play_ui.h"

#include "text/common_texts.h"
#include "text/language_translated_text.h"
#include "ui/controls/main_border_display_dynamic.h"

Text PlayUI::storyText(const Text& textID) { return LanguageTranslatedText::getTextByID(textID); }

ButtonData PlayUI::pictureButtonData(const Text& picture, const Text& hoverPicture, double size,
                                     const Callback& onClick, const Tip& tip) {
    // A picture button is a text button with an empty label and equal sides. Its two pictures take
    // the place of the usual ones.
    ButtonData data = textButtonData("", size, size, onClick, tip);
    data.ButtonInactiveAndDefaultPicName = picture;
    data.ButtonActivePicName = hoverPicture;
    return data;
}

Ref<Button> PlayUI::pictureButton(const Text& picture, const Text& hoverPicture, double size,
                                  const Callback& onClick, const Tip& tip) {
    return make<Button>(pictureButtonData(picture, hoverPicture, size, onClick, tip));
}

Ref<Button> PlayUI::roundButton(const Text& picture, const Text& hoverPicture, double size,
                                const Callback& onClick, const Tip& tip) {
    ButtonData data = pictureButtonData(picture, hoverPicture, size, onClick, tip);
    data.IsACircularButton = true;
    return make<Button>(data);
}

Ref<Button> PlayUI::textButton(const Text& label, const Callback& onClick, const Tip& tip) {
    constexpr double BESIDE_LABEL = 32;
    // A `ButtonData` that nobody has changed supplies the usual size. If the usual width were 160,
    // a label 100 wide would need 132 and keep the 160, while a label 150 wide would get a button
    // of 182.
    const ButtonData usual;
    const double needed = TextLibrary::font()->getTextBoundaries(label).width + BESIDE_LABEL;
    return textButton(label, std::max(usual.ButtonSizeWidth, needed), usual.ButtonSizeHeight, onClick, tip);
}

ButtonData PlayUI::textButtonData(const Text& label, double width, double height, const Callback& onClick,
                                  const Tip& tip) {
    ButtonData data;
    data.ButtonText = label;
    data.ButtonSizeWidth = width;
    data.ButtonSizeHeight = height;
    data.ButtonOnClick = onClick;
    // An empty `tip.text` is passed on as it is, and means that there is no tooltip.
    data.toolTipData.ToolTipText = tip.text;
    data.toolTipData.ToolTipPosition = tip.side;
    return data;
}

Ref<Button> PlayUI::textButton(const Text& label, double width, double height, const Callback& onClick,
                               const Tip& tip, unsigned textSize) {
    ButtonData data = textButtonData(label, width, height, onClick, tip);
    data.ButtonTextSize = textSize;
    return make<Button>(data);
}

Ref<Button> PlayUI::closeButton(const Callback& onClick) {
    auto button =
        pictureButton(theme().closeButton, theme().closeButtonActive, UIThemeController::CloseButtonSize,
                      onClick, {TextIDs::getText(TextIDs::Close)});
    button->name = "closeButton";
    // Marks the button as one that closes a window. What happens on a click still comes from
    // `onClick`.
    button->closesWindow = true;
    return button;
}

Ref<Display> PlayUI::frame(double width, double height) {
    auto border = make<MainBorderDisplayDynamic>();
    border->bounds(width, height);
    return border;
}

// Asks the same class that draws `frame`, so the space that a panel leaves for its border follows
// the thickness of the border.
double PlayUI::frameThickness() { return MainBorderDisplayDynamic::getLineWidth(); }
