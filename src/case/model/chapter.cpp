/*
 * Registers chapters by id and translated title, and finds them by the title as it reads now.
 */
#include "case/model/chapter.h"

#include "core/report.h"
#include "core/text_utility.h"
#include "text/language_translated_text.h"

void Chapter::setChapterDict(const Ref<Chapter>& chapter) {
    chapterDict.add(chapter->chapterID, chapter);
    guarded("Data.Chapter", "setChapterDict", [&] {
        Text name = LanguageTranslatedText::getTextByID(chapter->nameID);
        chapterDict.addName(TextUtility::processConstantString(name), chapter);
    });
}

Ref<Chapter> Chapter::getChapterByName(const Text& name) {
    Ref<Chapter> found;
    // Translates each title anew, so names registered in an earlier language don't match here.
    // Without a break, the last match wins.
    for (const auto& chapter : chapterDict)
        if (LanguageTranslatedText::getTextByID(chapter->nameID) == name) found = chapter;
    return found;
}
