#include <malloc.h>

#include "engine/base/Census.h"
#include "engine/director/Scheduler.h"
#include "journeys/autoplay/DriverJourney.h"
#include "record/StageRecordManager.h"

extern "C" [[gnu::weak]] std::size_t __sanitizer_get_current_allocated_bytes();

namespace Orvanta {
namespace {

using Counts = std::map<std::string, long>;

// What is allocated and not freed; the address sanitizer has a heap of its own.
long countKilobytes() {
    const auto heap = mallinfo2();
    const auto sanitized = __sanitizer_get_current_allocated_bytes;
    return static_cast<long>((sanitized ? sanitized() : heap.uordblks + heap.hblkhd) / 1024);
}

// One cycle on each of many days, with a single login.
class LongRun : public DriverJourney {
protected:
    void playOneDay() {
        constexpr int kStage = 20;
        const std::string stage = "stage" + std::to_string(kStage);
        changeOnServer([&](Value& player) {
            player["maxStageIdx"] = kStage - 1;
            player["recordInfos"][stage] = ValueMap{{"stageName", stage}, {"passLevel", -1}};
        });
        StageRecordManager& stages = *StageRecordManager::getInstance();
        stages.unlockStage(stage);
        stages.setMaxUnlockStageIdx(kStage - 1);
        stages.getStageRecodeInfoByStageId(stage)->passLevel = -1;
        skipDays(1);

        cycle().m_cycleCount = GameCycle::kCycles - 1;
        cycle().m_phase = Phase::operationsDrama;
        watchToTheEnd();
    }

    Counts count() {
        // The log is meant to grow; toasts and broadcasts end by themselves.
        driver().resultLog().m_log.clear();
        wait(10);
        return {{"nodes", Census::nodes},     {"textures", Census::textures}, {"armature files", Census::armatureFiles},
                {"updates", Census::updates}, {"timers", Census::timers},     {"kilobytes", countKilobytes()}};
    }
};

// AUTOPLAY_MINUTES=60 plays on for an hour of the game's time.
TEST_F(LongRun, LeavesAfterEachCycleWhatItLeftAfterTheSecond) {
    const char* minutes = std::getenv("AUTOPLAY_MINUTES");
    const double wanted = minutes ? 60 * std::atof(minutes) : 0;
    enterAsIdleTester();
    double played = 0;
    Node::scheduler().scheduleUpdate([&played](float dt) { played += dt; }, this);

    Counts second;
    for (int number = 1; number <= 3 || played < wanted; ++number) {
        playOneDay();
        const Counts counts = count();
        std::printf("Cycle %d, minute %.0f: %s\n", number, played / 60, testing::PrintToString(counts).c_str());
        if (number == 2) second = counts;
        for (const auto& [what, before] : second) EXPECT_LE(counts.at(what), before) << what << " after cycle " << number;
    }
    Node::scheduler().unscheduleAll(this);
}

}  // namespace

}  // namespace Orvanta
