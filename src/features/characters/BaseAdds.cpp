#include "features/characters/BaseAdds.h"

#include <algorithm>

#include "config/ConfigDataManager.h"
#include "config/tables/PolicyTables.h"
#include "record/types/AidEntData.h"
#include "record/types/BattlePoint.h"
#include "record/types/PolicyEntData.h"

namespace Orvanta {

namespace {

constexpr char kPieceOfAid[] = "policy_Aid";

}  // namespace

std::array<int, 5> getAidBaseAdds(const AidEntData* aid, const AidEntInfo* info) {
    if (!info && aid) info = ConfigDataManager::getInstance()->getAidEntInfoById(aid->m_infoId);
    if (!info || info->stats.size() < 4) return {};
    const int atk = info->stats[0], def = info->stats[1], hp = info->stats[2], skill = info->stats[3];
    return {atk, def, hp, skill, calcBattlePoint(atk, def, hp, skill)};
}

BaseAdds getPolicyBaseAdds(const PolicyEntData* piece, const PolicyEntInfo* info) {
    if (!info && piece) info = ConfigDataManager::getInstance()->getPolicyEntInfoById(piece->m_infoId);
    if (!info || info->stats.size() < 4) return {};
    const float factors[] = {info->MMstart1, info->MMstart2, info->MMstart3, info->MMstart4, info->MMstart5};
    const int starLevel = piece ? piece->m_starLevel : info->BaseStarLevel;
    const float factor = factors[std::clamp(starLevel, 1, 5) - 1];
    BaseAdds adds{};
    for (int i = 0; i < 4; ++i) adds[i] = static_cast<int>(static_cast<float>(info->stats[i]) * factor);
    return adds;
}

bool isPurePolicyEnt(const PolicyEntInfo* info) {
    return info && info->RelateId.empty() && !info->Id.starts_with(kPieceOfAid);
}

bool isPurePolicyEnt(const PolicyEntData* piece) {
    return piece && piece->m_saveRelatedInstanceId < 0 && !piece->m_infoId.starts_with(kPieceOfAid);
}

}  // namespace Orvanta
