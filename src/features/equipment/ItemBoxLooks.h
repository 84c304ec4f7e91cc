#pragma once

#include <functional>
#include <string>

#include "player/items/ItemBoxWithText.h"

namespace Orvanta {

class EquipData;

// What the windows of equipment do with their item boxes.

inline constexpr char kEmptyFrame[] = "UI/Common/UI_FrameBg6.png";
inline constexpr char kAddPicture[] = "UI/Common/Morepeple.png";

// Takes the box's touch callback; null leaves it none.
void onBoxClick(ItemBoxWithText& box, std::function<void()> action);

// Icon, frame and name.
void showItemLook(ItemBoxWithText& box, const ItemDataInfo& item);
// With its marks, as the bag shows it.
void showEquipInBox(ItemBoxWithText& box, const EquipData& equip);
// Without name and marks, in the plainest frame.
void clearBox(ItemBoxWithText& box);
// The piece without its name, or else this picture in grey.
void showSlot(ItemBoxWithText& box, const EquipData* equip, const std::string& emptyPicture);

}  // namespace Orvanta
