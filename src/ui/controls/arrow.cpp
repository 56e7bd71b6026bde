/*
 * Draws a turned picture as its child: the theme's arrow if there is one, or else the picture that
 * comes with the game.
 */
#include "ui/controls/arrow.h"

#include "core/loader_utility.h"
#include "platform/picture.h"
#include "ui/theme/ui_theme_controller.h"

void Arrow::build(int x, int y, int angle) {
    mouseEnabled = false;
    const auto& themes = Global::UIController->uiTutorialArrowImage;
    auto picture = make<Picture>(themes ? themes : LoaderUtility::getLoadedImage("tutorial_arrow.png"));
    picture->moveTo(x, y);
    picture->setRotation(angle);
    addChild(picture);
}
