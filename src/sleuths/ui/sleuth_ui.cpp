/*
 * Builds shared pieces of the sleuth screens: pictures that arrive later, plates and a message
 * box. Pictures are loaded asynchronously, so stretchedPicture() returns a box of the right size
 * at once, and fill() puts the picture into it when the loader calls back.
 */
#include "sleuths/ui/sleuth_ui.h"

#include "core/async_asset_loader.h"
#include "text/common_texts.h"
#include "ui/store/store_window.h"

using namespace StoreUI;

namespace {

// Takes the target size from the box itself, so the callback needs no other data.
void fill(Display* box, const Ref<LoadedPicture>& picture) {
    picture->setSize(box->measured().width, box->measured().height);
    box->addChild(picture);
}

} // namespace

Ref<Display> SleuthUI::stretchedPicture(const Text& path, double width, double height) {
    auto box = make<Display>();
    // This unseen rectangle gives the box its size before the picture is there. Without it, fill()
    // would measure an empty box.
    box->drawRect({0, 0, width, height}, UNSEEN);
    AsyncAssetLoader::fastLoadAsset(path, width, height, {&fill, box});
    return box;
}

Ref<Display> SleuthUI::plate(double width, double height, double line) {
    auto display = make<Display>();
    const Rect box{0, 0, width, height};
    display->drawRect(box, {.fill = HeaderButton::barButtonColor});
    // A line is drawn centred on its path, so the path is moved inwards by half the width. With a
    // line of 2 it lies 1 inside the edge, and the line covers exactly the outer 2.
    display->drawRect(box.grown(-line / 2), {.line = RIM, .lineWidth = line});
    return display;
}

void SleuthUI::createMessageBox(Display& screen, double width, double height, const Text& text) {
    constexpr double MARGIN = 10, BUTTON_HEIGHT = 34;
    const double boxWidth = std::round(0.4 * width);
    auto words = printedWithLinks(text, white(TextLibrary::NORMAL, 220), boxWidth - 2 * MARGIN);
    // On a screen 600 high the box is at least 120 high. Words 40 high need 40 + 34 + 50 = 124, so
    // they make it grow.
    const double boxHeight = std::round(std::max(0.2 * height, words->height() + BUTTON_HEIGHT + 5 * MARGIN));
    auto box = make<StoreWindow>(StoreWindow::Options{.width = boxWidth,
                                                      .height = boxHeight,
                                                      .hasCloseButton = false,
                                                      .layerCloses = false,
                                                      .over = Point{width, height}});
    box->name = "overlay";
    const double buttonTop = boxHeight - BUTTON_HEIGHT - MARGIN;
    putInMiddle(*box->panel, words, {0, 0, boxWidth, buttonTop});
    addButton(*box->panel, TextIDs::OK, {0.4 * boxWidth, buttonTop, 0.2 * boxWidth, BUTTON_HEIGHT},
              {box, &StoreWindow::close})
        ->closesWindow = true;
    screen.addChild(box);
}
