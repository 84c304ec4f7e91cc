function OnStageSucceed()
    playMovie("data/drama/chapter1/stage5_victory.txt")
end
