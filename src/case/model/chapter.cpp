#include "case/model/chapter.h"

#include "core/report.h"
#include "text/languagetranslatedtext.h"
#include "text/textutility.h"

void Chapter::setChapterDict(const Ref<Chapter>& chapter) {
    chapterDict.add(chapter->chapterID, chapter);
    guarded("Data.Chapter", "setChapterDict", [&] {
        Text name = LanguageTranslatedText::getTextByID(chapter->nameID);
        chapterDict.addName(TextUtility::processConstantString(name), chapter);
    });
}
