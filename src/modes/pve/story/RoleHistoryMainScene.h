#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/StateEnableModuleUI.h"

namespace Orvanta {

class StoryPage;

// The characters' stories as a scene of their own, for links to one of their stages.
class RoleHistoryMainScene : public StateEnableModuleUI, public GuideHelper {
public:
    // Leads to the hub's tab.
    static void jumpToThisScene();
    // An unknown character or stage opens the scene alone.
    static void jumpToThisSceneAndShowStagePrefight(int charInstanceId, int stageIndex);

    static RoleHistoryMainScene* create() { return createObject<RoleHistoryMainScene>(); }
    bool init() override;
    void enableLayerTouch() override {}
    void disableLayerTouch() override {}

private:
    StoryPage* m_page = nullptr;
};

}  // namespace Orvanta
