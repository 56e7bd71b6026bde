-- Only the whole truth ends the story. Any other answer shows what would come of it, and the player can try again.
local hand = Effects.getQuestionAnswer(Question.The_Hand)
local function ticked(number) return Effects.getCheckboxAnswer(Question.The_Dust, number) == 1 end

local function tryAgain(picture, ending)
    Effects.resetQuiz()
    Effects.showMedia(picture)
    Effects.setCaseResult(ending)
end

if hand == 1 then
    tryAgain(Media.For_Sale, Solution.Behind_the_Gate)
elseif hand == 2 then
    tryAgain(Media.For_Sale, Solution.On_the_River)
elseif hand == 3 then
    tryAgain(Media.For_Sale, Solution.A_Bad_Hand)
elseif hand == 4 then
    tryAgain(Media.For_Sale, Solution.Eating_Fish)
elseif hand ~= 5 then
    tryAgain(Media.For_Sale, Solution.Wrongly_Entered)
elseif Effects.getQuestionAnswer(Question.The_Gift) ~= 3 then
    tryAgain(Media.A_Light_Upstairs, Solution.No_Reason)
elseif Effects.getQuestionAnswer(Question.The_Wall) ~= 1 then
    tryAgain(Media.A_Light_Upstairs, Solution.No_Time)
elseif not (ticked(1) and ticked(4)) or ticked(2) or ticked(3) then
    tryAgain(Media.A_Light_Upstairs, Solution.No_Trace)
else
    Effects.playSound(Media.Chime)
    Effects.noteSetTextState(Note.Read_the_Second_Line, 1)
    if Effects.getQuestionAnswer(Question.The_Last_Line) == 1 then
        Effects.showMedia(Media.Paid_in_Full)
        Effects.setCaseResult(Solution.Paid_in_Full)
    else
        Effects.showMedia(Media.Struck_Out)
        Effects.setCaseResult(Solution.Struck_Out)
    end
end
