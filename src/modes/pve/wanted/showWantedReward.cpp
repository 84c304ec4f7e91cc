#include "modes/pve/wanted/showWantedReward.h"

#include "config/ConfigDataManager.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/NodeHelpers.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"

namespace Orvanta {

void showWantedReward(Node& place, const std::string& reward, const WantedRewardLook& look) {
    place.removeAllChildren();
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    const RewardDataInfo info = tables.getFormatRewardInfo(reward);
    if (info.ItemId.empty()) return;
    Sprite* icon = createIcon(tables.getItemDataByName(info.ItemId)->SrcName, look.iconSide);
    icon->setPosition(-look.distance, 0);
    place.addChild(icon);
    Label* count = createOutlinedLabel(std::to_string(info.RewardNum), look.fontSize);
    count->setColor({255, 255, 0});
    count->setAnchorPoint({0, 0.5f});
    count->setPosition(look.distance, 0);
    place.addChild(count);
}

}  // namespace Orvanta
