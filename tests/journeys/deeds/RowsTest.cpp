#include <set>
#include <sstream>

#include "journeys/deeds/Deed.h"
#include "testing/server/ServerFunctions.h"

namespace Orvanta {
namespace {

constexpr char kReaders[] = R"(
    account/quenmarks/login account/quenmarks/loginTovix account/quenmarks/oneKeySign account/quenmarks/sign
    loginServer initConfig getAllRecord repair mopelCheckTime carnival/info congressBettingLog congressInfo
    congressMyRaceLog congressPhaseInfo genRandomStageName getCoinRaidTimes getCurCoinRaidEnterTimes
    getCurCopperBuyTimes getCurEnergyBuyTimes getCurEnergyLeftTime getCurExpRaidEnterTimes getCurStageEnterTimes
    getCurTeamRaidEnterTimes getDuelResetTimes getEnterFortModuleInfo getExpRaidTimes getFightLogMap getForgeState
    getFortPreFightInfo getFortRankDataList getFreeRebornTimes getFriends getGachaFreeTimeInfo getGuildDonateLog
    getHangupTasks getHistoryStageEnterTimes getLastShopRefreshTime getMailData getMyGuildInfo getOppCharMap
    getOppList getPubBossHitRank getPubBossStatus getPvpBoardData getRaidTeammateData getRandomSoldList getRankRange
    getSelfPvpRank getShowPlayerInfo getSuggestFriends getTimeGachaRank getWantedDataMap oreInfo oreStealLog
    payment/getSaleInfo quinmark_getGlobalLeaderBoardData quinmark_getSelfGuildRank quinmark_getSelfRank
    refreshBuyCopperData refreshDayMission searchGuildById searchGuildByRankRange stage/successPre towerGetResetTimes
    updateCurEnergy)";

// They say how something stands, and may say it twice.
constexpr char kFinalValues[] = R"(
    changeGuildBBS openSevenDayTarget oreGuard quinmark_reportScore setRecordName soulOpen stageSuccess total_uploadRoleData
    updateCharLevAndExp updateCharPolicyMapData updateCharPolicyMapDataV3 updateMailDataMap uploadAch
    uploadAchForDM uploadFirstRole uploadFuncUnlockStatus uploadGuideStatus uploadPvpCharMap uploadStatisticsData
    userTitleSet)";

// They begin what costs and pays nothing until a deed with a row ends it.
constexpr char kBeginnings[] = R"(
    enterCoinRaid enterExpRaid enterTravel enterWantedStage oreImpressMining payment/tovixpay soulPillage)";

// No window asks for them.
constexpr char kUnused[] = R"(
    cancelForge equipBreakdown oneKeyActiveTalent payVerify reborn reinforceEquip role/add stage/fail sweepStage
    unlockPolicy upgradeEntStarLevelByFragmentId useSPAddItem)";

TEST(DeedRows, EachFunctionThatChangesThePlayerHasOne) {
    std::set<std::string> known;
    for (const Deed& deed : Deeds::all()) known.insert(deed.functions.begin(), deed.functions.end());
    for (const char* names : {kReaders, kFinalValues, kBeginnings, kUnused}) {
        std::istringstream words(names);
        known.insert(std::istream_iterator<std::string>(words), {});
    }
    // With a space in it, a name is no request.
    for (const std::string& name : ServerFunctions::listNames())
        EXPECT_TRUE(known.contains(name) || name.find(' ') != std::string::npos)
            << name << " has no row in tests/journeys/deeds/";
}

}  // namespace
}  // namespace Orvanta
