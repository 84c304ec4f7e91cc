local hasBegged = false

function OnHpChange(self, oldHp, newHp)
    if not hasBegged and newHp > 0 and newHp < self:getMaxHP() / 2 then
        hasBegged = true
        self:talk("drama_stage1_banditHurt")
    end
end

function OnBeTouch(self)
    self:talk("drama_stage1_banditTouched")
end
