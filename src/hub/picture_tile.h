// A picture from the server on a black plate, to be looked at or chosen: a portrait, a period, a profession.
// And a row of such tiles that scrolls sideways, of which one is chosen.
//
//     auto row = make<TileRow>(Rect{10, 50, 400, 120});
//     for (const auto& gender : genders)
//         row->add(make<PictureTile>(gender->Graphic, PictureTile::Look{.width = 90, .height = 90}),
//                  {this, &Wizard::genderChosen, gender});
#pragma once

#include "core/async_asset_loader.h"
#include "platform/shadow.h"
#include "ui/controls/scrolled_list.h"

class PictureTile : public Display {
public:
    static constexpr Shadow GLOW{
        .colour = 0xFFFF66, .blurX = 20, .blurY = 20, .strength = 2, .isInner = true};

    struct Look {
        double width = 100, height = 100;
        Text caption = {};                 // small, under the plate
        Text title = {};                   // large, across the middle, and the picture faint behind it
        int outline = Paint::NONE;         // its colour
        bool enlarges = true;              // else a picture that fits keeps its size
        double inset = 0;                  // between the plate's edge and the picture
        bool isFramedWhenSelected = false; // in red, in place of the glow
    };
    void build(const Text& picturePath, const Look& look);

    // Makes it a button.
    void onClick(const Call& call);
    void toggle(bool isSelected);
    bool selected = false;

private:
    void pictureLoaded(const Ref<LoadedPicture>& picture);
    void printWords();

    Look look;
    Ref<Display> plate, holder, mark; // what glows; of the picture; the frame
};

class TileRow : public ScrolledList {
public:
    // The box is its place in its parent. The scrollbar lies inside it, along its lower edge.
    void build(const Rect& box, double gap = 5);

    // To the right of the last one. A click chooses it, and then calls.
    void add(const Ref<PictureTile>& tile, const Call& whenChosen);
    // Marks this tile and no other, without a call.
    void choose(const Ref<PictureTile>& tile);

    std::vector<Ref<PictureTile>> tiles;

private:
    void tileClicked(const Ref<PictureTile>& tile, const Call& whenChosen);
};
