#pragma once

#include <string>
#include <utility>
#include <vector>

#include "core/base/LockClick.h"
#include "core/base/Singleton.h"
#include "engine/scene/Node.h"

namespace engine {
class Label;
class LoadingBar;
class Sprite;
}  // namespace engine

namespace Orvanta {

class ModuleUI;
class OrvantaRichLabel;

// The bar above the hubs and their windows: money, energy, level. One for each player; screens add it.
class TopFrameNode : public Node, public Singleton<TopFrameNode> {
public:
    TopFrameNode();
    bool init() override;
    void onEnter() override;
    // Follows the record: whoever changes that need not tell the bar.
    void update(float dt) override;

    void refreshCoinNum();
    void refreshGoldNum();
    void refreshCopperNum();
    void refreshEnergyNum();
    void refreshVipLev();
    void refreshVisualBattlePoint();
    // Level, experience and name.
    void refreshCharInfo(bool withBattlePoint);
    void refreshPlayerName();
    void refreshPlayerHeadIcon();
    // Lifts money and energy above a window; its buttons work up to 1000.
    void setNeedInfoGlobalZOrder(float order);
    // For the window in front, as `KeepsMoneyInSight` does it. Of several the last one counts.
    void liftFor(const ModuleUI& window, float order);
    static void lowerFor(const ModuleUI& window);

    void _updateEnergyNum();
    std::string _getEnergyStr() const;

private:
    // What the bar tells of the record, as last drawn.
    struct Shown {
        int copper = 0;
        int gold = 0;
        int energy = 0;
        int vipLevel = 0;
        int level = 0;
        float experience = 0;
        bool operator==(const Shown&) const = default;
    };

    static Shown look();
    void createWealthLabels();
    void bindButtons();
    void createPlayerPanel(Node& panel);
    void createHead(Node& place);
    void requestEnergy();
    void buyEnergy();
    void buyCopper();
    void toggleEnergyTimes();
    void showEnergyTimes(int bought, int allowed);

    // All null when the layout is missing.
    Node* m_rootNode = nullptr;
    Label* m_copperLabel = nullptr;
    Label* m_goldLabel = nullptr;
    Label* m_vipLabel = nullptr;
    OrvantaRichLabel* m_energyLabel = nullptr;
    OrvantaRichLabel* m_nameLabel = nullptr;
    OrvantaRichLabel* m_levelLabel = nullptr;
    OrvantaRichLabel* m_powerLabel = nullptr;
    Sprite* m_head = nullptr;
    LoadingBar* m_expBar = nullptr;
    Shown m_shown;
    std::vector<std::pair<const ModuleUI*, float>> m_lifts;
    LockClick m_energyLock;
    LockClick m_copperLock;
    // Working out the power may ask for it to be shown.
    bool m_isRefreshingPower = false;
};

}  // namespace Orvanta
