#pragma once

#include <string>

namespace Orvanta {

// A designer tries out one map file without a stage around it.
struct TestMap {
    static inline bool s_isForTestMap = false;
    // In "data/testForMap/", without its ending.
    static inline std::string s_roleInfoFile;
};

// Who walks through the map that is tried out.
struct TestForMapRoleConfig {
    std::string playerId;
    std::string assistRoleId;
    int hp = 0;
    int level = 0;
    float enterPosX = 0;
};

}  // namespace Orvanta
