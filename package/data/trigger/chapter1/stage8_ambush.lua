-- Each change of scenery puts the player back before this trigger: it serves all three legs.
function OnEnterTrigger()
    local leg = getGlobalVar("leg")
    if getGlobalVar("ambushedLeg") == leg then return end
    setGlobalVar("ambushedLeg", leg)
    enterMapLimitState(560, 1940, 1, 0)
    addEntityByGroupId("stage8_leg" .. leg)
    if leg == 3 then unlockSkillBtnByIdx(2, "") end
end
