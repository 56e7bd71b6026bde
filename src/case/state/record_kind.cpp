#include "case/state/record_kind.h"

#include "case/state/event_instances.h"

#include <cmath>

Text sentForm(const Text& value, Travels travels) {
    if (travels == Travels::asTime) return EventInstances::convertToServerFormat(value);
    if (travels == Travels::asText) return value.isSet() ? value : "0";
    double number = numberOf(value);
    return std::abs(number) <= INT32_MAX ? textOf(int(number)) : "0";
}
