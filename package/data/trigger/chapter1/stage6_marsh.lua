function OnWorldEnter()
    setIsNeedShowGogogoAr(true)
    playMovie("data/drama/chapter1/stage6_opening.txt")
end

function OnLimitClear()
    if getGlobalVar("bandMet") == 0 then return end
    setActivate("runner")
    showNoticeBoard("drama_stage6_runner", 3)
end
