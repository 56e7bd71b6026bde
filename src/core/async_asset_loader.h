// Pictures from the server: portraits, covers, maps, all that a story or the catalogue names by a path.
//
//     holder->addChild(AsyncAssetLoader::fastLoadAsset(path, 60, 60, {this, &Card::portraitLoaded}));
//
//     void Card::portraitLoaded(const Ref<Picture>& portrait) {
//         holder->removeChildren();
//         holder->addChild(UtilityFunctions::scaleImage(portrait, 60, 60));
//     }
//
// What else the method needs, such as the record that the picture belongs to, stands in the call's braces.
#pragma once

#include "core/loader_spinner.h"
#include "platform/picture.h"

#include <unordered_map>

// What arrives: a display of the caller's own, over pixels that others may show too. Nobody draws on them.
class LoadedPicture : public Picture {
public:
    // The picture could not be had, and this is the server's "not found" picture or an empty one.
    bool isStandIn = false;
};

// What a queue has brought.
class LoadedPictures : public Object {
public:
    std::unordered_map<Text, Ref<Bitmap>> byPath; // empty where a picture could not be had
};

class AsyncAssetLoader {
public:
    // Gives a spinner of that size at once, for the place where the picture will go, and calls back exactly
    // once, always as a later event: without the picture with a stand-in. Nobody needs to show the spinner.
    // A photo comes with the pixels that the size needs. What is zoomed, or tells its own size, is asked for
    // with 0 by 0 and comes with all.
    static Ref<LoaderSpinner> fastLoadAsset(const Text& filePath, double width, double height,
                                            const Callback& whenLoadedDoThis);

    // For a picture that nobody sees yet, if ever. However large, it stays a file until it is shown.
    static void loadUnseen(const Text& filePath, const Callback& whenLoadedDoThis);

    // Loads a list one at a time, from its last path to its first, and calls back with the LoadedPictures.
    // There is one queue: a new one takes the place of one that is at work, which then never calls back.
    // `onFileLoaded` runs after each file but the last, and for later queues too until one brings its own.
    // An empty list calls back at once with what the last queue brought. A server that falls silent costs a
    // queue one timeout, however many files are left. These pictures, too, stay files until they are shown.
    static void multiAssetLoad(std::vector<Text> fileList, const Callback& whenDoneDoThis,
                               const Callback& onFileLoaded = {});

    // The address of the picture that stands in for others.
    static Text fileNotFoundURL();

    // Pictures are kept by their address. This is for tests, where a new server may get an old one's port.
    static void forgetPictures();
};
