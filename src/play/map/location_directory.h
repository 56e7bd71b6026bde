// The directory of the story's locations: their list, with a filter for their types, in the whole slot. The
// list drives the map below it, and its close button closes the directory.
#pragma once

#include "play/play_screen.h"

class LocationDirectory : public PlayScreen {
public:
    // With a fresh list each time, which starts on all locations.
    void bounds(double width, double height) override;
};
