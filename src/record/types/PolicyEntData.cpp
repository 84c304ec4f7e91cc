#include "record/types/PolicyEntData.h"

#include "config/ConfigDataManager.h"
#include "config/tables/PolicyTables.h"
#include "features/characters/BaseAdds.h"
#include "record/GameRecord.h"
#include "record/types/RecordStream.h"

namespace Orvanta {

namespace {

auto streamed(auto& piece) {
    return std::tie(piece.m_infoId, piece.m_saveInstanceId, piece.m_saveRelatedInstanceId, piece.m_saveLevel,
                    piece.m_saveColorMap);
}

}  // namespace

void PolicyEntData::loadFromeRecord(IStreamIO& stream, int, int) {
    loadFields(stream, streamed(*this));
}

void PolicyEntData::saveToRecord(IStreamIO& stream) {
    saveFields(stream, streamed(*this));
}

int PolicyEntData::getVisualBattlePoint() const {
    const PolicyEntInfo* info = GameRecord::getInstance()->getPolicyEntInfoByInstanceId(m_saveInstanceId);
    if (!info) return 0;
    const auto [atk, def, hp, skill] = getPolicyBaseAdds(this, info);
    return Value(static_cast<float>(skill + (def + (hp * 0.5 + 4.0 * atk)))).asInt();
}

int PolicyEntData::getColorByIndex(int index) const {
    if (m_saveRelatedInstanceId == -1) {
        const PolicyEntInfo* info = ConfigDataManager::getInstance()->getPolicyEntInfoById(m_infoId);
        const bool isKnown = info && index >= 0 && index < static_cast<int>(info->colors.size());
        return isKnown ? info->colors[index] : 0;
    }
    const auto& characters = GameRecord::getInstance()->m_characterDataMap;
    const auto character = characters.find(m_saveRelatedInstanceId);
    if (character == characters.end()) return 0;
    const auto color = character->second.m_saveColorMap.find(index);
    return color == character->second.m_saveColorMap.end() ? 0 : static_cast<int>(color->second);
}

}  // namespace Orvanta
