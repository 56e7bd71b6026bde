/*
 * Registers an emotion under its id, then under its processed `internalName`, so that it can be
 * found by either.
 */
#include "case/model/talk/emotion.h"

#include "core/report.h"
#include "text/text_utility.h"

void Emotion::addToEmotionDict(const Ref<Emotion>& emotion) {
    emotionDict.add(emotion->emotionID, emotion);
    guarded("Data.Emotion", "addToEmotionDict",
            [&] { emotionDict.addName(TextUtility::processConstantString(emotion->internalName), emotion); });
}
