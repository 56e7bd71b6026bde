#include "server/stories/painters.h"

#include "platform/codecs.h"
#include "platform/sound_file.h"
#include "server/listener.h"
#include "server/stories/drawing.h"

#include <algorithm>
#include <stdexcept>
#include <thread>

namespace server {

namespace {

constexpr Work PAINTING{"--paints", Limits::DRAWING_MEGABYTES, draw};
constexpr std::string_view PNG = "\x89PNG";

} // namespace

void runIfHelper(int argumentCount, char** arguments) {
    ::runIfHelper(argumentCount, arguments, {PAINTING, SoundFile::OPENING});
}

struct Painters::Painter {
    Helper helper{PAINTING};
    bool isBusy = false;
};

Painters::Painters(int seconds)
    : tooSlow(std::string(Helper::TOO_SLOW) + " (at most " + std::to_string(seconds) +
              " seconds): save it as a PNG"),
      seconds(seconds) {}
Painters::~Painters() = default;

void Painters::getReady() {
    constexpr size_t USUAL = 3;
    std::lock_guard lock(mutex);
    while (painters.size() < USUAL) painters.emplace_back();
}

std::list<Painters::Painter>::iterator Painters::nextPainter(bool isSlow) {
    static const size_t most = std::max(2u, std::thread::hardware_concurrency());
    std::unique_lock lock(mutex);
    auto idle = painters.end();
    changed.wait(lock, [&] {
        idle = std::ranges::find(painters, false, &Painter::isBusy);
        const bool mayBegin = !isSlow || slowOnes < most / 2;
        return hasEnded || (mayBegin && (idle != painters.end() || painters.size() < most));
    });
    if (hasEnded || !Listener::isAwaited()) throw std::runtime_error(NOBODY_WAITS);
    if (idle == painters.end()) idle = painters.emplace(idle);
    idle->isBusy = true;
    slowOnes += isSlow;
    return idle;
}

void Painters::giveBack(std::list<Painter>::iterator painter, bool isSlow, bool isBroken) {
    // Declare `broken` before `lock`, so that it is destroyed only after the lock has been released.
    // Destroying a painter takes a moment, because its process has to end first.
    std::list<Painter> broken;
    std::lock_guard lock(mutex);
    painter->isBusy = false;
    slowOnes -= isSlow;
    if (isBroken) broken.splice(broken.end(), painters, painter);
    changed.notify_all();
}

// Returns the picture, or a text that says what is wrong with the drawing.
//
// Each painter is a process. If it ends without an answer, that may not be the drawing's fault: the operating
// system also ends processes when memory is short. So another painter then tries once more.
std::string Painters::pictureOrMistake(const std::string& svg, bool isSlow) {
    const int time = isSlow ? seconds : std::max(1, mostSeconds / 10);
    for (int tries = 0; tries < 2;) {
        const auto painter = nextPainter(isSlow);
        std::optional<std::string> answer;
        if (painter->helper.take(time, svg)) {
            ++tries;
            answer = painter->helper.answer();
        }
        giveBack(painter, isSlow, !answer || answer == Helper::TOO_SLOW);
        if (answer) return *answer;
    }
    return CANT_BE_DRAWN;
}

std::string Painters::draw(const std::string& svg) {
    const std::string digest = sha1(svg);
    {
        std::lock_guard lock(mutex);
        const auto known = refused.find(digest);
        if (known != refused.end()) throw std::runtime_error(known->second);
    }
    std::string answer = pictureOrMistake(svg, false);
    if (answer == Helper::TOO_SLOW) answer = pictureOrMistake(svg, true);
    if (answer.starts_with(PNG)) return answer;
    if (answer == Helper::TOO_SLOW) answer = tooSlow;
    std::lock_guard lock(mutex);
    throw std::runtime_error(refused[digest] = answer);
}

void Painters::end() {
    std::lock_guard lock(mutex);
    hasEnded = true;
    for (Painter& painter : painters) painter.helper.end();
    changed.notify_all();
}

} // namespace server
