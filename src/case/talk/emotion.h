// An emotion with a name. A person's look can express it, and a line of a conversation can make the person
// put on such a look.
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
