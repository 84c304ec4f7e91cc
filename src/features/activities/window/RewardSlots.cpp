#include "features/activities/window/RewardSlots.h"

#include "config/ConfigDataManager.h"
#include "core/text/CheckedFormat.h"
#include "core/text/TextHelpers.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"

namespace Orvanta {

namespace {

bool fillBox(ItemBoxWithText& box, const std::string& reference, const RewardSlots& slots) {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    const RewardDataInfo reward = tables.getFormatRewardInfo(reference);
    const ItemDataInfo& item = *tables.getItemDataByName(reward.ItemId);
    if (!showItemInBox(box, reward.ItemId, reward.RewardNum)) {
        if (slots.unknown == RewardSlots::Unknown::nothing) return false;
        box.setIconWithFile(slots.unknown == RewardSlots::Unknown::rewardIcon ? reward.ItemIcon
                                                                              : item.SrcName);
        box.setInnerNum(reward.RewardNum);
    }
    box.setTouchEnabled(true);
    if (slots.hasSmallIcons) box.setIconWithFile(avatar2AvatarSmall(item.SrcName));
    if (!slots.hasNames) box.setItemName("");
    return true;
}

void placeInRow(const std::vector<Node*>& boxes, std::size_t used) {
    const float shift = getCenteringShift(boxes, used);
    for (Node* box : boxes) box->setPositionX(box->getPositionX() + shift);
}

void placeInGrid(const std::vector<Node*>& boxes, std::size_t used) {
    constexpr float kSingleScale = 1.3f;
    constexpr float kSingleLift = 15;
    const Vec2 middle = (boxes.front()->getPosition() + boxes.back()->getPosition()) / 2;
    if (used == 2)
        for (Node* box : boxes) box->setPositionY(middle.y);
    if (used != 1) return;
    auto& single = static_cast<ItemBoxWithText&>(*boxes.front());
    single.setPosition(middle.x, middle.y + kSingleLift);
    single.setScale(single.getScaleX() * kSingleScale);
    single.setBgWithFile("UI/Common/Hd_FrameBg.png");
}

}  // namespace

ChildBinding RewardSlots::show(std::vector<std::string> rewards) const {
    return [slots = *this, rewards = std::move(rewards)](const ChildBinder& children) {
        std::vector<Node*> boxes;
        for (int i = 0; i < slots.count; ++i) {
            auto* box = children.g<ItemBoxWithText*>(formatChecked(slots.format, {slots.first + i}));
            if (!box) return;
            box->setVisible(i < std::ssize(rewards) && fillBox(*box, rewards[i], slots));
            boxes.push_back(box);
        }
        if (slots.placing == Placing::row) placeInRow(boxes, rewards.size());
        if (slots.placing == Placing::grid) placeInGrid(boxes, rewards.size());
    };
}

float getCenteringShift(const std::vector<Node*>& row, std::size_t used) {
    if (used == 0 || used >= row.size()) return 0;
    return (row.back()->getPositionX() - row[used - 1]->getPositionX()) / 2;
}

}  // namespace Orvanta
