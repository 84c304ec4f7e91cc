#pragma once

#include <map>
#include <string>
#include <vector>

namespace Orvanta {

// One of the player's souls.
struct SoulData {
    int getPower() const {
        const auto strength = static_cast<float>(def + std::int64_t{4} * atk);
        return Value(static_cast<float>(skill) + (strength + 0.5f * static_cast<float>(hp))).asInt();
    }

    int level = 0;
    int advanceLevel = 0;
    // Who carries it; -1 for nobody.
    int charInstanceId = -1;
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;
};

// What the summons have brought since the last claim.
struct SoulLightData {
    int lights = 0;
    std::map<std::string, int> rewards;
};

struct SoulPillageTargetMiniData {
    std::string recordId;
    std::string icon;
    std::string playerName;
    int totalPower = 0;
};

struct SoulPillageData {
    // The fights that were left at `freshTime`, on the server's clock.
    int times = 0;
    int freshTime = 0;
    // By soul.
    std::map<int, std::vector<SoulPillageTargetMiniData>> targets;
};

}  // namespace Orvanta
