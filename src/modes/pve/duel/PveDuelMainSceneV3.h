#pragma once

#include "player/notices/ObservesRecord.h"

namespace engine {
class Widget;
}

namespace Orvanta {

class SlideUINew;
struct PveDuelBossData;

// The hub's tab of the boss duel: a slide of cards, one for each level of the ladder.
class PveDuelMainSceneV3 : public ObservesRecord<Node> {
public:
    static PveDuelMainSceneV3* create() { return createObject<PveDuelMainSceneV3>(); }
    bool init() override;
    void onEnter() override;

    void refreshScrollviewInfo();
    void refreshResetInfo();
    // Null without its layout.
    Node* initBossNodeByData(int level, const PveDuelBossData& boss);

    void OBS_RecordMoneyChanged() override;
    void OBS_resetPveDuelTimes() override { refreshResetInfo(); }
    void showLadder();

private:
    void showArrows(int center, int cardCount);
    void challenge(const std::string& bossId);
    void askReset();
    void openShop();

    Node* m_rootNode = nullptr;
    Node* m_slideHolder = nullptr;
    SlideUINew* m_slide = nullptr;
    Widget* m_leftButton = nullptr;
    Widget* m_rightButton = nullptr;
    Node* m_leftArrow = nullptr;
    Node* m_rightArrow = nullptr;
};

}  // namespace Orvanta
