#pragma once

#include <string>
#include <vector>

namespace engine {
class ListView;
}

namespace Orvanta {

class ItemBoxWithText;
struct ItemDataInfo;

void showTooltipWhileHeld(ItemBoxWithText* box, const ItemDataInfo* item);

// Icon, frame, name and count, with the tooltip while the box is held. False, and the box stays as it is, for
// what the tables don't know.
bool showItemInBox(ItemBoxWithText& box, const std::string& itemId, int count);
bool showRewardInBox(ItemBoxWithText& box, const std::string& reward, int times);
// A reward that is no item shows its own picture and title. False only for an unknown reference.
bool showAnyRewardInBox(ItemBoxWithText& box, const std::string& reward);

// A row of rewards. What is wider than the largest width scrolls.
struct RewardListLook {
    // 0 is the list's own, as its layout has it.
    float maxWidth = 0;
    float boxScale;
    // The room of a box, as a share of its full size.
    float cellScale;
    float gap;
    // While a box is held.
    bool hasTooltips;
    bool hasNames = true;
    // Of a box from the middle of its room.
    Vec2 offset{8, 8};
};

// One item box for each known reward, in the place of all that the list held.
void fillRewardList(ListView& list, const std::vector<std::string>& rewards, const RewardListLook& look);

// The same for items, without counts.
void fillItemList(ListView& list, const std::vector<std::string>& itemIds, const RewardListLook& look);
// The same for rewards with commas between; the list stands with its middle where its layout has put it.
void generateCommonRewardListView(ListView* list, const std::string& rewards, float maxWidth, float boxScale,
                                  float gap, bool hasTooltips);

}  // namespace Orvanta
