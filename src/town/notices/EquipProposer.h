#pragma once

#include <array>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "config/GameTypes.h"

namespace Orvanta {

class CharacterData;
class EquipData;
struct EquipBaseDataInfo;

// Finds the strongest outfit among the player's equipment. It points into the record: don't keep it.
class EquipProposer {
public:
    // By part; null for none.
    using Outfit = std::array<const EquipData*, 4>;

    EquipProposer();

    // The pieces to change. A character with an empty part is proposed just what it wears.
    Outfit propose(const CharacterData& character) const;
    // The same where only these pieces matter; much quicker when none of them has a chance.
    Outfit proposeAmong(const CharacterData& character, const std::set<int>& instanceIds) const;

private:
    struct Piece {
        const EquipData* equip;
        const EquipBaseDataInfo* info;
        int power;
    };
    // The strongest pieces, and the strongest of each set.
    struct Rivals {
        Outfit best;
        std::map<std::string_view, std::array<const Piece*, 4>> sets;

        bool includeAny(const std::set<int>& instanceIds) const;
    };

    Rivals findRivals(const CharacterData& character, const Outfit& worn) const;
    static Outfit choose(const CharacterData& character, const Outfit& worn, const Rivals& rivals);

    std::vector<Piece> m_pieces;
};

}  // namespace Orvanta
