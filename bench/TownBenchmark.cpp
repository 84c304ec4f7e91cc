#include <benchmark/benchmark.h>

#include "VeteransGame.h"
#include "config/ConfigDataManager.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/io/AsyncLoader.h"
#include "engine/net/HttpClient.h"
#include "player/rules/GuideStatus.h"
#include "record/GameRecord.h"
#include "server/transport/WebServerWaitUI.h"
#include "town/hub/MainTownScene.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

// At most 0.5 ms.
void idleTown(benchmark::State& state) {
    const VeteransGame game;
    // The title screen does this at a real start.
    ArmatureDataManager::instance().addFile("Object/Character/SmallAnimation/Small_ASSA_Assa1.csb");
    UIWorldScene::enterUIWorldScene(false);
    constexpr float kFrame = 1.0f / 30;
    for (int frame = 0; frame < 300; ++frame) {
        AsyncLoader::instance().waitUntilIdle();
        Director::instance().runFrame(kFrame);
    }
    if (!MainTownScene::getSelf()->getPlayer()) state.SkipWithError("the town has not loaded");
    for (auto _ : state) Director::instance().runFrame(kFrame);
}
BENCHMARK(idleTown)->Unit(benchmark::kMicrosecond);

// At most 3 ms; with so many pieces of equipment that the player has not seen.
void allRedDots(benchmark::State& state) {
    const VeteransGame game;
    NoticeManager& notices = *NoticeManager::getInstance();
    for (auto _ : state) {
        notices.m_newEquip.clear();
        for (int i = 0; i < state.range(0); ++i) notices.m_newEquip.push_back({.instanceId = 990 + i});
        notices.OBS_recordReloaded();
        notices.updateEquipRefinceNotice();
        notices.updateBagEquipNotice();
        notices.updateCharUpgradeNotice();
        notices.updatePolicyNotice();
    }
}
BENCHMARK(allRedDots)->Arg(0)->Arg(10)->Unit(benchmark::kMicrosecond);

// At most 2 ms with 3,000 pieces, and not more with twice as many than they are more.
void newEquipment(benchmark::State& state) {
    const VeteransGame game(static_cast<int>(state.range(0)));
    NoticeManager& notices = *NoticeManager::getInstance();
    for (auto _ : state) {
        notices.m_newEquip = {{.instanceId = 990}, {.instanceId = 991}};
        notices.updateEquipNotice();
    }
}
BENCHMARK(newEquipment)->Arg(3000)->Arg(6000)->Unit(benchmark::kMicrosecond);

// At most 4 ms: all mails are claimed at once.
void hundredRewards(benchmark::State& state) {
    const VeteransGame game;
    GameRecord& record = *GameRecord::getInstance();
    for (auto _ : state) {
        for (int id = 2; id <= 50; ++id) {
            record.addCopperCoin(1);
            record.addFragments("Fragment_Hero_" + std::to_string(id), 1);
        }
        Director::instance().scheduler().runTasks();
    }
}
BENCHMARK(hundredRewards)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Orvanta
