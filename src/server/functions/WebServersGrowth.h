#pragma once

#include <string>

#include "config/StageType.h"
#include "server/transport/Done.h"

namespace Orvanta {

// Characters and their formation.
class WebServersGrowth {
public:
    static void reborn(int charInstanceId, const std::string& stageId, int count,
                       const CodeDone<bool, int>& done);
    static void getFreeRebornTimes(const CodeDone<int, int>& done);
    static void updateCharLevAndExp(int charInstanceId, int level, float exp, const Done<>& done);
    static void uploadRole(int charInstanceId, const std::string& infoId, const Done<>& done);
    static void unlockPolicy(const std::string& chartId, const Done<>& done);
    static void updateCharPolicyMapData(const Done<>& done);
    static void updateCharPolicyMapDataV3(StageType stage, const Done<>& done);
    // Of all characters, after the server has changed them by itself.
    static void refreshProperties(const Done<>& done);
    // For windows that may have changed the main team: it goes to the server unless that has it already.
    static void keepMainTeam();
    // Once more, when the last upload had no answer.
    static void sendLateFormation();
};

}  // namespace Orvanta
