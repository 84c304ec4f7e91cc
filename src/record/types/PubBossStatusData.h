#pragma once

#include <string>

namespace Orvanta {

// A public boss, as the server last told of it.
struct PubBossStatusData {
    // Until the server tells: nobody has wounded it yet.
    static constexpr int kUnknownHp = 9999999;

    // Also wounded by the blows that others have told of since.
    int cur_hp = kUnknownHp;
    int toldHp = kUnknownHp;
    std::string killer;
    std::string stageName;
    // The player's, from 0; negative for none.
    int rank = -1;
    int hp = kUnknownHp;
    int atk = 0;
    int def = 0;
    int skill = 0;
    int times = 0;
    int next_time = 0;
    int score = 0;
    int drumbuff = 0;
    int mailWindowKey = 0;
    bool hasFought = false;
};

}  // namespace Orvanta
