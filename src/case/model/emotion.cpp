/*
 * Registers an emotion under its id first, then under its internal name as processed by
 * `processConstantString`.
 */
#include "case/model/emotion.h"

#include "core/report.h"
#include "text/textutility.h"

void Emotion::addToEmotionDict(const Ref<Emotion>& emotion) {
    emotionDict.add(emotion->emotionID, emotion);
    guarded("Data.Emotion", "addToEmotionDict",
            [&] { emotionDict.addName(TextUtility::processConstantString(emotion->internalName), emotion); });
}
