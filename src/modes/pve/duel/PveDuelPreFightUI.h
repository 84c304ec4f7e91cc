#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

class ChooseRoleNode;

// Before a duel: what its level pays, and the choice of who fights.
class PveDuelPreFightUI : public ModuleUI {
public:
    static PveDuelPreFightUI* create() { return createObject<PveDuelPreFightUI>(); }
    bool init() override;
    void followRecord();

    // The ladder was reset from this window.
    std::function<void()> refreshCallback;

private:
    void _initRewardInfo();
    void _initMutiCharInfo();
    void challenge();
    void offerReset();
    void reset();

    ChooseRoleNode* m_team = nullptr;
    int m_level = 0;
};

}  // namespace Orvanta
