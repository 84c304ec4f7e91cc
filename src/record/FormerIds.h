#pragma once

#include <algorithm>
#include <limits>
#include <map>
#include <string>
#include <utility>
#include <vector>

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
        if (hasStayed(id)) return id;
        std::vector<int> lost, found;
        for (const auto& [other, otherKind] : m_kinds)
            if (otherKind == *kind && !hasStayed(other)) lost.push_back(other);
        for (const auto& [present, entity] : GameRecord::getInstance()->*m_owned)
            if (entity.m_infoId == *kind && !hasStayed(present)) found.push_back(present);
        // Several of a kind keep their order. The first have gone when some have: nobody sells what is new
        // before a record has told its number.
        const auto gone = std::max<std::ptrdiff_t>(std::ssize(lost) - std::ssize(found), 0);
        const auto place = std::ranges::find(lost, id) - lost.begin() - gone;
        return place < 0 ? -1 : found[place];
    }
    // Nobody has gone or got another id.
    bool haveStayed() const {
        return std::ranges::all_of(m_kinds, [this](const auto& owned) { return hasStayed(owned.first); });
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
    bool hasStayed(int id) const {
        const std::string* former = findRecord(m_kinds, id);
        const Entity* present = findRecord(GameRecord::getInstance()->*m_owned, id);
        return former && present && present->m_infoId == *former;
    }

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
