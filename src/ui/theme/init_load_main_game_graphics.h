// Loads pictures from the server: the maps of a story, and the pictures of a theme. If the loading screen is
// open, it shows the progress.
//
// Create a new object each time:
//
//     auto loader = make<InitLoadMainGameGraphics>();
//     loader->addFileToLoad(map->mapImageFilePath);
//     loader->startLoading({&InitMainScreenDynamic::intializeGame});
#pragma once

#include "core/lifetime.h"
#include "platform/bitmap.h"
#include "platform/callback.h"
#include "platform/text.h"

#include <vector>

class LoadedPictures;

class InitLoadMainGameGraphics : public Object {
public:
    // Returns the picture of a map by its path, for the story in play. Empty if it couldn't be loaded.
    static Ref<Bitmap> getMainGameGraphicDictionary(const Text& path);

    // Begins to load the pictures of the built-in theme before they are needed, so that the theme is ready
    // sooner.
    static void prefetchDefaultTheme();

    // Adds the picture of a map to the files that `startLoading` loads. Ignores it if it isn't a JPEG or PNG
    // file.
    void addFileToLoad(const Text& path);
    // Loads the maps and then the current theme, clears the stage, and runs `onDone`. The theme's pictures
    // and the first map can then be drawn without a delay, however large they are.
    void startLoading(const Callback& onDone);
    // Loads the pictures of the current theme, or of the built-in theme if `loadsDefaults` is true. Then
    // clears the stage and runs `onDone`.
    //
    // Set `isThemeSwap` if a script has changed the theme during a play. The function then opens the play's
    // screen again in the new theme, and doesn't run `onDone`.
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

    // How many pictures must be loaded, and how many of them are loaded already. While an object loads
    // pictures, AsyncAssetLoader may still call `themeFileLoaded` of an earlier object. So all objects share
    // these numbers.
    static inline OfRun<size_t> themeGraphicsCount = 0, themeFilesLoaded = 0;
};
