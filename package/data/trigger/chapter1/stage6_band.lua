local isDone = false

function OnEnterTrigger()
    if isDone then return end
    isDone = true
    setGlobalVar("bandMet", 1)
    enterMapLimitState(900, 3000, 1, 0)
    setActivate("leader")
    setActivate("shaman")
    -- He comes from behind: who flees to the right ends up behind the buttons.
    addEntityByGroupId("stage6_cutpurse")
end
