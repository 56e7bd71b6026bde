local culprit = Effects.getQuestionAnswer(Question.The_Cocoa)

local function ticked(number) return Effects.getCheckboxAnswer(Question.The_Case, number) == 1 end
local proven = ticked(2) and ticked(4) and not ticked(1) and not ticked(3)

if culprit == 1 then
    Effects.setCaseResult(Solution.Blood_and_Water)
elseif culprit ~= 2 then
    Effects.setCaseResult(Solution.No_Vacancies)
elseif not proven then
    Effects.setCaseResult(Solution.Checked_Out)
elseif Effects.getQuestionAnswer(Question.The_Breakfast) == 3 then
    Effects.setCaseResult(Solution.Breakfast_for_Two)
else
    Effects.setCaseResult(Solution.Sixty_One_Keys)
end
