// Counts the objects that are alive, to find those that the game never deletes. It knows the blocks of memory
// that this thread has created with `new` since the census began, and that are not deleted yet. So the game
// itself needs no code for this. It counts the subclasses of Object: displays, timers, and also the Callbacks
// of listeners. There can be only one census at a time.
#pragma once

#include <map>
#include <string>

class Census {
public:
    Census();
    ~Census();

    using Counts = std::map<std::string, int>; // number of objects by class
    Counts objectsAlive() const;
    // Returns the total size, in bytes, of the blocks of memory that this census keeps track of. They hold
    // not only Objects, but also lists and texts, for example.
    size_t bytesHeld() const;
};
