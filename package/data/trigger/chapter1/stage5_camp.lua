local areHandsCalled = false
local areHandsDead = false

function OnWorldEnter()
    setIsNeedShowGogogoAr(true)
    playMovie("data/drama/chapter1/stage5_opening.txt")
end

function OnGroupEnemyDie(group, dead, size)
    if group == "watch" and dead == size and not areHandsCalled then
        areHandsCalled = true
        setActivate("leftHand")
        setActivate("rightHand")
    elseif group == "hands" and dead == size and not areHandsDead then
        areHandsDead = true
        playMovie("data/drama/chapter1/stage5_help.txt")
    end
end
