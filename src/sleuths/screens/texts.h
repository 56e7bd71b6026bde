// Texts for the screens about the player's sleuths. Screens in higher layers use some of them too.
// text/text_ids.h explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

// The constants down to AttributeWheel hold fixed pairs of numbers. The second number can't be
// computed from the first: the two differ by 274467 in CreateSleuth, by 274496 in
// ChooseSleuthPortrait and by 342014 in ThisFeatureIsComingSoon. `inline` lets every source file
// that includes this header share one definition of each constant.
inline constexpr TextID CreateSleuth{26213, 300680};
// EditProfile also uses this text, both as the label of a field and as the `name` of its input.
inline constexpr TextID Gender{26299, 300766};
inline constexpr TextID ChooseSleuthPortrait{26493, 300989};
inline constexpr TextID ComingSoon{26515, 301011};
inline constexpr TextID ThisFeatureIsComingSoon{30044, 372058};
inline constexpr TextID DeleteCharacter{37015, 372278};
inline constexpr TextID AreYouSureYouWantToDelete{37016, 372279};

inline constexpr TextID FirstName{26254, 300721};
inline constexpr TextID LastName{26255, 300722};
// In EditProfile, checkAnswer() passes this to FormMessage::reasonOf() together with the answer
// that was refused.
inline constexpr TextID Failed{26265, 300732};

// Labels of buttons
inline constexpr TextID Cancel{26352, 300819};
inline constexpr TextID Accept{26358, 300825};
inline constexpr TextID Remove{26360, 300827};

// The office
inline constexpr TextID LoadingOffice{26370, 300837};
inline constexpr TextID Renovate{26371, 300838};
inline constexpr TextID Finished{26372, 300839};
inline constexpr TextID Position{26374, 300841};
// The difference between the two numbers changes even within this group: it is 274467 for Position
// but 274466 here.
inline constexpr TextID CurrentRoom{26379, 300845};

// Texts for the screen that lists the player's sleuths
inline constexpr TextID CreateNewSleuth{26570, 301066};
inline constexpr TextID SaveSleuth{26572, 301068};
inline constexpr TextID TimePeriod{26573, 301069};
inline constexpr TextID DeleteSleuth{26578, 301074};
inline constexpr TextID ViewSleuthHistory{26579, 301075};
// This is a different text from AreYouSureYouWantToDelete, with its own pair of numbers, so the
// two can't be swapped freely. The same holds for DeleteSleuth and DeleteCharacter.
inline constexpr TextID SureToDeleteQ{26580, 301076};
inline constexpr TextID ConfirmDelete{26581, 301077};
inline constexpr TextID CancelDelete{26582, 301078};

// A sleuth's career
inline constexpr TextID History{36979, 372008};
inline constexpr TextID CaseResult{36980, 372009};
inline constexpr TextID CaseReward{36981, 372010};
inline constexpr TextID ShareResults{36982, 372011};
inline constexpr TextID Details{36983, 372012};
inline constexpr TextID Sleuthcareerdetails{36984, 372013};
inline constexpr TextID LevelSleuth{36985, 372014};
inline constexpr TextID Checksleuthslevel{36986, 372015};
inline constexpr TextID PlayingCase{36987, 372016};
inline constexpr TextID ConfirmTheseChangesD{36988, 372017};

// Creating a sleuth
inline constexpr TextID SelectAGender{30045, 372059};
inline constexpr TextID EnterYourSleuthName{30046, 372060};
inline constexpr TextID ChooseProfilePicture{30047, 372061};
inline constexpr TextID SelectProfession{30048, 372062};
inline constexpr TextID Saved{30049, 372063};
inline constexpr TextID SleuthCreated{30050, 372064};
inline constexpr TextID PleaseSelectGender{30051, 372065};
inline constexpr TextID PleaseSelectProfilePicture{30052, 372066};
inline constexpr TextID PleaseInputFirstName{30053, 372067};
inline constexpr TextID PleaseInputLastName{30054, 372068};
// The numbers skip 30055 and 372069 here, so don't count on from the constant before.
inline constexpr TextID PointsRemaining{30056, 372070};
inline constexpr TextID CreateFromTemplate{30057, 372071};
inline constexpr TextID CreateFromScratch{30058, 372072};
inline constexpr TextID SelectTimperiod{30059, 372073};
inline constexpr TextID ChooseTemplateSleuth{30060, 372074};
inline constexpr TextID EnterSleuthName{30061, 372075};
inline constexpr TextID IDENTIFICATION{30062, 372076};
inline constexpr TextID SleuthAttributes{30063, 372077};
inline constexpr TextID AttributeWheel{30064, 372078};

// These two are made from a string instead of a pair of numbers. newText() must be able to run at
// compile time, because its result initialises a constexpr constant.
inline constexpr TextID PointsToSpend = newText("PointsToSpend");
inline constexpr TextID OnePointRemaining = newText("OnePointRemaining"); // after the number 1

} // namespace TextIDs
