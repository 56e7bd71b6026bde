#include "ui/controls/image_hover.h"

#include "core/async_asset_loader.h"
#include "core/global.h"
#include "core/screen_contracts.h"
#include "core/utility_functions.h"
#include "platform/shadow.h"
#include "platform/system.h"
#include "platform/timer.h"
#include "text/common_texts.h"
#include "ui/controls/layout.h"
#include "ui/controls/main_border_display_dynamic.h"
#include "ui/controls/texts.h"
#include "ui/controls/upper_layers.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

// Breaks a text into lines of at most 60 characters, because a tooltip doesn't wrap its text. The breaks may
// be inside words.
Text inShortLines(const Text& text) {
    constexpr size_t LENGTH = 60;
    std::string lines = text.str();
    for (size_t at = LENGTH; at < unitLength(lines); at += LENGTH) lines.insert(byteAt(lines, at), 1, '\n');
    return lines;
}

double fingerSized(double size) { return Global::isMobile ? UIThemeController::CloseButtonSize : size; }

ButtonData signButton(const char* sign, double size, const Text& toolTip, const Callback& onClick) {
    ButtonData data;
    data.ButtonText = sign;
    data.ButtonSizeWidth = data.ButtonSizeHeight = size;
    data.toolTipData.ToolTipText = toolTip;
    data.toolTipData.ToolTipPosition = ToolTipData::TOP;
    data.ButtonOnClick = onClick;
    return data;
}

Ref<Button> plainButton(ButtonData data) {
    const auto& theme = *Global::UIController;
    data.ButtonInactiveAndDefaultPicName = data.ButtonActivePicName =
        theme.currentThemeID != UIThemes::defaultThemeID ? theme.genericButton : "genericBtn.png";
    return make<Button>(data);
}

// Returns the display to which full-size pictures are added: a story's page in the hub if it is open, or the
// stage. Windows that this page opens later then cover the picture.
Ref<Display> parentOfPictures() {
    const Ref<Display> page = Global::stage->childNamed("caseInfo");
    return page ? page : Ref<Display>(Global::stage);
}

// The full-size picture, in a frame in the middle of the stage. A click closes it, unless the click hits the
// "¶" button for the source of the picture.
class FullSizeImage : public Display, public MarketPlaceModulesInterface {
public:
    void build(const Text& imagePath, const Text& attribText, const Text& attribURLText,
               bool contextDisplay) {
        name = "imgSprite";
        on("click", {this, &FullSizeImage::clicked});
        path = imagePath;
        attributionText = attribText;
        attributionURL = attribURLText;
        isInCase = contextDisplay;
        addChild(make<LoaderSpinner>(SPINNER, SPINNER));
        AsyncAssetLoader::fastLoadAsset(imagePath, 0, 0, {this, &FullSizeImage::pictureLoaded});
        draw();
        parentOfPictures()->addChild(Ref<Display>(this));
    }

    // Draws the picture again for the new size of the stage, or its "X" could end up outside a smaller
    // window.
    void MarketPlaceModuleResize(double, double) override { draw(); }

    void setOpener(const Ref<ImageHover>& newOpener) {
        opener = newOpener;
        if (!isInCase) opener->setVisible(false);
        opener->on("removedFromStage", {this, &FullSizeImage::openerLeft});
    }

    Text path;

private:
    static constexpr double SPINNER = 160;
    static constexpr auto SOURCE = "source";

    void pictureLoaded(const Ref<Picture>& loaded) {
        bitmap = loaded->bitmap;
        draw();
    }

    void draw() { bitmap ? drawPicture() : moveToMiddle({SPINNER, SPINNER}); }

    void drawPicture() {
        auto picture = make<Picture>(bitmap);
        const double width = Global::stage->stageWidth, height = Global::stage->stageHeight;
        const double widest =
            isInCase ? (width - 2 * UpperLayers::cornerButtonsWidth()) * 0.95 : std::min(width, height) - 120;
        UtilityFunctions::scaleImage(picture, widest, height * 0.7);
        const Point size{picture->width(), picture->height()};

        removeChildren();
        clearDrawing();
        drawRect({0, 0, size.x, size.y}, {.fill = 0x333333, .opacity = 0.95});
        addChild(picture);
        auto frame = make<MainBorderDisplayDynamic>();
        frame->bounds(size.x, size.y);
        addChild(frame);
        addButtons(size);
        setShadows({{.distance = 2, .angle = 90, .opacity = 0.7, .blurX = 0, .blurY = 5}});
        moveToMiddle(size);
    }

