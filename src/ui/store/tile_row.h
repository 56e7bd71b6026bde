// A row of picture tiles that scrolls sideways, of which one is chosen.
//
//     auto row = make<TileRow>(Rect{10, 50, 400, 120});
//     for (const auto& gender : genders)
//         row->add(make<PictureTile>(gender->Graphic, PictureTile::Options{.width = 90, .height = 90}),
//                  {this, &Wizard::genderChosen, gender});
#pragma once

#include "ui/controls/scrolled_list.h"
#include "ui/store/picture_tile.h"

class TileRow : public ScrolledList {
public:
    // The box is its place in its parent. The scrollbar lies inside it, along its lower edge.
    void build(const Rect& box, double gap = 5);

    // To the right of the last one. A click chooses it, and then calls.
    void add(const Ref<PictureTile>& tile, const Callback& whenChosen);
    // Marks this tile and no other, without a call.
    void choose(const Ref<PictureTile>& tile);

    std::vector<Ref<PictureTile>> tiles;

private:
    void tileClicked(const Ref<PictureTile>& tile, const Callback& whenChosen);
};
