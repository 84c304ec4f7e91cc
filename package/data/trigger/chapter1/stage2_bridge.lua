function OnWorldEnter()
    setIsNeedShowGogogoAr(true)
    playMovie("data/drama/chapter1/stage2_opening.txt")
end

-- Round 0 is the wolves' ambush before the bridge.
function OnLimitClear()
    local round = getGlobalVar("round")
    if round == 1 then
        setGlobalVar("round", 2)
        showRoundTipsDelayTime(2, 2, 0.5)
        addEntityByGroupIdDelay("stage2_relief", 1.5)
    elseif round == 2 then
        removeRoundTips()
        showNoticeBoard("drama_stage2_clear", 2.5)
    end
end
