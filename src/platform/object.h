// Object is the base class for things that several parts of the program share, such as displays and events.
//
// `make` creates an Object, a `Ref` keeps it alive, and a `Weak` points to it without keeping it alive:
//
//     Ref<Display> box = make<Display>(); // the display is deleted when the last Ref to it is gone
//     Weak<Display> same = box;           // becomes empty when the display is deleted
//
// Use Objects, Refs and Weaks on the main thread only. Parents hold their children by Ref. Make the pointer
// from a child to its parent Weak, because two objects that hold each other would never be deleted. Using an
// empty Ref or Weak raises an Error.
#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>

// The exception that most of the game's code raises. Reports of errors show its name and its message.
class Error : public std::exception {
public:
    explicit Error(std::string message) : Error("Error", std::move(message)) {}
    Error(std::string name, std::string message) : name(std::move(name)), message(std::move(message)) {}
    const char* what() const noexcept override { return message.c_str(); }

    std::string name;
    std::string message;
};

class Object;

// Tells the Weak pointers to an object whether that object still exists. The Lifeline is deleted when both
// the object and the last of these Weak pointers are gone.
struct Lifeline {
    Object* object;
    uint32_t watchers;
};

class Object {
public:
    Object() = default;
    Object(const Object&) {}
    Object& operator=(const Object&) { return *this; }
    virtual ~Object() { cutLifeline(); }

    // Whether this is a display that was on the stage and has left it. Normally, a Callback no longer calls
    // such an object.
    virtual bool hasLeft() const { return false; }

private:
    template <class> friend class Ref;
    template <class> friend class Weak;

    void retain() { ++holders; }
    void release() {
        if (--holders == 0) end();
    }
    void end();
    void cutLifeline();
    Lifeline* watch();

    // The number of Refs to this object. It begins at 1 for the Ref that make() returns, so a constructor may
    // already make and drop Refs to the object.
    uint32_t holders = 1;
    Lifeline* lifeline = nullptr;
};

[[noreturn]] void raiseEmptyHandle(const std::type_info& type);

template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object(object) {
        if (object) base()->retain();
    }
    Ref(const Ref& other) : Ref(other.object) {}
    Ref(Ref&& other) noexcept : object(std::exchange(other.object, nullptr)) {}
    template <class U, class = std::enable_if_t<std::is_convertible_v<U*, T*>>>
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.get())) {}
    ~Ref() {
        if (object) base()->release();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(object, other.object);
        return *this;
    }

    T* get() const { return object; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!object) raiseEmptyHandle(typeid(T));
        return *object;
    }
    explicit operator bool() const { return object; }
    template <class U> bool operator==(const Ref<U>& other) const { return object == other.get(); }
    template <class U> bool operator==(U* other) const { return object == other; }
    bool operator==(std::nullptr_t) const { return !object; }

private:
    template <class U, class... A> friend Ref<U> make(A&&... arguments);
    Object* base() const { return const_cast<Object*>(static_cast<const Object*>(object)); }

    T* object = nullptr;
};

// Creates an object, and calls its `build` with the arguments if it has one. Set an object up in `build`,
// where virtual calls work, and not in its constructor. The `build` of a subclass has to call that of the
// base class itself.
template <class T, class... A> Ref<T> make(A&&... arguments) {
    Ref<T> made;
    made.object = new T; // `holders` already counts this Ref
    if constexpr (
        sizeof...(A) > 0 || requires { made->build(); } || requires { &T::build; })
        made->build(std::forward<A>(arguments)...);
    return made;
}

template <class T> class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* object) : object(object) {
        if (!object) return;
        lifeline = const_cast<Object*>(static_cast<const Object*>(object))->watch();
        ++lifeline->watchers;
    }
    Weak(const Ref<T>& ref) : Weak(ref.get()) {}
    template <class U, class = std::enable_if_t<std::is_convertible_v<U*, T*>>>
    Weak(const Ref<U>& ref) : Weak(static_cast<T*>(ref.get())) {}
    Weak(const Weak& other) : object(other.object), lifeline(other.lifeline) {
        if (lifeline) ++lifeline->watchers;
    }
    Weak(Weak&& other) noexcept
        : object(std::exchange(other.object, nullptr)),
          lifeline(std::exchange(other.lifeline, nullptr)) {}
    ~Weak() {
        if (lifeline && --lifeline->watchers == 0 && !lifeline->object) delete lifeline;
    }
    Weak& operator=(Weak other) noexcept {
        std::swap(object, other.object);
        std::swap(lifeline, other.lifeline);
        return *this;
    }

    T* get() const { return lifeline && lifeline->object ? object : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* there = get();
        if (!there) raiseEmptyHandle(typeid(T));
        return *there;
    }
    operator Ref<T>() const { return Ref<T>(get()); }
    explicit operator bool() const { return get(); }
    // Whether both were made for the same object, even if that object has been deleted since.
    bool operator==(const Weak& other) const { return lifeline == other.lifeline; }
    bool operator==(const T* other) const { return get() == other; }

private:
    T* object = nullptr;
    Lifeline* lifeline = nullptr;
};

template <class T, class U> Ref<T> as(const Ref<U>& object) { return Ref<T>(dynamic_cast<T*>(object.get())); }
template <class T, class U> Ref<T> as(const Weak<U>& object) {
    return Ref<T>(dynamic_cast<T*>(object.get()));
}
