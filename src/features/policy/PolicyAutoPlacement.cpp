#include "features/policy/PolicyAutoPlacement.h"

#include "core/base/FindRecord.h"
#include "features/characters/BaseAdds.h"
#include "features/policy/PolicyMgr.h"
#include "record/GameRecord.h"
#include "record/types/PolicyEntData.h"

namespace Orvanta {

std::map<int, int> PolicyAutoPlacement::fill(std::map<int, int> content,
                                             const std::vector<PolicyLine>& lines) {
    PolicyAutoPlacement placement(std::move(content));
    for (const PolicyLine& line : lines)
        if (!placement.fillEnd(line.from, line.to)) placement.fillEnd(line.to, line.from);
    return placement.m_content;
}

PolicyAutoPlacement::PolicyAutoPlacement(std::map<int, int> content) : m_content(std::move(content)) {
    for (const auto& [id, piece] : GameRecord::getInstance()->m_policyEntDataMap)
        if (!PolicyMgr::getInstance()->curEditMutexWithOther(id) && isPurePolicyEnt(&piece))
            m_candidates.push_back(&piece);
    std::ranges::stable_sort(m_candidates, std::greater(), &PolicyEntData::getVisualBattlePoint);
}

std::optional<LogicColorType> PolicyAutoPlacement::detectCharColor(int slot, int instanceId, int side) {
    GameRecord& record = *GameRecord::getInstance();
    if (slot != 0) {
        const PolicyEntData* piece = record.getPolicyEntDataByInstanceId(instanceId);
        if (!piece) return {};
        return static_cast<LogicColorType>(piece->getColorByIndex(side));
    }
    const CharacterData* character = findRecord(record.m_characterDataMap, instanceId);
    if (!character) return {};
    const LogicColorType* color = findRecord(character->m_saveColorMap, side);
    return color ? *color : LogicColorType::None;
}

bool PolicyAutoPlacement::isPlaced(int pieceId) const {
    return std::ranges::any_of(
        m_content, [pieceId](const auto& entry) { return entry.first != 0 && entry.second == pieceId; });
}

bool PolicyAutoPlacement::fillEnd(const PolicyLine::End& near, const PolicyLine::End& far) {
    const int* nearId = findRecord(m_content, near.slot);
    const std::optional<LogicColorType> color = detectCharColor(near.slot, nearId ? *nearId : -1, near.side);
    if (!color || !PolicyMgr::getInstance()->checkSlotAndTryDirectActived(far.slot)) return false;
    if (far.slot == 0) return true;

    const PolicyEntData* strongestLeft = nullptr;
    for (const PolicyEntData* piece : m_candidates) {
        if (isPlaced(piece->m_saveInstanceId)) continue;
        if (color == LogicColorType::None || piece->getColorByIndex(far.side) == static_cast<int>(*color)) {
            m_content[far.slot] = piece->m_saveInstanceId;
            return true;
        }
        if (!strongestLeft && piece->m_saveInstanceId != m_content[0]) strongestLeft = piece;
    }
    if (strongestLeft) m_content.emplace(far.slot, strongestLeft->m_saveInstanceId);
    return true;
}

}  // namespace Orvanta
