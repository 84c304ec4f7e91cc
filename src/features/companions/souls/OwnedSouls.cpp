/*
 * Keeps the player's souls, summon and pillage state as read from a JSON record, and answers what
 * the player can do with them now. loadSoulRecord fills the three, and the questions join them
 * with the config tables, the owned materials and coins, and the clock. Answers are worked out
 * afresh on each call, so none has to be renewed after a load. An upgrade check reads the row of
 * the current level, which carries the cost of the next step.
 */
#include "features/companions/souls/OwnedSouls.h"

#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "features/equipment/EquipLookups.h"
#include "player/money/Payment.h"
#include "record/GameRecord.h"
#include "record/json/parsers/Reply.h"
#include "server/NetWorkTime.h"

namespace Orvanta {

namespace {

// A row that does not exist never passes, so a step beyond the table is not taken as free.
bool hasMaterialsFor(const SoulStepCfg& step) {
    return step.exists() && isIngredientEnough(step.items);
}

bool hasCopperFor(const SoulStepCfg& step) {
    return step.exists() && getOwnedCoins(CoinType::Copper) >= step.cost;
}

}  // namespace

void OwnedSouls::loadSoulRecord(const JsonValue& record, const char* key) {
    // When the record lacks the key, the state stays as it was.
    if (const ReplyObject souls = ReplyObject(record).object(key)) loadSoulRecord(souls.json());
}

void OwnedSouls::loadSoulRecord(const JsonValue& souls) {
    ReplyObject(souls).read("soul_info", m_souls).read("summon", m_summon).read("pillage", m_pillage);
}

const SoulData& OwnedSouls::getSoulData(int soulId) const {
    // The static default keeps the returned reference valid for a soul the player lacks.
    static const SoulData unowned;
    const SoulData* soul = findRecord(m_souls, soulId);
    return soul ? *soul : unowned;
}

const SoulLevelCfg& OwnedSouls::getCurLevelCfg(int soulId) const {
    return getSoulLevelCfg(soulId, getSoulData(soulId).level);
}

const SoulAdvanceLevelCfg& OwnedSouls::getCurAdvanceCfg(int soulId) const {
    return getSoulAdvanceLevelCfg(soulId, getSoulData(soulId).advanceLevel);
}

std::vector<SoulBuffCfg> OwnedSouls::getBuffDataByCharInstanceId(int charInstanceId) const {
    // The first soul worn by that character decides; the effects of others are not added.
    for (const auto& [soulId, soul] : m_souls)
        if (soul.charInstanceId == charInstanceId) return getEffectData(soulId, soul.advanceLevel);
    return {};
}

bool OwnedSouls::isAdvanceLimitForUpgradeLevel(int soulId) const {
    const SoulData& soul = getSoulData(soulId);
    const SoulLevelCfg& row = getCurLevelCfg(soulId);
    // True means blocked. With a levelLimit of 20, a soul at level 20 must advance first; with a
    // rarityLimit of 3, so must one at advance level 2.
    return !row.exists() || soul.advanceLevel < row.rarityLimit ||
           soul.level >= getCurAdvanceCfg(soulId).levelLimit;
}

bool OwnedSouls::isIngredientEnoughForUpgradeLevel(int soulId) const {
    return hasMaterialsFor(getCurLevelCfg(soulId));
}

bool OwnedSouls::isMoneyEnoughForUpgradeLevel(int soulId) const {
    return hasCopperFor(getCurLevelCfg(soulId));
}

bool OwnedSouls::canUpgradeLevel(int soulId) const {
    return !isAdvanceLimitForUpgradeLevel(soulId) && isIngredientEnoughForUpgradeLevel(soulId) &&
           isMoneyEnoughForUpgradeLevel(soulId);
}

bool OwnedSouls::isIngredientEnoughForUpgradeAdvanceLevel(int soulId) const {
    return hasMaterialsFor(getCurAdvanceCfg(soulId));
}

bool OwnedSouls::isMoneyEnoughtForUpgradeAdvanceLevel(int soulId) const {
    return hasCopperFor(getCurAdvanceCfg(soulId));
}

bool OwnedSouls::canUpgradeAdvanceLevel(int soulId) const {
    return isMoneyEnoughtForUpgradeAdvanceLevel(soulId) && isIngredientEnoughForUpgradeAdvanceLevel(soulId);
}

bool OwnedSouls::isMaxLevelAndAdvance(int soulId) const {
    const SoulData& soul = getSoulData(soulId);
    // clampedSum keeps the largest int from wrapping. Both next rows must be missing, so a soul at
    // its top level that can still advance gives false.
    return !getSoulLevelCfg(soulId, clampedSum(soul.level, 1)).exists() &&
           !getSoulAdvanceLevelCfg(soulId, clampedSum(soul.advanceLevel, 1)).exists();
}

bool OwnedSouls::isCanEquipSoul(int soulId, int charInstanceId) const {
    const CharacterData* character =
        findRecord(GameRecord::getInstance()->m_characterDataMap, charInstanceId);
    const CharacterEntInfo* info =
        character ? ConfigDataManager::getInstance()->getCharacterEntInfoById(character->m_infoId) : nullptr;
    const SoulCfg& cfg = getSoulCfg(soulId);
    return info && cfg.soul >= 0 && cfg.jobs.contains(info->CharacterType);
}

bool OwnedSouls::canDecompose(int soulId, int count) const {
    const std::string material = getDecomposeId(soulId);
    return !material.empty() && isIngredientEnough(Ingredient{material, count});
}

int OwnedSouls::getStarCoin() const {
    return countOwnedMaterial(kStarCoin);
}

bool OwnedSouls::isMoneyEnoughForLight() const {
    const SoulLightCfg row = getLightCfg(m_summon.lights);
    return row.exists() && getOwnedCoins(CoinType::Gold) >= row.cost2;
}

bool OwnedSouls::isStarCoinEnoughForLight() const {
    const SoulLightCfg row = getLightCfg(m_summon.lights);
    return row.exists() && getStarCoin() >= row.cost1;
}

bool OwnedSouls::hasPillageData() const {
    // Looks only at the first entry of the targets.
    return !m_pillage.targets.empty() && !m_pillage.targets.begin()->second.empty();
}

int OwnedSouls::getPillageCount() const {
    // With 600 seconds per restore and 1500 elapsed, 2 fights are added to the stored ones, up to
    // the maximum.
    const std::int64_t restored = getSecondsSinceFresh() / getFightCountPerRestoreTime();
    return std::min(clampToInt(m_pillage.times + restored), getMaxFightCount());
}

int OwnedSouls::getPillageColdSeconds() const {
    const int restore = getFightCountPerRestoreTime();
    // In the same case 1500 % 600 is 300, so 300 seconds remain; right at a multiple the wait is
    // the full 600.
    return isMaxPillageCount() ? 0 : clampToInt(restore - getSecondsSinceFresh() % restore);
}

void OwnedSouls::forgetRecord() {
    m_souls.clear();
    m_summon = {};
    m_pillage = {};
}

std::int64_t OwnedSouls::getSecondsSinceFresh() const {
    return static_cast<std::int64_t>(NetWorkTime::getTime()) - m_pillage.freshTime;
}

}  // namespace Orvanta
