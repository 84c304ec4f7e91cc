function OnStageSucceed()
    playMovie("data/drama/stage0_victory.txt")
end
