/*
 * Registers emotions by id first, then by processed name, so a name that fails doesn't lose the
 * emotion.
 */
#include "case/talk/emotion.h"

#include "core/report.h"
#include "core/text_utility.h"

void Emotion::addToEmotionDict(const Ref<Emotion>& emotion) {
    emotionDict.add(emotion->emotionID, emotion);
    guarded("Data.Emotion", "addToEmotionDict",
            [&] { emotionDict.addName(TextUtility::processConstantString(emotion->internalName), emotion); });
}
