/*
 * Derives the paths of the game's files from their names, and clears the stage or its loading
 * text.
 */
#include "core/global.h"

#include "core/current_play.h"

Text Global::getFileName(const Text& name) { return name.str().substr(0, name.str().find('.')); }

Text Global::getFileExtension(const Text& name) {
    size_t dot = name.str().find('.');
    // Without a dot, the whole name is the extension, in its own case: "notes" leads to
    // "Assets/notes/notes".
    if (dot == std::string::npos) return name;
    std::string extension = name.str().substr(dot + 1);
    std::transform(extension.begin(), extension.end(), extension.begin(),
                   [](unsigned char c) { return std::tolower(c); });
    return extension;
}

Text Global::getFileAssetPath(const Text& name) {
    Text extension = getFileExtension(name);
    if (name == "files.xml") return "Assets/files.xml";
    if (name == "DellbrineAudioFiles.xml" || extension == "mp3") return "Assets/Audio/" + name;
    return "Assets/" + extension + "/" + name;
}

void Global::clearStage() { stage->removeChildren(); }

void Global::addToInitialEntityDiscoveredCounter() {
    ++introEntitiesDiscovered;
    // With a total of 3, two calls end here and the third removes the text. While the total is 0,
    // calls only count.
    if (introEntitiesToBeDiscovered == 0 || introEntitiesDiscovered < introEntitiesToBeDiscovered) return;
    while (auto loading = stage->childNamed("LoadingControl")) loading->removeFromParent();
    // With the total back at 0, later calls stop at the check above.
    introEntitiesToBeDiscovered = introEntitiesDiscovered = 0;
}
