local isDone = false

function OnEnterTrigger()
    if isDone then return end
    isDone = true
    removeGuidePoint()
    playGuideMovie("data/drama/guide_jump.txt")
end
