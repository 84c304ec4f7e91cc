// Rewards to claim: codes, first clears, signing in, boxes, and time online and away.
#include "server/functions/WebServersRewards.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "player/money/DeedPrice.h"
#include "player/notices/GlobalObservableCenter.h"
#include "player/time/secondsUntil.h"
#include "record/GameRecord.h"
#include "record/json/parsers/Reply.h"
#include "server/functions/FeatureRequests.h"
#include "server/record/RecordWatch.h"

namespace Orvanta {
namespace {

RewardSummary takeRewards(const std::string& body, bool showsObtained) {
    RewardSummary rewards = JsonParser::parseRewardGet(body);
    if (showsObtained)
        for (const auto& [id, count] : rewards) OverlapHint::showGetItem("", id, count);
    GlobalObservableCenter::getInstance()->notifyEnergyChanged();
    GlobalObservableCenter::getInstance()->notifyRecordMoneyChanged();
    return rewards;
}

}  // namespace

void WebServersRewards::claimRedeemCodeReward(const std::string& name, const std::string& code,
                                              bool showsObtained,
                                              const Done<const std::map<std::string, int>&>& done) {
    const auto take = [=](const std::string& body, RewardSummary& rewards) {
        rewards = takeRewards(body, showsObtained);
        // Only the server knows all that a code pays.
        RecordWatch::getInstance()->noteOld();
    };
    ServerRequest("redeemCodeReward", JsonCreator::getCustomDictJson({{"name", name}, {"code", code}}),
                  {Failure::notice, deed}, take, done)
        .send();
}

void WebServersRewards::claimFirstBloodReward(const std::string& stageName, const std::string& stageType,
                                              bool showsObtained, const Done<>& done) {
    const auto take = [=](const std::string& body) { takeRewards(body, showsObtained); };
    ServerRequest("stage/extraReward",
                  JsonCreator::getCustomDictJson({{"stageName", stageName}, {"stageType", stageType}}),
                  {Failure::notice, deed}, take, done)
        .send();
}

void WebServersRewards::getSignDayReward(const std::string& rewardId, int rewardNumRate, const Done<>& done) {
    if (answersOffline(done, true)) return;
    ServerRequest("getSignDayReward", JsonCreator::getSignDayRewardJson(rewardId, rewardNumRate),
                  {unlessUnattended(Failure::alertOnly), deed}, ignoreBody, done)
        .send();
}

void WebServersRewards::getSignWeekRewards(int index, const Done<>& done) {
    const auto take = [](const std::string& body) { takeRewards(body, true); };
    ServerRequest("getSignWeekRewards", JsonCreator::getIndexJson(index), {Failure::notice, deed}, take, done)
        .send();
}

void WebServersRewards::openTreasureBox(const std::string& boxId, int openNum,
                                        const Done<const Texts&>& done) {
    const auto take = [=](const std::string& body, Texts& rewards) {
        JsonParser::parseOpenTreasureBoxData(body, rewards);
        const bool isCountTold = !Reply(body).get("boxId", "").empty();
        if (!isCountTold) GameRecord::getInstance()->addTreasureBoxs(boxId, -openNum);
    };
    ServerRequest("openTreasureBox", JsonCreator::getOpenTreasureDataJson(boxId, openNum),
                  {Failure::alertToldOnTapIfUnreached, deed}, take, done)
        .send();
}

void WebServersRewards::getOnlineReward(const Done<const std::string&>& done) {
    // The next one takes its time, or there is none.
    const auto claim = [] {
        constexpr int kClockSlack = 10;
        const int end = GameRecord::getInstance()->getOnlineRewardEndTime();
        return std::pair(deed(), end >= 0 && secondsUntil(end) < kClockSlack);
    };
    ServerRequest("getOnlineReward", "", {Failure::alertOnly, claim}, JsonParser::parseOnlineRewardData, done)
        .send();
}

void WebServersRewards::getOfflineReward(const std::string& type, bool isDouble, const Done<>& done) {
    const GameRecord& before = *GameRecord::getInstance();
    const bool isCopper = type == "copper";
    const int copper = isDouble ? before.m_OfflineDoubleCopperNum : before.m_OfflineCopperNum;
    const int experience = isDouble ? before.m_OfflineDoubleExpNum : before.m_OfflineExpNum;
    const auto take = [=,
                       gain = DeedPrice(isCopper ? -copper : 0, CoinType::Copper)](const std::string& body) {
        JsonParser::parseOfflineRewardData(body);
        gain.take();
        const bool isLevelTold = Reply(body).hasNumber("teamExp");
        if (!isCopper && !isLevelTold) GameRecord::getInstance()->addTeamExp(experience);
    };
    ServerRequest("getOfflineReward", JsonCreator::getOfflineRewardJson(type, isDouble),
                  {Failure::alertOnly, deed}, take, done)
        .send();
}

}  // namespace Orvanta
