#pragma once

#include "core/base/Singleton.h"
#include "record/json/Json.h"

namespace Orvanta {

enum class DhammaSlotStatus : int {
    Equipped = 0,
    CanEquip = 1,
    Unobtainable = 2,
    NoSlot = 3,
    CanSweep = 4,
    CanGet = 5
};

// The dhamma manuals, which strengthen every character.
class DhammaManager : public Singleton<DhammaManager> {
public:
    // Also from the replies that change the manuals.
    void loadRecord(JsonValue& record, JsonAllocator& allocator);
    bool checkCanUpgradeLevel(int kind, int* cost, bool isAnyKind, bool checksMoney) const;
    bool checkCanEquipSlot(int kind, int slot) const;
    DhammaSlotStatus getSlotStatus(int kind, int slot) const;

    // What all manuals add together, as the server says.
    int m_atk = 0;
    int m_def = 0;
    int m_hp = 0;
    int m_skill = 0;
};

}  // namespace Orvanta
