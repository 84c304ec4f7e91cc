function OnWorldEnter()
    setIsNeedShowGogogoAr(true)
    setGlobalVar("leg", 1)
    playMovie("data/drama/chapter1/stage8_opening.txt")
end
