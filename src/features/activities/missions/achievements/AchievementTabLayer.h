#pragma once

#include <optional>

#include "battle/world/guide/GuideHelper.h"
#include "engine/scene/Layer.h"
#include "features/activities/missions/achievements/AchievementList.h"

namespace Orvanta {

// The achievements side by side, as the second tab of the mission window.
class AchievementTabLayer : public Layer, public GuideHelper {
public:
    static AchievementTabLayer* create() { return createObject<AchievementTabLayer>(); }
    bool init() override;
    void registerNeedToGuideNode() override;

    void updateView() { m_list->refresh(); }
    AchievementList& getList() { return *m_list; }
    void onArrowBtnClicked(float steps) { m_list->jumpByRows(steps); }

private:
    std::optional<AchievementList> m_list;
};

}  // namespace Orvanta
