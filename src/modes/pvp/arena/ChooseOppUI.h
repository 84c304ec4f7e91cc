#pragma once

#include <vector>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;
struct PvpOppProfileData;

// True while there is no window of opponents.
inline bool pvp_choose_opp_ui_mutex = true;

// Three opponents to fight in the arena. Its one button buys others, or during the cool-down the end of that.
class ChooseOppUI : public ModuleUI {
public:
    static ChooseOppUI* create(int rank) { return createObject<ChooseOppUI>(rank); }
    ChooseOppUI() { pvp_choose_opp_ui_mutex = false; }
    ~ChooseOppUI() override { pvp_choose_opp_ui_mutex = true; }
    using ModuleUI::init;
    bool init(int rank);
    // The charge shop may have made a VIP.
    void onReShow() override { showFightsLeft(); }
    void showFightsLeft();

private:
    // The numbers go to the server.
    enum class Refresh : int { free = 0, paid = 1 };

    void showOwnLineup();
    void _refreshList(Refresh refresh);
    void showChampionsRewards();
    void showOpponent(Node& card, const PvpOppProfileData& opponent);
    void fight(const PvpOppProfileData& opponent);

    void buyOpponents();
    void buyEndOfCoolDown();
    void countToNextFight();
    void showRest(int seconds);
    void showPrice();

    std::vector<Node*> m_cards;
    ButtonWithLabel* m_refreshBtn = nullptr;
    OrvantaRichLabel* m_cdLabel = nullptr;
    int m_rank = 0;
    bool m_isCoolingDown = false;
};

}  // namespace Orvanta
