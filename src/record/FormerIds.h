#pragma once

#include <algorithm>
#include <map>
#include <string>

#include "core/base/FindRecord.h"
#include "record/GameRecord.h"

namespace Orvanta {

// Whom the ids of the former record mean in the present one: the server may number in another way what the
// game has gained.
template <class Entity>
class FormerIdsOf {
public:
    using Owned = std::map<int, Entity> GameRecord::*;

    explicit FormerIdsOf(Owned owned) : m_owned(owned) {
        for (const auto& [id, entity] : GameRecord::getInstance()->*owned)
            m_kinds.emplace(id, entity.m_infoId);
    }
    bool knew(int id) const { return m_kinds.contains(id); }
    // -1 for nobody, and for who is gone.
    int follow(int id) const {
        const std::string* kind = findRecord(m_kinds, id);
        if (!kind) return -1;
        const std::map<int, Entity>& owned = GameRecord::getInstance()->*m_owned;
        const auto hasStayed = [&](int other) {
            const std::string* former = findRecord(m_kinds, other);
            const Entity* present = findRecord(owned, other);
            return former && present && *former == *kind && present->m_infoId == *kind;
        };
        if (hasStayed(id)) return id;
        // Several of a kind keep their order.
        auto before = std::count_if(m_kinds.begin(), m_kinds.find(id), [&](const auto& other) {
            return other.second == *kind && !hasStayed(other.first);
        });
        for (const auto& [present, entity] : owned)
            if (entity.m_infoId == *kind && !hasStayed(present) && before-- == 0) return present;
        return -1;
    }
    template <class Ids>
    Ids followAll(Ids ids) const {
        for (int& id : ids) id = follow(id);
        return ids;
    }

private:
    Owned m_owned;
    std::map<int, std::string> m_kinds;
};

// Made before another record comes.
struct FormerIds {
    FormerIdsOf<CharacterData> heroes{&GameRecord::m_characterDataMap};
    FormerIdsOf<EquipData> pieces{&GameRecord::m_equipDataMap};
    FormerIdsOf<AidEntData> aids{&GameRecord::m_aidEntDataMap};
    FormerIdsOf<PolicyEntData> followers{&GameRecord::m_policyEntDataMap};
};

}  // namespace Orvanta
