#pragma once

namespace Orvanta {

// What an item is. Data and server may send other numbers: they are kept as they are.
enum class ItemType : int {
    Currency = 1,
    Consumables = 2,
    Material = 3,
    Equip = 4,
    Fragment = 5,
    PlayRole = 6,
    PolicyRole = 7,
    AidRole = 8,
    BuffItem = 9,
    Policy = 10,
    Energy = 12,
    PetGem = 13,
    PetExp = 14,
    Extra = 15,
    TreasureBox = 18,
    // A tab of the bag: consumables, pet gems, extra items and treasure boxes.
    Mixed = 19,
    All = 20,
};

enum class JobType : int {
    Sword = 0,
    Assa = 1,
    Master = 2,
    Fist = 3,
    Hercule = 4,
    GSword = 5,
    Archer = 6,
    Gunv = 7,
    Dancer = 8,
    Scholar = 9,
};

// Where a piece of equipment is worn.
enum class CharacterEquipType : int { Hat = 0, Body = 1, Weapon = 2, Acc = 3 };
// The words for these in the data.
inline constexpr const char* EQUIP_SUB_TYPE_STR[] = {"Hat", "Body", "Weapon", "Acc"};

// What the forge makes.
enum class ForgeEquipType : int {
    Sword = 0,
    Spear = 1,
    Rod = 2,
    Dagger = 3,
    Gloves = 4,
    DoubleSwords = 5,
    Armor = 6,
    Helmet = 7,
    Necklace = 8,
    Ring = 9,
};

// What a character adds to the forge.
enum class ForgeAttachType : int { Quality = 0, ReduceCost = 1 };

}  // namespace Orvanta
