/*
 * Stores each box as one text, which `boxFrom` splits into its fields again. The kind and the
 * first id identify a box. `openAgain` drops entries that the story no longer supports and passes
 * the others to the opener for their kind, which does nothing if the box is already there.
 */
#include "play/notices/pending_boxes.h"

#include "case/model/clue.h"
#include "case/state/media_instance.h"
#include "case/state/saved_locally.h"
#include "core/global.h"
#include "play/main_screen_dynamic.h"
#include "play/notices/tutorial_message_box.h"
#include "play/pop_ups/media_display.h"
#include "script/commands.h"

namespace {

SavedLocally<std::vector<Text>> storedBoxes{"boxes"};

PendingBoxes::Box boxFrom(const Text& words) {
    PendingBoxes::Box box;
    LocalPlayData::fromWords(words, box);
    // A picture is stored with two fields and a tutorial with four. Filling up to five lets the
    // openers read any field by its index.
    box.resize(5, "");
    return box;
}

void openTutorial(const PendingBoxes::Box& box) {
    for (const auto& screen : MainScreenDynamic::shown()->subDisplays())
        if (auto open = as<TutorialMessageBox>(screen); open && open->clueID == box[1]) return;
    LuaScriptUtility::openTutorial(box[1], box[2], box[3]);
}

void openPicture(const PendingBoxes::Box& box) {
    for (const auto& shown : Global::stage->children())
        if (auto open = as<MediaDisplay>(shown); open && open->mediaID == box[1]) return;
    if (box[0] == PendingBoxes::PICTURE)
        make<MediaDisplay>()->displayGraphic(box[1], false);
    else
        make<TriggerMediaDisplay>()->displayTriggerGraphics(box[1], box[2], box[3], numberOf(box[4]), false);
}

// Returns whether the story still has what the box shows. The author may have changed the story since the box
// was opened.
bool isInStory(const PendingBoxes::Box& box) {
    if (box[0] == PendingBoxes::TUTORIAL) return bool(Clue::getClueById(box[1]));
    return MediaInstance::getMediaInstanceByID(box[1]) &&
           (box[0] == PendingBoxes::PICTURE || MediaInstance::getMediaInstanceByID(box[2]));
}

} // namespace

void PendingBoxes::add(const Box& box) {
    // Replaces an older entry for the same box, whose size or position may differ.
    remove(box[0], box[1]);
    storedBoxes.add(LocalPlayData::wordsOf(box));
}

void PendingBoxes::remove(const Text& kind, const Text& id) {
    // Loops over a copy, because `storedBoxes.remove` changes the list.
    for (const Text& words : std::vector<Text>(storedBoxes))
        if (const Box box = boxFrom(words); box[0] == kind && box[1] == id) storedBoxes.remove(words);
}

void PendingBoxes::openAgain() {
    for (const Text& words : std::vector<Text>(storedBoxes)) {
        const Box box = boxFrom(words);
        // Checked before each box, because `openTutorial` needs the case screen. The remaining
        // entries stay stored.
        if (!MainScreenDynamic::shown()) return;
        if (!isInStory(box))
            storedBoxes.remove(words);
        else
            (box[0] == TUTORIAL ? openTutorial : openPicture)(box);
    }
}
