function OnStageSucceed()
    playMovie("data/drama/chapter1/stage10_victory.txt")
end
