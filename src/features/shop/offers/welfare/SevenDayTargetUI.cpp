#include "features/shop/offers/welfare/SevenDayTargetUI.h"

#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/base/SecondsOfDay.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "player/items/RewardNotices.h"
#include "player/notices/RecordViews.h"
#include "player/time/countDown.h"
#include "player/time/secondsUntil.h"
#include "record/GameRecord.h"
#include "record/types/SevenDayTargetData.h"
#include "server/functions/WebServersOffers.h"

namespace Orvanta {

namespace {

const FollowsRecord<SevenDayTargetUI> kFollows(&SevenDayTargetUI::getDay, &SevenDayTargetUI::showDay);

constexpr int kDays = 7;
constexpr int kTargetsOfDay = 3;
constexpr char kClaimedMark[] = "claimedMark";

GameRecord& record() {
    return *GameRecord::getInstance();
}

const SevenDayTargetData* findTarget(int day, int index) {
    const auto* targets = findRecord(record().m_sevenDayTargetStatusMap, day);
    return targets ? findRecordAt(*targets, index) : nullptr;
}

// The limited rewards outlast the three that make a day done.
bool hasLimitedRewards(int day) {
    const auto* targets = findRecord(record().m_sevenDayTargetStatusMap, day);
    return targets && std::ranges::any_of(*targets, [](const SevenDayTargetData& target) {
               return !target.getLimit && secondsUntil(target.overTime) >= 0;
           });
}

int getCurrentDay() {
    return kDays - secondsUntil(record().m_sevenDayTargetEndTime) / kSecondsOfDay;
}

void showFirstReward(ItemBoxWithText& box, const std::string& rewards) {
    box.setVisible(showAnyRewardInBox(box, rewards.substr(0, rewards.find(','))));
}

void showAsClaimed(ItemBoxWithText& box, bool isClaimed) {
    box.removeChildByName(kClaimedMark);
    setNodeGray(&box, isClaimed);
    if (Sprite* mark = isClaimed ? Sprite::create("UI/SignInUI/7D_Yiling.png") : nullptr)
        box.addChild(mark, 100, kClaimedMark);
}

void receive(const std::string& rewards) {
    grantRewards(splitToStringVector(rewards, ","));
}

}  // namespace

bool SevenDayTargetUI::init() {
    const bool isBuilt = initWithLayout("UI/ActivityUI/SevenDayTargetLayer.csb",
                                        {
                                            bind("leftTimeLabel", m_leftTimeLabel),
                                            bind("buttonAllNode", m_days),
                                            bind("infoAllNode", m_targets),
                                            bind("finalRewardArm", m_finalChest),
                                            onTap("closeBtn", [this] { closeIfOnTop(); }),
                                            onTap("finalGetBtn", [this] { claimFinalChest(); }),
                                        });
    if (!isBuilt) return false;
    m_currentDay = getCurrentDay();
    m_selectedDay = std::clamp(m_currentDay, 1, kDays);
    initDayButtons();
    showFirstReward(*ChildBinder(m_rootNode).g<ItemBoxWithText*>("finalRewardBox"),
                    record().m_sevenDayFinalReward);
    _refreshAllInfo();
    countDown(
        *this, [] { return record().m_sevenDayTargetEndTime; },
        [this](int seconds) { showLeftTime(seconds); });
    return true;
}

void SevenDayTargetUI::initDayButtons() {
    const ChildBinder children(m_days);
    for (int day = 1; day <= kDays; ++day) {
        const std::string name = "dayBtn" + std::to_string(day);
        children.g<ButtonWithLabel*>(name)->setBtnLabelString(localized("theDay%d", day));
        onTap(name, [this, day] { showDay(day); })(children);
    }
}

void SevenDayTargetUI::showDay(int day) {
    if (std::exchange(m_selectedDay, day) != day) _refreshAllInfo();
}

void SevenDayTargetUI::showFinalChest() {
    if (record().m_hasGetFinalReward) return;
    m_finalChest->getAnimation()->play(record().getDoneDayTargetNum() < kDays ? "Box4_Idle" : "Box4_Full", -1,
                                       1);
}

void SevenDayTargetUI::showLeftTime(int seconds) {
    m_leftTimeLabel->setString(getCommonTimeDescAsDMS(static_cast<float>(seconds)));
    if (std::exchange(m_currentDay, getCurrentDay()) != getCurrentDay()) _refreshAllInfo();
}

void SevenDayTargetUI::_refreshAllInfo() {
    for (int index = 0; index < kTargetsOfDay; ++index) showTarget(index);
    ChildBinder(m_rootNode)
        .g<OrvantaRichLabel*>("dayStatusLabel")
        ->setString(localized("id_day_targetDone_%d_%d", record().getDoneDayTargetNum(), kDays));
    _refreshDayBtn();
    showFinalChest();
}

void SevenDayTargetUI::_refreshDayBtn() {
    const ChildBinder children(m_days);
    for (int day = 1; day <= kDays; ++day) {
        const bool isDone = record().checkCurDayTargetDone(day);
        ButtonWithLabel& button = *children.g<ButtonWithLabel*>("dayBtn" + std::to_string(day));
        button.setColorType(isDone ? ButtonWithLabel::ColorType::gray : ButtonWithLabel::ColorType::banner);
        button.setTouchEnabled(!isDone || hasLimitedRewards(day));
        children.g<Node*>("selArm" + std::to_string(day))->setVisible(day == m_selectedDay);
    }
}

void SevenDayTargetUI::showTarget(int index) {
    const ChildBinder children(m_targets);
    const std::string number = std::to_string(index + 1);
    const SevenDayTargetData* target = findTarget(m_selectedDay, index);
    for (const char* name :
         {"targetLabel", "statusLabel", "upRewardBox", "downRewardBox", "upBoxArm", "downBoxArm"})
        children.g<Node*>(name + number)->setVisible(target);
    if (!target) return;
    int progress = 0;
    record().checkSevenDayTargetStatus(m_selectedDay, index, progress);
    children.g<Label*>("targetLabel" + number)->setString(localized(target->desc, target->num));
    children.g<OrvantaRichLabel*>("statusLabel" + number)
        ->setString(std::to_string(progress) + "/" + std::to_string(target->num));
    showRewardBox(index, Reward::normal);
    showRewardBox(index, Reward::limited);
}

void SevenDayTargetUI::showRewardBox(int index, Reward kind) {
    const SevenDayTargetData& target = *findTarget(m_selectedDay, index);
    const bool isLimited = kind == Reward::limited;
    const bool isClaimed = isLimited ? target.getLimit : target.getNormal;
    const bool isOver = isLimited && secondsUntil(target.overTime) < 0;
    const std::string side = isLimited ? "down" : "up";
    const std::string number = std::to_string(index + 1);
    const ChildBinder children(m_targets);
    children.g<Node*>(side + "BoxArm" + number)
        ->setVisible(!isClaimed && !isOver && m_currentDay >= m_selectedDay && isReached(index));

    ItemBoxWithText& box = *children.g<ItemBoxWithText*>(side + "RewardBox" + number);
    showFirstReward(box, isLimited ? target.limitRewardId : target.rewardId);
    showAsClaimed(box, isClaimed);
    box.m_touchCallback = [this, index, kind, isClaimed](ItemBoxWithText*, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::touchEnded && !isClaimed) claim(index, kind);
    };
}

