// The packaged files: loaded once at the start, one at a time and in the order of their list, then found by
// name.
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
    // Takes the names to load. What is loaded already stays.
    static void prepLoader(const std::vector<Text>& names);
    // Calls the first after each file, also one that can't be used, and the second once at the end.
    static void doLoading(const Callback& afterEachFile, const Callback& atTheEnd);

    // The key is the name as listed, with its extension in lower case. Every picture exists once; empty
    // without one.
    static Ref<Bitmap> getLoadedImage(const Text& key);
    // Raises an Error that names the file when there is none, or none that can be read.
    static std::unique_ptr<pugi::xml_document> getLoadedXML(const Text& key);
};
