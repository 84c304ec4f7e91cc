#pragma once

#include "town/hub/ButtonRig.h"

namespace Orvanta {

class MainTownScene;

// The town's buttons for offers and events. Switches and the record say which show; they leave no gaps.
class ActivityStrip {
public:
    ActivityStrip(MainTownScene& town, Node& root, ButtonRig& buttons);

    // At each entry into the town.
    void showByRules();
    void update(float dt);

    void refreshSevenDaySignUI();
    void refreshFirstCashEnterUI();
    void refreshGodEquipEnterUI();
    void refreshSuperVipBtnShow();
    void refreshActivityBtnPos();
    void showVipMarker(bool isShown);
    static bool checkCanShowAcGiftBtn();

private:
    // Null when the layout lacks it.
    Node* find(const std::string& name) const;
    // Answers the button when it shows.
    Node* show(const std::string& name, bool isShown);
    void refreshTimedOffers();
    void refreshCards();
    void refreshOnlineReward();
    void refreshAdvanceNotice();

    Node& m_root;
    Node* m_strip = nullptr;
    static inline float s_secondCountdown = 1;
};

}  // namespace Orvanta
