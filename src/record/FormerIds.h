#pragma once

#include <map>
#include <string>

#include "core/base/FindRecord.h"
#include "record/GameRecord.h"

namespace Orvanta {

// Whom the ids of the former record mean in the present one: the server may number in another way what the
// game has gained.
template <class Entity>
class FormerIds {
public:
    using Owned = std::map<int, Entity> GameRecord::*;

    explicit FormerIds(Owned owned) : m_owned(owned) {
        for (const auto& [id, entity] : GameRecord::getInstance()->*owned)
            m_kinds.emplace(id, entity.m_infoId);
    }
    bool knew(int id) const { return m_kinds.contains(id); }
    // -1 for nobody, and for who is gone.
    int follow(int id) const {
        const std::string* kind = findRecord(m_kinds, id);
        const std::map<int, Entity>& owned = GameRecord::getInstance()->*m_owned;
        if (!kind) return -1;
        if (const Entity* same = findRecord(owned, id); same && same->m_infoId == *kind) return id;
        for (const auto& [present, entity] : owned) {
            // Another one of its kind keeps what it has been.
            const std::string* former = findRecord(m_kinds, present);
            if (entity.m_infoId == *kind && !(former && *former == *kind)) return present;
        }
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

}  // namespace Orvanta
