// Loads the packaged fonts as the game does, for benchmarks that print texts.
#pragma once

#include "core/loader_utility.h"
#include "platform/loop.h"
#include "text/text_library.h"

// Loads the fonts on the first call of `font` and runs the main loop until they have arrived.
// Later calls reuse them, because this flag is shared by all files of the program.
inline bool isLoaded = false;
inline void loaded() { isLoaded = true; }

inline Ref<TextFont> font() {
    if (!isLoaded) {
        std::vector<Text> names;
        for (const char* face : {"roboto", "courierNew"})
            for (auto [size, pages] :
                 {std::pair("Small", 1), {"Normal", 1}, {"Large", 2}, {"ExtraLarge", 3}}) {
                // For example, robotoLarge.xml goes with robotoLarge_0.png and robotoLarge_1.png,
                // as this size has two pages.
                Text name = std::string(face) + size;
                names.push_back(name + ".xml");
                for (int page = 0; page < pages; ++page) names.push_back(name + "_" + textOf(page) + ".png");
            }
        LoaderUtility::prepLoader(names);
        LoaderUtility::doLoading({}, {&loaded});
        while (!isLoaded) Loop::runNext();
        TextLibrary::initFromLoaderUtility();
    }
    return TextLibrary::font();
}
