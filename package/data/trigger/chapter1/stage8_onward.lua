local looks = {"snow_peak", "forest_path"}

function OnEnterTrigger()
    local leg = getGlobalVar("leg")
    if getGlobalVar("ambushedLeg") ~= leg or not looks[leg] then return end
    setGlobalVar("leg", leg + 1)
    changeEnv("data/map/" .. looks[leg] .. ".xml")
    showNoticeBoard("drama_stage8_leg" .. (leg + 1), 2.5)
end
