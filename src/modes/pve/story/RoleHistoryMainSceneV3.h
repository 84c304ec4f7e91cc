#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "player/notices/IGlobalObserver.h"

namespace Orvanta {

class StoryPage;

// The hub's tab of the characters' stories. It asks the server for today's entries.
class RoleHistoryMainSceneV3 : public Node, public GuideHelper, public IGlobalObserver {
public:
    static RoleHistoryMainSceneV3* create() { return createObject<RoleHistoryMainSceneV3>(); }
    bool init() override;
    void onEnter() override;
    void onExit() override;
    void OBS_enterTimesChanged() override;
    void followRecord();

private:
    StoryPage* m_page = nullptr;
};

}  // namespace Orvanta
