// Script commands for the story's sounds and pictures.
#include "case/state/in_game_script.h"
#include "case/state/media_instance.h"
#include "case/state/media_library_file.h"
#include "script/allowance.h"
#include "script/commands/command.h"
#include "script/commands/upper_layers.h"
#include "script/lua_script_utility.h"
#include "ui/services/audio_controller.h"

namespace {

// Leaving out the second argument in a script plays the sound once instead of looping it.
void playSound(const Text& id, std::optional<bool> loops) {
    AudioController::playSound(orNone(id), loops.value_or(false));
}

void stopASoundChannel(const RequiredText& channel) { AudioController::StopSound(channel); }

// Traces the failed lookup itself, so callers only have to return on null. `argument` is put
// before the message to show which of several IDs was wrong.
Ref<MediaLibraryFile> fileOf(const Text& id, const char* argument = "") {
    auto file = MediaLibraryFile::getMediaByID(id);
    if (!file) TRACE("Returning: ", argument, "null media.");
    return file;
}

void showMedia(const Text& id) {
    auto picture = fileOf(id);
    if (!picture) return;
    TRACE("For ", picture->scriptName, ".");
    // Comes after the lookup, so an unknown ID is never counted as a window. A false result means
    // that nothing is shown.
    if (!Allowance::countWindow("media " + id)) return;
    UpperLayers::showMedia(id);
}

// Checks both pictures and the optional sound before it shows anything, so one wrong ID cancels
// the whole window.
void showTriggerMedia(const Text& firstID, const Text& secondID, const Text& sound,
                      std::optional<double> delay) {
    constexpr double USUAL_SECONDS = 5;
    const Text soundID = orNone(sound);
    auto first = fileOf(firstID, "mediaImage1=");
    // If the first picture is missing, the second isn't looked up, and the trace names only the
    // first.
    auto second = first ? fileOf(secondID, "mediaImage2=") : nullptr;
    // "0" stands for no sound and is accepted without a lookup. Another value must be in the media
    // library.
    if (!second || (soundID != "0" && !fileOf(soundID, "mediaSFX="))) return;
    if (soundID == "0")
        TRACE("For mediaImage1=", first->scriptName, " & mediaImage2=", second->scriptName, ".");
    else
        TRACE("For mediaImage1=", first->scriptName, ", mediaImage2=", second->scriptName,
              " & mediaSFX=", fileOf(soundID)->scriptName, " .");

    // The key holds both picture IDs but not the sound or the delay. Pictures 12 and 15 give
    // "media 12 15", whatever sound goes with them.
    if (!Allowance::countWindow("media " + firstID + " " + secondID)) return;
    UpperLayers::showTriggerMedia(firstID, secondID, soundID, delay.value_or(USUAL_SECONDS));
}

int getSeenCount(const Text& id) {
    auto media = both(MediaLibraryFile::getMediaByID(id), MediaInstance::getMediaInstanceByID(id), "media",
                      "Returning: ");
    // A script gets 0 both for media that can't be found and for media not yet seen; only the
    // trace tells the two apart.
    if (!media) return 0;
    TRACE("Returning: ", media.instance->seenCount, " for ", media.definition->scriptName, ".");
    return media.instance->seenCount;
}

void triggerMediaScript(const Text& id) {
    auto file = MediaLibraryFile::getMediaByID(id);
    if (!file) return TRACE("Returning: Media was not found.");
    auto media = MediaInstance::getMediaInstanceByID(id);
    if (!media) return TRACE("Returning: ScriptFlagInstance was not found.");
    // The script is found by the file's `graphicFileID`, not by the ID that was passed in, and by
    // the current state of the instance. The same media can therefore run another script once its
    // state changes.
    auto script = InGameScript::getInGameScripts(TextEntity::MEDIA, file->graphicFileID,
                                                 InGameScript::FLAG_DEFAULT, media->currentState);
    if (!script) return TRACE("Returning: InGameScript was not found.");
    LuaScriptUtility::runInGameScript(script);
}

} // namespace

Commands mediaCommands() {
    return {
        {"playSound", playSound, errorEndsScript},
        {"stopASoundChannel", stopASoundChannel, errorEndsScript},
        {"showMedia", showMedia, withoutBrackets},
        {"showTriggerMedia", showTriggerMedia, withoutBrackets},
        {"getSeenCount", getSeenCount, withoutBrackets},
        {"triggerMediaScript", triggerMediaScript, errorEndsScript},
    };
}
