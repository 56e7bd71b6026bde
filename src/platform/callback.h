// A Callback is a function call that is made later, for example when a button is clicked. Write it in braces,
// as an object, one of its methods, and the values for the method's parameters:
//
//     button->on("click", {this, &MainInterface::showTab, tab.id});
//
// A plain function needs no object: `{&function, value}`.
//
// You can leave out the value for the last parameter. The parameter then gets the object with which the
// Callback is called, such as an event or an answer. For example, a click on a button with the listener
// `{this, &Menu::clicked}` calls `clicked(event)`.
//
// A Callback does nothing any more when its object, or a display among its values, has been destroyed or has
// left the stage. Two functions change this:
//
//     {whileOnStage(hub), &openReceipts}  also does nothing when `hub` has left
//     {hold(this), &Notes::save}          always runs, because it keeps the object and the values alive
//
// Never use hold() for a listener, because the listener's object could then live forever.
#pragma once

#include "platform/object.h"

#include <tuple>
#include <vector>

class Display;

template <class T> struct Held { Ref<T> owner; };
template <class T> Held<T> hold(T* owner) { return {Ref<T>(owner)}; }
template <class T> Held<T> hold(const Ref<T>& owner) { return {owner}; }
template <class T> Weak<T> whileOnStage(const Ref<T>& display) { return display; }

// Keeps objects alive until an event has reached all its listeners, or a Callback has run.
using Kept = std::vector<Ref<Object>>;

namespace callbacks {

// The type in which a Callback stores the value for a parameter:
// - a Weak for a Ref or pointer to a display, so that the Callback doesn't keep the display alive
// - a Ref for a Ref or pointer to any other Object, and after hold() also to a display
// - a copy of everything else, such as a number or a Text
template <class T, bool held> struct Stored { using Type = std::remove_cvref_t<T>; };
template <class T, bool held> struct StoredObject {
    using Type = std::conditional_t<std::is_base_of_v<Display, T> && !held, Weak<T>, Ref<T>>;
};
template <class T, bool held> struct Stored<Ref<T>, held> : StoredObject<T, held> {};
template <class T, bool held> struct Stored<const Ref<T>&, held> : StoredObject<T, held> {};
template <class T, bool held>
requires std::is_base_of_v<Object, T>
struct Stored<T*, held> : StoredObject<T, held> {
};

template <class T> bool isGone(const T&) { return false; }
template <class T> bool isGone(const Weak<T>& object) { return !object || object->hasLeft(); }
template <class T> void keep(const T&, Kept&) {}
template <class T> void keep(const Weak<T>& object, Kept& kept) { kept.emplace_back(object.get()); }

// Returns a stored value as an argument for the method. A Ref or Weak becomes a plain pointer, which also
// fits a parameter that is a Ref.
template <class T> const T& asArgument(const T& value) { return value; }
template <class T> T* asArgument(const Ref<T>& value) { return value.get(); }
template <class T> T* asArgument(const Weak<T>& value) { return value.get(); }

[[noreturn]] void raiseWrongParameter(const std::type_info& wanted);

// Converts the object with which a Callback is called, such as an event, to the type of the method's last
// parameter. If the object isn't a T, a parameter T* or Ref<T> becomes null, and T& throws an Error.
template <class P> struct LastParameter {
    using T = std::remove_cvref_t<P>;
    static P as(Object* passed) {
        if (T* there = dynamic_cast<T*>(passed)) return *there;
        raiseWrongParameter(typeid(T));
    }
};
template <class T> struct LastParameter<T*> {
    static T* as(Object* passed) { return dynamic_cast<T*>(passed); }
};
template <class T> struct LastParameter<Ref<T>> : LastParameter<T*> {};
template <class T> struct LastParameter<const Ref<T>&> : LastParameter<T*> {};

// The call that a Callback makes. Its types are only known in BoundTo.
class Bound : public Object {
public:
    virtual bool isExpired() const = 0;
    virtual void keepAlive(Kept& kept) const = 0;
    virtual void run(Object* passed) const = 0;
    virtual bool isSame(const Bound& other) const = 0;
    bool held = false, hasOwner = false;
};

// The class of the pointer that a Callback stores to its object: C, which declares the method, and not T, the
// class of the pointer that was passed. So `{button, &Display::moveToTop}` equals
// `{display, &Display::moveToTop}` if both pointers point to the same object, and each can remove a listener
// that was added with the other. T is used only if C isn't derived from Object.
template <class T, class C> using Owner = std::conditional_t<std::is_base_of_v<Object, C>, C, T>;

// Stores the function or method that a Callback calls, and the values for its parameters. The template
// parameters are:
// - `OwnerPointer`: the type of the pointer to the method's object: a Weak, or a Ref after hold(). For a
//   plain function, this is std::nullptr_t, or a Weak to the display of whileOnStage().
// - `Method`: the type of the pointer to the method or function.
// - `isHeld`: whether the Callback was made with hold().
// - `count`: how many parameters get stored values, from the first one on.
// - `P`: the types of all parameters.
template <class OwnerPointer, class Method, bool isHeld, size_t count, class... P>
class BoundTo : public Bound {
    template <class Indices> struct Storage;
    template <size_t... i> struct Storage<std::index_sequence<i...>> {
        using Type = std::tuple<typename Stored<std::tuple_element_t<i, std::tuple<P...>>, isHeld>::Type...>;
    };
    using Values = typename Storage<std::make_index_sequence<count>>::Type;
    static constexpr bool isMethod = std::is_member_function_pointer_v<Method>;

public:
    template <class... B> void build(OwnerPointer whose, Method what, B&&... with) {
        owner = std::move(whose);
        method = what;
        values = Values(std::forward<B>(with)...);
        held = isHeld;
        hasOwner = isMethod;
    }
    bool isExpired() const override {
        return isGone(owner) ||
               std::apply([](const auto&... value) { return (isGone(value) || ...); }, values);
    }
    void keepAlive(Kept& kept) const override {
        keep(owner, kept);
        std::apply([&](const auto&... value) { (keep(value, kept), ...); }, values);
    }
    void run(Object* passed) const override {
        std::apply(
            [&](const auto&... value) {
                if constexpr (sizeof...(P) == count)
                    invoke(asArgument(value)...);
                else
                    invoke(asArgument(value)...,
                           LastParameter<std::tuple_element_t<count, std::tuple<P...>>>::as(passed));
            },
            values);
    }
    bool isSame(const Bound& other) const override {
        const auto* same = dynamic_cast<const BoundTo*>(&other);
        return same && owner == same->owner && method == same->method && values == same->values;
    }

private:
    template <class... A> void invoke(A&&... arguments) const {
        if constexpr (isMethod)
            ((*owner).*method)(std::forward<A>(arguments)...);
        else
            method(std::forward<A>(arguments)...);
    }

