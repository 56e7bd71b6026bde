// Whose shared state is. What outlives a function says so where it is declared, and is used as before:
//
//     static inline OfPlay<Registry<Item>> itemsDictionary;
//     inline OfSession<Text> currentUserID = "0";
//     inline OfRun<int> platformType = PLATFORM_ANDROID;
//
// The end of a play or a session sets all that is its own back to its first value, so nobody keeps a list of
// what to forget. app/clear_game_data.cpp and app/logout.cpp tell what else happens then. A copy is a plain
// value, which nothing sets back.
//
// Who goes on later asks whether it is still the play, or the session, in which it began:
//
//     const ThisPlay play;
//     ... // scripts run, an answer is awaited
//     if (play.isOver()) return;
#pragma once

#include "core/registry.h"

#include <cstdint>
#include <type_traits>
#include <utility>

enum class Life { play, session };

namespace lifetimes {

// How many plays, or sessions, have ended.
inline uint32_t ended[2];
void add(Life life, void* state, void (*setBack)(void*));
void remove(void* state);

} // namespace lifetimes

// Sets back what belongs to it. app/ calls this, after all else that an end needs.
void endLife(Life life);
// Another one takes its place without an end: what began before is over, and what is shown stays.
inline void supersede(Life life) { ++lifetimes::ended[int(life)]; }

template <Life life> class During {
public:
    bool isOver() const { return began != lifetimes::ended[int(life)]; }
    bool operator==(const During&) const = default;

private:
    uint32_t began = lifetimes::ended[int(life)];
};
using ThisPlay = During<Life::play>;
using ThisSession = During<Life::session>;

template <class T, Life life> class Of : public T {
public:
    Of() : Of(T()) {}
    template <class... A>
    requires(sizeof...(A) > 0 && std::is_constructible_v<T, A...> &&
             !(std::is_same_v<std::remove_cvref_t<A>, Of> || ...)) Of(A&&... first)
        : T(std::forward<A>(first)...),
          initial(*this) {
        lifetimes::add(life, this, [](void* state) {
            Of& own = *static_cast<Of*>(state);
            static_cast<T&>(own) = own.initial;
        });
    }
    Of(const Of& other) : T(other) {}
    ~Of() { lifetimes::remove(this); }

    Of& operator=(const Of& other) {
        T::operator=(other);
        return *this;
    }
    template <class V>
    requires std::is_assignable_v<T&, V> Of& operator=(V&& value) {
        T::operator=(std::forward<V>(value));
        return *this;
    }

private:
    T initial;
};

// Registries are empty at first. There are so many that keeping a copy of each would double the time that
// files take to compile.
template <class T, Repeated repeated, Life life>
class Of<Registry<T, repeated>, life> : public Registry<T, repeated> {
public:
    Of() {
        lifetimes::add(life, this, [](void* state) { static_cast<Of*>(state)->clear(); });
    }
    ~Of() { lifetimes::remove(this); }
};

// Numbers and switches.
template <class T, Life life>
requires std::is_arithmetic_v<T>
class Of<T, life> {
public:
    Of(T first = {}) : value(first), initial(first) {
        lifetimes::add(life, this, [](void* state) {
            Of& own = *static_cast<Of*>(state);
            own.value = own.initial;
        });
    }
    Of(const Of& other) : value(other.value), initial(other.value) {}
    ~Of() { lifetimes::remove(this); }

    Of& operator=(const Of& other) { return *this = other.value; }
    Of& operator=(T now) {
        value = now;
        return *this;
    }
    operator T&() { return value; }
    operator const T&() const { return value; }

private:
    T value, initial;
};

template <class T> using OfPlay = Of<T, Life::play>;
template <class T> using OfSession = Of<T, Life::session>;
template <class T> using OfRun = T;
