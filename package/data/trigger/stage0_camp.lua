function OnWorldEnter()
    setIsNeedShowGogogoAr(true)
    playMovie("data/drama/stage0_opening.txt")
    playGuideMovie("data/drama/guide_move.txt")
end