    OwnerPointer owner{};
    Method method{};
    Values values{};
};

} // namespace callbacks

class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <class T, class C, class R, class... P, class... B>
    Callback(T* owner, R (C::*method)(P...), B&&... with) {
        using Owner = callbacks::Owner<T, C>;
        bind<Weak<Owner>, false, P...>(Weak<Owner>(owner), method, std::forward<B>(with)...);
    }
    template <class T, class C, class R, class... P, class... B>
    Callback(const Ref<T>& owner, R (C::*method)(P...), B&&... with)
        : Callback(owner.get(), method, std::forward<B>(with)...) {}
    template <class T, class C, class R, class... P, class... B>
    Callback(Held<T> owner, R (C::*method)(P...), B&&... with) {
        bind<Ref<callbacks::Owner<T, C>>, true, P...>(std::move(owner.owner), method,
                                                      std::forward<B>(with)...);
    }
    template <class R, class... P, class... B> Callback(R (*function)(P...), B&&... with) {
        bind<std::nullptr_t, false, P...>(nullptr, function, std::forward<B>(with)...);
    }
    template <class T, class R, class... P, class... B>
    Callback(Weak<T> display, R (*function)(P...), B&&... with) {
        bind<Weak<T>, false, P...>(std::move(display), function, std::forward<B>(with)...);
    }

    explicit operator bool() const { return bool(bound); }
    bool operator==(const Callback& other) const {
        return bound == other.bound || (bound && other.bound && bound->isSame(*other.bound));
    }

    // Runs the call now, unless it has expired.
    void operator()(Object* passed = nullptr) const {
        if (isExpired()) return;
        Kept kept;
        keepAlive(kept);
        run(passed);
    }
    void operator()(Object& passed) const { (*this)(&passed); }
    template <class T> void operator()(const Ref<T>& passed) const { (*this)(passed.get()); }

    // Returns whether a call would do nothing, because the Callback is empty or an object that it needs was
    // destroyed or has left the stage.
    bool isExpired() const { return !bound || bound->isExpired(); }
    // `keepAlive` and `run` are the two steps of a call. An event needs them separately, because it keeps the
    // objects of all its listeners alive before it runs the first listener.
    void keepAlive(Kept& kept) const { bound->keepAlive(kept); }
    void run(Object* passed) const { Ref<callbacks::Bound>(bound)->run(passed); }
    // Return whether the Callback was made with hold(), and whether it calls a method of an object.
    bool holds() const { return bound && bound->held; }
    bool hasOwner() const { return bound && bound->hasOwner; }

private:
    template <class OwnerPointer, bool held, class... P, class Method, class... B>
    void bind(OwnerPointer owner, Method method, B&&... with) {
        static_assert(sizeof...(P) == sizeof...(B) || sizeof...(P) == sizeof...(B) + 1,
                      "Write a value for each parameter, or for all but the last one.");
        using Kind = callbacks::BoundTo<OwnerPointer, Method, held, sizeof...(B), P...>;
        bound = make<Kind>(std::move(owner), method, std::forward<B>(with)...);
    }

    Ref<callbacks::Bound> bound;
};

// Runs a call. If the call throws an exception, logs its message and returns.
void runGuarded(const Callback& call, Object* passed = nullptr);
