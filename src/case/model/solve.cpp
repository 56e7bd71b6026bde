#include "case/model/solve.h"

#include "core/report.h"
#include "text/languagetranslatedtext.h"
#include "text/textutility.h"

Text Solve::name() const { return LanguageTranslatedText::getTextByID(QuestionNameID); }

void Solve::addQuestionToCollections(const Ref<Solve>& question) {
    QuestionDictionary.add(question->QuestionID, question);
    guarded("Data.Solve", "addQuestionToCollections", [&] {
        QuestionDictionary.addName(TextUtility::processConstantString(question->name()), question);
    });
}

Text Solve::getQuestionIDByName(const Text& name) {
    auto question = QuestionDictionary.first(&Solve::name, name);
    return question ? question->QuestionID : Text();
}
