/*
 * Reads a field, chosen by member pointer, from a line that a lookup may not have found.
 */
#include "case/talk/talk_line.h"

#include "core/report.h"

Text TalkLine::fieldOf(const Ref<TalkLine>& found, Text TalkLine::*field, const char* className,
                       const char* method) {
    Text value;
    guarded(className, method, [&] { value = (*found).*field; });
    return value;
}
