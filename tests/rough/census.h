// Counts the objects that are alive, to find those that the game never deletes. It knows every block of
// memory that this thread has created with `new` since the census began, and that is not deleted yet. So the
// game itself needs no code for this. It counts the subclasses of Object: displays, timers, and also the
// Callback of every listener. There can be only one census at a time.
#pragma once

#include <map>
#include <string>

class Census {
public:
    Census();
    ~Census();

    using Counts = std::map<std::string, int>; // number of objects by class
    Counts objectsAlive() const;
    // Returns the size of all blocks, including lists and texts, which are not Objects.
    size_t bytesHeld() const;
};
