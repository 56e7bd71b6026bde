// The interface texts of the quiz and the endings. text/text_ids.h explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

// The two numbers of a text belong together. From here to `EndTheCase` the second is 274496 more
// than the first, for example 26548 and 301044. That is no rule to compute with:
// `MysteryCompleted` has 26726 and 301099, a difference of 274373.
inline constexpr TextID NopeMessage3{26548, 301044};
inline constexpr TextID SolveTheChapterQ{26550, 301046};
inline constexpr TextID SolveTheMysteryQ{26551, 301047};
inline constexpr TextID AnswerQuestionFirst{26552, 301048};
inline constexpr TextID TakeChanceAtSolving{26553, 301049};
inline constexpr TextID Previous{26555, 301051};
inline constexpr TextID GoBackToLastQuestion{26556, 301052};
inline constexpr TextID Next{26557, 301053};
inline constexpr TextID GoForwardToNextQuestion{26558, 301054};
inline constexpr TextID FinalAnswersD{26559, 301055};
inline constexpr TextID SubmitYourAnswers{26560, 301056};
inline constexpr TextID EndTheQuiz{26561, 301057};
inline constexpr TextID AcquireYourScore{26562, 301058};
inline constexpr TextID EndTheCase{26563, 301059};
inline constexpr TextID SolveTheStory{420074};
inline constexpr TextID SolveTheChapter{420075};
inline constexpr TextID TryAgain{420076};
inline constexpr TextID KeepPlayingTooltip{420077};
inline constexpr TextID ResultNotSet{420078};
inline constexpr TextID NoStoryStartingQuestion{420080};
inline constexpr TextID TheEnd{420081};
inline constexpr TextID MysteryCompleted{26726, 301099};
inline constexpr TextID NoRewardsDialog{26727, 301100};
inline constexpr TextID Ending{420128};
// These ids are made from a string that repeats the constant's name. The compiler doesn't compare
// the two, so a renamed constant keeps its old string. `newText` runs at compile time here,
// because the constants are constexpr.
inline constexpr TextID ReviewAnswers = newText("ReviewAnswers");
inline constexpr TextID AreTheseFinalAnswers = newText("AreTheseFinalAnswers");
inline constexpr TextID DontKnowAnswer = newText("DontKnowAnswer");

} // namespace TextIDs
