local isDone = false

function OnEnterTrigger()
    if isDone then return end
    isDone = true
    setGlobalVar("bandMet", 1)
    enterMapLimitState(1400, 3000, 1, 0)
    setActivate("leader")
    setActivate("shaman")
    setActivate("cutpurse")
end
