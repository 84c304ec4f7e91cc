#pragma once

namespace Orvanta {

class ItemBoxWithText;
struct AidEntInfo;
struct CharacterEntInfo;
struct ItemDataInfo;
struct PolicyEntInfo;

// Tells about an item while its icon is held.
class RewardTooltipNode {
public:
    static RewardTooltipNode* getInstance();

    void showItemInfo(const ItemDataInfo* item, ItemBoxWithText* box);
    // One of the three setters, then `showTip` with a point of the node.
    void setAidInfo(const AidEntInfo* aid);
    void setPolicyEntInfo(const PolicyEntInfo* piece);
    void setCharEntInfo(const CharacterEntInfo* character);
    void showTip(Node* node, const Vec2& point);
    void hiddenTip();
};

}  // namespace Orvanta
