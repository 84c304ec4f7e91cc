function OnWorldEnter()
    setIsNeedShowGogogoAr(true)
end
