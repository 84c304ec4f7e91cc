local kKills = 100004
local successes = 0

-- The chain's two links are followed by two tasks of the script's own, which decide the third slot.
function OnStageTaskSuccess(number)
    if number ~= 2 then return end
    successes = successes + 1
    if successes == 2 then
        changeStageTask(2, kKills, 0, 2, 2, "Down with %d")
    elseif successes == 3 then
        changeStageTask(2, kKills, 0, 3, 3, "Down with %d")
        stageTaskFinish(3)
    elseif successes == 4 then
        stageTaskFailed(3)
    end
end
