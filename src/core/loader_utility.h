// Loads the files that come with the game, such as fonts and the pictures of buttons. This happens once, when
// the game starts. Afterwards the files are found by their names.
#pragma once

#include "platform/bitmap.h"
#include "platform/callback.h"
#include "platform/text.h"

#include <memory>

namespace pugi {
class xml_document;
}

class LoaderUtility {
public:
    // Sets the names of the files to load. Files that were loaded before can still be used.
    static void prepLoader(const std::vector<Text>& names);
    // Loads the files one after the other. Runs `afterEachFile` after each file, even if the file can't be
    // used, and `atTheEnd` once after the last file.
    static void doLoading(const Callback& afterEachFile, const Callback& atTheEnd);

    // Returns a picture, or an empty Ref if there is none. The same key always gives the same Bitmap. `key`
    // is the name that was given to `prepLoader`, but with its extension in lower case.
    static Ref<Bitmap> getLoadedImage(const Text& key);
    // Returns an XML file. Throws an Error that names the file if it is missing or can't be read.
    static std::unique_ptr<pugi::xml_document> getLoadedXML(const Text& key);
};
