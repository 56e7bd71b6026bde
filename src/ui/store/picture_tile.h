// A picture from the server on a black plate, to be looked at or chosen: a portrait, a period, a profession.
#pragma once

#include "core/async_asset_loader.h"
#include "platform/shadow.h"

class PictureTile : public Display {
public:
    static constexpr Shadow GLOW{
        .colour = 0xFFFF66, .blurX = 20, .blurY = 20, .strength = 2, .isInner = true};

    struct Options {
        double width = 100, height = 100;
        Text caption = {};                 // small, under the plate
        Text title = {};                   // large, across the middle, and the picture faint behind it
        int outline = Paint::NONE;         // its colour
        bool enlarges = true;              // else a picture that fits keeps its size
        double inset = 0;                  // between the plate's edge and the picture
        bool isFramedWhenSelected = false; // in red, in place of the glow
    };
    void build(const Text& picturePath, const Options& options);

    // Makes it a button.
    void onClick(const Callback& call);
    void toggle(bool isSelected);
    bool selected = false;

private:
    void pictureLoaded(const Ref<LoadedPicture>& picture);
    void printWords();

    Options options;
    Ref<Display> plate, holder, mark; // what glows; of the picture; the frame
};
