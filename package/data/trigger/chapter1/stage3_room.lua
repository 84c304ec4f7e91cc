local hasBegun = false

function OnWorldEnter()
    setIsNeedShowGogogoAr(true)
    if hasBegun then return end
    hasBegun = true
    playMovie("data/drama/chapter1/stage3_opening.txt")
end

function OnDoorLimitClear()
    showNoticeBoard("drama_stage3_clear", 2)
end

function OnWorldExit()
    hideNoticeBoard()
end
