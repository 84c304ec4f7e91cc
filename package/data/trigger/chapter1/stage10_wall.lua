function OnWorldEnter()
    setIsNeedShowGogogoAr(true)
    playMovie("data/drama/chapter1/stage10_opening.txt")
end
