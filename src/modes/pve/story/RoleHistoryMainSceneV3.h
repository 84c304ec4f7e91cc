#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "player/notices/ObservesRecord.h"

namespace Orvanta {

class StoryPage;

// The hub's tab of the characters' stories. It asks the server for today's entries.
class RoleHistoryMainSceneV3 : public ObservesRecord<Node>, public GuideHelper {
public:
    static RoleHistoryMainSceneV3* create() { return createObject<RoleHistoryMainSceneV3>(); }
    bool init() override;
    void onEnter() override;
    void OBS_enterTimesChanged() override;
    void followRecord();

private:
    StoryPage* m_page = nullptr;
};

}  // namespace Orvanta
