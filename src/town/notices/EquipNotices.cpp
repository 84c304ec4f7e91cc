/*
 * Matches the player's equipment against the characters and switches the dots for better pieces,
 * strengthening and the bag. updateProposals asks an EquipProposer about each character and sets
 * m_hasEquipNotice, which the character dots read later. updateReinforce and updateBagTabs
 * remember their results in the object, the one to take its dots back next time, the other so that
 * updateBag can switch the entry again without a new count.
 */
#include "town/notices/EquipNotices.h"

#include <algorithm>

#include "config/ConfigDataManager.h"
#include "features/equipment/growth/EquipFuncMgr.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "town/notices/EquipProposer.h"
#include "town/notices/NoticeKeys.h"
#include "town/notices/NoticeRegistry.h"

namespace Orvanta {
namespace {

const EquipBaseDataInfo* findInfo(const EquipData& equip) {
    return ConfigDataManager::getInstance()->getEquipDataInfoById(equip.m_infoId);
}

// Answers whether a new piece is among them.
bool showProposal(NoticeRegistry& dots, int charInstanceId, const EquipProposer::Outfit& proposal,
                  std::vector<NoticeOnceData>& newEquip) {
    bool hasHit = false;
    for (const EquipData* equip : proposal) {
        const EquipBaseDataInfo* info = equip ? findInfo(*equip) : nullptr;
        for (NoticeOnceData& entry : newEquip) {
            // info is null whenever equip is, so this test keeps equip from being read for a part
            // that has no proposal.
            if (!info || entry.instanceId != equip->m_saveInstanceId) continue;
            ++entry.hitCount;
            dots.showNotice(NoticeKeys::getCharUIEqupKey(charInstanceId, equip));
            dots.showNotice(NoticeKeys::getCharUIPartBtnKey(charInstanceId, info->ApartName));
            hasHit = true;
        }
    }
    return hasHit;
}

bool canReinforce(const EquipData& equip) {
    // Strengthening stops at the player's level, and a cost of 0 or less counts as no further
    // step.
    if (equip.m_strengtheningLv >= GameRecord::getUserLevel()) return false;
    const float cost = EquipFuncMgr::getInstance()->getForceCfg(equip.m_strengtheningLv).cost;
    return cost > 0 && static_cast<float>(GameRecord::getInstance()->m_saveCopper) >= cost;
}

}  // namespace

void EquipNotices::updateProposals(NoticeRegistry& dots, std::vector<NoticeOnceData>& newEquip) {
    auto& characters = GameRecord::getInstance()->m_characterDataMap;
    // Old flags and part dots go before the early return, so that an empty list clears them too.
    for (auto& [instanceId, character] : characters) {
        character.m_hasEquipNotice = false;
        for (const char* part : EQUIP_SUB_TYPE_STR)
            dots.hidenNotice(NoticeKeys::getCharUIPartBtnKey(instanceId, part));
    }
    if (newEquip.empty()) return;

    for (NoticeOnceData& entry : newEquip) entry.hitCount = 0;
    // Built once for all characters, as its constructor walks through the whole equipment.
    const EquipProposer proposer;
    for (auto& [instanceId, character] : characters)
        character.m_hasEquipNotice = showProposal(dots, instanceId, proposer.propose(character), newEquip);
    std::erase_if(newEquip, [](const NoticeOnceData& entry) { return entry.hitCount == 0; });
}

void EquipNotices::updateReinforce(NoticeRegistry& dots) {
    // The exchange empties the set while the loop still has the old ids. A piece taken off since
    // then is not visited below, so its dot has to go here.
    for (const int id : std::exchange(m_reinforceIds, {}))
        dots.hidenNotice(StringDefine::NoticeNewEquipTab(id));
    GameRecord& record = *GameRecord::getInstance();
    for (const auto& [charInstanceId, character] : record.m_characterDataMap) {
        for (const auto& [part, id] : character.m_saveEquipInstanceIdMap) {
            const EquipData* equip = record.getEquipDataByInstanceId(id);
            if (!equip || !canReinforce(*equip)) continue;
            dots.showNotice(StringDefine::NoticeNewEquipTab(id));
            m_reinforceIds.insert(id);
        }
    }
    dots.switchNotices({StringDefine::NOTICE_NEW_REQUIP_ENTRY, StringDefine::NOTICE_NEW_REQUIP_REFORCE_TAB},
                       !m_reinforceIds.empty());
}

int EquipNotices::getBagPart(const EquipData& equip) {
    const EquipBaseDataInfo* info = findInfo(equip);
    if (!info) return -1;
    const auto part = std::ranges::find(EQUIP_SUB_TYPE_STR, info->ApartName);
    // A part name outside the table falls back to Body; only a piece without a record gives -1.
    return part == std::end(EQUIP_SUB_TYPE_STR) ? static_cast<int>(CharacterEquipType::Body)
                                                : static_cast<int>(part - std::begin(EQUIP_SUB_TYPE_STR));
}

void EquipNotices::updateBagTabs(NoticeRegistry& dots, std::map<int, int>& newByPart) {
    m_hasNewInBag = false;
    for (int part = 0; part < static_cast<int>(std::size(EQUIP_SUB_TYPE_STR)); ++part) {
        // Indexing adds a 0 for a part that has no entry, so the caller's map grows to hold each
        // part.
        const bool hasNew = newByPart[part] >= 1;
        dots.switchNotice(NoticeKeys::getBagEquipBtnKey(part), hasNew);
        m_hasNewInBag |= hasNew;
    }
    updateBag(dots);
}

void EquipNotices::updateBag(NoticeRegistry& dots) const {
    dots.switchNotice(StringDefine::NOTICE_BAG_UI, m_hasNewInBag);
}

}  // namespace Orvanta
