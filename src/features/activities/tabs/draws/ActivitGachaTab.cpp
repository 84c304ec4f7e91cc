#include "features/activities/tabs/draws/ActivitGachaTab.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "features/activities/activities/ActivityMgr.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/window/ActivityWidgets.h"
#include "player/items/RewardNotices.h"
#include "player/money/DeedPrice.h"
#include "town/windows/HelpDetailLayer.h"

namespace Orvanta {

namespace {

constexpr int kDrawStep = -1;

ChildBinding floating(const std::string& name) {
    return [name](const ChildBinder& children) {
        using namespace actions;
        if (Node* node = children.g<Node*>(name))
            node->runAction(repeatForever(sequence({moveBy(0.7f, {0, 5}), moveBy(1.5f, {0, -5})})));
    };
}

}  // namespace

bool ActivitGachaTab::init(const ActivityInfo* activity) {
    const bool isBuilt = initWithLayout(
        activity, "UI/ActivityUI/ActivityGachaTabNode.csb",
        {
            bindChests(),
            bind("item-sprite", m_itemSprite),
            floating("item-sprite"),
            floating("gacha-bg-frame"),
            floating("gacha-bg-frame2"),
            labelledButton("gacha-btn", "Free", ButtonWithLabel::ColorType::red, [this] { onBtnClicked(); }),
            onTap("whatbtn",
                  [] { HelpDetailLayer::presentByFile("data/activity/activityGachaInfoExplain.txt"); }),
        });
    if (isBuilt) updateData(kNone);
    return isBuilt;
}

void ActivitGachaTab::updateData(int openedChest) {
    const ActivityBasicInfo& basic = m_activity->basic;
    redraw({basic.cost < 1 ? showRedButton("gacha-btn", "Free", true)
                           : showGoldPrice("gacha-btn", "lianbao", std::to_string(basic.cost)),
            showText("day-richlabel", localized("id_liaobao_%d_t", basic.progress))});
    updateBags(openedChest);
    if (m_lastDrawItem.empty()) return;
    redraw({showPicture(
        "item-sprite",
        avatar2AvatarSmall(ConfigDataManager::getInstance()->getItemDataByName(m_lastDrawItem)->SrcName))});
    m_itemSprite->setScale(0.9f);
}

std::string ActivitGachaTab::describeTarget(int target) const {
    return localized("day%d", target);
}

void ActivitGachaTab::onBtnClicked() {
    const int cost = m_activity->basic.cost;
    if (!m_isReady || !m_activity.find() || !hasGoldOrAlerts(cost)) return;
    m_isReady = false;
    ActivityMgr::getInstance()->claimActivity(
        m_activity.id(), kDrawStep, false,
        [price = DeedPrice(std::max(cost, 0), CoinType::Gold)] { price.take(); });
}

void ActivitGachaTab::onClaimed(int step, bool isOk, const std::string& text) {
    ChestTab::onClaimed(step, isOk, text);
    if (!isOk || step >= 0) return;
    ActivityRecord& record = *ActivityRecord::getInstance();
    m_lastDrawItem = record.fetchActivityGachaTempRewardId();
    awaitUnnamed({m_lastDrawItem + ":1"});
    playDrawEffect([this, item = m_lastDrawItem, count = std::max(record.m_tempRewardCount, 1)] {
        if (!item.empty()) OverlapHint::showGetItem("", item, count);
        updateData(kNone);
    });
}

void ActivitGachaTab::playDrawEffect(std::function<void()> tell) {
    if (!m_drawEffect) {
        m_drawEffect = loadArmature("UI/Common/UI_FrameEf/UI_FrameEf.csb", "UI_FrameEf");
        if (!m_drawEffect) return tell();
        m_drawEffect->setPosition(m_itemSprite->getPosition());
        addChild(m_drawEffect);
    }
    tellAfter(*m_drawEffect, "Lianbao", std::move(tell));
}

}  // namespace Orvanta
