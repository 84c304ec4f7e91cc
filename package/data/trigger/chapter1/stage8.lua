function OnStageSucceed()
    playMovie("data/drama/chapter1/stage8_victory.txt")
end

function OnStageFailed()
    playMovie("data/drama/chapter1/stage8_defeat.txt")
end
