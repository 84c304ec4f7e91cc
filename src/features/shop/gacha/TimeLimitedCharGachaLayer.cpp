#include "features/shop/gacha/TimeLimitedCharGachaLayer.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/text/NumberTexts.h"
#include "core/text/TextHelpers.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "engine/ui/LoadingBar.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/activities/ActivityTimeTexts.h"
#include "features/equipment/tooltips/OverlapRewardsUI.h"
#include "features/shop/gacha/GachaCards.h"
#include "features/shop/gacha/GachaRankRows.h"
#include "features/shop/gacha/GatyaResultLayer.h"
#include "player/items/RewardNotices.h"
#include "player/money/CoinShortage.h"
#include "player/money/DeedPrice.h"
#include "player/notices/RecordNotices.h"
#include "player/notices/RecordViews.h"
#include "player/time/secondsUntil.h"
#include "record/FreeDraws.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersActivities.h"
#include "town/windows/HelpDetailLayer.h"
#include "town/windows/RewardTablePopups.h"

namespace Orvanta {

namespace {

const FollowsRecord<TimeLimitedCharGachaLayer> kFollows;

constexpr int kBagLooks[] = {1, 2, 2, 3, 3, 4};
constexpr int kBags = std::size(kBagLooks);
constexpr int kHeads = 3;
constexpr int kClaimed = 2;
constexpr int kBoardRows = 20;

// Looked up at each use: a reply may drop it.
const ActivityInfo* findActivity() {
    return ActivityRecord::getInstance()->getActivityByType(ActivityType::TimeLimitedCharGacha);
}

const ActivityExtraInfo* findStep(int index) {
    const ActivityInfo* activity = findActivity();
    return activity ? findRecordAt(activity->extras, index) : nullptr;
}

bool isClaimable(const ActivityExtraInfo& step, int score) {
    return score >= step.cntTarget && step.status < kClaimed;
}

}  // namespace

bool TimeLimitedCharGachaLayer::init() {
    if (!ActivityRecord::getInstance()->isTimelimitedCharGachaActived() || !loadLayout()) return false;
    m_activityId = findActivity()->basic.id;
    m_oneCost = getWholeParam("timeGachaOneCost", 1);
    m_tenCost = getWholeParam("timeGachaTenCost", 1);
    for (ButtonWithLabel* button : {m_oneBtn, m_tenBtn})
        button->setColorType(ButtonWithLabel::ColorType::gold);
    m_tenBtn->setImageAndCast(localized("id_chou_10ci"), CoinType::Gold, std::to_string(m_tenCost));
    updateLeftTime();
    updateFree();
    updateSpec();

    m_leaderBoard = OnlineLeaderBoardMgr::getInstance()->getLeaderBoard("getTimeGachaRank");
    m_leaderBoard->requestRank(0, kBoardRows);
    takeOwnRank();

    scheduleUpdate();
    setInOutMode(InOutType::Fade, 0.14f);
    return true;
}

bool TimeLimitedCharGachaLayer::loadLayout() {
    OrvantaRichLabel* rateLabel = nullptr;
    const bool isBuilt = initWithLayout(
        "UI/ActivityUI/TimeLimitedCharGachaLayer.csb",
        {
            bind("one-btn", m_oneBtn),
            bind("ten-btn", m_tenBtn),
            bind("bag-node/loadingBar", m_loadingBar),
            bind("rankListView", m_rankList),
            bind("rank-label", m_rankLabel),
            bind("score-label", m_scoreLabel),
            bind("time-richlabel", m_timeLabel),
            bind("free-richlabel", m_freeLabel),
            bind("desc-richlabel", m_descLabel),
            bind("uprank-role-richlabel", rateLabel),
            onTap("one-btn", [this] { gacha(1); }),
            onTap("ten-btn", [this] { gacha(10); }),
            onTap("whatbtn", [] { HelpDetailLayer::presentByFile("data/activity/timeGachaExplain.txt"); }),
            onTap("view-rewards-btn",
                  [this] {
                      if (isOnTop()) showTimeLimitGachaCharRewardsUI();
                  }),
        });
    if (!isBuilt) return false;
    rateLabel->setString(localized("id_time_gacha_uprank_role_%d", getWholeParam("limitHeroMinTimes", 40)));

    const ChildBinder children(m_rootNode);
    if (children.optional<Node*>("close-btn")) onTap("close-btn", [this] { closeIfOnTop(); })(children);
    for (int i = 0; i < kHeads; ++i) m_heads.emplace_back(*m_rootNode, i);
    for (int i = 0; i < kBags; ++i) {
        const std::string name = createStringFromFormat("bag-node/b%d-btn", i + 1);
        m_bags.emplace_back(children.g<Node*>(name), kBagLooks[i]);
        onTap(name, [this, i] { onBagClicked(i); })(children);
    }
    return true;
}

bool TimeLimitedCharGachaLayer::isGachaFree() {
    return secondsUntil(FreeDraws::getInstance()->FreeGachaCoolDownTime) < 1;
}

float TimeLimitedCharGachaLayer::getBarPercent(const std::vector<ActivityExtraInfo>& steps, int score) {
    float bags = 0;
    float previous = 0;
    for (int i = 0; i < std::min<int>(kBags, steps.size()); ++i) {
        const float target = steps[i].cntTarget;
        if (score < steps[i].cntTarget) {
            if (score > previous) bags += (score - previous) / (target - previous);
            break;
        }
        ++bags;
        previous = target;
    }
    return bags / kBags * 100;
}

int TimeLimitedCharGachaLayer::getPrice(int times) const {
    if (times > 1) return m_tenCost;
    return isGachaFree() ? 0 : m_oneCost;
}

void TimeLimitedCharGachaLayer::gacha(int times) {
    const int cost = getPrice(times);
    if (!checkCanPayCost(cost, CoinType::Gold, false)) {
        showNoCoinAlert(CoinType::Gold, "TimeLimitedCharGachaLayer");
        return;
    }
    WebServersActivities::timeLimitedCharGacha(
        {{"times", times}}, [this, held = RefPtr<Node>(this), times, price = DeedPrice(cost, CoinType::Gold)](
                                bool isOk, const WebServersActivities::Gacha& drawn, int nextFreeTime) {
            if (!isOk) return;
            price.take();
            takeDraw(times, drawn, nextFreeTime);
        });
}

void TimeLimitedCharGachaLayer::onBagClicked(int index) {
    const ActivityExtraInfo* step = findStep(index);
    if (!step) return;
    if (!isClaimable(*step, m_selfScore)) return OverlapRewardsUI::showRewards(step->rewardIds);
    ActivityMgr::getInstance()->claimActivity(m_activityId, index, false);
}

void TimeLimitedCharGachaLayer::update(float dt) {
    if (m_secondTimer.update(dt)) {
        updateFree();
        updateLeftTime();
    }
    syncRankData(1);
}

void TimeLimitedCharGachaLayer::OBS_OnOnlineLeaderBoardGetRank(OnlineLeaderBoard* board, bool isOk) {
    if (board != m_leaderBoard || !isOk) return;
    m_rankList->removeAllItems();
    takeOwnRank();
}

void TimeLimitedCharGachaLayer::OBS_OnClaimActivity(const std::string& id, int index, bool isOk,
                                                    const std::string&) {
    if (id != m_activityId || !isOk) return;
    audio_utils::playUISound("ach_reward");
    if (const ActivityExtraInfo* step = findStep(index)) showRewards(step->rewardIds);
    updateSpec();
    updateBags(index);
}

void TimeLimitedCharGachaLayer::takeDraw(int times, const std::vector<GachaItemInfo>& drawn,
                                         int nextFreeTime) {
    FreeDraws::getInstance()->FreeGachaCoolDownTime = nextFreeTime;
    m_selfScore = clampedSum(std::max(m_selfScore, 0), times);
    if (m_leaderBoard->updateScoreByNickname(GameRecord::getInstance()->getPlayerName(), m_selfScore)) {
        m_selfRank = m_leaderBoard->selfRank;
        m_rankList->removeAllItems();
    } else {  // Only the server knows the rank of who wasn't among the leaders.
        m_leaderBoard->requestRank(0, kBoardRows);
    }
    updateRankLabel();
    updateSpec();
    updateFree();
    updateBags(-1);
    if (isRunning()) showResult(times, drawn);
}

void TimeLimitedCharGachaLayer::showResult(int times, const std::vector<GachaItemInfo>& drawn) {
    GatyaResultLayer* window = GatyaResultLayer::create();
    if (!window) return;
    if (times > 1) {
        for (const GachaItemInfo& item : drawn) window->_layoutCardNodeMore(_genResultCard(item));
    } else if (!drawn.empty()) {
        const GachaCard card = _genResultCard(drawn.front());
        window->_layoutCardNode(card,
                                localized(card.description.empty() ? card.introduction : card.description));
    }
    window->m_confirmCallback = [] { showVisibleBattlePointChangeEffect(true); };
    // A new record may have put another window in the place of this one.
    window->offerAgain(CoinType::Gold, getPrice(times), [times] {
        const auto& windows = ModuleUI::s_waitingStack;
        const RefPtr<ModuleUI> front = windows.empty() ? nullptr : windows.back();
        if (auto* gacha = dynamic_cast<TimeLimitedCharGachaLayer*>(front.get())) gacha->gacha(times);
    });
    showWindow(window);
    GatyaResultLayer::checkPowerLater(
        *this, (times > 1 ? drawn.size() : 0) * GatyaResultLayer::kCardInterval + 0.5f);
}

GachaCard TimeLimitedCharGachaLayer::_genResultCard(const GachaItemInfo& item) {
    static const std::map<std::string, GachaCard (*)(const std::string&)> kEntities{
        {"Role", GachaCards::_genCharCard},
        {"PlayRole", GachaCards::_genCharCard},
        {"PolicyEnt", GachaCards::_genPolicyEntCard},
        {"AidEnt", GachaCards::_genAidCard}};
    const auto* create = findRecord(kEntities, item.gachaType);
    if (!create) return GachaCards::_genItemCard(item.infoId, item.num);
    GachaCard card = (*create)(item.infoId);
    if (!card.isDefault) OverlapHint::checkAndShowTimelimeGachaRollText(card.name);
    return card;
}

void TimeLimitedCharGachaLayer::updateLeftTime() {
    const ActivityInfo* activity = findActivity();
    m_timeLabel->setString(
        getDHMSDesc(activity ? std::max(secondsUntil(activity->basic.endTimestamp), 0) : 0));
}

void TimeLimitedCharGachaLayer::updateFree() {
    m_freeLabel->setVisible(!isGachaFree());
    if (isGachaFree()) return m_oneBtn->setBtnLabelString(localized("Free"));
    if (!m_oneBtn->getCastLabel())
        m_oneBtn->setImageAndCast(localized("id_chou_1ci"), CoinType::Gold, createCoinString(m_oneCost));
    m_freeLabel->setString(
        localized("id_gc_free_leftTime_%s",
                  getCommonTimeStrHMS(secondsUntil(FreeDraws::getInstance()->FreeGachaCoolDownTime))));
}

void TimeLimitedCharGachaLayer::updateSpec() {
    const ActivityInfo* activity = findActivity();
    const std::vector<std::string> ids = splitToStringVector(activity ? activity->basic.showItemId : "", ",");
    for (int i = 0; i < kHeads; ++i) {
        if (const std::string* id = activity ? findRecordAt(ids, i) : nullptr) m_heads[i].setFragment(*id);
        m_heads[i].refreshHead(*m_descLabel);
    }
}

void TimeLimitedCharGachaLayer::updateBags(int openedIndex) {
    using enum RewardChest::State;
    for (int i = 0; i < kBags; ++i) {
        const ActivityExtraInfo* step = findStep(i);
        m_bags[i].getButton()->setVisible(step);
        if (!step) continue;
        m_bags[i].setCaption(std::to_string(step->cntTarget));
        const RewardChest::State resting = step->status == kClaimed          ? open
                                           : isClaimable(*step, m_selfScore) ? full
                                                                             : closed;
        m_bags[i].show(i == openedIndex ? opening : resting);
    }
    const ActivityInfo* activity = findActivity();
    m_loadingBar->setPercent(activity ? getBarPercent(activity->extras, m_selfScore) : 0);
}

void TimeLimitedCharGachaLayer::takeOwnRank() {
    m_selfRank = m_leaderBoard->selfRank;
    m_selfScore = Value(m_leaderBoard->selfScore).asInt();
    updateRankLabel();
    updateBags(-1);
}

void TimeLimitedCharGachaLayer::updateRankLabel() {
    m_rankLabel->setString(m_selfRank < 0 ? localized("no rank")
                                          : std::to_string(std::int64_t{m_selfRank} + 1));
    m_scoreLabel->setString(std::to_string(std::max(m_selfScore, 0)));
}

void TimeLimitedCharGachaLayer::syncRankData(int maxNew) {
    for (int added = 0; added < maxNew; ++added) {
        const LeaderBoardData* row = findRecordAt(m_leaderBoard->rows, m_rankList->getItemCount());
        Widget* node =
            row ? GachaRankRows::createRankNode(*row, "UI/BossUI/BossDamageRankMiniNode.csb") : nullptr;
        if (!node) return;
        m_rankList->pushBackCustomItem(node);
    }
}

}  // namespace Orvanta
