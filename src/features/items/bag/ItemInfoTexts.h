#pragma once

namespace Orvanta {

class EquipData;
struct EquipBaseDataInfo;
struct FragmentDataInfo;

// The rich texts of an item's details.
namespace item_texts {

std::string wearer(EquipData& equip);
// Jobs, values and set, with line feeds between.
std::string equipValues(EquipData& equip, const EquipBaseDataInfo& kind);

// What kind of thing it completes.
std::string fragmentKind(const FragmentDataInfo& fragment);
std::string fragmentUse(const FragmentDataInfo& fragment);
// How many the player has, of how many.
std::string fragmentProgress(const FragmentDataInfo& fragment);
// Empty unless it completes a role.
std::string completedRole(const FragmentDataInfo& fragment);

}  // namespace item_texts

}  // namespace Orvanta
