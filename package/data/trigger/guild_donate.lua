-- The chest takes donations.
function OnEnvBeTouchEnded(object)
    showGuildDonate()
end
