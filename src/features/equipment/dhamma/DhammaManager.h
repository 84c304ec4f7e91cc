#pragma once

#include <array>
#include <map>
#include <string>

#include "core/base/Singleton.h"
#include "record/json/Json.h"

namespace Orvanta {

inline constexpr int kDhammaKindCount = 6;
inline constexpr int kDhammaSlotCount = 5;

enum class DhammaSlotStatus : int {
    Equipped = 0,
    CanEquip = 1,
    Unobtainable = 2,
    NoSlot = 3,
    CanSweep = 4,
    CanGet = 5,
    CanCombine = 6,
};

// One manual. All its numbers are the server's.
struct Dhamma {
    int curLevel = 0;
    int curForge = 0;
    // Above 0 where the material is in place.
    std::array<int, kDhammaSlotCount> curSlotEquipped{};
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;
    int rarity = 0;
    // The materials of this stage; an empty id ends them, and there are none at the top stage.
    std::array<std::string, kDhammaSlotCount> curSlots;
    // Below 1 at the top level.
    int lvlCost = 0;
    int forgeCost = 500;
};

struct DhammaMaterialPropConfig {
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;
};

// The six manuals, which strengthen every character, and what can be done with them now.
class DhammaManager : public Singleton<DhammaManager> {
public:
    // Also from the replies that change the manuals. What the record doesn't name stays.
    void loadRecord(JsonValue& record, JsonAllocator& allocator);
    void saveRecord(JsonValue& record, JsonAllocator& allocator) const;
    void loadConfig(JsonValue& config, JsonAllocator& allocator);

    static int getUnlockLevel(int kind);
    // With `isAnyKind` the first manual that can rise and be paid answers.
    bool checkCanUpgradeLevel(int kind, int* cost, bool isAnyKind, bool checksMoney) const;
    bool isMaxLevel(int kind) const;
    bool isLockByTeamLevel(int kind) const;
    bool isNotOfEnoughMoney(int kind, bool isAnyKind) const;

    bool isMaxForge(int kind) const { return m_kinds[kind].curSlots.front().empty(); }
    bool checkCanForge(int kind, bool* isMaterialMissing) const;
    bool isNotOfEnoughMoneyToForge(int kind) const;

    // Empty for a slot that is not in use.
    std::string getSlotMaterialId(int kind, int slot) const;
    DhammaSlotStatus getSlotStatus(int kind, int slot) const;
    bool checkCanEquipSlot(int kind, int slot) const;
    bool equipSlot(int kind, int slot);
    // The server has accepted this material; its reply may have marked the slot already.
    void takeSlotMaterial(int kind, int slot, const std::string& materialId);

    bool canCombineMaterial(const std::string& materialId) const;
    bool combineMaterial(const std::string& materialId);
    // Rich text; empty for what the table doesn't have.
    std::string getMaterialPropDesc(const std::string& materialId) const;

    std::array<Dhamma, kDhammaKindCount> m_kinds;
    // What all manuals add together.
    int m_atk = 0;
    int m_def = 0;
    int m_hp = 0;
    int m_skill = 0;

private:
    std::map<std::string, DhammaMaterialPropConfig> m_materialProps;
};

}  // namespace Orvanta
