#include "features/activities/signin/SevenDaySignLayer.h"

#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/text/TextHelpers.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/actions/Actions.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "player/items/RewardNotices.h"
#include "player/notices/RecordViews.h"
#include "player/time/countDown.h"
#include "record/GameRecord.h"
#include "record/types/SevenDaySignData.h"
#include "server/functions/WebServersActivities.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

const FollowsRecord<SevenDaySignLayer> kFollows;

constexpr int kDays = 7;

const std::vector<SevenDaySignData>& gifts() {
    return GameRecord::getInstance()->m_sevenDaySignDataVec;
}

}  // namespace

bool SevenDaySignLayer::init() {
    if (!initWithLayout(
            "UI/SignInUI/sevenDaySignLayer.csb",
            {
                bind("rewardAllNode", m_days),
                bind("nextTimeLabel", m_timeLabel),
                bind("getBtn", m_getBtn),
                labelledButton("getBtn", "GetReward", ButtonWithLabel::ColorType::gold, [this] { claim(); }),
                onTap("closeBtn", [this] { closeIfOnTop(); }),
            }))
        return false;
    for (int day = 0; day < kDays; ++day) _refreshDayNode(day, false);
    countToNextGift();
    return true;
}

void SevenDaySignLayer::_refreshDayNode(int day, bool isJustClaimed) {
    const SevenDaySignData* gift = day < kDays ? findRecordAt(gifts(), day) : nullptr;
    Node* node = day < kDays ? ChildBinder(m_days).g<Node*>("rwNode" + std::to_string(day)) : nullptr;
    if (node) node->setVisible(gift != nullptr);
    if (!gift) return;
    const ChildBinder children(node);
    auto* box = children.g<ItemBoxWithText*>("itemNode/rewardBox");
    showAnyRewardInBox(*box, gift->rewardId.substr(0, gift->rewardId.find(',')));
    box->setTouchEnabled(true);
    bindChildren(node, {showText("itemNode/dayLabel", localized("theDay" + std::to_string(day + 1)))});
    children.g<Node*>("itemNode")->setColor(gift->haveGet ? Color3B(166, 166, 166) : Color3B(255, 255, 255));

    Node* stamp = children.g<Node*>("getSpr");
    stamp->setVisible(gift->haveGet);
    if (!gift->haveGet || !isJustClaimed) return;
    stamp->setScale(3);
    stamp->runAction(actions::scaleTo(0.2f, 1));
}

void SevenDaySignLayer::countToNextGift() {
    countDown(
        *this, [] { return GameRecord::getInstance()->getSevenDaySignNextTime(); },
        [this](int seconds) { showTimeLeft(seconds); });
}

void SevenDaySignLayer::showTimeLeft(int seconds) {
    constexpr float kWidth = 260;
    const bool isAllClaimed = std::ranges::all_of(gifts(), &SevenDaySignData::haveGet);
    m_getBtn->setAvailable(seconds == 0 && !isAllClaimed);
    m_timeLabel->setVisible(seconds > 0 && !isAllClaimed);
    const std::string text =
        "[fontColor=59#255#30]" + getCommonTimeStrHMS(seconds) + "[]" + localized("id_sevenDayNextTime");
    TTFLabelHelper::setShrinkString(m_timeLabel, text, kWidth);
}

void SevenDaySignLayer::claim() {
    WebServersActivities::getSevenDaySignReward([window = RefPtr(this)](bool isOk, int day) {
        if (isOk) window->onClaimed(day);
    });
}

void SevenDaySignLayer::onClaimed(int day) {
    _refreshDayNode(day, true);
    countToNextGift();
    if (MainTownScene* town = MainTownScene::getSelf()) town->refreshSevenDaySignUI();
    const SevenDaySignData* gift = findRecordAt(gifts(), day);
    if (!gift) return;
    grantFormatRewards(splitToStringVector(gift->rewardId, ","));
}

}  // namespace Orvanta
