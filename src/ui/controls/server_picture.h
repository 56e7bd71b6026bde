// A picture from the server, scaled to fit into a box and placed in its middle. The display has the size of
// the box from the start, so a screen can be laid out before the picture is loaded. The whole box reacts to
// the pointer.
#pragma once

#include "platform/display.h"

class LoadedPicture;

class ServerPicture : public Display {
public:
    // What the box shows until the picture is loaded.
    enum class Meanwhile { spinner, nothing };

    void build(const Text& path, double width, double height, Meanwhile meanwhile = Meanwhile::spinner);
    // Loads another picture into the same box. The old picture stays until the new one is loaded. If several
    // pictures are requested, only the last one is shown, even if an earlier one arrives after it.
    void show(const Text& path);
    // Adds the buttons from `buttonsOverPicture` for this entity as soon as the picture is loaded. This uses
    // the callback `whenShown`, so don't set another one.
    void addButtonsOf(int kind, const Text& id) { whenShown = {this, &ServerPicture::addButtons, kind, id}; }

    Text path;
    Ref<Display> picture; // empty until it is loaded
    Callback whenShown;   // called each time a picture is shown, even one that replaces a missing picture

private:
    void arrived(const Text& arrivedPath, const Ref<LoadedPicture>& loaded);
    void addButtons(int kind, const Text& id);

    Rect box;
    Ref<Display> spinner;
};

// Returns the two small buttons over an entity's picture of this size on the screens of a play:
// - The button in the top left corner opens the whole picture.
// - The button in the bottom right corner opens the picture's source. It is missing unless the source has
//   both a text and a link.
// A click elsewhere on the picture also opens the whole picture. All this is left out if the menus in the
// corners of the screen are switched off.
Ref<Display> buttonsOverPicture(int kind, const Text& id, const Text& path, Point size);
