-- A timer needs an entity to run on: the captain counts the waves.
local isDone = false

function OnEnterTrigger(captain)
    if isDone then return end
    isDone = true
    captain:addTimer(1, 1, 45, 0)
end
