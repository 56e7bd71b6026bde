// Draws what the quiz shows before and after its questions: the invitation, the messages when there is no
// quiz, and the ending.
#include "case/model/chapter.h"
#include "case/model/current_case.h"
#include "case/state/chapter_instance.h"
#include "play/solve/solve_screen2.h"
#include "play/solve/texts.h"
#include "play/ui/framed_panel.h"
#include "play/ui/story_pages.h"
#include "script/switches.h"
#include "text/common_texts.h"

using namespace PlayUI;
using Switches::quiz;

namespace {

constexpr int WHITE = 0xFFFFFF, BRASS = 0xF3D774;

} // namespace

// Draws the box for the invitation to the quiz and for messages. It has a close button, and a button with the
// text `label`.
Ref<Display> SolveScreen2::drawBox(double width, const TextID& label, const TextID& toolTip,
                                   const Callback& onClick) {
    constexpr double HEIGHT = 300;
    auto box = make<FramedPanel>(
        width, HEIGHT,
        Ground{theme().startStateBkgrdImage, theme().solveBkgrdColour, theme().solveBkgrdOpacity});
    box->centreIn(parentSizeWidth, parentSizeHeight);
    addChild(box);
    // This button leaves the quiz whatever `onClick` does, so the invitation can be declined as
    // well as accepted.
    box->addCloseButton({this, &SolveScreen2::closeScreen});

    ButtonData data = pictureButtonData(theme().conversationButton, theme().conversationButton, 55, onClick,
                                        {TextIDs::getText(toolTip) + ".", ToolTipData::BOTTOM});
    data.ButtonSizeWidth = 200;
    data.ButtonText = TextIDs::getText(label);
    data.setRGB_Hex(BRASS);
    // With a height of 0, the area only centres the button across the box, and its y is the
    // button's top edge, here 210.
    putInMiddle(*box, make<Button>(data), {0, 0.7 * HEIGHT, width, 0})->name = "solveButton";
    return box;
}

void SolveScreen2::drawIntro() {
    constexpr double WIDTH = 600;
    // Stays null for the quiz about the whole story, and also if no chapter is current. Both texts
    // and the button label then speak of the story.
    const auto current = quiz.chapterQuiz ? ChapterInstance::getCurrentChapterInstance() : nullptr;
    auto box = drawBox(WIDTH, current ? TextIDs::SolveTheChapter : TextIDs::SolveTheStory,
                       TextIDs::TakeChanceAtSolving, {this, &SolveScreen2::startQuestions});
    const Text question = TextIDs::getText(current ? TextIDs::SolveTheChapterQ : TextIDs::SolveTheMysteryQ);
    const Text title = current ? storyText(Chapter::getChapterByID(current->chapterID)->nameID)
                               : Global::caseInPlay->CaseClass->Name;
    auto first = putInMiddle(*box, printed(question, font(TextLibrary::LARGE, WHITE)), {0, 24, WIDTH, 0});
    // A long title wraps at 550 units. It hangs from the bottom of the first line, so that line
    // must be placed before it.
    auto second = putInMiddle(*box, printedWithLinks(title, font(TextLibrary::LARGE, BRASS), WIDTH - 50),
                              {0, bottomOf(first) + 10, WIDTH, 0});
    for (const auto& line : {first, second}) line->setShadows({TITLE_SHADOW});
}

void SolveScreen2::drawMessage(const TextID& message) {
    constexpr double WIDTH = 700;
    // The large button does the same as the close button in the corner, because a message leaves
    // nothing else to do.
    auto box = drawBox(WIDTH, TextIDs::Close, TextIDs::Close, {this, &SolveScreen2::closeScreen});
    putInMiddle(*box,
                printed(TextIDs::getText(message), typewriterFont(TextLibrary::LARGE, WHITE), WIDTH - 60),
                {0, 50, WIDTH, 0});
}

void SolveScreen2::nopeScreen(const Text& text) {
    const Rect size{0, 0, 405, 270};
    auto box = make<Display>();
    box->drawRect(size, {.fill = WHITE});
    box->addChild(stretched(theme().cannotStartBkgrdImage, size.width, size.height));
    // Rounding keeps the picture on whole coordinates: in an area 600 wide, (600 - 405) / 2 = 97.5
    // becomes 98.
    put(*this, box, std::round((parentSizeWidth - size.width) / 2),
        std::round((parentSizeHeight - size.height) / 2));
    auto close = textButton(TextIDs::getText(TextIDs::Close), {this, &SolveScreen2::closeScreen});
    close->closesWindow = true;
    // Place the button before the text, which is centred in the space above it. A button 40 high
    // gets y = 270 - 40 - 18 = 212, so the text has the upper 212 units.
    putInMiddle(*box, close, {0, size.height - close->height() - 18, size.width, 0})->name = "closeButton";
    const auto large = font(TextLibrary::LARGE, 0);
    putInMiddle(*box, printedWithLinks(text, large, 0.85 * size.width), {0, 0, size.width, close->y()});
}

// Runs at least twice for a quiz: `showResults` draws the frame and title while the script may
// still be choosing, and `showEnding` draws again with the text and button. `resize` removes the
// earlier children each time.
void SolveScreen2::drawResult() {
    const double width = parentSizeWidth, height = parentSizeHeight;
    auto backdrop = put(*this, make<FramedPanel>(width, height, Ground{{}, 0}), 0, 0);
    const double side = std::round(0.05 * width);
    // The second limit keeps the frame's bottom about 92 above the lower edge, clear of the
    // button, whose top is 79 above it. It applies below a height of 575: at 400, the frame starts
    // at 64 and is min(272, 244) = 244 high, so it ends at 308, and the button begins at 321.
    const Rect box{side, std::round(0.16 * height), width - 2 * side,
                   std::round(std::min(0.68 * height, 0.84 * height - 92))};
    put(*backdrop, make<Display>(), 0, 0)->drawRect(box, {.line = 0x5C3C0A, .lineWidth = 5});
    putInMiddle(*backdrop, printed(TextIDs::getText(TextIDs::TheEnd), font(TextLibrary::XLARGE, WHITE)),
                {0, 0, width, box.y});
    // Without a button, the player can't leave before the ending is known.
    if (!endingTextID.isSet()) return;

    // The pages keep inside the frame's line. The id "0" gives an empty page but still gets the
    // button below, so the player isn't stuck.
    backdrop->addChild(pagesIn(box.grown(-5), endingTextID,
                               endingTextID == "0" ? "" : storyText(endingTextID),
                               {.enlargesFewWords = true}));

    // Another try takes precedence over both end labels, for a chapter as for the story.
    const TextID& ends = quiz.chapterQuiz ? TextIDs::EndTheQuiz : TextIDs::EndTheCase;
    const TextID& tip = quiz.allowQuizReset ? TextIDs::KeepPlayingTooltip : TextIDs::AcquireYourScore;
    auto button = textButton(TextIDs::getText(quiz.allowQuizReset ? TextIDs::TryAgain : ends), 200, 49,
                             {this, &SolveScreen2::endButtonOnClick}, {TextIDs::getText(tip)});
    putInMiddle(*backdrop, button, {0, height - 30 - 49, width, 0})->name = "endButton";
}
