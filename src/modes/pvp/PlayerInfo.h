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
};

// One player of a live match.
struct PlayerInfo {
    std::string characterId = "ASSA_1";
    int level = 0;
    std::vector<EquipInfo> equips;
    float spawnX = 0;
    std::string name;
};

}  // namespace Orvanta::Protocols
