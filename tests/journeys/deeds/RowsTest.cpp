#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

#include "journeys/deeds/Deed.h"
#include "support/SourceFolder.h"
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
    getPubBossHitRank getPubBossStatus getPvpBoardData getRaidTeammateData getRandomSoldList getRankRange
    getSelfPvpRank getShowPlayerInfo getSuggestFriends getTimeGachaRank getWantedDataMap oreInfo oreStealLog
    payment/getSaleInfo quinmark_getGlobalLeaderBoardData quinmark_getSelfGuildRank quinmark_getSelfRank
    refreshBuyCopperData refreshDayMission searchGuildById searchGuildByRankRange stage/successPre towerGetResetTimes
    updateCurEnergy)";

// They say how something stands, and may say it twice.
constexpr char kFinalValues[] = R"(
    changeGuildBBS openSevenDayTarget oreGuard quinmark_reportScore setRecordName soulOpen total_uploadRoleData
    updateCharLevAndExp updateCharPolicyMapData updateCharPolicyMapDataV3 updateMailDataMap uploadAch
    uploadAchForDM uploadFuncUnlockStatus uploadGuideStatus uploadPvpCharMap uploadStatisticsData
    userTitleSet)";

// They begin what costs and pays nothing until a deed with a row ends it.
constexpr char kBeginnings[] = R"(
    enterCoinRaid enterExpRaid enterTravel enterWantedStage oreImpressMining payment/tovixpay soulPillage)";

// The way to it asks for it, too, so a row can't count it: ArenaJourneyTest tries it.
constexpr char kUncountable[] = "getOppList";

// No window asks for them.
constexpr char kUnused[] = R"(
    cancelForge equipBreakdown oneKeyActiveTalent payVerify reborn reinforceEquip role/add stage/fail stageSuccess
    sweepStage unlockPolicy uploadFirstRole upgradeEntStarLevelByFragmentId useSPAddItem)";

std::set<std::string> namesIn(const char* names) {
    std::istringstream words(names);
    return {std::istream_iterator<std::string>(words), {}};
}

// Each function that a request in this file sends as a deed.
std::vector<std::string> listDeedsOf(const std::filesystem::path& file) {
    std::vector<std::string> names;
    std::ifstream code(file);
    for (std::string statement; std::getline(code, statement, ';');) {
        const std::size_t request = statement.rfind("ServerRequest(");
        if (request == std::string::npos || statement.find("deed}", request) == std::string::npos) continue;
        const std::size_t name = statement.find('"', request) + 1;
        names.push_back(statement.substr(name, statement.find('"', name) - name));
    }
    return names;
}

TEST(DeedRows, EachFunctionThatChangesThePlayerHasOne) {
    std::set<std::string> known;
    for (const Deed& deed : Deeds::all()) known.insert(deed.functions.begin(), deed.functions.end());
    for (const char* names : {kReaders, kFinalValues, kBeginnings, kUncountable, kUnused})
        known.merge(namesIn(names));
    // With a space in it, a name is no request.
    for (const std::string& name : ServerFunctions::listNames())
        EXPECT_TRUE(known.contains(name) || name.find(' ') != std::string::npos)
            << name << " has no row in tests/journeys/deeds/";
}

TEST(DeedRows, NothingThatTheGameSendsAsADeedCountsAsHarmless) {
    std::set<std::string> harmlessOnes = namesIn(kReaders);
    harmlessOnes.merge(namesIn(kFinalValues));
    int deeds = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(sourceFolder() + "/src/server"))
        for (const std::string& name : listDeedsOf(file)) {
            EXPECT_FALSE(harmlessOnes.contains(name)) << name;
            ++deeds;
        }
    EXPECT_GT(deeds, 50);
}

}  // namespace
}  // namespace Orvanta
