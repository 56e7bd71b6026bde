// An emotion, such as anger. A line of a conversation can have an emotion. The person who says the line then
// usually gets a look (another appearance) with the same emotion.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class Emotion : public Object {
public:
    Text emotionID;
    Text internalName;

    static inline OfPlay<Registry<Emotion, Repeated::listedTwice>> emotionDict;
    static void addToEmotionDict(const Ref<Emotion>& emotion);
    static Ref<Emotion> getEmotionByInternalName(const Text& scriptName) {
        return emotionDict.named(scriptName);
    }
};