    void addButtons(Point size) {
        const double line = MainBorderDisplayDynamic::getLineWidth();
        const double closeSize = fingerSized(25);
        auto close = plainButton(signButton("X", closeSize, TextIDs::getText(TextIDs::Close), {}));
        close->closesWindow = true;
        close->moveTo(size.x - closeSize - line, line);
        addChild(close);
        if (attributionText.empty() && attributionURL.empty()) return;
        // Without a link, the button must have no click handler, so that a tap on a phone shows its tooltip.
        const Callback open =
            attributionURL.empty() ? Callback() : Callback(&System::openAddress, attributionURL);
        const double sourceSize = fingerSized(16);
        auto data = signButton("¶", sourceSize, inShortLines(attributionText), open);
        data.ButtonTextSize = TextLibrary::SMALL;
        auto source = make<Button>(data);
        source->name = SOURCE;
        source->moveTo(size.x - sourceSize - line, size.y - sourceSize - line);
        addChild(source);
    }

    void moveToMiddle(Point size) {
        moveTo((Global::stage->stageWidth - size.x) / 2, (Global::stage->stageHeight - size.y) / 2);
    }

    // Runs when the "+" button that belongs to the full-size picture has left the stage. A redraw of the
    // screen also removes this button, but creates a new one, which takes over the picture with `setOpener`.
    // So wait a moment, and then close the picture only if no new button has taken it over.
    void openerLeft() { after(100, {this, &FullSizeImage::closeIfLeftAlone}); }

    void closeIfLeftAlone() {
        if (!opener || !opener->stage) close();
    }

    void clicked(Event& event) {
        if (event.target->name != SOURCE) close();
    }

    void close() {
        if (opener) opener->returnCaseInfoButtons();
        removeFromParent();
    }

    Weak<ImageHover> opener;
    Ref<Bitmap> bitmap; // empty until the picture is loaded
    Text attributionText, attributionURL;
    bool isInCase = false;
};

Ref<FullSizeImage> findFullSizeImage(const Text& path) {
    for (const auto& child : parentOfPictures()->children())
        if (auto whole = as<FullSizeImage>(child); whole && whole->path == path) return whole;
    return {};
}

} // namespace

void ImageHover::rememberPicture(const Text& imagePath, const Text& attribText, const Text& attribURLText,
                                 bool contextDisplay) {
    path = imagePath;
    attributionText = attribText;
    attributionURL = attribURLText;
    isInCase = contextDisplay;
    if (auto whole = findFullSizeImage(path)) whole->setOpener(Ref<ImageHover>(this));
}

void ImageHover::createImageHover(const Text& imagePath, const Text& attribText, const Text& attribURLText,
                                  double x, double y, bool contextDisplay) {
    rememberPicture(imagePath, attribText, attribURLText, contextDisplay);
    removeChildNamed("imageHover");
    // Add no button while a screen has switched off the buttons in the corners of the stage, because the
    // player should then look only at that screen.
    if (UpperLayers::areCornerMenusOff()) return;
    addButton("imageHover",
              plainButton(signButton("+", fingerSized(hoverButtonWidth),
                                     TextIDs::getText(TextIDs::Seefullsizeimage),
                                     {this, &ImageHover::openWholePicture})),
              x, y);
}

void ImageHover::createImageHoverForAttribution(const Text& imagePath, const Text& attribText,
                                                const Text& attribURLText, double x, double y,
                                                bool contextDisplay) {
    rememberPicture(imagePath, attribText, attribURLText, contextDisplay);
    removeChildNamed("imageHoverAttrib");
    if (attributionText.empty() || attributionURL.empty()) return;
    // Add no button while a screen has switched off the buttons in the corners of the stage, because the
    // player should then look only at that screen.
    if (UpperLayers::areCornerMenusOff()) return;
    addButton("imageHoverAttrib",
              plainButton(signButton("¶", hoverButtonWidth, inShortLines(attributionText),
                                     {this, &ImageHover::openSource})),
              x, y);
}

void ImageHover::openAtClickOn(const Rect& picture) {
    if (UpperLayers::areCornerMenusOff()) return;
    auto area = make<Display>();
    area->drawRect(picture, Layout::UNSEEN);
    area->clicksOnce = true;
    Layout::makeClickable(area, {this, &ImageHover::pictureClicked});
    addChildAt(area, 0);
}

// Opens the full-size picture. If it is open already, closes it, because the click was beside it.
void ImageHover::pictureClicked() { findFullSizeImage(path) ? closeWholePicture() : openWholePicture(); }

void ImageHover::addButton(const Text& buttonName, const Ref<Button>& button, double x, double y) {
    button->name = buttonName;
    button->moveTo(x, y);
    addChild(button);
}

void ImageHover::openWholePicture() {
    if (findFullSizeImage(path)) return;
    make<FullSizeImage>(path, attributionText, attributionURL, isInCase)->setOpener(Ref<ImageHover>(this));
}

void ImageHover::closeWholePicture() {
    if (auto whole = findFullSizeImage(path)) whole->removeFromParent();
}

void ImageHover::openSource() { System::openAddress(attributionURL); }
