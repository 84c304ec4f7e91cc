function OnStageSucceed()
    playMovie("data/drama/chapter1/stage2_victory.txt")
end
