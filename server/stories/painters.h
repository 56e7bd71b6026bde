// Strangers have drawn the SVG files of stories. So painters draw them: helpers (platform/helper.h), each of
// which is used for many drawings.
#pragma once

#include "platform/helper.h"
#include "platform/limits.h"

#include <condition_variable>
#include <list>
#include <map>
#include <mutex>
#include <string>

namespace server {

// The first line of each program that has a story server in it, or decodes sounds: helpers stay in it.
void runIfHelper(int argumentCount, char** arguments);

class Painters {
public:
    static inline int mostSeconds = Limits::DRAWING_SECONDS; // tests set less

    explicit Painters(int seconds = mostSeconds); // for each drawing
    ~Painters();
    // For who will soon want several drawings: a start takes as long as most of these.
    void getReady();
    // The picture as a PNG file. Raises std::runtime_error with what is wrong with the drawing. Called on any
    // thread; as many are drawn at once as there are processors. One that takes long is begun anew, and waits
    // for others like it: however many there are, the rest is soon drawn. None is begun for a client that has
    // gone.
    std::string draw(const std::string& svg);
    // Also in the midst of drawings, which fail then, as all further ones do.
    void end();
    static constexpr const char* NOBODY_WAITS = "nobody waits for it any more";
    // What a drawing is refused with that takes longer.
    const std::string tooSlow;

private:
    struct Painter;
    std::list<Painter>::iterator nextPainter(bool isSlow);
    void giveBack(std::list<Painter>::iterator painter, bool isSlow, bool isBroken);
    std::string pictureOrMistake(const std::string& svg, bool isSlow);

    const int seconds;
    std::mutex mutex;
    std::condition_variable changed;
    std::list<Painter> painters;
    std::map<std::string, std::string> refused; // the mistakes of drawings that aren't tried again, by digest
    size_t slowOnes = 0;                        // of those that are being drawn
    bool hasEnded = false;
};

} // namespace server
