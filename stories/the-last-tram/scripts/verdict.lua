-- A player who has found neither the lesson book nor the thumb print can only have guessed who drove.
local foundTrace = Effects.isItemKnown(Item.Lesson_Book) == 1 or Effects.isClueKnown(Clue.Violet_Thumb) == 1
local driver = Effects.getQuestionAnswer(Question.The_Driver) == 3 and foundTrace
local stop = Effects.getQuestionAnswer(Question.The_Stop) == 2
local thief = Effects.getQuestionAnswer(Question.The_Thief) == 4
local proof = Effects.getQuestionAnswer(Question.The_Proof) == 3
local allRight = driver and stop and thief and proof

-- Sets the story's ending, and shows a picture over its text until the player closes it. After every ending but the
-- best, the player can go on and answer again.
local function ending(result, picture)
    if result ~= Solution.End_of_the_Line then Effects.resetQuiz() end
    Effects.setCaseResult(result)
    Effects.showMedia(picture)
end

if allRight and Effects.isClueKnown(Clue.Out_of_the_Canal) == 0 then
    ending(Solution.Half_a_Proof, Media.Half_a_Proof)
elseif allRight then
    if Effects.getFlag(Flag.Solved) == 0 then Effects.addScore(30) end
    Effects.setFlag(Flag.Solved, 1)
    Effects.playSound(Media.Tram_Bell)
    ending(Solution.End_of_the_Line, Media.End_of_the_Line)
elseif thief then
    ending(Solution.His_Word_against_Yours, Media.His_Word)
elseif Effects.getQuestionAnswer(Question.The_Thief) == 1 then
    ending(Solution.ThirtyOne_Years, Media.The_Letter)
else
    ending(Solution.The_Wrong_Stop, Media.A_Debt_is_Paid)
end
