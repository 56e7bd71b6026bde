// The directory of the story's locations: their list, with a filter for their types, in the whole slot. The
// list drives the map below it, and its close button closes the directory.
#pragma once

#include "play/play_screen.h"

class LocationDirectory : public PlayScreen {
public:
    void build();
    void bounds(double width, double height) override;

private:
    Ref<class EntityList> list;
};
