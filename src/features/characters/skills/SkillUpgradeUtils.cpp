#include "features/characters/skills/SkillUpgradeUtils.h"

#include <algorithm>

#include "config/ConfigDataManager.h"
#include "config/SkillInfoReader.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "features/characters/skills/SkillPoints.h"
#include "player/money/CurrencyReports.h"
#include "player/money/Payment.h"
#include "player/notices/GlobalObservableCenter.h"
#include "player/notices/RecordNotices.h"
#include "record/GameRecord.h"
#include "record/json/JsonCreator.h"
#include "server/pending/CacheWebserversData.h"

namespace Orvanta::SkillUpgradeUtils {

namespace {

using Verdict = SkillUpgradeVerdict;

constexpr int kCopperPerLevel = 500;
constexpr int kLastStoryRow = 2;

bool isAtAdvanceStep(const std::string& skillId, int level) {
    return ConfigDataManager::getInstance()->getSkillAdvanceSingleData(skillId, level) != nullptr;
}

// Null for another player's character.
CharacterData* inRecord(const CharacterData* character) {
    if (!character) return nullptr;
    return findRecord(GameRecord::getInstance()->m_characterDataMap, character->m_saveInstanceId);
}

int countRows(const CharacterData& character) {
    return std::min(kRowCount, static_cast<int>(character.m_saveSkillMap.size()));
}

// The first row counts even at an advance step.
int findLowestLevel(const CharacterData& character) {
    int lowest = character.m_saveSkillMap.front().second;
    for (int row = 1; row < countRows(character); ++row) {
        const auto& [skillId, level] = character.m_saveSkillMap[row];
        if (level < lowest && !isAtAdvanceStep(skillId, level)) lowest = level;
    }
    return lowest;
}

// False when no row rose.
bool raiseRowsTo(int target, const CharacterData& character, std::vector<int>& gains) {
    bool hasRisen = false;
    for (int row = 0; row < countRows(character); ++row) {
        const auto& [skillId, level] = character.m_saveSkillMap[row];
        while (level < target && autoUpgradeSkillImp(&character, skillId, row)) {
            ++gains[row];
            hasRisen = true;
        }
    }
    return hasRisen;
}

void addLevel(CharacterData& character, const std::string& skillId, int level) {
    character.setSaveSkillData(skillId, level + 1);
    SkillPoints::spendOne();
}

}  // namespace

int getSkillLevelUpCost(int level) {
    const float copper = static_cast<float>(clampedProduct(level, kCopperPerLevel));
    return Value(copper * getFormulaParam("skillCopperCost_a", 1) + getFormulaParam("skillCopperCost_b", 1))
        .asInt();
}

bool isSkillLocked(const CharacterData& character, const std::string& skillId, int row) {
    const GameRecord& record = *GameRecord::getInstance();
    if (character.m_infoId == kLeadCharacterId)
        return row <= kLastStoryRow && record.getCurSkillUnlockIdx() < row;
    const SkillCompositeInfo* skill = findSkill(skillId);
    return skill && record.m_teamLevel < skill->unlockLevel;
}

Verdict canAutoUpgradeSkillImp(const CharacterData* character, const std::string& skillId, int row) {
    if (!character) return Verdict::Blocked;
    const GameRecord& record = *GameRecord::getInstance();
    const int level = character->getSkillLevelById(skillId);
    if (record.m_teamLevel <= level) return Verdict::AtTeamLevel;
    if (isAtAdvanceStep(skillId, level)) return Verdict::AtAdvanceStep;
    if (record.getSC_CurSkillPoint() < 1) return Verdict::NoSkillPoint;
    if (isSkillLocked(*character, skillId, row)) return Verdict::Blocked;
    return checkCanPayCost(getSkillLevelUpCost(level), CoinType::Copper, false) ? Verdict::Possible
                                                                                : Verdict::NoCopper;
}

Verdict canAutoUpgradeSkillImp(const CharacterData* character) {
    if (!character) return Verdict::Blocked;
    std::vector<Verdict> verdicts;
    for (int row = 0; const auto& [skillId, level] : character->m_saveSkillMap)
        verdicts.push_back(canAutoUpgradeSkillImp(character, skillId, row++));
    for (const Verdict verdict : {Verdict::Possible, Verdict::NoCopper, Verdict::NoSkillPoint})
        if (std::ranges::find(verdicts, verdict) != verdicts.end()) return verdict;
    return Verdict::Blocked;
}

bool autoUpgradeSkillImp(const CharacterData* character, const std::string& skillId, int row) {
    CharacterData* owned = inRecord(character);
    if (canAutoUpgradeSkillImp(owned, skillId, row) != Verdict::Possible) return false;
    const int level = owned->getSkillLevelById(skillId);
    const int cost = getSkillLevelUpCost(level);
    pay(cost, CoinType::Copper);
    costCopper("Cost_SkillCoin", cost);
    addLevel(*owned, skillId, level);
    CacheWebserversData::getInstance()->insertOper(
        OPTYPE_SKILL_LEV_UP, JsonCreator::getSkillLevUpOperParmJson(owned->m_saveInstanceId, skillId), false);
    return true;
}

std::vector<int> autoUpgradeSkillImp(const CharacterData* character) {
    const CharacterData* owned = inRecord(character);
    if (!owned || owned->m_saveSkillMap.empty()) return {};
    std::vector<int> gains(kRowCount);
    const int lowest = findLowestLevel(*owned);
    const int first = clampedSum(lowest, 1);
    int target = first;
    while (raiseRowsTo(target, *owned, gains)) ++target;
    if (target == first) return {};
    GlobalObservableCenter::getInstance()->notifyRecordMoneyChanged();
    showVisibleBattlePointChangeEffect(true);
    return gains;
}

}  // namespace Orvanta::SkillUpgradeUtils
