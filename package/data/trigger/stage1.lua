function OnStageSucceed()
    playMovie("data/drama/stage1_victory.txt")
end

function OnStageFailed()
    playMovie("data/drama/stage1_defeat.txt")
end
