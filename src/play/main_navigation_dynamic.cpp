#include "play/main_navigation_dynamic.h"

#include "play/look/play_look.h"

using namespace PlayLook;

void MainNavigationDynamic::bounds(double width, double) {
    name = "mainNavigation";
    barWidth = width;
    draw();
}

void MainNavigationDynamic::disableButtons() {
    isDisabled = true;
    draw();
}

void MainNavigationDynamic::enableButtons() {
    isDisabled = false;
    draw();
}

void MainNavigationDynamic::draw() {
    removeChildren();
    addChild(stretched(theme().navBackgroundImage, barWidth, HEIGHT));
    // later: play (title, score, clock and buttons)
}

void MainNavigationDynamic::updateScore(double) {}
void MainNavigationDynamic::refreshTime() {}
void MainNavigationDynamic::showNotificationsAlerts() {}
