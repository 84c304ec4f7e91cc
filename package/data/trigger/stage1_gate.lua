local isDone = false

function OnEnterTrigger()
    if isDone then return end
    isDone = true
    playMovie("data/drama/stage1_gate.txt")
end
