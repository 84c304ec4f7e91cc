#pragma once

#include <map>
#include <string>

#include "server/transport/Done.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

// Stages. Enter counts: today's, how many are allowed, free ones of teams.
class WebServersStages : public ReturnCodes {
public:
    static void getCurStageEnterTimes(const std::string& stageType, const std::string& stageName,
                                      const Done<int, int, int>& done);
    static void resetCurStageEnterTimes(const std::string& stageType, const std::string& stageName,
                                        const Done<int, int, int>& done);
    static void enterStage(const std::string& stageName, const std::string& stageType, const Done<>& done,
                           bool isTeamFight);
    static void sweepStage(const std::string& stageName, int sweepTimes, int energy,
                           const std::map<std::string, int>& rewards, int copper, const Done<>& done);
    static void stageSuccess(int energy, const Done<>& done);
    static void claimSectionStarRewards(int sectionIdx, int boxIdx, const Done<const std::string&>& done);
    static void getPreSuccessCharPropsData(int value, const Done<>& done);
};

}  // namespace Orvanta
