#include "core/lifetime.h"

#include "core/life_of.h"

#include <algorithm>
#include <vector>

namespace {

struct State {
    Life life;
    void* state;
    void (*setBack)(void*);
};

// Never deleted: what it lists ends after it.
std::vector<State>& states() {
    static auto& all = *new std::vector<State>;
    return all;
}

} // namespace

void lifetimes::add(Life life, void* state, void (*setBack)(void*)) {
    states().push_back({life, state, setBack});
}

// From the end, where the short-lived ones stand.
void lifetimes::remove(void* state) {
    auto& all = states();
    auto found = std::find_if(all.rbegin(), all.rend(), [&](const State& one) { return one.state == state; });
    if (found != all.rend()) all.erase(std::next(found).base());
}

std::optional<Life> lifeOf(const void* state) {
    for (const State& one : states())
        if (one.state == state) return one.life;
    return {};
}

void endLife(Life life) {
    ++lifetimes::ended[int(life)];
    // By place: what is set back may end an object that has such state of its own.
    for (size_t i = 0; i < states().size(); ++i)
        if (const State one = states()[i]; one.life == life) one.setBack(one.state);
}
