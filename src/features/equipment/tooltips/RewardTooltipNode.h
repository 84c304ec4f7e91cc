#pragma once

#include <functional>

namespace Orvanta {

class ItemBoxWithText;
enum class ItemBoxTouchEventType : int;
struct AidEntInfo;
struct CharacterEntInfo;
struct ItemDataInfo;
struct PolicyEntInfo;
struct RewardDataInfo;

// What icons call when they are pressed: it opens the tooltip that fits, which stays until the next tap.
class RewardTooltipNode {
public:
    static RewardTooltipNode* getInstance();

    // What a box with a tooltip does at each touch event. `open` runs when it is pressed.
    void followTouch(const ItemBoxWithText& box, ItemBoxTouchEventType event,
                     const std::function<void(RewardTooltipNode&)>& open);

    void showItemInfo(const ItemDataInfo* item, ItemBoxWithText* box);
    void showRewardInfo(const RewardDataInfo* reward, ItemBoxWithText* box);

    // For entities: one of these three, then `showTip`. Null changes nothing.
    void setAidInfo(const AidEntInfo* aid);
    void setPolicyEntInfo(const PolicyEntInfo* entity);
    void setCharEntInfo(const CharacterEntInfo* character);
    // At a point in the node's own space.
    void showTip(Node* node, const Vec2& point);
    // Where the box was last touched.
    void showTipAtFinger(ItemBoxWithText* box);

    // The box's touch has ended. The tooltip outlasts that, unless the finger was after the list behind.
    void hiddenTip(const ItemBoxWithText& box);
};

}  // namespace Orvanta
