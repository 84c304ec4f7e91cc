-- The trophy leads to the guild's boss.
function OnEnvBeTouchEnded(object)
    showGuildBoss()
end
