function OnBeTouch(self)
    self:talk("talk_villager_help")
end
