#pragma once

namespace Orvanta {

class ItemBoxWithText;
struct ItemDataInfo;

enum class RareHighlight { off, on };

// Icon and frame; a fragment takes those of what it completes, and the sign of its kind. False for all else.
bool showGoodsInBox(ItemBoxWithText& box, const ItemDataInfo& item,
                    RareHighlight highlight = RareHighlight::off);

}  // namespace Orvanta
