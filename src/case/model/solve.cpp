/*
 * Registers the quiz's questions and finds questions and options by their words. Both kinds of
 * words are looked up by text id at the time of the call, so the results depend on the texts
 * loaded then.
 */
#include "case/model/solve.h"

#include "core/report.h"
#include "core/text_utility.h"
#include "text/language_translated_text.h"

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

int Solve::getQuestionOptionNumberByNameAndQuestionID(const Text& questionID, const Text& name) {
    for (const Option& option : QuestionOptionsArray) {
        if (option.questionID != questionID) continue;
        const Text words = LanguageTranslatedText::getTextByID(option.textID);
        // Accepts the option's text as shown or in the processed form that script names have.
        if (words == name || TextUtility::processConstantString(words) == name) return option.order;
    }
    // Option numbers start at 1, so 0 can't be mistaken for an option.
    return 0;
}
