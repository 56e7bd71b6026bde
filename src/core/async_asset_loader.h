// Loads pictures from the server, such as portraits, covers and maps, by the paths that stories and the
// catalogue have for them. `fastLoadAsset` returns a spinner to show until the picture has come:
//
//     holder->addChild(AsyncAssetLoader::fastLoadAsset(path, 60, 60, {this, &Card::portraitLoaded}));
//
//     void Card::portraitLoaded(const Ref<Picture>& portrait) {
//         holder->removeChildren();
//         holder->addChild(UtilityFunctions::scaleImage(portrait, 60, 60));
//     }
//
// If the method needs other values too, such as the record that the picture belongs to, add them to the
// braces. They are its first parameters, and the picture is the last.
#pragma once

#include "core/loader_spinner.h"
#include "platform/picture.h"

#include <unordered_map>

// The picture that a callback gets. Each caller gets a display of its own, but several can share the same
// Bitmap, so never draw on that.
class LoadedPicture : public Picture {
public:
    // Set if the picture couldn't be loaded, or if its path was empty. This is then the server's "not found"
    // picture, or an empty one.
    bool isStandIn = false;
};

// The result of `multiAssetLoad`.
class LoadedPictures : public Object {
public:
    std::unordered_map<Text, Ref<Bitmap>> byPath; // a picture that couldn't be loaded is empty
};

class AsyncAssetLoader {
public:
    // Loads a picture for a box of this size. Returns a spinner for the same box; the caller may ignore it.
    // The callback runs exactly once, and never before this function has returned. If the picture can't be
    // loaded, the callback gets a stand-in.
    //
    // A large photo is scaled down to what the box needs. For a picture that can be zoomed, or that is shown
    // in its own size, pass 0 by 0: then it comes with all its pixels.
    static Ref<LoaderSpinner> fastLoadAsset(const Text& filePath, double width, double height,
                                            const Callback& whenLoadedDoThis);

    // Loads a picture that isn't shown yet, and may never be. However large it is, it is only decoded when it
    // is shown.
    static void loadUnseen(const Text& filePath, const Callback& whenLoadedDoThis);

    // Loads a list of pictures, and then calls `whenDoneDoThis` with the LoadedPictures. The files are
    // finished one at a time, from the last path to the first. `onFileLoaded` runs after each of them except
    // the final one; if a later call has no `onFileLoaded`, it uses this one too.
    //
    // Only one list is loaded at a time: a new one replaces it, and the callback of the old list never runs.
    // An empty list calls back at once, with the pictures of the last list. If the server stops answering,
    // the whole rest of the list fails after a single timeout. The pictures are decoded only when they are
    // shown.
    static void multiAssetLoad(std::vector<Text> fileList, const Callback& whenDoneDoThis,
                               const Callback& onFileLoaded = {});

    // Returns the address of the picture that is shown when another one can't be loaded.
    static Text fileNotFoundURL();

    // Forgets all loaded pictures. Only tests need this: a new server can have the same address as the last
    // one, and pictures are found by their address.
    static void forgetPictures();
};
