// Types for global and static variables. They say when a variable usually gets its first value again: an
// OfPlay when the player leaves a play, and an OfSession when the player logs out, or another user logs in.
// An OfRun is never reset. Declare a variable like this, and then use it like a plain Registry, Text or int:
//
//     static inline OfPlay<Registry<Item>> itemsDictionary;
//     inline OfSession<Text> currentUserID = "0";
//     inline OfRun<int> platformType = PLATFORM_ANDROID;
//
// `endLife` resets the variables. A copy of such a variable is a plain value and is never reset.
//
// Code that has to wait can ask afterwards whether its play, or its session, still goes on:
//
//     const ThisPlay play;
//     ... // scripts run, or the server answers
//     if (play.isOver()) return;
#pragma once

#include "core/registry.h"

#include <cstdint>
#include <type_traits>
#include <utility>

enum class Life { play, session };

namespace lifetimes {

// How many plays (`ended[0]`) and how many sessions (`ended[1]`) are over.
inline uint32_t ended[2];
void add(Life life, void* state, void (*reset)(void*));
void remove(void* state);

} // namespace lifetimes

// Ends the play or the session, and gives all its variables their first values again. app/ calls this after
// the steps that still need the old values (see clear_game_data.cpp and logout.cpp there).
void endLife(Life life);
// Begins another play or session. Unlike `endLife`, doesn't reset the OfPlay or OfSession variables. `isOver`
// then returns true for the old play or session. For example, when a guest signs up at the checkout, the hub
// stays open, and still needs the records of the old session.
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

// `Of` is the type of a variable that gets its first value again when a play or a session ends. This version
// of `Of` is for registries, and just empties them. The general version above would have the same effect, but
// many files would take much longer to compile.
template <class T, Repeated repeated, Life life>
class Of<Registry<T, repeated>, life> : public Registry<T, repeated> {
public:
    Of() {
        lifetimes::add(life, this, [](void* state) { static_cast<Of*>(state)->clear(); });
    }
    ~Of() { lifetimes::remove(this); }
};

// `Of` is the type of a variable that gets its first value again when a play or a session ends. This version
// of `Of` is for numbers and booleans, which can't be base classes.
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
