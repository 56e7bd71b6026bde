// Knows every block that this thread has got by `new` since the census began, and that is still there. So it
// can count all Objects alive, whoever holds them, and the game itself needs no bookkeeping. Timers are
// Objects, and so is the Callback of every listener. Only one census at a time.
#pragma once

#include <map>
#include <string>

class Census {
public:
    Census();
    ~Census();

    using Counts = std::map<std::string, int>; // by class
    Counts objectsAlive() const;
    // Of all blocks: also the lists and texts that are no Objects.
    size_t bytesHeld() const;
};
