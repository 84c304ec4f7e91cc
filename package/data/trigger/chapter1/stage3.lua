function OnStageSucceed()
    playMovie("data/drama/chapter1/stage3_victory.txt")
end

function OnStageTaskSuccess(number)
    showNoticeBoard("drama_taskDone", 1.5)
end
