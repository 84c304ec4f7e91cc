#pragma once

namespace Orvanta {

// The town's functions that unlock one by one. The numbers stand in tables, records and uploads.
enum class FuncUIType : int {
    Talent = 0,
    Dhamma = 1,
    Achievement = 2,
    Forge = 3,
    Policy = 4,
    Gacha = 5,
    RandomShop = 6,
    Hero = 7,
    Tower = 8,
    TeamRaid = 9,
    SpecialRaid = 10,
    Guild = 11,
    ArenaPvp = 12,
    PubBoss = 13,
    Weapon = 14,
    Character = 15,
    Pet = 16,
    PveDuel = 17,
    Bag = 18,
    Rank = 19,
    StudyRoom = 20,
    EquipReinforce = 21,
    Wanted = 22,
    Artifact = 23,
    RoleHistory = 24,
    PveHub = 25,
    Travel = 26,
    Soul = 27,
    WorldMatch = 28,
    GoldMine = 29,
};

}  // namespace Orvanta
