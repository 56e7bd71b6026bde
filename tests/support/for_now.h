// Another value for something that is shared, until the test ends.
#pragma once

#include <utility>

template <class Value> struct ForNow {
    ForNow(Value& shared, Value other) : shared(shared), usual(std::exchange(shared, other)) {}
    ~ForNow() { shared = usual; }
    ForNow(const ForNow&) = delete;

    Value& shared;
    const Value usual;
};
