-- The signpost by the road leads to the study rooms.
function OnEnvBeTouchEnded(signpost)
    showStudyRoomUI()
end
