#include "features/shop/gacha/GachaResults.h"

#include <cstdlib>

#include "app/platform/analytics/umengadapter.h"
#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "core/base/Logging.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"

namespace Orvanta {

namespace {

constexpr int kBonusOfGacha = 9;

// Into the list of its kind, as the record has it.
template <class Entities>
void fileEntity(GachaResults& results, std::vector<std::string>& list, const GachaItemInfo& item,
                bool isKnown, const Entities& owned) {
    const auto* entity = isKnown ? findRecord(owned, item.instanceId) : nullptr;
    entity ? list.push_back(entity->m_infoId) : results.unmatched.push_back(item.infoId);
}

void file(GachaResults& results, const GachaItemInfo& item) {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    const GameRecord& record = *GameRecord::getInstance();
    const std::string& kind = item.gachaType;
    const std::string& id = item.infoId;
    if (kind == "Role" || kind == "PlayRole")
        fileEntity(results, results.characters, item, tables.getCharacterEntInfoById(id),
                   record.m_characterDataMap);
    else if (kind == "PolicyEnt")
        fileEntity(results, results.policyEnts, item, tables.getPolicyEntInfoById(id),
                   record.m_policyEntDataMap);
    else if (kind == "AidEnt")
        fileEntity(results, results.aids, item, tables.getAidEntInfoById(id), record.m_aidEntDataMap);
    else if (kind == "Equip")
        fileEntity(results, results.equips, item, tables.getEquipDataInfoById(id), record.m_equipDataMap);
    else if (kind == "Policy")
        fileEntity(results, results.charts, item, tables.getPolicyInfoByName(id), record.m_policyDataMap);
    else if (kind == "Material")
        results.materials.push_back({id, item.num});
    else if (kind == "Consumables")
        results.items.push_back({id, item.num});
    else if (kind == "Fragment")
        results.fragments.push_back({id, item.num});
}

}  // namespace

void GachaResults::shuffle(std::vector<GachaItemInfo>& drawn, long seed) {
    // The state that srand48 makes of a seed.
    unsigned short state[] = {0x330e, static_cast<unsigned short>(seed),
                              static_cast<unsigned short>(seed >> 16)};
    for (std::size_t i = 0; i < drawn.size(); ++i) {
        const std::size_t other = static_cast<std::size_t>(nrand48(state)) % (i + 1);
        if (other != i) std::swap(drawn[i], drawn[other]);
    }
}

GachaResults GachaResults::_genCardDataByItemInfoVec(const std::vector<GachaItemInfo>& drawn) {
    LogDebug("_genCardDataByItemInfoVec", "start");
    GachaResults results;
    for (const GachaItemInfo& item : drawn) {
        umengadapter::bonus(item.infoId, item.num, 1.0, kBonusOfGacha);
        file(results, item);
    }
    return results;
}

std::vector<GachaCard> GachaResults::createCards(int times) const {
    std::vector<GachaCard> cards;
    const auto addEach = [&cards](const std::vector<std::string>& ids,
                                  GachaCard (*create)(const std::string&)) {
        for (const std::string& id : ids) cards.push_back(create(id));
    };
    addEach(equips, GachaCards::_genEquipCard);
    addEach(characters, GachaCards::_genCharCard);
    addEach(aids, GachaCards::_genAidCard);
    addEach(policyEnts, GachaCards::_genPolicyEntCard);
    if (times > 1) addEach(unmatched, GachaCards::_genDefaultCard);
    for (const auto& [id, count] : materials) cards.push_back(GachaCards::_genItemCard(id, count));
    for (const auto& [id, count] : items) cards.push_back(GachaCards::_genItemCard(id, count));
    for (const auto& [id, count] : fragments) cards.push_back(GachaCards::_genFragmentCard(id, count));
    addEach(charts, GachaCards::_genPolicyCard);
    if (times == 1) addEach(unmatched, GachaCards::_genDefaultCard);
    for (const int amount : goldAmounts) cards.push_back(GachaCards::_genCoinCard(CoinType::Gold, amount));
    for (const int amount : copperAmounts)
        cards.push_back(GachaCards::_genCoinCard(CoinType::Copper, amount));
    return cards;
}

}  // namespace Orvanta