bool SevenDayTargetUI::isReached(int index) const {
    int progress = 0;
    return record().checkSevenDayTargetStatus(m_selectedDay, index, progress);
}

void SevenDayTargetUI::claim(int index, Reward kind) {
    const SevenDayTargetData* target = findTarget(m_selectedDay, index);
    if (!target || m_currentDay < m_selectedDay) return;
    if (kind == Reward::limited && secondsUntil(target->overTime) < 0) {
        showNotice(localized("id_target_overTime"));
        return;
    }
    if (!isReached(index)) return;
    WebServersOffers::getSevenDayTargetReward(
        m_selectedDay, index, kind == Reward::limited,
        [this, held = RefPtr<Node>(this)](bool isOk, const std::string& rewards) {
            if (!isOk) return;
            receive(rewards);
            _refreshAllInfo();
        });
}

void SevenDayTargetUI::claimFinalChest() {
    if (record().m_hasGetFinalReward || record().getDoneDayTargetNum() < kDays) return;
    WebServersOffers::getSevenDayFinalReward(
        [this, held = RefPtr<Node>(this)](bool isOk, const std::string& rewards) {
            if (!isOk) return;
            receive(rewards);
            m_finalChest->getAnimation()->play("Box4_Open");
        });
}

}  // namespace Orvanta
