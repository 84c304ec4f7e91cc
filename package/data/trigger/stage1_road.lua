function OnWorldEnter()
    setIsNeedShowGogogoAr(true)
    playMovie("data/drama/stage1_opening.txt")
end

function OnDoorLimitClear()
    showNoticeBoard("drama_stage1_roadClear", 2)
end
