#pragma once

#include <array>
#include <map>

namespace Orvanta {

class CharacterData;
class EquipData;

// Finds the strongest pieces among the player's equipment. It points into the record: don't keep it.
class EquipProposer {
public:
    // By part; null for none.
    using Outfit = std::array<const EquipData*, 4>;

    EquipProposer();

    // The pieces to change. A character with an empty part is proposed just what it wears.
    Outfit propose(const CharacterData& character) const;

private:
    // The strongest that nobody wears, by the job that they are made for.
    std::map<int, Outfit> m_free;
};

}  // namespace Orvanta
