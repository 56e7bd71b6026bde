/*
 * Reads the list of packaged files, loads these files and then passes control to InitLogin. Each
 * stage begins in the callback of the one before. If the list is missing or unreadable, or the
 * text library can't be set up, `endStart` ends the program instead.
 */
#include "app/init_loading.h"

#include "app/init_login.h"
#include "app/relayout.h"
#include "core/global.h"
#include "core/loader_utility.h"
#include "platform/files.h"
#include "platform/loop.h"
#include "platform/window.h"
#include "text/text_library.h"

#include <pugixml.hpp>

namespace {

// Ends the program because a packaged file is missing or broken. The system shows the message, because the
// game can't print its own texts yet.
void endStart(const std::string& reason) {
    showSystemMessage("Dellbrine can't start", reason + "\n\nPlease reinstall the game.");
    Loop::quit(1);
}

// Returns the texts of the "file" elements directly below the root, in their order. An entry
// without text gives an empty name. Throws if the XML can't be parsed.
std::vector<Text> namesIn(const std::string& fileList) {
    pugi::xml_document document;
    if (auto read = document.load_string(fileList.c_str()); !read)
        throw Error(std::string("The list of packaged files can't be read: ") + read.description());
    std::vector<Text> names;
    for (const auto& file : document.first_child().children("file"))
        names.emplace_back(file.text().as_string());
    return names;
}

} // namespace

void InitLoading::initLoadingForm() {
    loading = make<Loading>();
    loading->Previous();
    // The caller of `initLoadingForm` keeps no Ref to this object, so the callbacks have to hold
    // it until the loading is over.
    loadPackaged(Global::getFileAssetPath("files.xml"), {hold(this), &InitLoading::listLoaded},
                 {hold(this), &InitLoading::listMissing});
}

void InitLoading::listMissing(PackagedFile& file) {
    endStart("The file " + file.path.str() + " is missing.");
}

void InitLoading::listLoaded(PackagedFile& file) {
    std::vector<Text> names;
    try {
        names = namesIn(file.bytes);
    } catch (const std::exception& error) {
        return endStart(error.what());
    }
    LoaderUtility::prepLoader(names);
    // The total is known only now. With 12 names in the list it is 12, and `fileLoaded` then
    // counts up once for each call.
    loading->MaxFilesToLoad = int(names.size());
    loading->InitScreen();
    Global::stage->addChild(loading);
    Global::setToRepositionOnResize(true);
    Global::resizeScreen();
    LoaderUtility::doLoading({hold(this), &InitLoading::fileLoaded},
                             {hold(this), &InitLoading::allFilesLoaded});
}

void InitLoading::fileLoaded() { loading->IncrementFilesLoaded(); }

void InitLoading::allFilesLoaded() {
    try {
        // This must come before InitLogin, whose first step already shows a status text.
        TextLibrary::initFromLoaderUtility();
    } catch (const std::exception& error) {
        return endStart(error.what());
    }
    Global::setToRepositionOnResize(false);
    InitLogin::initFromLoaderUtility();
}
