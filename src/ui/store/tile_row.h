// A row of picture tiles that scrolls sideways. The player can choose one of them.
//
//     auto row = make<TileRow>(Rect{10, 50, 400, 120});
//     for (const auto& gender : genders)
//         row->add(make<PictureTile>(gender->Graphic, PictureTile::Options{.width = 90, .height = 90}),
//                  {this, &CreateNewSleuth::GenderClick, gender->Id});
#pragma once

#include "ui/controls/scrolled_list.h"
#include "ui/store/picture_tile.h"

class TileRow : public ScrolledList {
public:
    // `box` is the row's place and size in its parent. The scrollbar is inside the box, at its lower edge.
    void build(const Rect& box, double gap = 5);

    // Adds a tile at the right end of the row. A click chooses the tile, and then runs `whenChosen`.
    void add(const Ref<PictureTile>& tile, const Callback& whenChosen);
    // Marks `tile` as the chosen tile, and removes the mark from the previous one. Doesn't run `whenChosen`.
    void choose(const Ref<PictureTile>& tile);

    std::vector<Ref<PictureTile>> tiles;

private:
    void tileClicked(const Ref<PictureTile>& tile, const Callback& whenChosen);
};
