#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "battle/world/guide/GuideHelper.h"
#include "core/layout/OVUIProtocol.h"
#include "core/layout/loadWidget.h"
#include "engine/ui/Widget.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace Orvanta {

class ItemBoxWithText;
class OrvantaRichLabel;
struct Mission;

// A row of the achievements: its progress and rewards, and the button that claims them.
class MissionItemTabNode : public Node, public OVUIProtocol, public GuideHelper {
public:
    static MissionItemTabNode* create() { return createObject<MissionItemTabNode>(); }
    static MissionItemTabNode* createFromCSB(const std::string& file) {
        return loadWidget<MissionItemTabNode>(file);
    }
    ~MissionItemTabNode() override { giveUpClaim(); }
    void initAfterCSBLoaded() override;
    void onExit() override;

    void setMission(Mission* mission, bool hasGot);
    // Changes nothing that shows.
    virtual void setHasGot(bool hasGot) { m_hasGot = hasGot; }
    void onClaimeBtnPressed(Ref* sender, Widget::TouchEventType type);

    // With the rewards of the mission that was tapped; the row may show another by then.
    std::function<void(MissionItemTabNode* row, const std::vector<std::string>& rewards)> m_claimedCallback;

private:
    void showRewards(const std::vector<std::string>& rewards);
    void showClaimState(bool isComplete);
    void showStamp(bool isComplete);
    void onClaimed(int type);
    // A failed claim never answers.
    void giveUpClaim();

    Label* m_title = nullptr;
    Label* m_description = nullptr;
    OrvantaRichLabel* m_progress = nullptr;
    Widget* m_claimButton = nullptr;
    Sprite* m_statePicture = nullptr;
    Node* m_glow = nullptr;
    std::array<ItemBoxWithText*, 4> m_boxes{};
    // Where the layout has put them: two by two.
    std::array<Vec2, 4> m_boxPlaces;
    int m_missionType = -1;
    bool m_hasGot = false;

    // One claim at a time, across all rows.
    static inline const MissionItemTabNode* s_claimingRow = nullptr;
};

}  // namespace Orvanta
