/*
 * Sizes a window to fit its question, and sends both buttons through `answered`, which closes the
 * window before it runs the chosen call.
 */
#include "hub/case_page/question.h"

#include "core/global.h"

using namespace StoreUI;

void Question::build(const Text& words, const Answer& left, const Answer& right, bool layerCloses) {
    constexpr double WIDTH = 420, LEAST_HEIGHT = 200, EDGE = 24, BUTTON_WIDTH = 160, BUTTON_HEIGHT = 42;
    name = "question";
    auto text = make<Display>();
    // Print the text before the window exists, because the window's height depends on it. Text 100
    // high needs 100 + 42 + 72 = 214, but text 30 high gets the least height, 200.
    const double needed = printCentredLines(text, font(TextLibrary::LARGE, HeaderButton::descTextColour),
                                            words, {EDGE, 0, WIDTH - 2 * EDGE, 0});
    const double height = std::max(LEAST_HEIGHT, needed + BUTTON_HEIGHT + 3 * EDGE);
    draw({.width = WIDTH, .height = height, .hasCloseButton = false, .layerCloses = layerCloses});
    panel->addChild(packaged("MessageBox2.jpg", WIDTH, height));
    text->setY(std::round((height - BUTTON_HEIGHT - EDGE - needed) / 2));
    panel->addChild(text);

    for (const Answer* answer : {&left, &right})
        addButton(*panel, answer->label,
                  {answer == &left ? EDGE : WIDTH - EDGE - BUTTON_WIDTH, height - EDGE - BUTTON_HEIGHT,
                   BUTTON_WIDTH, BUTTON_HEIGHT},
                  {this, &Question::answered, answer->call})
            ->closesWindow = !answer->call; // Escape chooses the answer that does nothing, such as "Cancel"
}

void Question::answered(const Callback& call) {
    // Close first, so that a call which redraws the page or opens another window doesn't find this
    // question still open.
    close();
    call();
}
