// A picture from the server on a black tile, such as a portrait or a profession. The tile is a button if
// `onClick` was called. A TileRow shows several tiles, and the player can choose one of them.
#pragma once

#include "core/async_asset_loader.h"
#include "platform/shadow.h"

class PictureTile : public Display {
public:
    static constexpr Shadow GLOW{
        .colour = 0xFFFF66, .blurX = 20, .blurY = 20, .strength = 2, .isInner = true};

    struct Options {
        double width = 100, height = 100;
        Text caption = {};                 // small text below the tile
        Text title = {};                   // large text in the middle; makes the picture pale
        int outline = Paint::NONE;         // colour of a line along the edge
        bool enlarges = true;              // false: a picture that is smaller than the tile keeps its size
        double inset = 0;                  // space between the edge and the picture
        bool isFramedWhenSelected = false; // what marks the selected tile: a red frame (true) or a glow
    };
    void build(const Text& picturePath, const Options& options);

    void onClick(const Callback& call);
    void toggle(bool isSelected);
    bool selected = false;

private:
    void pictureLoaded(const Ref<LoadedPicture>& picture);
    void printWords();

    Options options;
    Ref<Display> plate, holder, mark; // the black tile; the picture on it; the red frame
};
