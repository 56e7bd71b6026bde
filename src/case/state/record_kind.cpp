/*
 * Converts a record's text field to the form in which a save sends it.
 */
#include "case/state/record_kind.h"

#include "case/state/event_instances.h"
#include "core/no_id.h"

#include <cmath>

Text sentForm(const Text& value, SentAs sentAs) {
    if (sentAs == SentAs::time) return EventInstances::convertToServerFormat(value);
    if (sentAs == SentAs::text) return orNone(value);
    double number = numberOf(value);
    // A NaN fails this comparison and gives "0", as do numbers too large for int; 12.9 gives "12".
    return std::abs(number) <= INT32_MAX ? textOf(int(number)) : "0";
}
