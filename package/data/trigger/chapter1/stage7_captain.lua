local waves = 4
local seconds = 0
local wave = 0

function OnEntTimer(self, id)
    seconds = seconds + 1
    if seconds == 1 then self:talk("drama_stage7_hint") end
    if wave < waves and seconds >= 4 + wave * 9 then
        wave = wave + 1
        showRoundTips(wave, waves)
        addEntityByGroupId("stage7_wave" .. wave)
    end
end
