#pragma once

namespace Orvanta {

class ItemBoxWithText;
struct ItemDataInfo;

// Tells about an item while its icon is held.
class RewardTooltipNode {
public:
    static RewardTooltipNode* getInstance();

    void showItemInfo(const ItemDataInfo* item, ItemBoxWithText* box);
    void hiddenTip();
};

}  // namespace Orvanta
