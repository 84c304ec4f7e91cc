#include "journeys/support/RequestKinds.h"

#include <iterator>
#include <sstream>

namespace Orvanta {
namespace {

constexpr char kReaders[] = R"(
    account/quenmarks/login account/quenmarks/loginTovix account/quenmarks/oneKeySign account/quenmarks/sign
    loginServer initConfig enterTravel getAllRecord repair mopelCheckTime carnival/info congressBettingLog congressInfo
    congressMyRaceLog congressPhaseInfo genRandomStageName getCoinRaidTimes getCurCoinRaidEnterTimes
    getCurCopperBuyTimes getCurEnergyBuyTimes getCurEnergyLeftTime getCurExpRaidEnterTimes getCurStageEnterTimes
    getCurTeamRaidEnterTimes getDuelResetTimes getEnterFortModuleInfo getExpRaidTimes getFightLogMap getForgeState
    getFortPreFightInfo getFortRankDataList getFreeRebornTimes getFriends getGachaFreeTimeInfo getGuildDonateLog
    getHangupTasks getHistoryStageEnterTimes getLastShopRefreshTime getMailData getMyGuildInfo getOppCharMap
    getPubBossHitRank getPubBossStatus getPvpBoardData getRaidTeammateData getRandomSoldList getRankRange
    getSelfPvpRank getShowPlayerInfo getSuggestFriends getTimeGachaRank getWantedDataMap oreInfo oreStealLog
    payment/getSaleInfo quinmark_getGlobalLeaderBoardData quinmark_getSelfGuildRank quinmark_getSelfRank
    refreshBuyCopperData refreshDayMission searchGuildById searchGuildByRankRange soulOpen stage/successPre
    towerGetResetTimes updateCurEnergy)";

// They say how something stands, and may say it twice.
constexpr char kFinalValues[] = R"(
    changeGuildBBS congressRegister enterTowerFight openSevenDayTarget oreGuard quinmark_reportScore setRecordName total_uploadRoleData
    updateCharLevAndExp updateCharPolicyMapData updateCharPolicyMapDataV3 updateMailDataMap uploadAch
    uploadAchForDM uploadFuncUnlockStatus uploadGuideStatus uploadPvpCharMap uploadStatisticsData
    userTitleSet)";

}  // namespace

std::set<std::string> namesIn(const char* names) {
    std::istringstream words(names);
    return {std::istream_iterator<std::string>(words), {}};
}

const std::set<std::string>& readers() {
    static const std::set<std::string> names = namesIn(kReaders);
    return names;
}

const std::set<std::string>& harmlessFunctions() {
    static const std::set<std::string> names = [] {
        std::set<std::string> both = namesIn(kReaders);
        both.merge(namesIn(kFinalValues));
        return both;
    }();
    return names;
}

}  // namespace Orvanta
