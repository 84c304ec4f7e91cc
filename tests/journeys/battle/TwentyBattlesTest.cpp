#include "battle/world/script/LuaScriptEngine.h"
#include "engine/base/Census.h"
#include "journeys/battle/FirstVisit.h"

using namespace Orvanta;

namespace {

using TwentyBattles = FirstVisit;

// Rooms, scripts, traps, a treasure and a boss; from the map and back to it. Eight also show what comes at
// times.
TEST_F(TwentyBattles, LeaveNoMoreBehindThanEight) {
    enterAfterStage(9, [](Value& player) { setLevel(player, 30); });
    openMap();
    const auto playAndCount = [&](int times) {
        for (int battles = 0; battles < times; ++battles) {
            // The kept loading screen has more nodes for one tip than for another.
            Random::seed(1);
            srand48(1);
            play(battles % 2 == 0 ? "stage3" : "stage5");
        }
        wait(10);
        return std::array{Census::nodes.load(), Census::textures.load(),
                          static_cast<int>(LuaScriptEngine::getInstance()->getMemoryInUse())};
    };
    const auto [nodes, textures, scriptBytes] = playAndCount(8);
    const auto [nodesAtLast, texturesAtLast, scriptBytesAtLast] = playAndCount(12);
    EXPECT_LE(nodesAtLast, nodes);
    EXPECT_LE(texturesAtLast, textures);
    EXPECT_LE(scriptBytesAtLast, scriptBytes);
}

}  // namespace
