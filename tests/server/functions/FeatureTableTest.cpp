// Every request of the features: its name and body, what its caller hears, how it fails, its offline answer.
#include "config/tables/ShopTables.h"
#include "record/json/JsonParser.h"
#include "record/types/FortRankData.h"
#include "record/types/GuildMiniData.h"
#include "record/types/MailData.h"
#include "record/types/PubBossBoardData.h"
#include "record/types/PvpLogData.h"
#include "record/types/PvpOppProfileData.h"
#include "record/types/RaidTeammateData.h"
#include "record/types/RandomSoldData.h"
#include "record/types/ShenqiData.h"
#include "record/types/TowerParam.h"
#include "server/RequestsTest.h"

namespace Orvanta {
namespace {

const ValueMap kValues{{"id", "a"}};

void uploadAMail(const Heard& done) {
    GameRecord::getInstance()->m_mailDataMap["m"].id = "m";
    WebServers::updateMailDataMap(done);
}

const std::vector<Request> kReports = {
    {[](auto& done) { WebServers::reportStageWin(2, done); }, "stage/success", R"("stars":2)", "{}", "true",
     Failure::retryAlways},
    {[](auto& done) { WebServers::reportStageLose(done); }, "stage/fail", R"("statisMap")", "", "true",
     Failure::retryAlways},
    {[](auto& done) { WebServers::resetPveDuelData(done); }, "resetDuel", "", "{}", "true",
     Failure::alertOnly},
    {[](auto& done) { WebServers::reportPveDuelLose(done); }, "failDuel", R"("BossLeftHp")", "{}", "true",
     Failure::retryAlways},
    {[](auto& done) { WebServers::reportPveDuelWin(done); }, "successDuel", R"("BossLeftHp")", "{}", "true",
     Failure::retryAlways},
};

const std::vector<Request> kRewards = {
    {[](auto& done) { WebServers::claimRedeemCodeReward("set", "X1", false, done); }, "redeemCodeReward",
     R"({"name":"set","code":"X1"})", R"({"gold":5})", "true 1 rewards", Failure::notice, "false 0 rewards"},
    {[](auto& done) { WebServers::claimFirstBloodReward("stage1", "hard", false, done); },
     "stage/extraReward", R"({"stageName":"stage1","stageType":"hard"})", "{}", "true", Failure::notice,
     "false"},
    {[](auto& done) { WebServers::getSignDayReward("r1", 2, done); }, "getSignDayReward",
     R"({"rewardId":"r1","rewardNumRate":2})", "", "true", Failure::alertOnly, "", "true"},
    {[](auto& done) { WebServers::getSignWeekRewards(3, done); }, "getSignWeekRewards", R"({"index":3})",
     "{}", "true", Failure::notice, "false"},
    {[](auto& done) { WebServers::openTreasureBox("box", 10, done); }, "openTreasureBox",
     R"({"boxId":"box","openNum":10})", R"({"totalRewardList":["a","b"]})", "true [2]",
     Failure::alertToldOnTapIfUnreached, "false [0]"},
    {[](auto& done) { WebServers::getOnlineReward(done); }, "getOnlineReward", "", R"({"getRewardIds":"a"})",
     "true 'a'", Failure::alertOnly},
    {[](auto& done) { WebServers::getOfflineReward("exp", true, done); }, "getOfflineReward",
     R"({"type":"exp","isDouble":true})", "{}", "true", Failure::alertOnly},
};

const std::vector<Request> kOffers = {
    {[](auto& done) { WebServers::luckyActivityGacha(10, done); }, "activityGacha", R"({"gachaTimes":10})",
     R"({"result":[{"index":2}]})", "true [1]", Failure::notice, "false [0]"},
    {[](auto& done) { WebServers::chargeActivityGacha(kValues, done); }, "chargeGacha", R"({"id":"a"})",
     R"({"index":2})", "true 1 values", Failure::notice, "false 0 values"},
    {[](auto& done) { WebServers::openSevenDayTarget(done); }, "openSevenDayTarget", "", "{}", "true",
     Failure::alertOnly},
    {[](auto& done) { WebServers::getSevenDayTargetReward(3, 1, true, done); }, "getSevenDayTargetReward",
     R"({"dayIndex":3,"dataIndex":1,"isLimit":true})", R"({"getRewardId":"a"})", "true 'a'",
     Failure::alertOnly},
    {[](auto& done) { WebServers::getSevenDayFinalReward(done); }, "getSevenDayFinalReward", "",
     R"({"getRewardId":"a"})", "true 'a'", Failure::alertOnly},
    {[](auto& done) { WebServers::getFirstChargeReward("g", done); }, "getFirstChargeReward",
     R"({"gift_id":"g"})", R"({"chargeRewards":{"g":{"rewardIds":"a,b"}}})", "true [2]", Failure::alertOnly},
    {[](auto& done) { WebServers::getFulikaReward(true, 2, done); }, "serverCard/getReward", R"({"type":2})",
     R"({"card_map":{"2":{"buy_reward":"a","day_reward":"b,c"}}})", "true [3]", Failure::alertOnly},
    {[](auto& done) { WebServers::getCarnivalInfo(done); }, "carnival/info", "", "{}", "true",
     Failure::alertOnly},
    {[](auto& done) { WebServers::getCarnivalReward("t", 1, done); }, "carnival/getTaskReward",
     R"({"type":"t","index":1})", "{}", "true [0]", Failure::alertOnly},
    {[](auto& done) { WebServers::getCarnivalFinalReward(done); }, "carnival/getFinalReward", "",
     R"({"finalRewardData":{"rewards":"a"}})", "true [1]", Failure::alertOnly},
};

const std::vector<Request> kCompanions = {
    {[](auto& done) { WebServers::addPetExp("cat", 10, done); }, "addPetExp", R"({"petId":"cat","times":10})",
     "{}", "true", Failure::alertOnly},
    {[](auto& done) { WebServers::composeGem("g1", done); }, "composeGem", R"({"gemId":"g1"})",
     R"({"resultInfoId":"g2"})", "true 'g2'", Failure::alertOnly},
    {[](auto& done) { WebServers::upgradeShenqi(1, done); }, "upgradeShenqi", R"({"index":1})",
     R"({"shenqiData":{"curLevel":4},"unlockSlotIndex":2,"isUp":true})", "true level=4 2 true false",
     Failure::retryAlways},
    {[](auto& done) { WebServers::xilianShenqi(0, 2, "1,0,0,1", done); }, "xilianShenqi",
     R"({"shenqiIndex":0,"slotIndex":2,"changes":[1,0,0,1]})", R"({"propSlotData":{"atk":5}})", "true atk=5",
     Failure::retryAlways},
    {[](auto& done) { WebServers::xilianShenqiTen(0, 2, 3, done); }, "xilianShenqiTen",
     R"({"shenqiIndex":0,"slotIndex":2,"changeIndex":3})", R"({"propList":[1,2.5]})", "true [2]",
     Failure::retryAlways},
    {[](auto& done) { WebServers::xilianReplace(0, 2, done); }, "xilianReplace",
     R"({"shenqiIndex":0,"slotIndex":2})", R"({"atk":5})", "true atk=5", Failure::retryAlways},
    {[](auto& done) { WebServers::xilianReplaceTen(4, done); }, "xilianReplaceTen", R"({"selectIndex":4})",
     "", "true", Failure::retryAlways},
    {[](auto& done) { WebServers::unlockNewStudyRoom(2, done); }, "unlockNewStudyRoom", R"({"roomIdx":2})",
     "{}", "true", Failure::alertOnly},
    {[](auto& done) { WebServers::startStudy(2, 7, done); }, "startStudy",
     R"({"roomIdx":2,"charInstanceId":7})", "{}", "true", Failure::alertOnly},
    {[](auto& done) { WebServers::getStudyResult(2, done); }, "getStudyResult", R"({"roomIdx":2})",
     R"({"consumablesExp":3,"getPetExpNum":4})", "true 3 4", Failure::alertOnly},
};

const std::vector<Request> kSkills = {
    {[](auto& done) { WebServers::buySkillPoint(done); }, "buySkillPoint", "", "{}", "true",
     Failure::alertOnly},
    {[](auto& done) { WebServers::skillAdvance(7, "cut", done); }, "skillAdvance", R"("skillId":"cut")", "{}",
     "true", Failure::alertOnly},
    {[](auto& done) { WebServers::skillLevUpOnce(7, "cut", done); }, "skillLevUpOnce",
     R"("charInstanceId":7)", "{}", "true", Failure::alertOnly},
    {[](auto& done) { WebServers::activeTalent(done); }, "activeTalent", "1", R"({"extra":{"n":1}})",
     "true 1 values", Failure::notice, "false 0 values", "true 0 values"},
    {[](auto& done) { WebServers::autoActiveTalent(done); }, "oneKeyActiveTalent", "1", "{}", "true 0 values",
     Failure::notice, "false 0 values", "true 0 values"},
    {[](auto& done) { WebServers::upgradeDhammaLevel(2, done); }, "dhammaUpgradeLevel", R"({"kind":2})",
     R"({"copper":1})", "true 0 values", Failure::notice, "false 0 values", "true 0 values"},
    {[](auto& done) { WebServers::equipDhammaSlot(2, 3, done); }, "dhammaEquipSlot", R"({"kind":2,"slot":3})",
     "{}", "true", Failure::notice, "false", "true"},
    {[](auto& done) { WebServers::forgeDhamma(2, done); }, "dhammaForge", R"({"kind":2})", "{}", "true",
     Failure::notice, "false", "true"},
    {[](auto& done) { WebServers::combineMaterial("ore", done); }, "dhammaCombineMaterial", R"({"id":"ore"})",
     "{}", "true", Failure::notice, "false", "true"},
    {[](auto& done) { WebServers::makeItemByFragmentId("half", done); }, "makeItemByFragmentId",
     R"({"id":"half"})", "{}", "true", Failure::notice, "false"},
    {[](auto& done) { WebServers::upgradeEntStarLevelByFragmentId("half", 7, done); },
     "upgradeEntStarLevelByFragmentId", R"({"id":"half","instance_id":7})", "{}", "true", Failure::silent,
     "false"},
    {[](auto& done) { WebServers::autoUpgradeDhammaLevel(done); }, "oenKeyDhammaUpgradeLevel", "", "{}",
     "true 0 values", Failure::notice, "false 0 values", "true 0 values"},
};

const std::vector<Request> kBosses = {
    {[](auto& done) { WebServers::getEnterFortModuleInfo(done); }, "getEnterFortModuleInfo", "", "{}", "true",
     Failure::alertOnly},
    {[](auto& done) { WebServers::getFortPreFightInfo(1, 0, 20, done); }, "getFortPreFightInfo",
     R"({"fortIndex":1,"start":0,"length":20})", R"({"selfRank":4,"rankList":[{}]})", "true 5 [1]",
     Failure::alertOnly},
    {[](auto& done) { WebServers::getFortRankBoardData(1, 0, 20, done); }, "getFortRankDataList",
     R"({"fortIndex":1,"start":0,"length":20})", R"({"selfRank":4})", "true 4 [0]",
     Failure::alertToldOnTapIfUnreached, "false 0 [0]"},
    {[](auto& done) { WebServers::getFortReward(1, done); }, "getFortReward", R"({"fortIndex":1})",
     R"({"getRewardIds":"a"})", "true 'a'", Failure::alertOnly},
    {[](auto& done) { WebServers::fortInspire(done); }, "fortInspire", "", "{}", "true", Failure::alertOnly},
    {[](auto& done) { WebServers::enterFortStage(done); }, "enterFortStage", "", "{}", "true",
     Failure::alertToldAtOnce, "false"},
    {[](auto& done) { WebServers::reportFortStageResult(1, 900, done); }, "reportFortStageResult",
     R"({"fortIndex":1,"damage":900})", "{}", "true", Failure::retryAlways},
    {[](auto& done) { WebServers::pubBossStartHit(1, done); }, "startHitPubBoss", R"({"type":1,"is_pay":0})",
     "{}", "true ''", Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::pubBossHit(1, 900, done); }, "hitPubBoss", R"({"type":1,"hit":900})", "{}",
     "true ''", Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::pubBossGetStatus(1, done); }, "getPubBossStatus",
     R"("local_time":17041104)", "{}", "true ''", Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::pubBossGetRank(1, 5, 20, done); }, "getPubBossHitRank",
     R"({"type":1,"index":5,"count":20})", "[{},{}]", "true '' [2]", Failure::silent, "false 'why' [0]"},
};

