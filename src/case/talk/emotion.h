// An emotion, such as anger. If a line of a conversation has an emotion, the person who says the line gets a
// look (another appearance) with the same emotion, if there is one.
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
