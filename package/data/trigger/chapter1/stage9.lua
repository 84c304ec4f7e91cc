function OnStageSucceed()
    playMovie("data/drama/chapter1/stage9_victory.txt")
end