const std::vector<Request> kWorldMatch = {
    {[](auto& done) { WebServers::getWorldMatchData(done); }, "congressInfo", "", R"({"scheduleData":{}})",
     "true phase=0", Failure::alertToldAtOnce, "false phase=1"},
    {[](auto& done) { WebServers::getWorldMatchScheduleData(done); }, "congressPhaseInfo", "",
     R"({"MatchRecordData":{"startTime":2},"SelfMatchRecordData":{"startTime":3}})",
     "true phase=1 start=2 start=3", Failure::alertToldAtOnce, "false phase=1 start=0 start=0"},
    {[](auto& done) { WebServers::getWorldMatchMatchRecordData(done); }, "congressMyRaceLog", "",
     R"({"MatchRecordData":{"startTime":2}})", "true start=2", Failure::alertToldOnTapIfUnreached,
     "false start=0"},
    {[](auto& done) { WebServers::getWorldMatchGuessRecordData(done); }, "congressBettingLog", "",
     R"({"GuessRecordDataVec":[{}]})", "true [1]", Failure::alertToldOnTapIfUnreached, "false [0]"},
    {[](auto& done) { WebServers::joinWorldMatch(done); }, "congressRegister", "", "", "'1000'",
     Failure::silent, "'1001'"},
    {[](auto& done) { WebServers::guessWorldMatch(2, "r", "Bo", 3, 1, done); }, "congressBetting",
     R"({"curPhase":2,"recordId":"r","name":"Bo","iconIndex":3,"index":1})", R"({"GuessRecordDataVec":[{}]})",
     "true [1]", Failure::alertToldOnTapIfUnreached, "false [0]"},
};

