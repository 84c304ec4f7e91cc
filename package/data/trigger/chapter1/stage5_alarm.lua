local isDone = false

function OnEnterTrigger()
    if isDone then return end
    isDone = true
    enterMapLimitState(350, 1750, 1, 0)
    showNoticeBoard("drama_stage5_keg", 2.5)
end
