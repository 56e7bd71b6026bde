/*
 * Loads a list of packaged files one at a time and keeps their contents in memory by name.
 * `prepLoader` sets the list, then `doLoading` starts a chain in which `loadNext` requests a file
 * and `fileRead` or `fileDone` leads back to `loadNext`. The list, the position and the callbacks
 * are shared by the whole program, so only one load can run at a time.
 */
#include "core/loader_utility.h"

#include "core/global.h"
#include "platform/files.h"
#include "platform/loop.h"

#include <pugixml.hpp>

namespace {

std::vector<Text> fileList;
// Counts the finished files, and is also the index of the current one. `fileRead` must therefore
// store a file before `fileDone` raises it.
size_t loadedFiles = 0;
Callback whenFileDone, whenAllDone;

// The loaded files, by the keys that `keyOf` makes of their names.
std::unordered_map<Text, Ref<Bitmap>> pictures;
std::unordered_map<Text, Text> documents;

Text keyOf(const Text& name) { return Global::getFileName(name) + "." + Global::getFileExtension(name); }

void storeFile(const Text& name, const std::string& bytes) {
    Text extension = Global::getFileExtension(name);
    if (extension == "png" || extension == "jpg")
        pictures[keyOf(name)] = Bitmap::decode(bytes);
    else if (extension == "xml")
        documents[keyOf(name)] = bytes;
    else
        throw Error("Nothing loads files of this kind.");
}

void fileRead(PackagedFile& file);
void fileDone();

void loadNext() {
    if (loadedFiles < fileList.size())
        return loadPackaged(Global::getFileAssetPath(fileList[loadedFiles]), {&fileRead}, {&fileDone});
    whenFileDone = {};
    // Empties the callback before running it. If it starts another load, clearing afterwards would
    // lose the new callback.
    std::exchange(whenAllDone, {})();
}

void fileDone() {
    ++loadedFiles;
    whenFileDone();
    loadNext();
}

// Stores a file that was read. If the file can't be used, logs the error and loads the next one, because most
// screens can do without a picture.
void fileRead(PackagedFile& file) {
    try {
        storeFile(fileList[loadedFiles], file.bytes);
    } catch (const std::exception& error) {
        logError("The packaged file " + file.path.str() + " can't be used: " + error.what());
    }
    fileDone();
}

} // namespace

void LoaderUtility::prepLoader(const std::vector<Text>& names) {
    fileList = names;
    loadedFiles = 0;
}

void LoaderUtility::doLoading(const Callback& afterEachFile, const Callback& atTheEnd) {
    whenFileDone = afterEachFile;
    whenAllDone = atTheEnd;
    // If the list is empty or already finished, `atTheEnd` runs before this returns.
    loadNext();
}

Ref<Bitmap> LoaderUtility::getLoadedImage(const Text& key) {
    auto known = pictures.find(key);
    return known == pictures.end() ? Ref<Bitmap>() : known->second;
}

std::unique_ptr<pugi::xml_document> LoaderUtility::getLoadedXML(const Text& key) {
    auto known = documents.find(key);
    if (known == documents.end()) throw Error("The packaged file " + key.str() + " is missing.");
    // Parses the stored text anew, so each caller owns a separate document.
    auto document = std::make_unique<pugi::xml_document>();
    if (auto read = document->load_string(known->second.c_str()); !read)
        throw Error("The packaged file " + key.str() + " can't be read: " + read.description());
    return document;
}