const std::vector<Request> kGuild = {
    {[](auto& done) { WebServers::queryGuildGlobalRank(5, 20, done); }, "searchGuildByRankRange",
     R"({"index":5,"count":20})", "[{}]", "true '' [1]", Failure::silent, "false 'why' [0]"},
    {[](auto& done) { WebServers::queryGuildByName("g", done); }, "searchGuildById", R"({"id":"g"})", "[{}]",
     "true '' [1]", Failure::silent, "false 'why' [0]"},
    {[](auto& done) { WebServers::createGuild("g", "2", done); }, "createGuild", R"({"id":"g","icon":"2"})",
     "{}", "true ''", Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::requestJoinGuild("g", "hi", done); }, "requestJoinGuild",
     R"({"id":"g","msg":"hi"})", "", "true ''", Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::acceptJoinGuild("p", done); }, "addGuildMember", R"({"id":"p"})", "{}",
     "true '' power=500", Failure::silent, "false 'why' power=0"},
    {[](auto& done) { WebServers::rejectJoinGuild("p", done); }, "rejectJoinGuild", R"({"id":"p"})", "",
     "true ''", Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::kickGuildMember("p", done); }, "kickGuildMember", R"({"id":"p"})", "",
     "true ''", Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::exitGuild(done); }, "exitGuild", "", "", "true ''", Failure::silent,
     "false 'why'"},
    {[](auto& done) { WebServers::changeGuildMemberRole("p", "elder", done); }, "changeGuildRole",
     R"({"id":"p","role":"elder"})", "", "true ''", Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::changeBuildBBS("hi", true, done); }, "changeGuildBBS",
     R"({"bbs":"hi","is_out":1})", "", "true ''", Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::upgradeGuildBuilding("hall", done); }, "upgradeGuildBuildLevel",
     R"({"id":"hall"})", "{}", "true ''", Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::getMyGuildInfo(done); }, "getMyGuildInfo", "", "{}", "true ''",
     Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::guildDonate(2, done); }, "guildDonate", R"({"type":2})", "{}", "true ''",
     Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::getGuildDonateLog(done); }, "getGuildDonateLog", "", "[]", "true ''",
     Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::getHangupTask(done); }, "getHangupTasks", "", "{}", "true ''",
     Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::refreshHangupTask(0, done); }, "refreshHangupTasks", "", "{}", "true ''",
     Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::refreshHangupTask(50, done); }, "refreshHangupTasks", R"({"gold":50})",
     "{}", "true ''", Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::takeHangupTask(2, {"a"}, done); }, "takeHangupTask",
     R"({"index":2,"ent":["a"]})", "{}", "true ''", Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::claimHangupTask(2, done); }, "claimHangupTask", R"({"index":2})", "{}",
     "true ''", Failure::silent, "false 'why'"},
};

