#include "record/NewIds.h"

#include <set>

#include "core/base/FindRecord.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

template <class Entity>
std::map<int, std::string> listKinds(const std::map<int, Entity>& owned) {
    std::map<int, std::string> kinds;
    for (const auto& [id, entity] : owned) kinds[id] = entity.m_infoId;
    return kinds;
}

}  // namespace

NewIds::NewIds() : m_guessed(GameRecord::getInstance()->m_guessedIds) {
    if (m_guessed.isEmpty()) return;
    m_heroes = listKinds(GameRecord::getInstance()->m_characterDataMap);
    m_pieces = listKinds(GameRecord::getInstance()->m_equipDataMap);
}

NewIds::Changes NewIds::ofHeroes() const {
    return find(m_heroes, listKinds(GameRecord::getInstance()->m_characterDataMap));
}

NewIds::Changes NewIds::ofPieces() const {
    return find(m_pieces, listKinds(GameRecord::getInstance()->m_equipDataMap));
}

// Two of a kind are alike as long as they are new.
NewIds::Changes NewIds::find(const Kinds& former, const Kinds& present) const {
    const auto isThere = [&](int id, const std::string& kind) {
        const std::string* found = findRecord(present, id);
        return found && *found == kind;
    };
    std::set<int> taken;
    for (const auto& [id, kind] : former)
        if (!m_guessed.contains(id) || isThere(id, kind)) taken.insert(id);
    Changes changes;
    for (const auto& [id, kind] : former) {
        if (taken.contains(id)) continue;
        changes[id] = -1;
        for (const auto& [presentId, presentKind] : present) {
            if (presentKind != kind || !taken.insert(presentId).second) continue;
            changes[id] = presentId;
            break;
        }
    }
    return changes;
}

}  // namespace Orvanta
