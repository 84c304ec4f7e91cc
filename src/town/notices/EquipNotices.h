#pragma once

#include <map>
#include <set>
#include <vector>

#include "town/notices/NoticeOnceData.h"

namespace Orvanta {

class EquipData;
class NoticeRegistry;

// The red dots of equipment: what is better than the worn, what can be strengthened, what is new in the bag.
class EquipNotices {
public:
    // Forgets the new pieces that nobody should wear.
    static void updateProposals(NoticeRegistry& dots, std::vector<NoticeOnceData>& newEquip);
    void updateReinforce(NoticeRegistry& dots);

    // The bag's tab for it; -1 for an unknown piece.
    static int getBagPart(const EquipData& equip);
    void updateBagTabs(NoticeRegistry& dots, std::map<int, int>& newByPart);
    void updateBag(NoticeRegistry& dots) const;

private:
    std::set<int> m_reinforceIds;
    bool m_hasNewInBag = false;
};

}  // namespace Orvanta
