-- A whirl hits scenery in every frame: only the first blow or tap counts.
function OnEnvBeHit(crate, count)
    if count > 1 then return end
    crate:changeSrc("texture/map/crate_broken.png")
    crate:dropItem("Copper_Coin:50")
    crate:onDie(0)
end

OnEnvBeTouch = OnEnvBeHit
