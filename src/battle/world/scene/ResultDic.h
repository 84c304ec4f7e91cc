#pragma once

#include <string>
#include <utility>

#include "battle/world/files/StageInfo.h"

namespace Orvanta {

// Why a battle was lost. A defeat that a script or a drama declares has no reason.
namespace FailCode {
inline constexpr const char* kPlayerDied = "1";
inline constexpr const char* kTimeUp = "2";
inline constexpr const char* kNpcDied = "3";
inline constexpr const char* kNpcArrived = "5";
}  // namespace FailCode

// How a battle has ended.
struct ResultDic {
    ResultDic() = default;
    ResultDic(bool isWin, float useTime, int maxCombo, int passLevel, bool canReborn, std::string failType)
        : isWin(isWin),
          useTime(useTime),
          maxCombo(maxCombo),
          passLevel(passLevel),
          failType(std::move(failType)),
          canReborn(canReborn) {}

    bool isWin = false;
    float useTime = 0;
    int maxCombo = 0;
    // Stars.
    int passLevel = 0;
    std::string failType;
    bool canReborn = false;
    StageInfo stageInfo;
};

}  // namespace Orvanta
