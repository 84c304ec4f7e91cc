/*
 * Follows a tower sweep by the server's clock. startSweep and syncByServer fill m_sweep, update
 * moves curFloor on and has the rewards of the passed floors counted, and requestEnd or
 * finishImmed settles the sweep with the server. A startTime above 0 is what makes a sweep exist;
 * setting it to -1 ends the sweep but leaves its floors and counts readable. update has to run
 * again and again, because a sweep becomes due for requestEnd only through it.
 */
#include "battle/ui/sweep/TowerSweepModel.h"

#include "config/rewardOf.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "player/items/RewardNotices.h"
#include "player/money/CoinShortage.h"
#include "player/money/Payment.h"
#include "record/PlayerScoped.h"
#include "server/NetWorkTime.h"
#include "server/functions/WebServersTower.h"

namespace Orvanta {
namespace {

const std::string kCopper = "Copper_Coin";
const PlayerScoped kForget([] { TowerSweepModel::getInstance()->clear(); });

int serverTime() {
    return static_cast<int>(NetWorkTime::getTime());
}

}  // namespace

void TowerSweepModel::startSweep(const Done& done) {
    if (hasSweep()) return done(false);
    WebServersTower::towerSweepStart([this, done](bool isOk, int first, int last, int duration,
                                                  const std::vector<TowerFloorReward>& rewards) {
        if (isOk) {
            // If the answer describes no sweep, syncByServer then finds none to close, and nothing
            // of the former one remains.
            clear();
            syncByServer(first, last, serverTime(), clampedSum(serverTime(), duration), rewards);
        }
        done(isOk);
    });
}

void TowerSweepModel::syncByServer(int startFloor, int endFloor, int startTime, int endTime,
                                   const std::vector<TowerFloorReward>& rewards) {
    const bool isSweeping = startFloor >= 0 && endFloor > startFloor && startTime > 0;
    if (!isSweeping) return close();
    // Starts from a fresh Sweep, so that no flags or counts carry over. As lastCountTime becomes
    // the start time, the next update catches up on the floors passed since then.
    m_sweep = {.floorRewards = rewards};
    m_sweep.startFloor = m_sweep.curFloor = startFloor;
    m_sweep.endFloor = endFloor;
    m_sweep.startTime = m_sweep.lastCountTime = startTime;
    m_sweep.duration = std::max(clampedDifference(endTime, startTime), 0);
    // Floors 3 to 7 in 100 s are five floors of 20 s each. The minimum of 1 keeps update from
    // dividing by 0.
    m_sweep.secondsPerFloor = std::max(m_sweep.duration / clampedSum(endFloor - startFloor, 1), 1);
    m_sweep.nowTime = serverTime();
}

void TowerSweepModel::close() {
    // A second call changes nothing, so the counts of the sweep that ended last stay.
    if (!hasSweep()) return;
    countRewards(static_cast<int>(m_sweep.floorRewards.size()));
    m_sweep.curFloor = m_sweep.endFloor;
    m_sweep.isFinished = true;
    m_sweep.startTime = -1;
}

bool TowerSweepModel::update() {
    Sweep& sweep = m_sweep;
    // An immediate finish gets through even if the sweep ran out while its request was under way;
    // it still has to be ended below.
    if (!hasSweep() || (sweep.isFinished && !sweep.isImmediate)) return false;
    const int before = std::exchange(sweep.nowTime, serverTime());
    const int passed = (sweep.nowTime - sweep.lastCountTime) / sweep.secondsPerFloor;
    // Less than a floor has passed: lastCountTime stays, so the time adds up, and a moved clock
    // alone counts as a change because the time left depends on it.
    if (passed < 1 && !sweep.isImmediate) return sweep.nowTime != before;

    sweep.lastCountTime = sweep.nowTime;
    sweep.isFinished = sweep.isImmediate || passed >= sweep.endFloor - sweep.curFloor;
    // In a sweep of floors 3 to 7, two passed floors move curFloor to 5 and count floors 3 and 4.
    // At the end it stops at 7, and the extra one below includes floor 7.
    sweep.curFloor = sweep.isFinished ? sweep.endFloor : sweep.curFloor + passed;
    // The last floor takes no time.
    countRewards(clampedSum(sweep.curFloor - sweep.startFloor, sweep.isFinished ? 1 : 0));
    // Ends the sweep here, so isEndDue stays false and requestEnd isn't needed.
    if (sweep.isImmediate) sweep.startTime = -1;
    return true;
}

// Counts anew from the first floor each time, so repeated calls don't add up.
void TowerSweepModel::countRewards(int floors) {
    std::map<std::string, int>& counts = m_sweep.rewardCounts;
    counts.clear();
    int copper = 0;
    for (const TowerFloorReward& floor : m_sweep.floorRewards) {
        if (floors-- <= 0) break;
        copper = clampedSum(copper, std::max(floor.copper, 0));
        for (const std::string& reference : floor.rewards) {
            const RewardDataInfo& reward = rewardOf(reference);
            if (reward.ItemId == kCopper)
                copper = clampedSum(copper, reward.RewardNum);
            else if (!reward.ItemId.empty())
                ++counts[reference];
        }
    }
    // Plain copper and copper items share one entry under the reference for a single coin: 250 in
    // all gives "Copper_Coin:1" a count of 250.
    if (copper > 0) counts[kCopper + ":1"] = copper;
}

int TowerSweepModel::getLeftTime() const {
    // Measured against nowTime, not the live clock, so the answer moves only when update or
    // syncByServer has run.
    return hasSweep() ? m_sweep.startTime + m_sweep.duration - m_sweep.nowTime : 0;
}

TowerFloorReward TowerSweepModel::getFloorRewards(int floor) const {
    // Floor 5 of a sweep from floor 3 is entry 2.
    const TowerFloorReward* rewards = findRecordAt(m_sweep.floorRewards, floor - m_sweep.startFloor);
    return rewards ? *rewards : TowerFloorReward();
}

bool TowerSweepModel::requestEnd(const Done& done) {
    if (!isEndDue()) return false;
    // Set before the request goes out, so that calls repeated until the answer comes don't send
    // another. A failure clears it, and the next call may ask again.
    m_sweep.isEndRequested = true;
    WebServersTower::towerSweepEnd([this, done](bool isOk) {
        m_sweep.isEndRequested = false;
        if (isOk) {
            // The sweep is over before done runs, so done may already start the next.
            m_sweep.startTime = -1;
            awaitRewards();
        }
        done(isOk);
    });
    return true;
}

void TowerSweepModel::awaitRewards() const {
    for (const TowerFloorReward& floor : m_sweep.floorRewards) awaitUnnamed(floor.rewards);
}

int TowerSweepModel::getImmedPrice() {
    constexpr int kUnaffordable = 999999;
    const float price = getFormulaParam("tower_sweep_cost_a", 1);
    // A price of 0 or less becomes unaffordable rather than free, and the cap keeps the cast
    // within an int.
    return price > 1e-7f ? static_cast<int>(std::min(price, 1e9f)) : kUnaffordable;
}

void TowerSweepModel::finishImmed(const Done& done) {
    if (!hasSweep() || m_sweep.isFinished || m_sweep.isImmediate) return done(false);
    const int price = getImmedPrice();
    if (!checkCanPayCost(price, CoinType::Gold, false)) {
        showNoCoinAlert(CoinType::Gold, "TowerSweepUI");
        return done(false);
    }
    WebServersTower::towerSweepImmed([this, done, price](bool isOk) {
        if (isOk) {
            // Gold leaves only once the server has agreed, at the price that was checked before
            // the request.
            pay(price, CoinType::Gold);
            // Only marks the sweep: the next update counts all floors and ends it.
            m_sweep.isImmediate = true;
            awaitRewards();
        }
        done(isOk);
    });
}

}  // namespace Orvanta
