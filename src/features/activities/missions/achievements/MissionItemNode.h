#pragma once

#include "core/layout/loadWidget.h"
#include "features/activities/missions/achievements/AchievementRow.h"

namespace engine {
class Button;
class Label;
class LoadingBar;
class Sprite;
}  // namespace engine

namespace Orvanta {

class ItemBoxWithText;

// An achievement in the achievements' own window: its picture and points, a bar, and the button that claims
// it.
class MissionItemNode : public AchievementRow {
public:
    static MissionItemNode* create() { return createObject<MissionItemNode>(); }
    static MissionItemNode* createFromCSB(const std::string& file) {
        return loadWidget<MissionItemNode>(file);
    }
    void initAfterCSBLoaded() override;

    void setMission(Mission* mission, bool hasGot) override;

private:
    Label* m_title = nullptr;
    Label* m_description = nullptr;
    LoadingBar* m_bar = nullptr;
    Label* m_progress = nullptr;
    Label* m_points = nullptr;
    Button* m_claimButton = nullptr;
    // The button's own picture is only its word.
    Sprite* m_buttonPlate = nullptr;
    ItemBoxWithText* m_box = nullptr;
};

}  // namespace Orvanta
