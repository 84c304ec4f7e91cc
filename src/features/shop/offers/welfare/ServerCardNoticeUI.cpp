#include "features/shop/offers/welfare/ServerCardNoticeUI.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/tabs/gifts/MonthCardLayerV3.h"
#include "features/shop/shops/openChargeShop.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "record/GameRecord.h"
#include "record/types/ServerCardData.h"
#include "record/types/StoreProductData.h"

namespace Orvanta {

namespace {

constexpr int kBoxes = 6;
constexpr int kClaimed = 2;

const ActivityInfo* findMonthCard() {
    return ActivityRecord::getInstance()->getActivityByType(ActivityType::MonthCard);
}

// Null also when it lacks one of its two steps.
const ActivityInfo* findForeverCard() {
    const ActivityInfo* activity =
        ActivityRecord::getInstance()->getActivityByType(ActivityType::ForeverCard);
    return activity && activity->extras.size() >= 2 ? activity : nullptr;
}

bool showReward(ItemBoxWithText& box, const std::string& reference) {
    const RewardDataInfo reward = ConfigDataManager::getInstance()->getFormatRewardInfo(reference);
    if (!showItemInBox(box, reward.ItemId, reward.RewardNum)) return false;
    box.setIconWithFile(avatar2AvatarSmall(reward.ItemIcon));
    return true;
}

}  // namespace

bool ServerCardNoticeUI::init() {
    ButtonWithLabel* chargeBtn = nullptr;
    const bool isBuilt =
        initWithLayout("UI/ActivityUI/ServerCardLayer.csb", {
                                                                bind("charge-btn", chargeBtn),
                                                                onTap("closeBtn", [this] { closeIfOnTop(); }),
                                                                onTap("charge-btn",
                                                                      [this] {
                                                                          if (isOnTop()) openChargeShop();
                                                                      }),
                                                            });
    if (!isBuilt) return false;
    chargeBtn->setBtnLabelString(localized("Charge"));
    chargeBtn->setColorType(ButtonWithLabel::ColorType::gold);
    return true;
}

bool ServerCardNoticeUI::isNeedShowMonthCardEntry() {
    const ActivityInfo* activity = findMonthCard();
    return activity && activity->isActived();
}

bool ServerCardNoticeUI::isNeedShowFoverCardEntry() {
    const ActivityInfo* activity = findForeverCard();
    return activity && activity->isActived() && activity->extras[0].status != kClaimed &&
           !GameRecord::getInstance()->getServerCardDataByIdOrType(activity->extras[1].strTarget,
                                                                   StoreProductData::kTimedCard);
}

void ServerCardNoticeUI::showMonthCardNotice() {
    if (findMonthCard()) showWindow(MonthCardLayerV3::create());
}

void ServerCardNoticeUI::showFoverCardNotice() {
    ServerCardNoticeUI* notice = create();
    if (const ActivityInfo* activity = findForeverCard(); notice && activity) {
        std::vector<std::string> rewards = activity->extras[0].rewardIds;
        std::ranges::copy(activity->extras[1].rewardIds, std::back_inserter(rewards));
        notice->setRewards(rewards, false);
    }
    showWindow(notice);
}

void ServerCardNoticeUI::setRewards(const std::vector<std::string>& rewards, bool isMonthCard) {
    const ChildBinder children(m_rootNode);
    children.g<Node*>("switch-node/m-node")->setVisible(isMonthCard);
    children.g<Node*>("switch-node/z-node")->setVisible(!isMonthCard);
    for (int i = 0; i < kBoxes; ++i) {
        ItemBoxWithText& box = *children.g<ItemBoxWithText*>("r" + std::to_string(i + 1));
        const std::string* reward = findRecordAt(rewards, i);
        box.setVisible(reward && showReward(box, *reward));
    }
}

}  // namespace Orvanta
