/*
 * Shows an icon in the middle of an area, with up to two lines of text below it. `build` registers
 * the splash in `Global::currentLoadDisplay`, and from there `Global::loadingTextDisplay` passes
 * each new text to `displayThisText`. Before the first splash is built, such texts are dropped.
 * The lines are found again by their names, so a new text takes the place of the old one.
 */
#include "ui/loading/splash_game_load_display.h"

#include "core/global.h"
#include "core/loader_utility.h"
#include "core/local_storage.h"
#include "core/report.h"
#include "text/text_library.h"
#include "ui/loading/texts.h"
#include "ui/theme/upper_layers.h"

namespace {

// The welcome line is printed directly below the icon, so this distance leaves room for it above
// the status line.
constexpr double STATUS_BELOW_ICON = 40;

} // namespace

void SplashGameLoadDisplay::build() {
    icon = make<Picture>(LoaderUtility::getLoadedImage("SplashIcon.png"));
    if (Global::isMobile) icon->setScale(0.5);
    addChild(icon);
    MarketPlaceModuleResize(Global::stage->stageWidth, Global::stage->stageHeight);
    Global::currentLoadDisplay = this;
}

void SplashGameLoadDisplay::MarketPlaceModuleResize(double width, double height) {
    clearDrawing();
    drawRect({0, 0, width, height}, {});
    // This is how far the icon is from the centre. All children move by the same distance, so the
    // lines keep their places below the icon. A second call with the same size moves nothing.
    const Point way{(width - icon->width()) / 2 - icon->x(), (height - icon->height()) / 2 - icon->y()};
    for (const auto& child : children()) child->moveTo(child->x() + way.x, child->y() + way.y);
}

void SplashGameLoadDisplay::showOnStage() {
    auto splash = make<SplashGameLoadDisplay>();
    const double width = Global::stage->stageWidth, height = Global::stage->stageHeight;
    splash->moveTo((width - splash->width()) / 2,
                   height * (Global::isMobile ? 0.4 : 0.5) - splash->height() / 2);
    Global::stage->addChild(splash);
}

void SplashGameLoadDisplay::displayThisText(const Text& text) {
    guarded("UI.SplashGameLoadDisplay", "displayThisText", [&] {
        if (LocalStorage::getIsTemp()) welcomeGuest();
        auto font = TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::LARGE, 235, 208, 56, 220);
        replaceLine("splashText", text, font, STATUS_BELOW_ICON);
    });
}

void SplashGameLoadDisplay::welcomeGuest() {
    Text welcome = TextIDs::getText(TextIDs::FirstTime);
    // Show no welcome if the interface texts aren't loaded yet, as on the first splash. `getText` then
    // returns a text with "MISSING".
    if (welcome.str().find("MISSING") != std::string::npos) return removeChildNamed("splash2Text");
    auto font = TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::NORMAL, 255, 102, 0);
    replaceLine("splash2Text", welcome, font, 0);
}

void SplashGameLoadDisplay::replaceLine(const Text& lineName, const Text& text, const Ref<TextFont>& font,
                                        double belowIcon) {
    removeChildNamed(lineName);
    auto line = make<Display>();
    line->name = lineName;
    font->print(line, text, 0, 0);
    // The width is known only after printing. A line wider than the icon sticks out equally on
    // both sides: 160 under an icon of 100 starts 30 to its left.
    line->moveTo(icon->x() + (icon->width() - line->width()) / 2, icon->y() + icon->height() + belowIcon);
    addChild(line);
}

void Global::loadingTextDisplay(const Text& text) {
    if (currentLoadDisplay) currentLoadDisplay->displayThisText(text);
}
