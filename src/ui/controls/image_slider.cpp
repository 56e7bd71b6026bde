/*
 * Loads the pictures of a slide show one at a time, then turns them in a circle by a timer and two
 * buttons. `build` starts a chain in which `loadNext` requests a picture and `pictureLoaded`
 * stores it and calls `loadNext` again, until all are there and `showCurrent` runs. The size of
 * `pictures` is the progress of this chain, and the turning code compares it with `paths`. A
 * single picture gets no buttons, no timer and no visible counter.
 */
#include "ui/controls/image_slider.h"

#include "core/async_asset_loader.h"
#include "core/utility_functions.h"
#include "platform/fingertip.h"
#include "ui/controls/button.h"
#include "ui/controls/image_hover.h"
#include "ui/controls/main_border_display_dynamic.h"

namespace {

constexpr double TURN_TIME = 4000, CAPTION_WIDTH = 150, CAPTION_MARGIN = 10;

} // namespace

void ImageSlider::build(const std::vector<Text>& picturePaths, const std::vector<Text>& pictureCaptions,
                        double width, double height) {
    paths = picturePaths;
    captions = pictureCaptions;
    // Pads a shorter list with empty captions, so that `captions[index]` is valid for each
    // picture.
    captions.resize(paths.size());
    boxWidth = width;
    boxHeight = height;
    drawRect({0, 0, width, height}, {.fill = 0x000000});
    shown = make<Display>();
    counter = make<Display>();
    addChild(shown);
    if (paths.size() > 1) addBar();
    loadNext();
}

void ImageSlider::addBar() {
    // The bar hangs below the box, so the slider is higher than the `height` given to `build`. For
    // a box 255 wide, the bar is 25.5 high and the buttons are 25 wide.
    const double height = 0.1 * boxWidth, side = std::floor(height);
    drawRect({0, boxHeight, boxWidth, height}, {.fill = 0x000000, .opacity = 0.4});
    for (int step : {-1, 1}) {
        ButtonData data;
        data.ButtonText = step < 0 ? "<" : ">";
        data.ButtonSizeWidth = data.ButtonSizeHeight = side;
        data.ButtonOnClick = {this, &ImageSlider::turnByButton, step};
        auto button = make<Button>(data);
        button->moveTo(step < 0 ? 0 : boxWidth - side, boxHeight);
        addChild(button);
    }
    addChild(counter);
    on("addedToStage", {this, &ImageSlider::startTurning});
    on("removedFromStage", {this, &ImageSlider::stopTurning});
}

// --- loading: one picture after the other; the first is shown when all are loaded ---

void ImageSlider::loadNext() {
    if (pictures.size() < paths.size())
        AsyncAssetLoader::fastLoadAsset(paths[pictures.size()], boxHeight, boxHeight,
                                        {hold(this), &ImageSlider::pictureLoaded});
    else if (!paths.empty()) {
        showCurrent();
        startTurning();
    }
}

void ImageSlider::pictureLoaded(const Ref<Picture>& picture) {
    const size_t index = pictures.size();
    auto holder = make<Display>();
    holder->addChild(UtilityFunctions::scaleImage(picture, boxHeight, boxHeight));
    // Measured before the button is added, so that only the picture counts for the centring and
    // the button's corner.
    const Point size{holder->width(), holder->height()};
    auto hover = make<ImageHover>();
    hover->createImageHover(paths[index], "", "", 0, 0, true);
    hover->moveTo(size.x - hover->width(), size.y - hover->height());
    holder->addChild(hover);
    holder->moveTo((boxWidth - size.x) / 2, (boxHeight - size.y) / 2);
    if (!captions[index].empty()) {
        holder->on(Fingertip::hoverEvent(), {this, &ImageSlider::showCaption, captions[index]});
        holder->on("leave", {this, &ImageSlider::hideCaption});
    }
    pictures.push_back(holder);
    loadNext();
}

// --- showing ---

void ImageSlider::showCurrent() {
    // The caption is a child of the slider and not of `shown`, so removing the old picture would
    // leave it on the screen.
    hideCaption();
    shown->removeChildren();
    shown->addChild(pictures[current]);
    counter->removeChildren();
    TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::SMALL, 255, 255, 255, 190)
        ->print(counter, textOf(int(current + 1)) + "/" + textOf(int(paths.size())), 0, 0);
    counter->moveTo((boxWidth - counter->width()) / 2, boxHeight + 6);
}

void ImageSlider::showCaption(const Text& caption) {
    auto text = make<Display>();
    TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::SMALL, 255, 255, 255, 200)
        ->printWithTextEntities(text, caption, 0, 0, CAPTION_WIDTH);
    const double width = CAPTION_WIDTH + 2 * CAPTION_MARGIN, height = text->height() + 2 * CAPTION_MARGIN;
    text->moveTo((width - text->width()) / 2, CAPTION_MARGIN);

    auto bubble = make<Display>();
    bubble->name = "tooltip";
    // The bubble must not catch the pointer, or the picture beneath could get a "leave" and lose
    // its caption at once.
    bubble->mouseEnabled = bubble->mouseChildren = false;
    bubble->drawRoundRect({0, 0, width, height}, 5, {.fill = 0x333333});
    bubble->addChild(text);
    auto frame = make<MainBorderDisplayDynamic>();
    frame->bounds(width, height);
    bubble->addChild(frame);
    bubble->moveTo(pointer().x - width, pointer().y);
    addChild(bubble);
}

// --- turning ---

void ImageSlider::turn(int step) {
    if (pictures.size() < paths.size()) return; // the player may click before all pictures are loaded
    // Adding the size keeps a step of -1 from going below zero: with 5 pictures, 0 + 5 - 1 gives
    // 4, the last one, and 4 + 5 + 1 gives 0. The size is at least 2 here, because only the bar
    // and the timer lead to this line.
    current = (current + paths.size() + size_t(step)) % paths.size();
    showCurrent();
}

void ImageSlider::turnByButton(int step) {
    turn(step);
    startTurning(); // so that the new picture is shown for the full time
}

void ImageSlider::startTurning() {
    stopTurning();
    // Loading and being added to the stage can finish in either order. Both call this method, and
    // the later one starts the timer.
    if (!stage || paths.size() < 2 || pictures.size() < paths.size()) return;
    turning = every(TURN_TIME, {this, &ImageSlider::turn, 1});
}

void ImageSlider::stopTurning() {
    if (turning) turning->stop();
}
