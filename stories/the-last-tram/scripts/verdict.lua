local driver = Effects.getQuestionAnswer(Question.The_Driver) == 3
local stop = Effects.getQuestionAnswer(Question.The_Stop) == 2
local thief = Effects.getQuestionAnswer(Question.The_Thief) == 4
local proof = Effects.getQuestionAnswer(Question.The_Proof) == 3
local allRight = driver and stop and thief and proof

if allRight and Effects.isClueKnown(Clue.Out_of_the_Canal) == 0 then
    Effects.setCaseResult(Solution.Half_a_Proof)
elseif allRight then
    Effects.addScore(30)
    Effects.playSound(Media.Tram_Bell)
    Effects.setCaseResult(Solution.End_of_the_Line)
elseif thief then
    Effects.setCaseResult(Solution.His_Word_against_Yours)
elseif Effects.getQuestionAnswer(Question.The_Thief) == 1 then
    Effects.setCaseResult(Solution.ThirtyOne_Years)
else
    Effects.setCaseResult(Solution.The_Wrong_Stop)
end
