function OnStageSucceed()
    playMovie("data/drama/chapter1/stage7_victory.txt")
end
