#include "app/error_windows.h"

#include "analytics/analytic_data.h"
#include "app/index.h"
#include "app/init_login.h"
#include "app/texts.h"
#include "core/base_server.h"
#include "core/global.h"
#include "core/report.h"
#include "core/saves.h"
#include "core/settings.h"
#include "core/upper_layers.h"
#include "platform/loop.h"
#include "platform/system.h"
#include "play/main_screen_dynamic.h"
#include "text/text_library.h"
#include "ui/controls/button.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/scrollbar.h"
#include "ui/controls/store_ui.h"
#include "ui/services/manage_message_box.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

constexpr auto ERROR_SCREEN = "ErrorScreen", FATAL_ERROR = "FatalError";
constexpr double EDGE = 18; // space around the text; on the right it contains the scrollbar

OfPlay<Text> toldReason; // why nothing is saved, as the player was last told
OfPlay<bool> hasToldThatSavesWait = false;

Ref<Display> dimLayer(const Ref<Display>& window) {
    auto dim = make<Display>();
    dim->drawRect({0, 0, Global::stage->stageWidth, Global::stage->stageHeight},
                  {.fill = 0x000001, .opacity = 0.3});
    window->addChild(dim);
    return dim;
}

// A box in the middle of the stage, with room for a text and buttons. If `share` is 0.5, the box is half as
// wide and half as high as the stage.
struct Box {
    Ref<Display> box = make<Display>(), textArea = make<Display>();
    double width, height;

    Box(const Ref<Display>& window, double share)
        : width(Global::stage->stageWidth * share),
          height(Global::stage->stageHeight * share) {
        StoreUI::drawWindow(box, width, height);
        box->moveTo((Global::stage->stageWidth - width) / 2, (Global::stage->stageHeight - height) / 2);
        textArea->drawRect({0, 0, width - 2 * EDGE, 0.8 * height - EDGE}, {.fill = 0, .opacity = 0});
        textArea->moveTo(EDGE, EDGE);
        box->addChild(textArea);
        window->addChild(box);
    }

    // Adds a button below the text. `share` says where the middle of the button is, from 0 for the left edge
    // of the box to 1 for the right edge.
    Ref<Button> addButton(const TextID& text, double buttonWidth, double share,
                          const Callback& onClick) const {
        auto button = StoreUI::dialogButton(text, buttonWidth, 40, onClick);
        button->moveTo(share * width - buttonWidth / 2, std::min(0.83 * height, height - 48));
        box->addChild(button);
        return button;
    }
};

// Prints a text. Its links are shown as links only if a theme is loaded, because the theme has their colours.
void printInto(const Ref<Display>& textArea, const Ref<TextFont>& font, const Text& text) {
    double width = 0.99 * textArea->width();
    if (Global::UIController)
        font->printWithTextEntities(textArea, text, 0, 0, width);
    else
        font->printWithWrap(textArea, text, 0, 0, width);
}

// Lets the player scroll a long text. Returns an empty Ref if no theme is loaded, because a scrollbar needs
// the theme's pictures.
Ref<Scrollbar> addScrollbar(const Box& box) {
    if (!Global::UIController) return {};
    double text = box.textArea->height();
    auto scrollbar =
        make<Scrollbar>(box.box, box.textArea, 0, EDGE, box.width - 2 * EDGE, 0.8 * box.height - EDGE);
    scrollbar->setX(box.width - Scrollbar::SCROLLBAR_WIDTH - 2);
    scrollbar->setTotal(text);
    scrollbar->followWheel(box.textArea);
    return scrollbar;
}

void closeErrorScreen() { Global::stage->removeChildNamed(ERROR_SCREEN); }

// Starts the game again. The player stays logged in, because the session is stored on the device.
void startAgain() {
    Global::errorString = "";
    InitLogin::initFromLoaderUtility();
}

// Returns the source file of an error as the reports name it, such as "hub\store_interface.cpp".
std::string fileOf(const std::source_location& where) {
    std::string file = where.file_name();
    if (size_t sources = file.rfind("/src/"); sources != file.npos) file.erase(0, sources + 5);
    std::replace(file.begin(), file.end(), '/', '\\');
    return file;
}

Text blockOf(const std::exception& error, const std::string& className, const std::string& method,
             const std::string& place) {
    auto* own = dynamic_cast<const Error*>(&error);
    const std::string name = own ? own->name : "Error";
    if (BaseServer::debugMode)
        return "Error:" + name + ": " + error.what() + "\n\tat " + className + "." + method + "()[\\src\\" +
               place + "]";
    return "Error:" + name + " - " + error.what() + "in " + className + " from method " + method;
}

// Returns the number of an error, such as 507 if the message begins with "Error #507:". Returns 0 if there is
// no number.
int numberIn(const std::string& message) {
    const std::string head = message.substr(0, message.find(':'));
    const double number = leadingInteger(head.substr(head.find('#') + 1));
    return std::abs(number) <= INT32_MAX ? int(number) : 0;
}

void show(const Ref<Display>& window, const char* name) {
    Global::stage->removeChildNamed(name);
    window->name = name;
    Global::stage->addChild(window);
}

} // namespace

