/*
 * Adds questions and answer options to the collections of Solve and looks them up by id, by exact
 * name and by script name, where underscores stand for spaces.
 */
#include "case/model/solve.h"

#include "tests/support/words.h"

#include <gtest/gtest.h>

namespace {

void addQuestion(const char* id, const Text& nameID) {
    auto question = make<Solve>();
    question->QuestionID = id;
    question->QuestionNameID = nameID;
    Solve::addQuestionToCollections(question);
}

} // namespace

TEST(Solve, AQuestionIsFoundByItsName) {
    Words words({{"501", "Who did it?"}, {"502", "Who did it"}});
    addQuestion("1", "501");
    addQuestion("2", "502");
    addQuestion("3", {}); // a question without a name, which must be found by its id
    EXPECT_EQ(Solve::getQuestionIDByName("Who did it?"), "1");
    // The exact search takes no underscores, while the script search finds question 2, whose name
    // has no question mark.
    EXPECT_EQ(Solve::getQuestionIDByName("Who_did_it"), Text());
    EXPECT_EQ(Solve::getQuestionByScriptName("Who_did_it")->QuestionID, "2");
    EXPECT_TRUE(Solve::getQuestionByID("3"));

    Solve::QuestionOptionsArray = std::vector<Solve::Option>{{"2", "502", 1}, {"1", "502", 4}};
    // Both options share a name, so the question decides. Question 3 has none, which gives 0.
    EXPECT_EQ(Solve::getQuestionOptionNumberByNameAndQuestionID("1", "Who_did_it"), 4);
    EXPECT_EQ(Solve::getQuestionOptionNumberByNameAndQuestionID("3", "Who_did_it"), 0);
}
