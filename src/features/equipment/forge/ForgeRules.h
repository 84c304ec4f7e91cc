#pragma once

#include <array>
#include <string>

#include "config/GameTypes.h"

namespace Orvanta {

// The keys of the types are those of their names and of their slots.
inline constexpr std::array WEAPON_TYPE_NAME{"type_Sword",  "type_Spear",  "type_Rod",
                                             "type_Dagger", "type_Gloves", "type_DoubleSwords"};
inline constexpr std::array ARMOR_TYPE_NAME{"type_Armor", "type_Helmet"};
inline constexpr std::array ACC_TYPE_NAME{"type_Necklace", "type_Ring"};

enum class ForgeItemType : int { Weapon = 0, Armor = 1, Accessory = 2 };
// What a selector of the forge stands for.
enum class ApperaceType : int { Clothes = 0, Weapon = 1, Helmet = 2, Jewelry = 3 };

// Empty for an unknown type.
std::string getForgeTypeName(ForgeEquipType type);
// A sword for an unknown key.
ForgeEquipType getForgeEquipType(const std::string& typeName);
// Empty for a job whose weapons the forge doesn't make.
std::string getWeaponTypeName(JobType job);

// Up to this sum a piece is sure to be plain.
inline constexpr int kPlainSum = 90;

// The percentages of the five grades, for the sum of the materials' rarities.
std::array<int, 5> getForgeChances(int raritySum);
// Copper, after the first forge. The smith takes a share off, the VIP level multiplies.
int getForgeCost(int raritySum, float costBuff, float vipFactor);

}  // namespace Orvanta
