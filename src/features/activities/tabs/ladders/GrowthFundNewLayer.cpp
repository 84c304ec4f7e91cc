/*
 * Sells packs for gold, one for each step, to players with enough VIP and team level. createOne
 * builds the fixed parts of a row and refreshItem those that change with a claim. A tap passes the
 * checks in onBtnClicked and sends a claim, and onClaimed shows the result and redraws the rows.
 * m_isReady lets one claim run at a time.
 */
#include "features/activities/tabs/ladders/GrowthFundNewLayer.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/LocaleManager.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "features/activities/activities/ActivityMgr.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/RewardSlots.h"
#include "features/shop/offers/notices/VipLevUpSkipLayer.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

constexpr StepList::Pace kPace{.rowsAtOnce = 4, .seconds = 0};
// Shared by the VIP picture and the numbers, to keep them level with each other.
constexpr float kLetterLift = 4;

Node* createNumber(int number) {
    Label* label = Label::createWithBMFont("fonts/number_vip.fnt", std::to_string(number));
    label->setScale(0.3f);
    label->setPositionY(kLetterLift);
    return label;
}

// Sums the widths first, then lays the words side by side from minus half of that. Widths of 40,
// 20 and 60 start at -60, -20 and 0 and end at 60, so the line is centred on the holder.
void centerInLine(Node& holder) {
    float width = 0;
    for (const auto& word : holder.getChildren()) width += word->getBoundingBox().size.width;
    float x = -width / 2;
    for (const auto& word : holder.getChildren()) {
        // With the anchor on the left edge, the x set below is where the word begins.
        word->setAnchorPoint({0, 0.5f});
        word->setPositionX(std::exchange(x, x + word->getBoundingBox().size.width));
    }
}

}  // namespace

bool GrowthFundNewLayer::init() {
    m_activity = ActivityRecord::getInstance()->getActivityByType(ActivityType::GrowthFund);
    ListView* list = nullptr;
    if (!initWithLayout(
            "UI/ActivityUI2/NewGrowupFoundLayer.csb",
            {bind("content-listview", list), pagedByArrows(), onTap("closeBtn", [this] { closeIfOnTop(); })}))
        return false;
    refreshDescLabel();
    m_rows.fill(list, StepList::order(m_activity.stepCount()), kPace,
                {.create = std::bind_front(&GrowthFundNewLayer::createOne, this),
                 .refresh = std::bind_front(&GrowthFundNewLayer::refreshItem, this),
                 .isFinished = [this](int step) { return m_activity.step(step).isClaimed(); }});
    return true;
}

// Builds the line from pictures and numbers in a new holder, and takes only the position from
// desc-label. Each call adds another holder without removing the last, so call it once for a
// window.
void GrowthFundNewLayer::refreshDescLabel() {
    const Node* place = ChildBinder(m_rootNode).g<Node*>("desc-label");
    Sprite* vip = m_activity.find() ? Sprite::create("UI/MainScene/topFrame_vipWord.png") : nullptr;
    if (!vip) return;
    vip->setPositionY(kLetterLift);
    Node* holder = Node::create();
    holder->setPosition(place->getPosition());
    m_rootNode->addChild(holder);
    for (Node* word : std::initializer_list<Node*>{
             vip, createNumber(m_activity->basic.vipLimitLevel), Sprite::create("UI/ActivityUI2/Text2.png"),
             createNumber(m_activity->basic.worth), Sprite::create("UI/ActivityUI2/Text3.png")}) {
        // A picture that failed to load is left out, and the others close up because centring
        // comes after.
        if (word) holder->addChild(word);
    }
    centerInLine(*holder);
}

Widget* GrowthFundNewLayer::createOne(int step) {
    return StepList::loadRow(
        "UI/ActivityUI2/NewGrowupFoundItemPattern.csb",
        {
            showText("count-richlabel", localized("id_levelat_/n_%d", m_activity.step(step).limit)),
            RewardSlots().show(m_activity.step(step).rewardIds),
            onTap("get-btn", [this, step] { onBtnClicked(step); }),
        });
}

// Any unclaimed pack is shown as claimable, even if the level or VIP is too low. Those limits are
// checked on the tap, which can then tell the player what is lacking.
void GrowthFundNewLayer::refreshItem(Widget& row, int index) const {
    const ActivityExtraInfo& step = m_activity.step(index);
    bindChildren(&row, {
                           showText("rate-label", describeProgress(GameRecord::getUserLevel(), step.limit)),
                           showIf("got-mask", step.isClaimed()),
                           showClaimStatus("get-btn", step.isClaimed() ? ActivityExtraInfo::kClaimed
                                                                       : ActivityExtraInfo::kClaimable),
                       });
    if (!step.isClaimed()) bindChildren(&row, {showGoldPrice("get-btn", "Buy", std::to_string(step.cost))});
}

void GrowthFundNewLayer::onBtnClicked(int index) {
    if (!m_isReady || !m_activity.hasStep(index)) return;
    const ActivityExtraInfo& step = m_activity.step(index);
    const int vipLevel = GameRecord::getInstance()->getVipLev();
    // The checks run from VIP to level to gold, and the first to fail answers the player. At VIP 2
    // with a limit of 3, the charge offer appears even when the level is too low as well.
    if (vipLevel < m_activity->basic.vipLimitLevel)
        return VipLevUpSkipLayer::offerCharge(vipLevel, m_activity->basic.vipLimitLevel);
    if (GameRecord::getUserLevel() < step.limit)
        return OverlapHint::showGetText(localized("id_ac_level_limit"), 1);
    // The gold check comes last because it raises an alert, which would be out of place for a pack
    // that is already claimed.
    if (step.isClaimed() || !hasGoldOrAlerts(step.cost)) return;
    // Cleared before the call, so an answer that came within it would not be overwritten.
    m_isReady = false;
    ActivityMgr::getInstance()->claimActivity(m_activity.id(), index, false);
}

void GrowthFundNewLayer::onClaimed(int step, bool isOk, const std::string& text) {
    // Set after a refusal too, or no further pack could be bought in this window.
    m_isReady = true;
    showClaimResult(m_activity.step(step), isOk, text);
    if (isOk) m_rows.refreshItems();
}

}  // namespace Orvanta
