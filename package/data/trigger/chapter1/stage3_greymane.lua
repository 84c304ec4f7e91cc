local hasHowled = false

function OnHpChange(self, oldHp, newHp)
    if not hasHowled and newHp > 0 and newHp < self:getMaxHP() / 2 then
        hasHowled = true
        self:talk("drama_stage3_howl")
        shakeScreen(0.4, 6, 6, 300)
    end
end

function OnDie(self)
    self:dropItem("Leather_1:1")
end
