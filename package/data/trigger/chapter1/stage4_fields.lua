function OnWorldEnter()
    setIsNeedShowGogogoAr(true)
    playMovie("data/drama/chapter1/stage4_opening.txt")
end
