function OnEnterTrigger()
    unlockSkillBtnByIdx(1, "")
end
