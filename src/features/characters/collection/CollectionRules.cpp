/*
 * Adds up the collection bonus of everything owned: characters, aids and formation entities. Each
 * is valued by its config id and star level, so two instances of the same id both count. Those
 * whose id the config does not know are left out.
 */
#include "features/characters/collection/CollectionRules.h"

#include "config/ConfigDataManager.h"
#include "features/characters/growth/CollectPropMgr.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyEntData.h"

namespace Orvanta {

BaseAdds sumCollectionBonuses() {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    const GameRecord& record = *GameRecord::getInstance();
    BaseAdds total{};
    const auto add = [&total](const std::string& infoId, int starLevel) {
        const CharPropsData one = CollectPropMgr::getInstance()->calcProps(infoId, starLevel);
        // This order of atk, def, hp, skill is the one by which the display picks its places.
        total = {total[0] + one.atk, total[1] + one.def, total[2] + one.hp, total[3] + one.skill};
    };
    for (const auto& [id, character] : record.m_characterDataMap)
        if (config.getCharacterEntInfoById(character.m_infoId))
            add(character.m_infoId, character.m_saveStarLevel);
    for (const auto& [id, aid] : record.m_aidEntDataMap)
        if (config.getAidEntInfoById(aid.m_infoId)) add(aid.m_infoId, aid.m_starLevel);
    for (const auto& [id, piece] : record.m_policyEntDataMap)
        if (config.getPolicyEntInfoById(piece.m_infoId)) add(piece.m_infoId, piece.m_starLevel);
    return total;
}

}  // namespace Orvanta
