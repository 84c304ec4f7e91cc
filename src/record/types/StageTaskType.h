#pragma once

// What a stage's task asks for. The numbers are data. Each `switch` over them names all, so a new one doesn't
// compile until it is everywhere.
namespace Orvanta::StageTaskType {

enum Type : int {
    kNoAid = 100001,
    kAllMaps = 100002,
    kAllTreasures = 100003,
    kKills = 100004,
    kNoDebuff = 100005,
    kNoHit = 100006,
    kCombo = 100007,
    kHealthLeft = 100008,
    kNoRevival = 100009,
    kJob = 100010,
    kTime = 100011,
    kNothingBroken = 100012,
    kNoItem = 100013,
    kNoBurst = 100014,
    kPass = 100099,
};

}  // namespace Orvanta::StageTaskType
