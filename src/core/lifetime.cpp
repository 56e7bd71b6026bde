#include "core/lifetime.h"

#include "core/life_of.h"

#include <algorithm>
#include <vector>

namespace {

struct State {
    Life life;
    void* state;
    void (*reset)(void*);
};

// Returns the list of all variables that are reset when a play or a session ends. The list is never deleted:
// at the end of the program, the destructors of these variables still use it.
std::vector<State>& states() {
    static auto& all = *new std::vector<State>;
    return all;
}

} // namespace

void lifetimes::add(Life life, void* state, void (*reset)(void*)) {
    states().push_back({life, state, reset});
}

// Removes a variable from the list of those that are reset when a play or a session ends. Searches from the
// end, because most variables that are removed were added late.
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
    // Use an index instead of an iterator, because a reset could change the list: if it destroyed an object
    // whose own fields are in the list, these fields would be removed from the list.
    for (size_t i = 0; i < states().size(); ++i)
        if (const State one = states()[i]; one.life == life) one.reset(one.state);
}
