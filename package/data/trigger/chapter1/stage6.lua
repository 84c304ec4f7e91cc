function OnStageSucceed()
    playMovie("data/drama/chapter1/stage6_victory.txt")
end

function OnStageFailed()
    playMovie("data/drama/chapter1/stage6_defeat.txt")
end