void Global::ReportError(const std::exception& error, const Text& className, const Text& method,
                         const std::source_location& where) {
    const std::string file = fileOf(where), line = std::to_string(where.line()), place = file + ":" + line;
    Text block = blockOf(error, className.isSet() ? className.str() : "No Listed Class",
                         method.isSet() ? method.str() : "No Listed Method", place);
    logError(block.str());
    errorString = errorString.empty() ? block : errorString + "\n\n" + block;
    // If an error occurs while the error window is being built, don't build another one. Otherwise, if a
    // button's label had an error, the game would build window after window without end.
    static OfRun<bool> isBeingShown = false;
    if (!stage || !TextLibrary::font() || std::exchange(isBeingShown, true)) return;
    try {
        show(make<ErrorHandler>(), ERROR_SCREEN);
        sendAnalytics(AnalyticsConstants::Dellbrine_Errors, numberIn(error.what()),
                      file + "|" + line + "\\" + place);
    } catch (const std::exception& unshown) {
        logError(std::string("The error window can't be shown: ") + unshown.what());
    }
    isBeingShown = false;
}

void Global::FatalServerErrorMessage(const Text& message) {
    logError(message.str());
    errorString = message;
    // If the server hasn't answered all saves yet, ask the player to keep the game open. Otherwise these
    // saves could be lost.
    const Text unsaved = Saves::areAllAnswered() ? "" : "\n\n" + TextIDs::getText(TextIDs::KeepTrying);
    if (stage && TextLibrary::font()) show(make<FatalServerError>(message + unsaved), FATAL_ERROR);
    if (onFatalError) onFatalError();
}

void UpperLayers::tellNothingIsSaved(const Text& reasonID) {
    if (!MainScreenDynamic::shown() || toldReason == reasonID) return;
    toldReason = reasonID;
    ManageMessageBox::addMsgBoxToStage(TextIDs::getText(TextIDs::NothingIsSaved), TextIDs::getText(reasonID));
}

void UpperLayers::tellThatSavesWait() {
    if (!MainScreenDynamic::shown() || std::exchange(hasToldThatSavesWait, true)) return;
    ManageMessageBox::addMsgBoxToStage(TextIDs::getText(TextIDs::NotSavedYet),
                                       TextIDs::getText(TextIDs::KeepGameOpen));
}

void ErrorHandler::build() { draw(); }

void ErrorHandler::draw() {
    removeChildren();
    dimLayer(Ref<Display>(this))->on("click", {&closeErrorScreen});
    Box box(Ref<Display>(this), 0.5);
    textArea = box.textArea;
    printErrors();
    scrollbar = addScrollbar(box);
    box.addButton(TextIDs::CloseErrors, 100, 0.25, {&closeErrorScreen})->closesWindow = true;
    box.addButton(TextIDs::ClearErrors, 100, 0.75, {this, &ErrorHandler::ClearErrors});
}

void ErrorHandler::printErrors() {
    textArea->removeChildren();
    printInto(textArea, TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::SMALL, 255, 255, 255),
              Global::errorString);
}

void ErrorHandler::ClearErrors() {
    Global::errorString = "";
    printErrors();
    if (scrollbar) scrollbar->setTotal(0);
}

void FatalServerError::build(const Text& whatIsWrong) {
    message = whatIsWrong;
    draw();
}

void FatalServerError::draw() {
    removeChildren();
    dimLayer(Ref<Display>(this));
    Box box(Ref<Display>(this), 0.8);
    const double room = box.textArea->height();
    // Use the largest letters with which the whole message fits into the box.
    for (unsigned size : {TextLibrary::XLARGE, TextLibrary::LARGE, TextLibrary::NORMAL, TextLibrary::SMALL}) {
        box.textArea->removeChildren();
        printInto(box.textArea, TextLibrary::request(TextLibrary::MAINFONT, size, 255, 255, 255), message);
        if (box.textArea->height() <= room) break;
    }
    addScrollbar(box);
    box.addButton(TextIDs::StartAgain, 160, 0.5, {&startAgain});
}

void DellbrineBugInformationDisplay::build() {
    const Text address = Settings::text("bugReportEmail");
    auto question = TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::LARGE, 30, 144, 255);
    auto mail = TextLibrary::request(TextLibrary::MAINFONT, TextLibrary::NORMAL, 255, 255, 150);
    const Text words = TextIDs::getText(TextIDs::Bugs) + "?";
    Rect left = question->getTextBoundaries(words), right = mail->getTextBoundaries(address);
    double width = 1.15 * left.width + right.width, height = std::max(left.height, right.height);
    drawRoundRect({-5, -5, width + 10, height + 5}, {.bottomLeft = 10}, {.fill = 0xD7D7D7, .opacity = 0.5});
    question->print(Ref<Display>(this), words, 0, 0);
    mail->print(Ref<Display>(this), address, 1.15 * left.width, (height - right.height) / 2);
    on("click", {this, &DellbrineBugInformationDisplay::writeMail});
    showButtonCursor(Ref<Display>(this));
}

void DellbrineBugInformationDisplay::writeMail() {
    System::openAddress("mailto:" + Settings::text("bugReportEmail"));
}
