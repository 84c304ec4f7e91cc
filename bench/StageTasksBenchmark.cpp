// What three open tasks add to a battle's frame: at most 20 microseconds.
#include <benchmark/benchmark.h>

#include "SampleGame.h"
#include "config/StageInfoConfigManager.h"
#include "features/activities/missions/MissionManager.h"
#include "record/StageRecordManager.h"
#include "record/types/SectionDifficulty.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {
namespace {

// Only the check inside the loop is timed. The stage is unlocked, the session renewed and named
// and the tasks prepared once before it, so all iterations ask about the same stage.
void checkStageTasks(benchmark::State& state) {
    const SampleGame game;
    const std::string stage = "stage2";
    MissionManager& missions = *MissionManager::getInstance();
    StageRecordManager::getInstance()->unlockStage(stage);
    StageGlobalInfoManager::renew()->setStageName(stage);
    // The result of the lookup is dereferenced directly, so the configuration must know the
    // stage's name by now.
    missions.prepareStageTasks(stage, *StageInfoConfigManager::getInstance()->getStageInfoByStageName(stage));
    for (auto _ : state) missions.checkStageTaskIsComplete(stage);
}
BENCHMARK(checkStageTasks)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Orvanta
