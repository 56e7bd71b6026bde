// Loads pictures from the server while the player waits: the maps of a story, and the pictures of a theme.
// The splash tells how far it is. One object serves one load:
//
//     auto loader = make<InitLoadMainGameGraphics>();
//     loader->addFileToLoad(map->mapImageFilePath);
//     loader->startLoading({&startPlay});
#pragma once

#include "core/lifetime.h"
#include "platform/bitmap.h"
#include "platform/callback.h"
#include "platform/text.h"

#include <vector>

class LoadedPictures;

class InitLoadMainGameGraphics : public Object {
public:
    // The picture of a map of the story in play, by its path; empty when it could not be had.
    static Ref<Bitmap> getMainGameGraphicDictionary(const Text& path);

    // Has the built-in theme's pictures sent ahead. Whoever loads it later finds them at hand or under way.
    static void prefetchDefaultTheme();

    // A map's picture, which must be a JPEG or PNG file.
    void addFileToLoad(const Text& path);
    // Loads the maps and then the theme in force, clears the stage and calls. However large the theme's
    // pictures are, and the map that the play begins on, they can be drawn by then.
    void startLoading(const Callback& onDone);
    // Loads the theme in force, or the built-in one, clears the stage and calls. When a script changes the
    // theme during play, the screen stays and is drawn anew.
    void startLoadingThemes(bool isThemeSwap = false, bool loadsDefaults = false,
                            const Callback& onDone = {});

private:
    void mapsLoaded(LoadedPictures& pictures);
    void themeFileLoaded();
    void themeLoaded(LoadedPictures& pictures);
    void drawWithTheme(const Ref<LoadedPictures>& pictures, ThisPlay play);
    Text statusText() const;

    std::vector<Text> loadFileList;
    Callback finishHandler;
    bool isSwap = false, loadDefaults = false;

    // Shared, since the maps' progress is told by the object that loaded a theme last.
    static inline OfRun<size_t> themeGraphicsCount = 0, themeFilesLoaded = 0;
};
