#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class Armature;
class ListView;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;

// Reveals the rounds of a sweep one by one, then announces their rewards and closes.
class FightSweepUI : public ModuleUI {
public:
    struct DataOneParam {
        std::vector<std::string> rewards;
        int copper = 0;
        int teamExp = 0;
    };
    struct DataParam {
        std::vector<DataOneParam> rounds;
        int dropFactor = 1;
        int roundCount = 0;
        int oldBattlePoint = 0;
        int oldLevel = 0;
    };

    static FightSweepUI* create() { return createObject<FightSweepUI>(); }
    bool init() override;
    void refreshData(const DataParam& data);
    void update(float dt) override;

    // It has closed itself.
    std::function<void()> closeHandler;

private:
    void addRoundLine();
    void updateRounds(float dt);
    void showEnd();
    void updateAutoGet(float dt);
    void giveRewards();

    ButtonWithLabel* m_getRewardBtn = nullptr;
    Armature* m_titleArmature = nullptr;
    Armature* m_titleBgArmature = nullptr;
    ListView* m_rewardsList = nullptr;
    OrvantaRichLabel* m_autoGetLabel = nullptr;

    DataParam m_data;
    int m_shownRounds = 0;
    float m_roundDelay = 0;
    bool m_isAddingRounds = false;
    bool m_isFastForward = false;
    bool m_canAutoGet = true;
    // The tap that began the sweep must not end it.
    float m_touchLockTime = 0.5f;
    float m_autoGetTime = 0;
};

}  // namespace Orvanta
