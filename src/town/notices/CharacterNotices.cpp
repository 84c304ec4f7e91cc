/*
 * Decides the red dots for skills, advancement, levels, manuals, talents and policies from the
 * player's record. Most rules walk the characters or slots, switch a dot for each and then one for
 * the whole. updateSkills and noteAdvances also leave flags on the character; updateHeads and
 * updateListEntries read such flags, together with m_hasEquipNotice from EquipNotices, so they
 * have to run after the rules that write them.
 */
#include "town/notices/CharacterNotices.h"

#include <algorithm>
#include <cstdlib>

#include "config/ConfigDataManager.h"
#include "config/SkillInfoReader.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "features/characters/growth/CharAdvanceRarityMgr.h"
#include "features/characters/growth/TalentManager.h"
#include "features/equipment/dhamma/DhammaManager.h"
#include "features/policy/PolicyMgr.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "town/notices/HandbookNotices.h"
#include "town/notices/NoticeKeys.h"
#include "town/notices/NoticeRegistry.h"

namespace Orvanta {
namespace {

constexpr char kMainHero[] = "ASSA_1";
// The tutorial opens so many of the main hero's skills, one after the other.
constexpr int kTaughtSkills = 3;
constexpr long kCopperPerSkillLevel = 500;
constexpr int kExpItems = 5;
constexpr int kDhammas = 6;
constexpr int kDhammaSlots = 5;

// `position` counts through the skills of all characters.
bool isSkillOpen(const CharacterData& character, const std::string& skillId, int position) {
    // The main hero follows the tutorial instead of unlockLevel: position 2 needs an unlock index
    // of at least 2, while positions from 3 on are open.
    if (character.m_infoId == kMainHero)
        return position >= kTaughtSkills || GameRecord::getInstance()->getCurSkillUnlockIdx() >= position;
    const auto* skill = findSkill(skillId);
    return skill && GameRecord::getUserLevel() >= skill->unlockLevel;
}

// Only the first of the listed materials counts.
bool hasSkillMaterial(const std::string& skillId, int level) {
    const auto* advance = ConfigDataManager::getInstance()->getSkillAdvanceSingleData(skillId, level);
    // Without an advance record or a list of materials the level needs none, so nothing is
    // missing.
    if (!advance || advance->advanceMtIds.empty()) return true;
    // The list has the form id:count,id:count. From "a:3,b:5" this takes "a:3", reads 3 after the
    // colon and looks up "a"; without a colon the whole text is the id, and atoi reads from its
    // start.
    const std::string first = advance->advanceMtIds.substr(0, advance->advanceMtIds.find(','));
    const std::size_t colon = first.find(':');
    const int needed = std::atoi(first.c_str() + (colon == std::string::npos ? 0 : colon + 1));
    const int* owned =
        findRecord(GameRecord::getInstance()->firstAttr_ownMaterialMap, first.substr(0, colon));
    return (owned ? *owned : 0) >= needed;
}

bool canAffordSkill(const std::string& skillId, int level) {
    const GameRecord& record = *GameRecord::getInstance();
    // The price grows with the present level: level 4 costs 4 × 500 = 2000, and the copper must
    // exceed that.
    return clampedProduct(level, kCopperPerSkillLevel) < record.m_saveCopper &&
           level < GameRecord::getUserLevel() && record.getSC_CurSkillPoint() > 0 &&
           hasSkillMaterial(skillId, level);
}

double getExpInItems() {
    double total = 0;
    // The ids run from Consumables_exp1 to Consumables_exp5. Two items whose parameter is 150 add
    // 300, and the running total is cut to a whole number each time.
    for (int number = 1; number <= kExpItems; ++number) {
        const std::string id = "Consumables_exp" + std::to_string(number);
        if (const int* owned = findRecord(GameRecord::getInstance()->firstAttr_ownItemMap, id))
            total = std::trunc(total + *owned * static_cast<double>(getFormulaParam(id, 1)));
    }
    return total;
}

// A manual whose first slot is not in use has nothing to fill.
bool isDhammaFull(int kind) {
    const DhammaManager& dhammas = *DhammaManager::getInstance();
    for (int slot = 0; slot < kDhammaSlots; ++slot) {
        const DhammaSlotStatus status = dhammas.getSlotStatus(kind, slot);
        // Only later slots may be missing: NoSlot at 0 makes the manual count as not full, at 3 it
        // is passed over.
        const bool isUnused = status == DhammaSlotStatus::NoSlot && slot > 0;
        if (status != DhammaSlotStatus::Equipped && !isUnused) return false;
    }
    return true;
}

bool updateOpenDhamma(NoticeRegistry& dots, int kind, const std::string& key) {
    DhammaManager& dhammas = *DhammaManager::getInstance();
    int cost = 0;
    const bool canRise = dhammas.checkCanUpgradeLevel(kind, &cost, false, false);
    dots.switchNotice(key + "_u", canRise);
    bool canFill = false;
    // Goes through the slots without stopping at the first hit, because each one has a dot that
    // must be switched on or off.
    for (int slot = 0; slot < kDhammaSlots; ++slot) {
        const bool canEquip = dhammas.checkCanEquipSlot(kind, slot);
        dots.switchNotice(key + "_f_" + std::to_string(slot), canEquip);
        canFill |= canEquip;
    }
    // The "_f" dot and the slots' own dots exclude each other: once a slot can be filled, the
    // manual is not asked whether it is full.
    const bool isFull = !canFill && isDhammaFull(kind);
    dots.switchNotice(key + "_f", isFull);
    return canRise || canFill || isFull;
}

bool hasFreePolicySlot() {
    const CharacterData* leader = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    if (!leader) return false;
    const auto& board = PolicyMgr::getInstance()->getCharPolicyContentMap(leader->m_saveInstanceId);
    // Key 0 and negative values do not count as filled. With the entries 0:7, 1:3 and 2:-1 only
    // one counts, so two active slots leave one free.
    const auto filled =
        std::ranges::count_if(board, [](const auto& slot) { return slot.first != 0 && slot.second >= 0; });
    return filled < PolicyMgr::getInstance()->getActivedSlotCount();
}

}  // namespace

void character_notices::updateHeads(NoticeRegistry& dots, const HandbookNotices& handbook) {
    bool hasAny = false;
    for (const auto& [instanceId, character] : GameRecord::getInstance()->m_characterDataMap) {
        const std::string& id = character.m_infoId;
        const std::pair<const char*, bool> tabs[] = {{"cc_skill_tab:", character.m_hasSkillNotice},
                                                     {"cc_equip_tab:", character.m_hasEquipNotice},
                                                     {"cc_su_tab:", handbook.hasCharacterDot(id)},
                                                     {"cc_av_tab:", character.m_hasAdvanceNotice}};
        bool hasDot = false;
        for (const auto& [prefix, isOn] : tabs) {
            dots.switchNotice(prefix + id, isOn);
            hasDot |= isOn;
        }
        dots.switchNotice("cc_head_node:" + id, hasDot);
        hasAny |= hasDot;
    }
    dots.switchNotice(StringDefine::NOTICE_CHAR_UI, hasAny);
}

void character_notices::updateListEntries(NoticeRegistry& dots) {
    for (const auto& [instanceId, character] : GameRecord::getInstance()->m_characterDataMap) {
        const std::string key = NoticeKeys::getCharUICharKey(instanceId);
        dots.switchNotice(key, character.m_hasSkillNotice || character.m_hasEquipNotice);
        dots.switchNotice(key + "_s", character.m_hasSkillNotice);
    }
}

void character_notices::updateSkills(NoticeRegistry& dots) {
    bool hasAny = false;
    int position = 0;
    for (auto& [instanceId, character] : GameRecord::getInstance()->m_characterDataMap) {
        character.m_hasSkillNotice = false;
        for (const auto& [skillId, level] : character.m_saveSkillMap) {
            // position++ stands in the left operand, so it advances for each skill, whether open
            // or not; behind the && it would skip some and shift the positions that follow.
            const bool canRise =
                isSkillOpen(character, skillId, position++) && canAffordSkill(skillId, level);
            dots.switchNotice(NoticeKeys::getCharUICharSkillKey(instanceId, skillId), canRise);
            character.m_hasSkillNotice |= canRise;
        }
        dots.switchNotice(NoticeKeys::getCharUICharSkillBtnKey(instanceId), character.m_hasSkillNotice);
        hasAny |= character.m_hasSkillNotice;
    }
    dots.switchNotices({"notice_force_hint_skill", "notice_skill_ui"}, hasAny);
}

void character_notices::noteAdvances() {
    // Sets only the flag; the dot changes when updateHeads runs next.
    for (auto& [instanceId, character] : GameRecord::getInstance()->m_characterDataMap)
        character.m_hasAdvanceNotice = CharAdvanceRarityMgr::getInstance()->checkCanAdvance(character, false);
}

// At the team's level a character has to wait.
void character_notices::updateLevelUp(NoticeRegistry& dots) {
    // Each character is measured against the whole stock, so several dots can show although the
    // items suffice for just one.
    const double exp = getExpInItems();
    bool hasAny = false;
    for (const auto& [instanceId, character] : GameRecord::getInstance()->m_characterDataMap) {
        // A level that needs less than 1 exp gets no dot, however much the items hold.
        const bool canRise = CharacterData::getNeedExp(character.m_saveLevel) >= 1 &&
                             character.m_saveLevel < GameRecord::getUserLevel() &&
                             exp >= character.getNeedExpToLevelUp();
        dots.switchNotice("cc_lv_btn:" + character.m_infoId, canRise);
        hasAny |= canRise;
    }
    dots.switchNotice("notice_force_hint_char_level_up", hasAny);
}

void character_notices::updateDhammas(NoticeRegistry& dots) {
    bool hasAny = false;
    for (int kind = 0; kind < kDhammas; ++kind) {
        const std::string number = std::to_string(kind + 1);
        const bool isOpen =
            static_cast<float>(GameRecord::getUserLevel()) >= getFormulaParam("dhammaUnlock_" + number, 1);
        // A locked manual skips updateOpenDhamma, so its inner dots stay as they are and only its
        // own is switched off. Kind 0 uses dhammaUnlock_1 and dh_1.
        const bool hasDot = isOpen && updateOpenDhamma(dots, kind, "dh_" + number);
        dots.switchNotice("dh_" + number, hasDot);
        hasAny |= hasDot;
    }
    dots.switchNotices({"dh_ui", "notice_force_hint_dhamma"}, hasAny);
}

void character_notices::updateTalents(NoticeRegistry& dots) {
    const TalentManager& talents = *TalentManager::getInstance();
    dots.switchNotices({"talent_ui", "notice_force_hint_talent"},
                       talents.getTalentPoint() >= 1 && !talents.isMaxLevel());
}

void character_notices::updatePolicy(NoticeRegistry& dots) {
    dots.switchNotices({StringDefine::NOTICE_POLICY_UI, "notice_force_policy"}, hasFreePolicySlot());
}

}  // namespace Orvanta
