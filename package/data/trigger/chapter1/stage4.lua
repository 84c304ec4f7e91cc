function OnStageSucceed()
    playMovie("data/drama/chapter1/stage4_victory.txt")
end

function OnStageFailed()
    playMovie("data/drama/chapter1/stage4_defeat.txt")
end
