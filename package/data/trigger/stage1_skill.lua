function OnEnterTrigger()
    if not checkGuideIsComplete("guide_unlock_skill1") then
        unlockSkillBtnByIdx(0, "data/drama/guide_skill1.txt")
    end
end
