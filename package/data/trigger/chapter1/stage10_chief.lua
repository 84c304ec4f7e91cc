local isDone = false

function OnEnterTrigger()
    if isDone then return end
    isDone = true
    setActivate("leader")
end
