-- He loses a peach with each sixth of his hit points.
local sixthsLeft = 5

function OnHpChange(self, oldHp, newHp)
    if sixthsLeft > 0 and newHp > 0 and newHp < self:getMaxHP() * sixthsLeft / 6 then
        sixthsLeft = sixthsLeft - 1
        self:dropItem("Buff_peach:1")
    end
end
