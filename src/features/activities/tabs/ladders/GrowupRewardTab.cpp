/*
 * Shows the fund that is bought in the charge shop and pays out by level. GameRecord's growth
 * money decides whether the buy button or the claim buttons of the rows are visible. Rows are
 * ranked by status when the list is filled, and after a successful claim they are refreshed
 * through refreshItem.
 */
#include "features/activities/tabs/ladders/GrowupRewardTab.h"

#include "config/LocaleManager.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/ui/ListView.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/RewardSlots.h"
#include "features/shop/shops/openChargeShop.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

constexpr RewardSlots kSlots{.format = "r%d-ib", .first = 1, .placing = RewardSlots::Placing::grid};

// Any amount other than zero counts as bought.
bool isFundBought() {
    return GameRecord::getInstance()->getGrowthMoney() != 0;
}

// A negative distance moves the node down, and a missing node is skipped.
void moveUp(Node* node, float distance) {
    if (node) node->setPositionY(node->getPositionY() + distance);
}

// Without the button below it a single reward has more room.
void placeSingleReward(const ChildBinder& row) {
    // Both moves start from the present position, so this may run only once for a row. It is
    // therefore part of createRow and not of refreshItem.
    moveUp(row.g<Node*>("get-btn"), 20);
    if (!isFundBought()) moveUp(row.g<Node*>("r1-ib"), -40);
}

}  // namespace

bool GrowupRewardTab::init(const ActivityInfo* activity) {
    ListView* list = nullptr;
    const bool isBuilt = initWithLayout(
        activity, "UI/ActivityUI/GrowupTabNode.csb",
        {
            bind("content-listview", list),
            labelledButton("buy-bwl", "Buy", ButtonWithLabel::ColorType::red, [this] { onBtnClicked(); }),
            showIf("buy-bwl", !isFundBought()),
            showNumber("level-label", GameRecord::getUserLevel()),
        });
    if (!isBuilt) return false;
    // Captures only this, because the list keeps it for later. rankOf below refers to a local of
    // init and must not outlive it.
    const auto isClaimed = [this](int step) { return m_activity.step(step).isClaimed(); };
    // Claimable steps get rank 0, unreached ones 1 and claimed ones 2. If step 0 is claimed, step
    // 1 claimable and step 2 unreached, the ranks are 2, 0 and 1.
    const auto rankOf = [&](int step) {
        return m_activity.step(step).isCanbeClimed() ? 0 : isClaimed(step) ? 2 : 1;
    };
    m_rows.fill(list, StepList::order(m_activity.stepCount(), rankOf), StepList::kSlowly,
                {std::bind_front(&GrowupRewardTab::createRow, this),
                 std::bind_front(&GrowupRewardTab::refreshItem, this), isClaimed});
    return true;
}

Widget* GrowupRewardTab::createRow(int index) {
    const ActivityExtraInfo& step = m_activity.step(index);
    std::vector children{
        showText("title-richlabel", localized("id_%d_lvl_can_get", step.cntTarget)),
        kSlots.show(step.rewardIds),
        onTap("get-btn", [this, index] { onItemBtnClicked(index); }),
    };
    // The function is itself used as a binding, so it receives the loaded row's children.
    if (step.rewardIds.size() == 1) children.push_back(placeSingleReward);
    return StepList::loadRow("UI/ActivityUI/GrowupItemTabNode.csb", children);
}

// Until the fund is bought the whole get-btn is hidden, along with the marks inside it. Afterwards
// a step that is neither claimable nor claimed shows not-complete-sprite, and only a claimable one
// takes touches.
void GrowupRewardTab::refreshItem(Widget& row, int index) const {
    const ActivityExtraInfo& step = m_activity.step(index);
    bindChildren(&row, {
                           showIf("mask-sprite", false),
                           showIf("get-btn", isFundBought()),
                           showIf("get-btn/armGet", step.isCanbeClimed()),
                           showIf("get-btn/got", step.isClaimed()),
                           showIf("get-btn/not-complete-sprite", !step.isCanbeClimed() && !step.isClaimed()),
                           touchableIf("get-btn", step.isCanbeClimed()),
                       });
}

void GrowupRewardTab::onBtnClicked() {
    changeToChargeShop("GrowupRewardTab");
    returnLaterTo(ActivityType::GrowupRewards);
}

void GrowupRewardTab::onItemBtnClicked(int step) {
    // The button's touch state dates from the last redraw, so the status is asked again.
    if (m_activity.step(step).isCanbeClimed()) claim(step);
}

void GrowupRewardTab::onClaimed(int step, bool isOk, const std::string& text) {
    endClaim(step, isOk, text);
    if (isOk) m_rows.refreshItems();
}

}  // namespace Orvanta
