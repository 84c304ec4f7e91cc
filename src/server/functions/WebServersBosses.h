#pragma once

#include <string>
#include <vector>

#include "server/pending/BattleReport.h"
#include "server/transport/Done.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

struct FortScoreRankData;
struct PubBossBoardData;

// Forts and public bosses.
class WebServersBosses : public ReturnCodes {
public:
    // The own guild's place and a page of the ranking.
    using FortRanking = Done<int, const std::vector<FortScoreRankData>&>;
    static void getEnterFortModuleInfo(const Done<>& done);
    // Places count from 1 here, from 0 in the second.
    static void getFortPreFightInfo(int fortIndex, int start, int length, const FortRanking& done);
    static void getFortRankBoardData(int fortIndex, int start, int length, const FortRanking& done);
    static void getFortReward(int fortIndex, const Done<const std::string&>& done);
    static void fortInspire(const Done<>& done);
    static void enterFortStage(const Done<>& done);
    static void reportFortStageResult(int fortIndex, int damage, const Done<>& done);
    static void pubBossStartHit(int type, const StatusDone<>& done);
    static BattleReport describeBlow(int type, int hit);
    static void pubBossHit(int type, int hit, const StatusDone<>& done);
    static void pubBossGetStatus(int type, const StatusDone<>& done);
    static void pubBossGetRank(int type, int index, int count,
                               const StatusDone<const std::vector<PubBossBoardData>&>& done);
};

}  // namespace Orvanta
