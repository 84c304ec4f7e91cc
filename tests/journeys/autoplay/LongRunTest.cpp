#include <malloc.h>

#include "engine/base/Census.h"
#include "engine/base/Random.h"
#include "engine/director/Scheduler.h"
#include "journeys/autoplay/DriverJourney.h"
#include "record/StageRecordManager.h"
#include "server/WebServers.h"

extern "C" [[gnu::weak]] std::size_t __sanitizer_get_current_allocated_bytes();

namespace Orvanta {
namespace {

using Counts = std::map<std::string, long>;

// What the last broadcast's text, the weather, passers-by and the arena's opponents can add. It doesn't grow
// with the cycles, as a leak does.
const Counts kSlack{{"nodes", 60},  {"textures", 15}, {"armature files", 8},
                    {"updates", 0}, {"timers", 0},    {"kilobytes", 600}};

// What is allocated and not freed; the address sanitizer has a heap of its own.
long countKilobytes() {
    const auto heap = mallinfo2();
    const auto sanitized = __sanitizer_get_current_allocated_bytes;
    return static_cast<long>((sanitized ? sanitized() : heap.uordblks + heap.hblkhd) / 1024);
}

// Many cycles with a single login. Each begins with the same record and the same luck: a bag that fills, or a
// figure that is met for the first time, is no leak.
class LongRun : public DriverJourney {
protected:
    void playCycleFrom(const Value& beginning) {
        skipDays(1);
        changeOnServer([&](Value& player) { player = beginning; });
        // A record that is loaded again only adds to these.
        for (auto* owned : {&record().firstAttr_ownMaterialMap, &record().firstAttr_ownItemMap,
                            &record().firstAttr_ownFragmentMap})
            owned->clear();
        record().m_equipDataMap.clear();
        StageRecordManager::getInstance()->m_stageRecordInfos.clear();
        bool isLoaded = false;
        WebServers::loadRecord([&](bool isOk) { isLoaded = isOk; });
        waitUntil([&] { return isLoaded; });
        Random::seed(1);
        srand48(1);

        cycle().m_cycleCount = GameCycle::kCycles - 1;
        cycle().m_phase = Phase::operationsDrama;
        watchToTheEnd();
    }

    Counts count() {
        // The log is meant to grow; toasts and broadcasts end by themselves.
        driver().resultLog().m_log.clear();
        wait(10);
        return {{"nodes", Census::nodes},
                {"textures", Census::textures},
                {"armature files", Census::armatureFiles},
                {"updates", Census::updates},
                {"timers", Census::timers},
                {"kilobytes", countKilobytes()}};
    }
};

// AUTOPLAY_MINUTES=60 plays on for an hour of the game's time.
TEST_F(LongRun, LeavesAfterEachCycleWhatItLeftAfterTheSecond) {
    const char* minutes = std::getenv("AUTOPLAY_MINUTES");
    const double wanted = minutes ? 60 * std::atof(minutes) : 0;
    enterAsIdleTester();
    const Value beginning = onServer();
    double played = 0;
    Node::scheduler().scheduleUpdate([&played](float dt) { played += dt; }, this);

    Counts second;
    for (int number = 1; number <= 3 || played < wanted; ++number) {
        playCycleFrom(beginning);
        const std::size_t battles = readBattles().size();
        EXPECT_GE(battles, 10u);
        const Counts counts = count();
        std::printf("Cycle %d, minute %.0f, %zu battles: %s\n", number, played / 60, battles,
                    testing::PrintToString(counts).c_str());
        if (number == 2) second = counts;
        for (const auto& [what, before] : second)
            EXPECT_LE(counts.at(what), before + kSlack.at(what)) << what << " after cycle " << number;
    }
    Node::scheduler().unscheduleAll(this);
}

}  // namespace

}  // namespace Orvanta
