/*
 * Shows one centred line of text over an area. `build`, `resize` and `updateLoadPercentage` store
 * new values and then call `draw`, which rebuilds the whole content from the members.
 */
#include "ui/loading/loading_control.h"

#include "core/global.h"
#include "platform/shadow.h"
#include "text/common_texts.h"
#include "text/text_library.h"

void LoadingControl::build(double width, double height, const Text& text, const Text& percentage) {
    areaWidth = width;
    areaHeight = height;
    loadingText = text.isSet() ? text : TextIDs::getText(TextIDs::Loading) + "...";
    loadPercentage = percentage;
    draw();
}

void LoadingControl::resize(double width, double height) {
    // One side of 0 is enough to take both from the stage: 300 by 0 gives the stage's width, not
    // 300.
    bool isGiven = width != 0 && height != 0;
    areaWidth = isGiven ? width : Global::stage->stageWidth;
    areaHeight = isGiven ? height : Global::stage->stageHeight;
    draw();
}

void LoadingControl::updateLoadPercentage(const Text& percentage) {
    loadPercentage = percentage;
    draw();
}

void LoadingControl::draw() {
    removeChildren();
    clearDrawing();
    drawRect({0, 0, areaWidth, areaHeight}, {});
    auto font = TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::XLARGE, 255, 255, 255, 200);
    Text line = loadPercentage.isSet() ? loadingText + " " + loadPercentage + "%" : loadingText;
    // The shadow below goes to the last child, so this relies on `printCentered` adding the text
    // as a child of this display.
    font->printCentered(Ref<Display>(this), line, areaWidth, areaHeight);
    // Give the text a shadow, so that it can be read on any map.
    children().back()->setShadows({{.opacity = 0.8, .blurX = 10, .blurY = 10, .strength = 2, .passes = 2}});
}
