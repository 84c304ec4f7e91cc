#pragma once

#include <array>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "record/types/RaidTeammateData.h"

namespace Orvanta {

class ButtonWithLabel;

// Finds two other players' characters to fight a chapter's stage with.
class TeamFightUI : public ModuleUI, public GuideHelper {
public:
    static TeamFightUI* create() { return createObject<TeamFightUI>(); }
    bool init() override;
    void update(float dt) override;
    void registerNeedToGuideNode() override;

    // The team stands in a new session.
    std::function<void()> m_fightCallback;

private:
    void drawTeammates();
    void _initDuizhangNode();
    void _initDuiyouNode(int index);
    void fight();

    ButtonWithLabel* m_fightButton = nullptr;
    // One without a record id is none.
    std::array<RaidTeammateData, 2> m_teammates;
    int m_shownTeammates = 0;
    float m_seconds = 0;
};

}  // namespace Orvanta
