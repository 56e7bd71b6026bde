// Loads pictures from the server, such as portraits, covers and maps.
//
// `fastLoadAsset` returns a spinner, which you can show until the picture is loaded:
//
//     holder->addChild(AsyncAssetLoader::fastLoadAsset(path, 60, 60, {this, &Card::portraitLoaded}));
//
//     void Card::portraitLoaded(const Ref<Picture>& portrait) {
//         holder->removeChildren();
//         holder->addChild(UtilityFunctions::scaleImage(portrait, 60, 60));
//     }
//
// If the method needs other values too, add them to the braces. The method gets the picture as its last
// parameter.
#pragma once

#include "core/loader_spinner.h"
#include "platform/picture.h"

#include <unordered_map>

// The picture that a callback gets. Each callback gets a LoadedPicture of its own, but several of them can
// share the same Bitmap. So never draw on the Bitmap.
class LoadedPicture : public Picture {
public:
    // Whether the wanted picture couldn't be loaded, or its path was empty. The callback then gets the
    // server's "not found" picture instead, or an empty picture if that can't be loaded either.
    bool isStandIn = false;
};

// The result of `multiAssetLoad`.
class LoadedPictures : public Object {
public:
    std::unordered_map<Text, Ref<Bitmap>> byPath; // an empty Ref if the picture couldn't be loaded
};

class AsyncAssetLoader {
public:
    // Loads a picture for a box of this size. Returns a spinner for the same box; the caller may ignore it.
    // The callback never runs before this function has returned. If the picture can't be loaded, the callback
    // gets the server's "not found" picture or an empty one.
    //
    // A large photo may be scaled down, but is usually still larger than the box. If you need all its pixels,
    // for example because the player can zoom the picture, pass 0 for `width` and `height`.
    static Ref<LoaderSpinner> fastLoadAsset(const Text& filePath, double width, double height,
                                            const Callback& whenLoadedDoThis);

    // Loads a picture that may be shown later, or never. To save time and memory, a large picture isn't
    // decoded before it is shown.
    static void loadUnseen(const Text& filePath, const Callback& whenLoadedDoThis);

    // Loads a list of pictures, and then calls `whenDoneDoThis` with the LoadedPictures. `onFileLoaded` runs
    // after each picture except the final one.
    //
    // Always pass an `onFileLoaded`, even if it does nothing. If you leave it out, the `onFileLoaded` of an
    // earlier call runs instead. Only `InitLoadMainGameGraphics::startLoading` relies on this.
    //
    // Only one list is loaded at a time:
    // - A new list replaces the old list, whose `whenDoneDoThis` then never runs.
    // - An empty list replaces nothing. `whenDoneDoThis` runs at once, and gets the LoadedPictures of the
    //   latest list, even if that list isn't complete yet.
    //
    // If the server stops answering, all pictures that it hasn't sent yet fail together after a minute.
    static void multiAssetLoad(std::vector<Text> fileList, const Callback& whenDoneDoThis,
                               const Callback& onFileLoaded = {});

    // Returns the address of the "not found" picture, which is shown in place of a picture that can't be
    // loaded.
    static Text fileNotFoundURL();

    // Forgets all loaded pictures. Only tests need this. For example, they start several servers, which can
    // have the same address. Without this call, the game could show a picture of an earlier server.
    static void forgetPictures();
};
