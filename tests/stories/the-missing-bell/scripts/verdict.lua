-- Chooses the ending by two answers: who the thief is, and whether he stole because of his debt.
local thief = Effects.getQuestionAnswer(Question.The_Thief)
local forDebt = Effects.getCheckboxAnswer(Question.The_Reasons, 1)

if thief == 2 and forDebt == 1 then
    Effects.setCaseResult(Solution.The_Bell_Rings)
elseif thief == 2 then
    Effects.resetQuiz()
    Effects.setCaseResult(Solution.Half_the_Truth)
else
    Effects.setCaseResult(Solution.A_Silent_Sunday)
end
