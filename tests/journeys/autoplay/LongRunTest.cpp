#include <malloc.h>

#include "battle/actors/visuals/ArmatureCache.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/base/Census.h"
#include "engine/base/Random.h"
#include "engine/render/TextureCache.h"
#include "journeys/autoplay/DriverJourney.h"
#include "record/StageRecordManager.h"
#include "server/WebServers.h"
#include "server/record/RecordWatch.h"

extern "C" [[gnu::weak]] std::size_t __sanitizer_get_current_allocated_bytes();

namespace Orvanta {
namespace {

using Counts = std::map<std::string, int>;

constexpr int kServerId = 1;
// Fights take their own course in each cycle, and leave names and tables of other lengths.
constexpr long kKilobytesOfPlay = 100;
// What is seen for the first time may stay loaded, in a late cycle too. A leak comes with every one.
constexpr int kCyclesOfFirstTimes = 3;

// What is allocated and not freed; the address sanitizer has a heap of its own.
long countKilobytes() {
    const auto heap = mallinfo2();
    const auto sanitized = __sanitizer_get_current_allocated_bytes;
    return static_cast<long>((sanitized ? sanitized() : heap.uordblks + heap.hblkhd) / 1024);
}

// Many cycles with a single login. Each begins at the same hour with the same luck, player and server: a bag
// that fills, or an opponent who is met for the first time, is no leak.
class LongRun : public DriverJourney {
protected:
    void rememberBeginning() {
        m_player = onServer();
        m_others = server().getAccounts().loadShared(kServerId);
        m_start = now();
        // These pools keep as many numbers as the largest crowd has needed.
        ArmatureCache::getInstance()->createMonsterDamageValueCache();
        ArmatureCache::getInstance()->createRecoverValueCache();
        // These stay loaded from the first fighter on who has such a buff.
        for (const char* buff : {"Dizz", "Fangyu", "Fire", "Gongji", "Jiasu", "Jingu"})
            EXPECT_TRUE(
                ArmatureDataManager::instance().addFile(std::string("UI/buff/Buff_") + buff + ".csb"));
    }

    void playCycle() {
        constexpr double kDay = 24 * 3600;
        skipTime((m_start += kDay) - now());
        // The record of the new day, else it would come amid what follows.
        waitUntil([] { return RecordWatch::getInstance()->isSure(); });
        changeOnServer([&](Value& player) { player = m_player; });
        server().getAccounts().save(kServerId, {}, m_others);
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
        // A picture that was loaded ahead outlives the first removal.
        for (int removals = 0; removals < 2; ++removals) {
            TextureCache::instance().removeUnused();
            nextFrame();
        }
        return {{"nodes", Census::nodes},
                {"textures", Census::textures},
                {"armature files", Census::armatureFiles},
                {"updates", Census::updates},
                {"timers", Census::timers}};
    }

private:
    Value m_player;
    Value m_others;
    double m_start = 0;
};

// DAYS=4 plays on for an hour of the game's time.
TEST_F(LongRun, LeavesNoMoreWithEachCycle) {
    const int days = readSetting("DAYS", 3);
    enterAsIdleTester();
    rememberBeginning();

    // What a fight needs or not goes up and down.
    Counts most;
    long lastKilobytes = 0;
    int cyclesOfGrowth = 0;
    for (int number = 1; number <= days || cyclesOfGrowth > 0; ++number) {
        playCycle();
        const std::size_t battles = readBattles().size();
        EXPECT_GE(battles, 10u);
        const Counts counts = count();
        const long kilobytes = countKilobytes();
        std::printf("Cycle %d, %zu battles: %ld kB, %s\n", number, battles, kilobytes,
                    testing::PrintToString(counts).c_str());
        bool hasGrown = kilobytes > lastKilobytes + kKilobytesOfPlay;
        for (const auto& [name, amount] : counts)
            hasGrown |= amount > std::exchange(most[name], std::max(most[name], amount));
        cyclesOfGrowth = hasGrown ? cyclesOfGrowth + 1 : 0;
        ASSERT_LE(cyclesOfGrowth, kCyclesOfFirstTimes) << "after cycle " << number;
        lastKilobytes = kilobytes;
    }
}

}  // namespace

}  // namespace Orvanta