const std::vector<Request> kPlayer = {
    {[](auto& done) { WebServers::setRecordName("Bo", done); }, "setRecordName", R"({"recordName":"Bo"})", "",
     "true", Failure::resend, "false", "true"},
    {[](auto& done) { WebServers::uploadGuideStatusMap(done); }, "uploadGuideStatus",
     R"({"guideStatusMap":{}})", "", "true", Failure::silent, "false", "true"},
    {[](auto& done) { WebServers::getOneMailReward("m", done); }, "getOneMailReward", R"({"id":"m"})", "",
     "true", Failure::alertOnly, "", "true"},
    {[](auto& done) { WebServers::getAllMailReward(done); }, "getAllMailReward", "", "", "true true",
     Failure::alertOnly, "", "true true"},
    {uploadAMail, "updateMailDataMap", R"("hasRead")", "", "true", Failure::alertOnly, "", "true"},
};

const std::vector<Request> kShop = {
    {[](auto& done) { WebServers::getRandomSoldList("pvp", done); }, "getRandomSoldList", R"({"id":"pvp"})",
     R"({"soldList":[{}],"leftTime":1,"needTime":2,"leftRefreshTimes":3,"maxRefreshTimes":4})",
     "true [1] [0] 1 2 3 4", Failure::alertOnly},
    {[](auto& done) { WebServers::refreshShopList("pvp", done); }, "refreshShopList", R"({"id":"pvp"})",
     R"({"shopSellList":[{}]})", "true [0] [1] 0 0 0 0", Failure::alertOnly},
    {[](auto& done) { WebServers::getLastShopRefreshTime("pvp", done); }, "getLastShopRefreshTime",
     R"({"id":"pvp"})", R"({"leftTime":1,"needTime":2,"leftRefreshTimes":3,"maxRefreshTimes":4})",
     "'1000' 1 2 3 4", Failure::alertOnly},
    {[](auto& done) { WebServers::buyRandomItem("pvp", "ore", done); }, "buyRandomItem",
     R"({"id":"pvp","itemId":"ore"})", R"({"maxBuyTimes":2})", "true 0 2", Failure::alertOnly, "",
     "true -1 -1"},
    {[](auto& done) { WebServers::buyItem("ore", done); }, "buyItem", R"({"itemId":"ore"})", "", "true",
     Failure::notice, "false", "true"},
    {[](auto& done) { WebServers::buyEnergy(done); }, "buyEnergy", "",
     R"({"curEnergy":90,"gold":3,"curEnergyBuyTimes":4,"maxEnergyBuyTimes":5})", "true 90 -1 3 4 5",
     Failure::silent, "false 0 0 0 0 0"},
    {[](auto& done) { WebServers::buyCopper(10, done); }, "buyCopper", R"({"number":10})",
     R"({"copper":1,"gold":2,"curCopperBuyTimes":3,"maxCopperBuyTimes":4})", "true 1 2 3 4", Failure::silent,
     "false 0 0 0 0"},
    {[](auto& done) { WebServers::updateCurEnergy(done); }, "updateCurEnergy", "",
     R"({"curEnergy":9,"leftTime":8})", "'1000' 9 8", Failure::resend, "'1001' 30 -1", "'' 30 0"},
    {[](auto& done) { WebServers::getCurEnergyLeftTime(done); }, "getCurEnergyLeftTime", "", "{}",
     "'1000' 90 -1", Failure::resend, "'1001' 30 -1", "'' 30 0"},
    {[](auto& done) { WebServers::getCurEnergyBuyTimes(done); }, "getCurEnergyBuyTimes", "",
     R"({"curEnergyBuyTimes":1,"maxEnergyBuyTimes":2})", "'1000' 1 2", Failure::resend, "'1001' 0 0",
     "'' 0 0"},
    {[](auto& done) { WebServers::getCurCopperBuyTimes(done); }, "getCurCopperBuyTimes", "",
     R"({"curCopperBuyTimes":1,"maxCopperBuyTimes":2})", "'1000' 1 2", Failure::resend, "'1001' 0 0",
     "'' 0 0"},
    {[](auto& done) { WebServers::getSendVip(3, done); }, "getSendVip", R"({"day":3})", "{}", "true",
     Failure::silent, "false"},
    {[](auto& done) { WebServers::getVipTequanReward(2, done); }, "getVipTequanReward", R"({"level":2})",
     R"({"getRewardIds":"a"})", "true 'a'", Failure::silent, "false ''"},
};

