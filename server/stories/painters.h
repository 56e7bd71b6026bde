// `Painters` draws the SVG files of stories. Strangers have made these files, and some would take hours or
// crash the program. So other processes draw them (platform/helper.h): the painters, each of which makes many
// pictures.
#pragma once

#include "platform/helper.h"
#include "platform/limits.h"

#include <condition_variable>
#include <list>
#include <map>
#include <mutex>
#include <string>

namespace server {

// Call this first in the `main` of every program that contains a story server or decodes sounds. If the
// process has been started as a helper, it does its work here and never returns.
void runIfHelper(int argumentCount, char** arguments);

class Painters {
public:
    static inline int mostSeconds = Limits::DRAWING_SECONDS; // tests set a shorter time

    explicit Painters(int seconds = mostSeconds); // how much processor time each drawing may take
    ~Painters();
    // Starts some painters at once. Call this before several drawings are needed: starting a painter takes as
    // long as most drawings.
    void getReady();
    // Returns the picture as a PNG file. Throws std::runtime_error with what is wrong with the drawing. Can
    // be called on any thread, and draws as many pictures at once as there are processors.
    //
    // A drawing first gets only a little time. If it needs more, it is stopped and started again as a slow
    // drawing. At most half of the painters work on slow drawings, so the others are soon finished, however
    // many slow ones there are. If the client that has asked for a drawing is gone, the drawing isn't started
    // any more.
    std::string draw(const std::string& svg);
    // Ends all painters, even while they draw. These drawings fail then, and so do all later ones.
    void end();
    static constexpr const char* NOBODY_WAITS = "nobody waits for it any more";
    // The message about a drawing that takes longer than it may.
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
    // What was wrong with the drawings that have failed, by their digests. These drawings aren't tried again.
    std::map<std::string, std::string> refused;
    size_t slowOnes = 0; // how many slow drawings are being drawn now
    bool hasEnded = false;
};

} // namespace server
