// A named emotion that a look can show and a line of conversation can ask for.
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
