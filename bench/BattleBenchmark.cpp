/*
 * Times a battle of the sample game in two ways: whole frames through the director, and the update
 * of the fighters and their renders alone. Both tests set up a Battle, fill it with fighters and
 * let it run for a while unmeasured. The allocation count is taken only after that, so the
 * counters show the running battle and not its set-up.
 */
#include <benchmark/benchmark.h>

#include <chrono>

#include "Allocations.h"
#include "SampleGame.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/visuals/VisualEffectManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "engine/director/Director.h"
#include "engine/io/AsyncLoader.h"
#include "engine/io/FileUtils.h"
#include "stages/session/StageGlobalInfoManager.h"

using namespace Orvanta;

namespace {

constexpr float kFrame = 1.0f / 60;
// Nobody falls, so that the crowd stays as large.
constexpr float kEndlessHp = 1e9f;

// A battle of the sample game with the null renderer, on a road without goal.
class Battle {
public:
    Battle() {
        writeStage();
        StageGlobalInfoManager::renew()->enterStage("crowd");
        // The stage loads across frames: a turn lets the loader finish and then runs a frame,
        // until a player is there. The bound of 1000 keeps a stage that doesn't come from holding
        // up the program.
        for (int i = 0; i < 1000 && !GameFrame::currentPlayer(); ++i) {
            AsyncLoader::instance().waitUntilIdle();
            run(1);
        }
    }

    static void run(int frames) {
        for (int i = 0; i < frames; ++i) {
            VisualEffectManager::getInstance()->update(kFrame);
            Director::instance().runFrame(kFrame);
        }
    }

    // With the player; one in four is on its side.
    static std::vector<EntityObject*> fill(int count, const std::string& agent) {
        // The index i % 4 picks kind and side together. With a count of 15, i runs from 1 to 14:
        // 4, 8 and 12 become ALLY_1 of camp 0, the other 11 are of camp 1.
        constexpr const char* kKinds[] = {"ALLY_1", "WOLF_1", "BANDIT_1", "ARCHER_1"};
        // The player takes the first place, so the loop starts at 1 and the result has count
        // entries. Callers rely on front() being the player.
        std::vector<EntityObject*> fighters{GameFrame::currentPlayer()};
        for (int i = 1; i < count; ++i)
            fighters.push_back(GameFrame::currentWorld()->addEntityByEntityParam(
                {.id = kKinds[i % 4],
                 .name = "fighter" + std::to_string(i),
                 .posX = 300 + 15.0f * static_cast<float>(i),
                 .level = 1,
                 .campType = i % 4 == 0 ? 0 : 1,
                 .AIDataId = agent,
                 .hasHpStrip = true}));
        for (EntityObject* fighter : fighters) {
            // The property is raised first, because the current life is then read back from it. In
            // the other order a fighter would be given the old value.
            fighter->setHpPropertyByType(EntityProperty::Origin, kEndlessHp);
            fighter->setCurHp(fighter->getHpProperty().getProperty());
        }
        return fighters;
    }

private:
    static void writeStage() {
        FileUtils& files = FileUtils::instance();
        files.createDirectory("data/stage");
        files.writeFile("data/stage/crowd.xml",
                        R"(<stage><simpleInfo name="crowd" enterMapId="1" enterPos="300"/>
            <mapMapping><info id="1" mapFile="town_gate" logicFile="empty" mapLength="2272"/></mapMapping></stage>)");
    }

    // As a member it is constructed before the body of the constructor runs, so folders, tables
    // and view are ready when the stage is written and entered.
    SampleGame m_game;
};

// Takes the count from just before the loop. kAvgIterations divides the difference by the
// iterations: 6000 allocations in 3000 iterations show as 2.
void countAllocations(benchmark::State& state, std::size_t before) {
    state.counters["allocations"] = benchmark::Counter(static_cast<double>(allocationCount() - before),
                                                       benchmark::Counter::kAvgIterations);
}

// The whole frame: at most 1.5 ms on average and 5 ms at worst for 60, and 0.4 ms for 15.
void fightFrame(benchmark::State& state) {
    Battle battle;
    battle.fill(static_cast<int>(state.range(0)), "NormalAI").front()->excuteNpcAI("AutoFightAI");
    // Ten seconds of battle at 60 frames a second, so that the fighters are in the thick of it
    // when measuring starts.
    battle.run(600);
    const std::size_t before = allocationCount();
    std::chrono::duration<double, std::micro> worst{};
    for (auto _ : state) {
        const auto start = std::chrono::steady_clock::now();
        battle.run(1);
        // The clock's difference has a duration type of its own, and std::max wants one type for
        // both, so the type is named and the difference becomes microseconds in a double.
        worst = std::max<decltype(worst)>(worst, std::chrono::steady_clock::now() - start);
    }
    countAllocations(state, before);
    state.counters["worst us"] = worst.count();
}
BENCHMARK(fightFrame)->Arg(15)->Arg(60)->Iterations(3000)->Unit(benchmark::kMicrosecond);

// The fighters' own steps, half of them standing and half walking: no allocation.
void standAndWalk(benchmark::State& state) {
    Battle battle;
    const std::vector<EntityObject*> fighters = battle.fill(60, "");
    battle.run(60);
    // Steps of two from index 0 set 30 of the 60 walking, the player among them.
    for (std::size_t i = 0; i < fighters.size(); i += 2)
        fighters[i]->tryMoveWithOperateBehavior({1, 0}, EntityMoveType::Walk);
    const std::size_t before = allocationCount();
    for (auto _ : state) {
        // The fighters are updated directly and not through the director, which keeps drawing and
        // the rest of the scene out of the time and the count.
        for (EntityObject* fighter : fighters) {
            fighter->update(kFrame);
            fighter->getMainRender()->update(kFrame);
        }
    }
    countAllocations(state, before);
}
BENCHMARK(standAndWalk)->Iterations(200)->Unit(benchmark::kMicrosecond);

}  // namespace
