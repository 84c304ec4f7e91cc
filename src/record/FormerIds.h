#pragma once

#include <algorithm>
#include <limits>
#include <map>
#include <string>
#include <utility>

#include "core/base/FindRecord.h"
#include "record/GameRecord.h"

namespace Orvanta {

// Whom the ids of the former record mean in the present one: the server may number in another way what the
// game has gained.
template <class Entity>
class FormerIdsOf {
public:
    using Owned = std::map<int, Entity> GameRecord::*;
    using Kinds = std::map<int, std::string>;

    explicit FormerIdsOf(Owned owned) : m_owned(owned) {
        for (const auto& [id, entity] : GameRecord::getInstance()->*owned)
            m_kinds.emplace(id, entity.m_infoId);
    }
    FormerIdsOf(Owned owned, Kinds kinds) : m_owned(owned), m_kinds(std::move(kinds)) {}

    const Kinds& kinds() const { return m_kinds; }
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
    // For what waits, also since an earlier run of the game: whom nobody knew has the server's id already.
    // Who is gone has an id that nobody has.
    int followWaiting(int id) const {
        if (!knew(id)) return id;
        const int present = follow(id);
        return present < 0 ? kGone : present;
    }
    static constexpr int kGone = std::numeric_limits<int>::max();

private:
    Owned m_owned;
    Kinds m_kinds;
};

// Made before another record comes.
struct FormerIds {
    FormerIdsOf<CharacterData> heroes{&GameRecord::m_characterDataMap};
    FormerIdsOf<EquipData> pieces{&GameRecord::m_equipDataMap};
    FormerIdsOf<AidEntData> aids{&GameRecord::m_aidEntDataMap};
    FormerIdsOf<PolicyEntData> followers{&GameRecord::m_policyEntDataMap};
};

}  // namespace Orvanta
