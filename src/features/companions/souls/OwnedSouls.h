#pragma once

#include <map>
#include <vector>

#include "features/companions/souls/SoulTables.h"
#include "record/types/SoulData.h"

namespace Orvanta {

inline constexpr char kStarCoin[] = "StarCoin";

// What the player has of souls, lamps and fights, and what the tables allow with that.
class OwnedSouls : public SoulTables {
public:
    // Adds and updates; what the record doesn't name stays.
    void loadSoulRecord(const JsonValue& record, const char* key);
    void loadSoulRecord(const JsonValue& souls);
    bool needRefreshData() const { return m_souls.empty(); }

    // A soul that the player lacks is at level 0 and has no character.
    const SoulData& getSoulData(int soulId) const;
    // The rows of the levels that the soul has now.
    const SoulLevelCfg& getCurLevelCfg(int soulId) const;
    const SoulAdvanceLevelCfg& getCurAdvanceCfg(int soulId) const;
    // Those of the soul that the character carries; of several, the one with the lowest id.
    std::vector<SoulBuffCfg> getBuffDataByCharInstanceId(int charInstanceId) const;

    // The next step is an advance.
    bool isAdvanceLimitForUpgradeLevel(int soulId) const;
    bool isIngredientEnoughForUpgradeLevel(int soulId) const;
    bool isMoneyEnoughForUpgradeLevel(int soulId) const;
    bool canUpgradeLevel(int soulId) const;
    bool isIngredientEnoughForUpgradeAdvanceLevel(int soulId) const;
    bool isMoneyEnoughtForUpgradeAdvanceLevel(int soulId) const;
    bool canUpgradeAdvanceLevel(int soulId) const;
    bool isMaxLevelAndAdvance(int soulId) const;
    bool isCanEquipSoul(int soulId, int charInstanceId) const;
    bool canDecompose(int soulId, int count) const;

    const SoulLightData& getLightData() const { return m_summon; }
    int getStarCoin() const;
    bool isMoneyEnoughForLight() const;
    bool isStarCoinEnoughForLight() const;

    bool hasPillageData() const;
    const std::vector<SoulPillageTargetMiniData>& getPillageOpps(int soulId) {
        return m_pillage.targets[soulId];
    }
    int getPillageCount() const;
    bool isMaxPillageCount() const { return getPillageCount() >= getMaxFightCount(); }
    // Until the next fight comes back; 0 when none is missing.
    int getPillageColdSeconds() const;

protected:
    void forgetRecord();

    std::map<int, SoulData> m_souls;
    SoulLightData m_summon;
    SoulPillageData m_pillage;

private:
    std::int64_t getSecondsSinceFresh() const;
};

}  // namespace Orvanta
