// The player's sleuths on their own profile: a portrait for each, and a "+" while there is room for another.
#pragma once

#include "core/lifetime.h"
#include "sleuths/model/sleuth.h"
#include "ui/store/picture_tile.h"

class SleuthProfileSprite : public PictureTile {
public:
    void build(const Ref<Sleuth>& sleuth, double size);
    const Text& getID() const { return sleuthID; }

private:
    Text sleuthID;
};

class CharactersRow : public Display {
public:
    static constexpr size_t MAX_CHARS = 5;

    // The first call gets the tile that was clicked.
    void build(double width, double height, const Callback& onSleuth, const Callback& onPlus);
    // Draws the row that is shown anew. It may be another than the one from which a change began.
    static void showChanges();

private:
    void draw();
    void tileClicked(const Ref<SleuthProfileSprite>& tile) { onSleuth(tile); }

    double wholeSide = 0; // of a tile, where there are no more than MAX_CHARS
    Callback onSleuth, onPlus;
    static inline OfRun<Weak<CharactersRow>> latest;
};