const std::vector<Request> kTower = {
    {[](auto& done) { WebServers::enterTowerFight(done); }, "enterTowerFight", R"("rcTowerParam")", "",
     "'1000'", Failure::silent, "'1001'", "'1000'"},
    {[](auto& done) { WebServers::towerFightSuccess(0.5f, done); }, "towerFightSuccess", R"({"hpPer":0.5})",
     R"({"tpFloorIdx":3,"hasNext":true,"floor_rewards":{"r":["a"],"c":9}})", "true 3 true [1]9",
     Failure::retryAlways, "", "true 0 false [0]0"},
    {[](auto& done) { WebServers::towerFightFailed(done); }, "towerFightFailed", "", "{}", "'1000' -1",
     Failure::resend, "'1001' -1", "'' -1"},
    {[](auto& done) { WebServers::resetTower(done); }, "towerReset", R"("rcTowerParam")", "{}", "true",
     Failure::silent, "false", "true"},
    {[](auto& done) { WebServers::towerSweepStart(done); }, "towerSweepStart", R"("rcTowerParam")", "{}",
     "true 0 2 10 [0]", Failure::silent, "false 1 10 40 [0]", "true 0 8 40 [0]"},
    {[](auto& done) { WebServers::towerSweepEnd(done); }, "towerSweepEnd", R"("rcTowerParam")", "{}", "true",
     Failure::silent, "false", "true"},
    {[](auto& done) { WebServers::towerSweepImmed(done); }, "towerSweepImmed", R"("rcTowerParam")", "{}",
     "true", Failure::silent, "false", "true"},
};

