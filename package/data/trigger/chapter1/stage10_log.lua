local isDone = false

function OnEnterTrigger()
    if isDone then return end
    isDone = true
    addEntityByGroupId("stage10_log")
    showNoticeBoard("drama_stage10_log", 2)
end
