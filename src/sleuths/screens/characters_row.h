// A row on the player's own profile with a portrait for each of their sleuths. If there are fewer than five,
// a "+" at the end creates a new one.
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

    // A click on a portrait calls `onSleuth` with its SleuthProfileSprite, and a click on the "+" calls
    // `onPlus`.
    void build(double width, double height, const Callback& onSleuth, const Callback& onPlus);
    // Redraws the row that is on the screen, after the player's sleuths have changed. This function is
    // static, because the profile may have replaced the row while the caller waited for the server.
    static void showChanges();

private:
    void draw();
    void tileClicked(const Ref<SleuthProfileSprite>& tile) { onSleuth(tile); }

    double wholeSide = 0; // side of a tile for up to MAX_CHARS sleuths; if there are more, tiles are smaller
    Callback onSleuth, onPlus;
    static inline OfRun<Weak<CharactersRow>> latest;
};
