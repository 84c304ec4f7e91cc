#include "features/activities/window/RewardUI.h"

#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/files/ResourceFiles.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/showChild.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/ui/Button.h"
#include "features/activities/activities/ActivityMgr.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/RewardSlots.h"
#include "player/items/RewardNotices.h"
#include "player/money/CurrencyReports.h"

namespace Orvanta {

namespace {

constexpr RewardSlots kSlots{
    .format = "itemAllNode/ItemNode_%d", .first = 1, .unknown = RewardSlots::Unknown::rewardIcon};
constexpr float kConditionWidth = 250;
constexpr BonusSource kFromActivity = 3;

}  // namespace

bool RewardUI::init() {
    m_layout = Widget::init() ? layout_loader::load("UI/ActivityUI/activityRewardNode.csb") : nullptr;
    if (!m_layout) return false;
    addChild(m_layout);
    Node* background = nullptr;
    Node* conditionPlace = nullptr;
    bindChildren(m_layout, {bind("titleBg_1", background), bind("conditionNameNode", conditionPlace),
                            bind("getBtn", m_getButton), onTap("getBtn", [this] { getReward(); })});
    setContentSize(background->getBoundingBox().size);
    m_conditionLabel = TTFLabelHelper::createRichLabel("", 20, 460);
    m_conditionLabel->setDefaultFontColor({255, 255, 255});
    m_conditionLabel->setDefaultOutLineSize(3);
    m_conditionLabel->setAnchorPoint({0, 0.5f});
    conditionPlace->addChild(m_conditionLabel);
    setVisible(false);
    return true;
}

void RewardUI::setActivity(const ActivityRef& activity, int step) {
    m_activity = activity;
    m_step = step;
    setVisible(activity.hasStep(step));
    if (!isVisible()) return;
    bindChildren(m_layout, {kSlots.show(activity.step(step).rewardIds)});
    TTFLabelHelper::setShrinkString(m_conditionLabel, localized(activity.step(step).desc), kConditionWidth);
    refreshButton();
}

void RewardUI::refreshButton() {
    const ActivityExtraInfo& step = m_activity.step(m_step);
    _changeBtnBg(step.isCanbeClimed() ? "UI/Common/Lingqu.png"
                 : step.isOpen()      ? "UI/Common/Weilingqu.png"
                                      : "UI/Common/Yilingqu.png");
    m_getButton->setTouchEnabled(step.isCanbeClimed());
    showChild(*m_layout, "readyPlate", step.isCanbeClimed());
}

void RewardUI::_changeBtnBg(const std::string& picture) {
    m_getButton->loadTextures(picture, picture, "");
}

void RewardUI::getReward() {
    if (!m_activity.step(m_step).isCanbeClimed()) return;
    ActivityMgr::getInstance()->claimActivity(m_activity.id(), m_step, false,
                                              [row = RefPtr(this), activity = m_activity, step = m_step] {
                                                  if (activity.hasStep(step)) row->onClaimed(activity, step);
                                              });
}

// The row may show another activity by now.
void RewardUI::onClaimed(const ActivityRef& activity, int step) {
    int& claimed = activity.find()->basic.curStep;
    claimed = clampedSum(claimed, 1);
    const std::vector<std::string> rewards = activity.step(step).rewardIds;
    isOfflineVer() ? grantRewards(rewards) : showRewards(rewards);
    for (const std::string& reward : rewards) analyseRewardBonus(reward, kFromActivity, "Get_ActivityCoin");
    refreshButton();
}

}  // namespace Orvanta
