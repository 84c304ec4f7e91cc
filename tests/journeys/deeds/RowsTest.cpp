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
    changeGuildBBS openSevenDayTarget oreGuard quinmark_reportScore soulOpen stageSuccess total_uploadRoleData
    updateCharLevAndExp updateCharPolicyMapData updateCharPolicyMapDataV3 updateMailDataMap uploadAch
    uploadAchForDM uploadFirstRole uploadFuncUnlockStatus uploadGuideStatus uploadPvpCharMap uploadStatisticsData
    userTitleSet)";

// Deeds that still wait for their row. Nothing is to be added here.
constexpr char kWithoutRow[] = R"(
    buyPolicySlot buy_vip_gift cancelForge carnival/getFinalReward changeGuildRole chargeGacha commitPvpResult
    congressBetting dhammaForge enterCoinRaid enterExpRaid enterFortStage enterTowerFight enterTravel
    enterWantedStage equipBreakdown getForgeData getFortReward getOfflineReward getSevenDayFinalReward
    kickGuildMember oneKeyActiveTalent oneKeyDoneExpRaid oreGetStealReward oreHireMining oreImpressMining
    oreImpressMiningReport payVerify payment/tovixpay reborn reinforceEquip reportFortStageResult role/add
    serverCard/getReward soulAdvanced soulPillage soulPillageReport stage/buyTeamTicket stage/fail startHitPubBoss
    sweepStage towerSweepEnd towerSweepImmed towerSweepStart transferGuild unlockPolicy
    upgradeEntStarLevelByFragmentId upgradeGuildBuildLevel useExpAddItem useExpAddItemEx useSPAddItem useTLItem
    xilianReplaceTen xilianShenqiTen)";

TEST(DeedRows, EachFunctionThatChangesThePlayerHasOne) {
    std::set<std::string> known;
    for (const Deed& deed : Deeds::all()) known.insert(deed.functions.begin(), deed.functions.end());
    for (const char* names : {kReaders, kFinalValues, kWithoutRow}) {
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
