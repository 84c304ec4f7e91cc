function OnWorldEnter()
    showNoticeBoard("drama_stage3_den", 3)
end
