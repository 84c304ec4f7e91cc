-- The anvil by the road opens the forge.
function OnEnvBeTouchEnded(anvil)
    showForgeUI()
end
