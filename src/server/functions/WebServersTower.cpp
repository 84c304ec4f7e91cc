// The tower: its fights and sweeps. The offline game keeps the run itself.
#include "server/functions/WebServersTower.h"
#include "battle/ui/sweep/TowerSweepModel.h"
#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "features/activities/missions/StatisticsManager.h"
#include "record/GameRecord.h"
#include "record/types/TowerFloorReward.h"
#include "record/types/TowerParam.h"
#include "server/functions/FeatureRequests.h"
#include "server/pending/BattleRules.h"

namespace Orvanta {
namespace {

using FloorRewards = std::vector<TowerFloorReward>;

TowerParam* currentRun() {
    return GameRecord::getInstance()->getCurTowerParam();
}

void winFloorOffline(float hpPer, const Done<int, bool, const TowerFloorReward&>& done) {
    TowerFloorReward reward;
    if (!currentRun()) return tell(done, false, 0, false, reward);
    GameRecord& record = *GameRecord::getInstance();
    const int floor = currentRun()->curFloorIdx;
    const bool hasNext = record.goToNextTowerFloor(hpPer) != -1;
    if (!hasNext) record.resetCurTower();
    record.save();
    if (const auto* entry = findRecord(ConfigDataManager::getInstance()->m_towerRewardConfigMap, floor))
        reward.rewards = entry->rewardIds;
    for (const std::string& reference : reward.rewards) record.getARewards(reference, 1);
    tell(done, true, floor, hasNext, reward);
}

// The role that goes on, or -1.
int loseFloorOffline() {
    if (!currentRun()) return -1;
    const int role = currentRun()->goToNextRole();
    GameRecord::getInstance()->save();
    return role;
}

void endSweep(const char* function, const Done<>& done) {
    if (answersOffline(done, true)) return;
    ServerRequest(function, JsonCreator::getEnterTowerFightJson(), {Failure::silent, deed},
                  JsonParser::parseTowerSweepResult, done)
        .send();
}

// The last floor stays the run's, but counts as passed.
BattlePlace findFloor() {
    const TowerParam* run = currentRun();
    return {GameRecord::getInstance()->getSC_CurTTStageResetTimes(),
            clampedSum(run ? run->curFloorIdx : 0, GameRecord::getInstance()->getMaxPassedFloorIdx())};
}

// And so does the last of the three who fight.
BattlePlace findClimber() {
    const TowerParam* run = currentRun();
    if (!run) return {};
    constexpr int kClimbers = 3;
    const int beaten = clampedSum(run->curRoleIdx, run->getCurRoleHp() > 0 ? 0 : 1);
    return {GameRecord::getInstance()->getSC_CurTTStageResetTimes(),
            clampedSum(clampedProduct(run->curFloorIdx, kClimbers + 1), beaten)};
}

const BattleRules::Rows kBattles{{"towerFightSuccess", {.findPlace = findFloor}},
                                 {"towerFightFailed", {.isDefeat = true, .findPlace = findClimber}}};

}  // namespace

void WebServersTower::enterTowerFight(const CodeDone<>& done) {
    if (isOfflineVer()) {
        if (TowerParam* run = currentRun()) run->enterTianti();
        return tell(done, RET_OK);
    }
    ServerRequest("enterTowerFight", JsonCreator::getEnterTowerFightJson(), {Failure::silent, harmless},
                  ignoreBody, done)
        .send();
}

BattleReport WebServersTower::describeWin(float hpPer) {
    return {.function = "towerFightSuccess", .body = JsonCreator::getTowerFightSuccessJson(hpPer)};
}

void WebServersTower::towerFightSuccess(float hpPer, const Done<int, bool, const TowerFloorReward&>& done) {
    if (isOfflineVer()) return winFloorOffline(hpPer, done);
    const BattleReport won = describeWin(hpPer);
    ServerRequest(won.function, won.body, {Failure::retryAlways, won}, JsonParser::parseTowerFightSuccess,
                  done)
        .send();
}

void WebServersTower::towerFightFailed(const CodeDone<int>& done) {
    if (isOfflineVer()) return tell(done, "", loseFloorOffline());
    ServerRequest("towerFightFailed", "", {Failure::resend, BattleReport()},
                  JsonParser::parseTowerFightFailed, done, {-1})
        .send();
}

void WebServersTower::resetTower(const Done<>& done) {
    if (answersOffline(done, true)) return;
    const auto take = [](const std::string& body) {
        JsonParser::parseTowerReset(body);
        GameRecord::getInstance()->resetCurTower();
    };
    ServerRequest("towerReset", JsonCreator::getEnterTowerFightJson(), {Failure::silent, deed}, take, done)
        .send();
}

void WebServersTower::towerSweepStart(const Done<int, int, int, const FloorRewards&>& done) {
    const auto count = [] { StatisticsManager::getInstance()->addPassTowerLvlTimes(1); };
    if (answersOffline(done, true, 0, 8, 40, FloorRewards())) return count();
    const auto sweeps = [] { return TowerSweepModel::getInstance()->hasSweep(); };
    ServerRequest("towerSweepStart", JsonCreator::getEnterTowerFightJson(), {Failure::silent, sweeps},
                  JsonParser::parseTowerSweepStart, done, {0, 2, 10, FloorRewards()})
        .tellFailureBy([done](const ServerReply&) { tell(done, false, 1, 10, 40, FloorRewards()); })
        .countBy(count)
        .send();
}

void WebServersTower::towerSweepEnd(const Done<>& done) {
    endSweep("towerSweepEnd", done);
}

void WebServersTower::towerSweepImmed(const Done<>& done) {
    endSweep("towerSweepImmed", done);
}

}  // namespace Orvanta