const std::vector<Request> kRanks = {
    {[](auto& done) { WebServers::reportScore("b", 12, done); }, "quinmark_reportScore",
     R"({"leaderBoardId":"b","score":12})", "", "true", Failure::resend, "false", "true"},
    {[](auto& done) { WebServers::getSelfRank("b", done); }, "quinmark_getSelfRank",
     R"({"leaderBoardId":"b"})", R"({"score":12.9})", "'1000' -1 12", Failure::alertToldOnTapIfUnreached,
     "'9999' -1 0", "'' -1 0"},
    {[](auto& done) { WebServers::getSelfGuildRank("b", done); }, "quinmark_getSelfGuildRank",
     R"({"leaderBoardId":"b"})", R"({"data":3})", "'1000' 3 0", Failure::silent, "'1001' -1 0", "'' -1 0"},
    {[](auto& done) { WebServers::getLeaderBoardData("b", 10, 20, done); },
     "quinmark_getGlobalLeaderBoardData", R"({"leaderBoardId":"b","start":10,"length":20})",
     R"({"data":[{}]})", "true 'b' [1]", Failure::alertToldOnTapIfUnreached, "false 'b' [0]",
     "false 'b' [0]"},
    {[](auto& done) { WebServers::getLeaderBoardDataForOY("b", 10, 20, done); }, "getRankRange",
     R"({"boardId":"b","start":10,"end":30})", "{}", "true rank=-1", Failure::silent, "false rank=0"},
    {[](auto& done) { WebServers::getLeaderBoardDataForOY("getTimeGachaRank", 0, 5, done); },
     "getTimeGachaRank", R"("end":5)", R"({"selfRank":2})", "true rank=2", Failure::silent, "false rank=0"},
    {[](auto& done) { WebServers::rankThumpUp("b", "r", done); }, "thumbUp", R"({"tp":"b","tg":"r"})",
     R"({"data":[{}]})", "true 'b' [1]", Failure::alertToldOnTapIfUnreached, "false 'b' [0]"},
};

