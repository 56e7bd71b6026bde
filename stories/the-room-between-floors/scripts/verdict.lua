local culprit = Effects.getQuestionAnswer(Question.The_Cocoa)

local function ticked(number) return Effects.getCheckboxAnswer(Question.The_Case, number) == 1 end
local proven = ticked(2) and ticked(4) and not ticked(1) and not ticked(3)

-- Sets the story's ending, and shows a picture over its text until the player closes it.
local function ending(result, picture)
    Effects.setCaseResult(result)
    Effects.showMedia(picture)
end
-- Does the same for an ending after which the player can go on and answer again.
local function badEnding(result, picture)
    Effects.resetQuiz()
    ending(result, picture)
end

if culprit == 1 then
    badEnding(Solution.Blood_and_Water, Media.Sweet_Dreams)
elseif culprit ~= 2 then
    badEnding(Solution.No_Vacancies, Media.No_Vacancies)
elseif not proven then
    badEnding(Solution.Checked_Out, Media.Checked_Out)
elseif Effects.getQuestionAnswer(Question.The_Breakfast) == 3 then
    ending(Solution.Breakfast_for_Two, Media.Breakfast_for_Two)
else
    ending(Solution.Sixty_One_Keys, Media.Bruno_is_the_Door)
end
