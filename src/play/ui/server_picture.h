// A picture from the server, fitted into the middle of a box. It measures as its box from the start, so a
// screen is laid out without waiting for it, and the pointer hits all of the box.
#pragma once

#include "platform/display.h"

class LoadedPicture;

class ServerPicture : public Display {
public:
    // What stands in the box while the picture is on its way.
    enum class Meanwhile { spinner, nothing };

    void build(const Text& path, double width, double height, Meanwhile meanwhile = Meanwhile::spinner);
    // Another one in the same box. What is shown stays until it has come; one that was asked for earlier and
    // comes later is dropped.
    void show(const Text& path);
    // Once it has come, the box of an entity's picture gets the buttons for its full size and its source.
    void addButtonsOf(int kind, const Text& id) { whenShown = {this, &ServerPicture::addButtons, kind, id}; }

    Text path;
    Ref<Display> picture; // empty until it has come
    Callback whenShown;   // for what is laid over the picture's own corners

private:
    void arrived(const Text& arrivedPath, const Ref<LoadedPicture>& loaded);
    void addButtons(int kind, const Text& id);

    Rect box;
    Ref<Display> spinner;
};

// For the corners of an entity's picture of that size: its full size, and its source.
Ref<Display> buttonsOverPicture(int kind, const Text& id, const Text& path, Point size);
