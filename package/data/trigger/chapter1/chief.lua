-- He loses a peach with each eighth of his hit points.
local eighthsLeft = 7

function OnHpChange(self, oldHp, newHp)
    if eighthsLeft > 0 and newHp > 0 and newHp < self:getMaxHP() * eighthsLeft / 8 then
        eighthsLeft = eighthsLeft - 1
        self:dropItem("Buff_peach:1")
    end
end
