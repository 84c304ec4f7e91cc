#pragma once

#include "battle/ui/sweep/ITowerSweepModelObserver.h"
#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "record/types/TowerFloorReward.h"

namespace Orvanta {

// Counts off the tower's floors while nobody fights. Times are seconds on the server's clock.
class TowerSweepModel : public Singleton<TowerSweepModel>, public Observable<ITowerSweepModelObserver> {
public:
    using Done = std::function<void(bool isOk)>;

    // Fails at once while a sweep exists.
    void startSweep(const Done& done);
    // Without a start time, or with fewer than two floors, there is no sweep. One that was known has ended
    // then, and what it has brought stays until the next.
    void syncByServer(int startFloor, int endFloor, int startTime, int endTime,
                      const std::vector<TowerFloorReward>& rewards);
    // Answers whether anything that the window shows has changed.
    bool update();
    // Once all floors are counted. Answers whether it has asked.
    bool requestEnd(const Done& done);
    // For gold.
    void finishImmed(const Done& done);
    void fireSweepUIClosed() { notify(&ITowerSweepModelObserver::OBS_OnSweepUIClosed); }
    // Forgets the sweep, not the observers.
    void clear() { m_sweep = {}; }

    bool hasSweep() const { return m_sweep.startTime > 0; }
    bool isEndDue() const { return hasSweep() && m_sweep.isFinished && !m_sweep.isEndRequested; }
    int getCurFloor() const { return m_sweep.curFloor; }
    int getLeftTime() const;
    TowerFloorReward getFloorRewards(int floor) const;
    // How often each reward has been earned so far; copper counts as single coins.
    const std::map<std::string, int>& getRewardCounts() const { return m_sweep.rewardCounts; }
    static int getImmedPrice();

private:
    struct Sweep {
        std::map<std::string, int> rewardCounts;
        std::vector<TowerFloorReward> floorRewards;
        // Both are swept.
        int startFloor = 0;
        int endFloor = 0;
        // The next to count.
        int curFloor = 0;
        int secondsPerFloor = 1;
        int startTime = -1;
        int duration = 0;
        int lastCountTime = 0;
        int nowTime = 0;
        bool isImmediate = false;
        bool isEndRequested = false;
        bool isFinished = false;
    };

    // It has been paid out.
    void close();
    // Of the first floors, so many.
    void countRewards(int floors);
    void awaitRewards() const;

    Sweep m_sweep;
};

}  // namespace Orvanta
