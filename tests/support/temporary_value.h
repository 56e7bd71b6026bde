// Gives a shared variable another value until the end of the block:
//
//     const TemporaryValue time(Painters::mostSeconds, 3);
#pragma once

#include <utility>

template <class Value> struct TemporaryValue {
    TemporaryValue(Value& shared, Value other) : shared(shared), usual(std::exchange(shared, other)) {}
    ~TemporaryValue() { shared = usual; }
    TemporaryValue(const TemporaryValue&) = delete;

    Value& shared;
    const Value usual;
};
