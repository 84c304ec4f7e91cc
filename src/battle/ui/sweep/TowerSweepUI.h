#pragma once

#include <optional>

#include "core/windows/ModuleUI.h"
#include "server/transport/ScreenWait.h"

namespace engine {
class Armature;
class Label;
class ScrollView;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;
class ItemBoxWithText;
class OrvantaRichLabel;

// Shows the tower's sweep as it runs: floor, time left and the rewards so far.
class TowerSweepUI : public ModuleUI {
public:
    static TowerSweepUI* create() { return createObject<TowerSweepUI>(); }
    bool init() override;
    void update(float dt) override;

    void refreshData();

private:
    void showRewards();
    void askForEnd();
    void hangUp();
    void finishAtOnce();
    void getRewards();

    Label* m_floorLabel = nullptr;
    Armature* m_titleArmature = nullptr;
    ButtonWithLabel* m_getRewardBtn = nullptr;
    ButtonWithLabel* m_hangupBtn = nullptr;
    Node* m_immedBtn = nullptr;
    OrvantaRichLabel* m_timeLabel = nullptr;
    ScrollView* m_contentView = nullptr;
    // In the view, in the order of the grid.
    std::vector<ItemBoxWithText*> m_boxes;

    float m_endRetryDelay = 2;
    // Until the end that was paid for has come.
    std::optional<ScreenWait> m_wait;
};

}  // namespace Orvanta
