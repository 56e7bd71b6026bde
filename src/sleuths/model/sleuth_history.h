// An entry in a sleuth's career: a story that the sleuth has finished.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class SleuthHistory : public Object {
public:
    Text sleuthID = "-1"; // "-1": no sleuth
    Text careerCase;      // position in the career, from "1"
    Text playedCase;      // `ID` of the revision that was played
    Text result;          // id of the text that tells how the story ended

    // The keys consist of sleuth and position: "12:1" is the first story in the career of sleuth 12.
    static inline OfSession<Registry<SleuthHistory>> sleuthHistoryDict;
};
