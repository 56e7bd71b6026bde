// `Painters` draws the SVG files of stories. Strangers have made these files, and drawing some of them would
// take hours or crash the program. So other processes do the drawing, the painters (platform/helper.h).
#pragma once

#include "platform/helper.h"
#include "platform/limits.h"

#include <condition_variable>
#include <list>
#include <map>
#include <mutex>
#include <string>

namespace server {

// If this process was started as a helper, does the helper's work and never returns. Otherwise returns at
// once. A helper is a process that reads strangers' files for another process.
//
// Call this at the beginning of `main` in every program that contains a story server or decodes sounds.
void runIfHelper(int argumentCount, char** arguments);

class Painters {
public:
    static inline int mostSeconds = Limits::DRAWING_SECONDS; // tests set a shorter time

    explicit Painters(int seconds = mostSeconds); // how much processor time each drawing may take
    ~Painters();
    // Starts some painters before they are needed. Call this if several drawings will soon be needed, because
    // starting a painter takes as long as most drawings.
    void getReady();
    // Returns the picture as a PNG file. If that fails, throws std::runtime_error with a text that says what
    // is wrong with the drawing. Several threads can call this function at once.
    //
    // A drawing first gets only a little time. If it needs more, it is started again as a slow drawing. The
    // number of slow drawings at a time is limited, so that quick ones don't have to wait for them.
    //
    // Before a drawing is started, this checks whether the client still waits for the picture
    // (`Listener::isAwaited`). If not, throws std::runtime_error with the text `NOBODY_WAITS`.
    std::string draw(const std::string& svg);
    // Ends all painters at once. Unfinished drawings fail, and so do all later calls of `draw`.
    void end();
    static constexpr const char* NOBODY_WAITS = "nobody waits for it any more";
    // The text of the exception that `draw` throws if a drawing takes too long.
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
    // Drawings that have failed and aren't tried again: the digest of each SVG file, and what was wrong with
    // it.
    std::map<std::string, std::string> refused;
    size_t slowOnes = 0; // how many slow drawings are being drawn now
    bool hasEnded = false;
};

} // namespace server
