-- The bell by the forest path: whoever rings it three times, by finger or by blade, gets a gift.
local function ring(bell, count)
    bell:playAnimationAndThenLoop("Ring", "Idle")
    if count == 3 then
        bell:dropItem("Copper_Coin:50")
    end
end

function OnEnvBeTouch(bell, count)
    ring(bell, count)
end

function OnEnvBeHit(bell, count)
    ring(bell, count)
end

function OnEnvBeTouchEnded(bell)
    setGlobalVar("bell_rung", 1)
end
