local debt = Effects.getQuestionAnswer(Question.The_Debt) == 3
local culprit = Effects.getQuestionAnswer(Question.The_Hand)
local sought = Effects.getQuestionAnswer(Question.The_Search) == 2
local alibi = Effects.getQuestionAnswer(Question.The_Alibi) == 3

local function ticked(number) return Effects.getCheckboxAnswer(Question.The_Traces, number) == 1 end
local traces = ticked(1) and ticked(3) and not ticked(2) and not ticked(4)

if culprit ~= 3 then
    Effects.setCaseResult(Solution.Interest)
elseif debt and sought and alibi and traces then
    Effects.playSound(Media.Chime)
    Effects.setCaseResult(Solution.Paid_in_Full)
else
    Effects.setCaseResult(Solution.On_Account)
end
