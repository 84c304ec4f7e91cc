local hasTaunted = false

function OnHpChange(self, oldHp, newHp)
    if not hasTaunted and newHp > 0 and newHp < self:getMaxHP() / 3 then
        hasTaunted = true
        self:talk("drama_stage9_hurt")
    end
end
