-- The signpost by the road leads to the team raids.
function OnEnvBeTouchEnded(signpost)
    showRaidUI()
end
