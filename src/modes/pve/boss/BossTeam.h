#pragma once

#include "core/layout/ChildBinder.h"

namespace Orvanta {

class ChooseRoleNode;
class StageGlobalInfoManager;

// The three who fight a public boss or a fort. The record keeps them from one of these windows to the next.
class BossTeam {
public:
    // For the layout's "chooseRoleNode".
    ChildBinding bindSlots();
    void followRecord() const;

    bool isEmpty() const;
    // Filled from the first slot on.
    bool isWithoutGap() const;
    // The first of them leads.
    StageGlobalInfoManager& prepareBattle() const;

private:
    void storeInRecord() const;

    ChooseRoleNode* m_slots = nullptr;
};

}  // namespace Orvanta
