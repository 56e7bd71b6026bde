#include "platform/object.h"

#include <cxxabi.h>
#include <memory>

void raiseEmptyHandle(const std::type_info& type) {
    int status = 0;
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                std::free);
    throw Error("TypeError", std::string("There is no ") + (name ? name.get() : type.name()) + " here.");
}

Lifeline* Object::watch() {
    if (!lifeline) lifeline = new Lifeline{this, 0};
    return lifeline;
}

void Object::cutLifeline() {
    if (!lifeline) return;
    lifeline->object = nullptr;
    if (lifeline->watchers == 0) delete lifeline;
    lifeline = nullptr;
}

void Object::end() {
    cutLifeline();
    // Make `holders` so high that it never reaches 0 again. Otherwise a short-lived Ref that a destructor
    // makes to this object would delete the object a second time.
    holders = 1u << 30;
    delete this;
}
