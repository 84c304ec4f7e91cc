#pragma once

#include <string>
#include <vector>

namespace Orvanta::Protocols {

// A piece that a player of a live match wears, and what it adds.
struct EquipInfo {
    std::string equipId;
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;

    static void fields(auto& self, auto visit) {
        visit(self.equipId, self.atk, self.def, self.hp, self.skill);
    }
    bool operator==(const EquipInfo&) const = default;
};

// One player of a live match.
struct PlayerInfo {
    std::string characterId = "ASSA_1";
    int level = 0;
    std::vector<EquipInfo> equips;
    float spawnX = 0;
    std::string name;

    static void fields(auto& self, auto visit) {
        visit(self.characterId, self.level, self.equips, self.spawnX, self.name);
    }
    bool operator==(const PlayerInfo&) const = default;
};

}  // namespace Orvanta::Protocols
