#pragma once

#include <optional>

#include "battle/world/guide/GuideHelper.h"
#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"
#include "features/activities/missions/achievements/AchievementList.h"
#include "features/activities/missions/achievements/AchievementRow.h"

namespace Orvanta {

// The achievements' own window. A tap on a row shows its rewards.
class AchievementUILayer : public ModuleUI, public Singleton<AchievementUILayer>, public GuideHelper {
public:
    AchievementUILayer() { AchievementUILayer::init(); }
    bool init() override;
    void registerNeedToGuideNode() override;

    void updateView();
    void followRecord();

private:
    void close();
    void hearTapsOnRows();
    AchievementRow* findRowAt(const Vec2& point) const;
    void openRow(AchievementRow& row);

    std::optional<AchievementList> m_list;
    Node* m_closeBtn = nullptr;
    // Under the finger, until that scrolls.
    RefPtr<AchievementRow> m_touchedRow;
};

}  // namespace Orvanta
