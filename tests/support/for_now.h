// Gives a shared variable another value until the end of the block:
//
//     const ForNow time(Painters::mostSeconds, 3);
#pragma once

#include <utility>

template <class Value> struct ForNow {
    ForNow(Value& shared, Value other) : shared(shared), usual(std::exchange(shared, other)) {}
    ~ForNow() { shared = usual; }
    ForNow(const ForNow&) = delete;

    Value& shared;
    const Value usual;
};
