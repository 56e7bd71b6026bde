/*
 * Turns the status text of the server into a banner. followServerStatus() takes the text apart and
 * replaces the banner on the stage by a new one, which draws itself from the parts. The banner's
 * button leads back to draw() through enlarge(), so the same object is drawn again in its other
 * size.
 */
#include "app/server_message_display.h"

#include "app/texts.h"
#include "core/global.h"
#include "core/upper_layers.h"
#include "ui/controls/button.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

constexpr auto NAME = "serverMessageDisplay";
constexpr double WIDTH = 420, MAXIMIZED_HEIGHT = 120, MINIMIZED_HEIGHT = 30;

} // namespace

void Global::followServerStatus(const Text& serverStatus) {
    if (!stage) return;
    if (!serverStatus.isSet()) return stage->removeChildNamed(NAME);
    // The parts are header, text id and time left, and the last may be absent: "Update_12_20"
    // gives "Update", "12" and "20". A text with fewer than two parts leaves the present banner as
    // it is.
    auto parts = split(serverStatus, '_');
    if (parts.size() < 2) return;
    stage->removeChildNamed(NAME);
    // Show no banner before a theme is loaded, because its button needs the theme's pictures.
    if (numberOf(parts[1]) == 0 || !UIController) return;
    auto banner = make<ServerMessageDisplay>(parts[0], parts[1], parts.size() > 2 ? parts[2] : "");
    banner->name = NAME;
    stage->addChild(banner);
    banner->MarketPlaceModuleResize(stage->stageWidth, stage->stageHeight);
}

void ServerMessageDisplay::MarketPlaceModuleResize(double stageWidth, double) {
    moveTo((stageWidth - width()) / 2, 0);
}

void ServerMessageDisplay::build(const Text& newHeader, const Text& newMessageTextID,
                                 const Text& newTimeLeft) {
    header = newHeader;
    messageTextID = newMessageTextID;
    timeLeft = newTimeLeft;
    draw();
}

void ServerMessageDisplay::draw() {
    removeChildren();
    clearDrawing();
    double height = isMaximized ? MAXIMIZED_HEIGHT : MINIMIZED_HEIGHT;
    double top = 0.1 * height;
    auto addLine = [&](const Ref<TextFont>& font, const Text& text) {
        auto line = make<Display>();
        font->printWithWrap(line, text, 0, 0, WIDTH);
        line->moveTo((WIDTH - line->width()) / 2, top);
        addChild(line);
        return line->height();
    };
    if (isMaximized) {
        top += addLine(TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::LARGE, 204, 0, 0),
                       header.empty() ? TextIDs::getText(TextIDs::ServerMessage) + "!" : header) +
               0.1 * height;
        top += 1.15 * addLine(TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::LARGE),
                              TextIDs::getText(messageTextID));
    }
    top += addLine(TextLibrary::font(), timeLeft.empty()
                                            ? TextIDs::getText(TextIDs::ServerIsDown)
                                            : TextIDs::getText(TextIDs::Serverofflinein) + ": " + timeLeft);
    // `top` is now the lower edge of the text. Make the large banner higher if the text needs more room.
    if (isMaximized) height = std::max(height, top + 0.1 * height);
    // The background comes after the text because its height depends on it.
    drawRoundRect({0, 0, WIDTH, height}, {.bottomRight = 10, .bottomLeft = 10},
                  {.fill = 0xD7D7D7, .opacity = 0.8});

    ButtonData data;
    data.ButtonText = isMaximized ? "-" : "+";
    data.ButtonInactiveAndDefaultPicName = data.ButtonActivePicName = "";
    data.ButtonSizeWidth = 35;
    data.ButtonSizeHeight = 20;
    // The value is bound now, so each drawing gives the button the opposite of the present size.
    data.ButtonOnClick = {this, &ServerMessageDisplay::enlarge, !isMaximized};
    auto button = make<Button>(data);
    // Of the button's height of 20, 7 lie on the banner and 13 hang below its edge.
    button->moveTo((WIDTH - 35) / 2, height - 0.35 * 20);
    addChild(button);
}

void ServerMessageDisplay::enlarge(bool isLarge) {
    isMaximized = isLarge;
    draw();
}
