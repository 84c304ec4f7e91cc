function OnEnterTrigger()
    showNoticeBoard("drama_stage6_pool", 4)
end

function OnExitTrigger()
    hideNoticeBoard()
end
