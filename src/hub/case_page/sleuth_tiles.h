// How a story's page shows sleuths: one that can be chosen for a new play, and one whose play can be resumed.
#pragma once

#include "sleuths/model/sleuth_instance.h"
#include "ui/store/picture_tile.h"

// Framed in red while it is chosen.
class SleuthSelect : public PictureTile {
public:
    void build(const Ref<Sleuth>& sleuth, const Callback& whenClicked, double side = 100);

    Ref<Sleuth> currentSleuth;
};

// The portrait, and beside it who it is, with whom they play, and when they last did.
class SleuthToResume : public Display {
public:
    // Without a party, its names are empty.
    void build(const Ref<SleuthInstance>& row, const Text& party, double width, double height,
               const Callback& whenClicked);

    Ref<SleuthInstance> sleuthToResume;
};
