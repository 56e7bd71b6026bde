// A line of small talk: what a person says without being asked about a topic.
#pragma once

#include "case/talk/talk_line.h"
#include "core/lifetime.h"
#include "core/registry.h"

class SmallTalks : public TalkLine {
public:
    Text smallTalkID;

    static inline OfPlay<Registry<SmallTalks>> SmallTalkDictionary;
    static void AddToSmallTalkDict(const Ref<SmallTalks>& line) {
        SmallTalkDictionary.add(line->smallTalkID, line);
        SmallTalkDictionary.addName(line->scriptName, line);
    }

    static Ref<SmallTalks> getSmallTalkByScriptName(const Text& name) {
        return SmallTalkDictionary.named(name);
    }
    static Text GetTextIDFromSmallTalkID(const Text& id) {
        return fieldOf(SmallTalkDictionary.find(id), &TalkLine::textID, "Data.SmallTalks",
                       "GetTextIDFromSmallTalkID");
    }
    // Returns the text of a line. Links to people and things are marked in the text, as in "<12,1>John</>".
    static Text GetTextFromSmallTalkID(const Text& id) {
        return fieldOf(SmallTalkDictionary.find(id), &TalkLine::textEntityDescription, "Data.SmallTalks",
                       "GetTextFromSmallTalkID");
    }
};