const std::vector<Request> kFriends = {
    {[](auto& done) { WebServers::getFriendList(done); }, "getFriends", "", R"({"data":{"bo":{}}})",
     "true [1]", Failure::silent, "false [0]"},
    {[](auto& done) { WebServers::getSuggestFriendList(done); }, "getSuggestFriends", "",
     R"({"data":{"bo":{}}})", "true [1]", Failure::silent, "false [0]"},
    {[](auto& done) { WebServers::addFriend("bo", done); }, "addFriend", R"({"to_ac":"bo"})",
     R"({"data":{"name":"Bo"}})", "true '' bo/Bo", Failure::silent, "false 'why' bo/bo"},
    {[](auto& done) { WebServers::delFriend("bo", done); }, "delFriend", R"({"to_ac":"bo"})", "", "true ''",
     Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::giftFriendEnergy("bo", done); }, "giftFriendEnergy", R"({"to_ac":"bo"})",
     "", "true ''", Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::giftFriendAllEnergy(done); }, "giftAllFriendEnergy", "", "", "true",
     Failure::silent, "false"},
    {[](auto& done) { WebServers::getFriendEnergy("bo", done); }, "getFriendEnergy", R"({"to_ac":"bo"})",
     R"({"claimEnergy":2})", "true 2 ''", Failure::silent, "false 0 'why'"},
    {[](auto& done) { WebServers::getFriendAllEnergy(done); }, "getAllFriendEnergy", "",
     R"({"claimEnergy":4,"ids":["bo"]})", "true '' [1] 4", Failure::silent, "false 'why' [0] 0"},
};

const std::vector<Request> kArena = {
    {[](auto& done) { WebServers::getPvpOppList(done, 1); }, "getOppList", R"({"isCostRefresh":1})", "{}",
     "true [0]", Failure::alertOnly, "", "true [0]"},
    {[](auto& done) { WebServers::getOppCharMap("r", done); }, "getOppCharMap", R"({"recordId":"r"})",
     R"({"entDataMap":{"1":{}}})", "true [1]", Failure::alertToldAtOnce, "false [0]", "true [0]"},
    {[](auto& done) { WebServers::uploadPvpCharMap(done); }, "uploadPvpCharMap", R"({"pvpCharMap":{}})", "",
     "true", Failure::alertOnly, "", "true"},
    {[](auto& done) {
         WebServers::commitPvpEndResult({"r", 2, 1}, done);
     },
     "commitPvpResult", R"({"oppRecordId":"r","selfScore":2,"oppScore":1})", R"({"afterRank":9})",
     "true rank=9", Failure::alertToldOnTap, "false rank=0"},
    {[](auto& done) { WebServers::getSelfPvpRank(done); }, "getSelfPvpRank", "", R"({"rank":9})",
     "true rank=9", Failure::silent, "", "true rank=-1"},
    {[](auto& done) { WebServers::getPvpBoardDataVec(10, 20, done); }, "getPvpBoardData",
     R"({"start":10,"length":20})", R"({"pvpBoardDataVec":[{}]})", "true [1]", Failure::silent, "",
     "false [0]"},
    {[](auto& done) { WebServers::getPvpLogDataMap(done); }, "getFightLogMap", "", R"({"logMap":{"a":{}}})",
     "true [1]", Failure::alertOnly, "", "true [0]"},
    {[](auto& done) { WebServers::clearPvpEnterCD(done); }, "clearPvpEnterCD", "", "{}", "true",
     Failure::alertOnly},
    {[](auto& done) { WebServers::soulPillage(3, "u", done); }, "soulPillage",
     R"({"soul_id":3,"user_id":"u"})", R"({"entDataMap":{"1":{}}})", "true [1]", Failure::alertToldAtOnce,
     "false [0]", "true [0]"},
    {[](auto& done) { WebServers::requestFakePlayerDetailInfo("r", done); }, "getShowPlayerInfo",
     R"({"recordId":"r"})", R"({"power":9})", "true power=9", Failure::silent, "false power=0"},
};

