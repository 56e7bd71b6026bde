// The tiles for sleuths on a story's page: one to choose a sleuth for a new play, and one to continue a saved
// play.
#pragma once

#include "sleuths/model/sleuth_instance.h"
#include "ui/store/picture_tile.h"

// The portrait of a sleuth who can be chosen. It has a red frame while the sleuth is chosen.
class SleuthSelect : public PictureTile {
public:
    void build(const Ref<Sleuth>& sleuth, const Callback& whenClicked, double side = 100);

    Ref<Sleuth> currentSleuth;
};

// A tile in the list of saved plays, for one sleuth of a play. It shows the sleuth's portrait and name, the
// names in `party`, and when the play was last played.
class SleuthToResume : public Display {
public:
    // `party` has the names of the party. If it is empty, the tile has no line for the party.
    void build(const Ref<SleuthInstance>& row, const Text& party, double width, double height,
               const Callback& whenClicked);

    Ref<SleuthInstance> sleuthToResume;
};
