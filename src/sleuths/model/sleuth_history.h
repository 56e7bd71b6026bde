// A story in a sleuth's career.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class SleuthHistory : public Object {
public:
    Text sleuthID = "-1"; // nobody
    Text careerCase;      // its place in the career, from "1"
    Text playedCase;      // the story, as the revision's `ID`
    Text result;          // the text that tells how it ended

    // By sleuth and place: "12:1".
    static inline OfSession<Registry<SleuthHistory>> sleuthHistoryDict;
};