const std::vector<Request> kRaids = {
    {[](auto& done) { WebServers::getRaidStageNameMap(done); }, "genRandomStageName", "", "{}", "true",
     Failure::silent, "false", "true"},
    {[](auto& done) { WebServers::getRaidTeammateData(done); }, "getRaidTeammateData", "",
     R"({"tmName":"Bo"})", "true 'Bo'", Failure::alertToldOnTapIfUnreached, "false ''", "true ''"},
    {[](auto& done) { WebServers::getRaidEnterTimesInfo(0, done); }, "getCurTeamRaidEnterTimes", "",
     R"({"curTimes":1,"maxTimes":2,"freeTeamTimes":3})", "true 1 2 3", Failure::alertOnly, "", "true 0 5 0"},
    {[](auto& done) { WebServers::getRaidEnterTimesInfo(1, done); }, "getCurExpRaidEnterTimes", "", "{}",
     "true 0 0 0", Failure::alertOnly, "", "true 0 5 0"},
    {[](auto& done) { WebServers::getRaidEnterTimesInfo(2, done); }, "getCurCoinRaidEnterTimes", "", "{}",
     "true 0 0 0", Failure::alertOnly, "", "true 0 5 0"},
    {[](auto& done) { WebServers::enterCoinRaid(done); }, "enterCoinRaid", "", "", "true", Failure::alertOnly,
     "", "true"},
    {[](auto& done) { WebServers::enterExpRaid(done); }, "enterExpRaid", "", "", "true", Failure::alertOnly,
     "", "true"},
    {[](auto& done) { WebServers::oneKeyDoneCoinRaid("s", 1, done); }, "oneKeyDoneCoinRaid",
     R"({"stageId":"s"})", R"({"getCoin":9})", "true 9", Failure::alertOnly, "", "true 0"},
    {[](auto& done) { WebServers::oneKeyDoneExpRaid("s", done); }, "oneKeyDoneExpRaid", R"({"stageId":"s"})",
     "{}", "true", Failure::alertOnly, "", "true"},
};

const auto kTables = testing::Values(kReports, kRewards, kOffers, kCompanions, kSkills, kBosses, kWorldMatch,
                                     kGuild, kPlayer, kShop, kTower, kRanks, kFriends, kArena, kRaids);

class FeatureTableTest : public RequestTableTest {};

}  // namespace

INSTANTIATE_TEST_SUITE_P(Features, RequestTableTest, kTables);
INSTANTIATE_TEST_SUITE_P(Features, FeatureTableTest, kTables);

TEST_P(FeatureTableTest, OfflineTheyAnswerAtOnceOrStillSend) {
    goOffline();
    record().m_curTowerParams.assign(1, {});
    for (const Request& request : GetParam()) {
        SCOPED_TRACE(request.function);
        heard.clear();
        sent.clear();
        request.ask(listener());
        EXPECT_EQ(heard, request.offline ? Lines{request.offline} : Lines{});
        waitForReplies();
        EXPECT_EQ(sent.empty(), request.offline != nullptr);
    }
}

TEST_P(FeatureTableTest, AnUnreadableSuccessIsASuccessThatCostsNothing) {
    record().m_saveGold = record().m_saveCopper = record().m_saveEnergy = 77;
    for (const Request& request : GetParam()) {
        SCOPED_TRACE(request.function);
        ask(request, "1000<html>");
        ASSERT_EQ(heard.size(), 1u);
        EXPECT_TRUE(heard[0].starts_with("true") || heard[0].starts_with("'1000'")) << heard[0];
        for (const int amount : {record().m_saveGold, record().m_saveCopper, record().m_saveEnergy})
            EXPECT_EQ(amount, 77);
    }
}

}  // namespace Orvanta
