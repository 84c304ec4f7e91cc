local isDone = false

function OnEnterTrigger()
    if isDone then return end
    isDone = true
    setGlobalVar("round", 1)
    enterMapLimitState(1250, 3000, 1, 0.4)
    showRoundTips(1, 2)
    addEntityByGroupIdDelay("stage2_toll", 0.8)
end
