local isDone = false

function OnEnterTrigger()
    if isDone then return end
    isDone = true
    setActivate("wolf1")
    setActivate("wolf2")
    enterMapLimitState(600, 1740, 1, 0)
    playGuideMovie("data/drama/guide_attack.txt")
end
