#include "play/notices/tutorial_message_box.h"

#include "case/state/case_state_instance.h"
#include "case/state/in_game_script.h"
#include "core/global.h"
#include "play/main_screen_dynamic.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/notices/pending_boxes.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/framed_panel.h"
#include "play/ui/story_pages.h"
#include "script/commands.h"
#include "ui/services/audio_controller.h"

using namespace PlayUI;

namespace {

// The sizes and places that scripts can name. For any other name, the first row of the table is used.
constexpr struct Size {
    const char* name;
    Point share, most; // share of the slot's size; greatest size in units of the stage
} sizes[] = {
    {"small", {0.4, 0.6}, {512, 442}},
    {"medium", {0.45, 0.69}, {705, 800}},
    {"large", {0.85, 0.75}, {1350, 720}},
};

constexpr double THIRD = 1.0 / 3;
constexpr struct Place {
    const char* name;
    Point share; // how much of the free space is to the left of the box, and above it: 0 none, 1 all
} places[] = {
    {"center", {0.5, THIRD}}, {"topleft", {0, 0}},  {"top", {0.5, 0}},
    {"topright", {1, 0}},     {"left", {0, THIRD}}, {"right", {1, THIRD}},
    {"bottomleft", {0, 1}},   {"bottom", {0.5, 1}}, {"bottomright", {1, 1}},
};

template <class Row, size_t count> const Row& named(const Row (&rows)[count], const Text& name) {
    auto row = std::ranges::find_if(rows, [&](const Row& each) { return name == each.name; });
    return row == std::end(rows) ? rows[0] : *row;
}

} // namespace

void TutorialMessageBox::build(const Text& clue, const Text& titleID, const Text& body, const Text& size,
                               const Text& place) {
    clueID = clue;
    titleToDisplay = titleID;
    textToDisplay = body;
    boxSize = size;
    position = place;
}

void TutorialMessageBox::bounds(double width, double height) {
    removeChildren();
    const Size& size = named(sizes, boxSize);
    const Text title = storyText(titleToDisplay);
    // Make the panel wider for a long title, which the close button must not cover.
    const double needed =
        font(TextLibrary::XLARGE, IVORY)->getTextBoundaries(title).width + 2 * FramedPanel::TITLE_MARGIN;
    // Keep the panel's close button, which is at its upper right, away from the upper right corner of the
    // screen. The button of the map's menu is there, and could cover the close button.
    const double corner = Global::mainScreenDynamic->getBorderPlusMainButtonWidth();
    const double widest = width - 2 * corner;
    const double w = std::min(std::max(needed, std::min(size.share.x * width, size.most.x)), widest);
    const double h = std::min(size.share.y * height, size.most.y);

    auto panel = make<FramedPanel>(w, h, Ground{theme().tutorialBackgroundImage, 0x666666});
    panel->name = "tutorialPanel";
    panel->showOver(*this, width, height, 0.1);
    children().front()->on("click", {this, &TutorialMessageBox::clickedBeside});
    const Point share = named(places, position).share;
    const double y = share.y * (height - h), mostX = width - w - (y < corner ? corner : 0);
    panel->moveTo(std::round(std::min(share.x * (width - w), mostX)), std::round(y));
    panel->addTitle(title);
    panel->addCloseButton({this, &TutorialMessageBox::closeClicked});

    const Rect room = panel->contentArea();
    const Text voicedID = EntityKinds::descriptionOf(TextEntity::CLUE, clueID).textID;
    panel->addChild(pagesIn({std::round(0.1 * w), room.y, 0.8 * w, room.height}, voicedID, textToDisplay,
                            {.enlargesFewWords = true}));
}

void TutorialMessageBox::entered() {
    PendingBoxes::add({PendingBoxes::TUTORIAL, clueID, boxSize, position});
    // Keep the window of an entity, such as a person, above this tutorial. The click that led to the tutorial
    // may have opened that window, too.
    Global::mainScreenDynamic->mainOverlay->raiseWindow();
    Global::mainScreenDynamic->mainOverlay->drawArrows();
    LuaScriptUtility::revealLinks(textToDisplay);
}

// Forgets the tutorial if only its box is closing. If the whole case screen is closing, the tutorial isn't
// forgotten, because it has to open again later.
void TutorialMessageBox::left() {
    if (MainScreenDynamic::shown()) PendingBoxes::remove(PendingBoxes::TUTORIAL, clueID);
}

// Closes the tutorial. If the click was on a button in a corner, which the dark layer covers, also opens the
// menu of this button: many tutorials are about it. But if closing the tutorial has opened the next one,
// leaves the menu closed, because a click in it could close that tutorial unread.
void TutorialMessageBox::clickedBeside(PointerEvent& event) {
    if (!Global::stage->topmostCloseButton()) return;
    closeClicked();
    if (const auto next = Global::stage->topmostCloseButton(); next && Stage::isUnread(*next)) return;
    if (const auto screen = MainScreenDynamic::shownUnlessEnded())
        screen->mainOverlay->openMenuAt(event.stagePoint);
}

void TutorialMessageBox::closeClicked() {
    AudioController::StopSound("voice");
    removeFromParent();
    const auto screen = MainScreenDynamic::shown();
    if (screen && screen->subDisplays().empty()) screen->backToMap();
    if (auto row = CaseStateInstance::getCaseStateInstanceByID(TextEntity::CLUE, clueID))
        InGameScript::trigger(TextEntity::CLUE, clueID, InGameScript::CLUE_DEFAULT, row->CurrentState);
}
