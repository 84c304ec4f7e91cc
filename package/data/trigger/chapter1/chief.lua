-- He loses a peach with each seventh of his hit points.
local seventhsLeft = 6

function OnHpChange(self, oldHp, newHp)
    if seventhsLeft > 0 and newHp > 0 and newHp < self:getMaxHP() * seventhsLeft / 7 then
        seventhsLeft = seventhsLeft - 1
        self:dropItem("Buff_peach:1")
    end
end
