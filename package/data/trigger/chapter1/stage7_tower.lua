function OnWorldEnter()
    showNoticeBoard("drama_stage7_goal", 4)
end
