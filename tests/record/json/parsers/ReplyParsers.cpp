/*
 * Builds the table of reply parsers that tests can run through without knowing each one. An entry
 * has a name, a sample that is valid JSON, and a function that takes just the text of a reply. The
 * larger samples are put together from the string pieces at the top, most of which are lists of
 * members without outer braces; object() adds the braces where a whole reply is needed. The pieces
 * use the same ids, so one reply speaks of characters and equipment that another has brought. The
 * table is made at the first call of replyParsers() and is shared from then on.
 */
#include "record/json/parsers/ReplyParsers.h"

#include "config/OnlineConfig.h"
#include "record/json/parsers/OnlineConfigSample.h"
#include "record/types/FortRankData.h"
#include "record/types/PvpOppProfileData.h"
#include "record/types/RaidTeammateData.h"
#include "record/types/ShenqiData.h"

namespace Orvanta {

namespace {

// A complete object, braces included, so it can follow a key directly. Its id 3 returns as a key
// in charPropsMap and the duel maps, and in the role list of the record; the 8 in its equipMap is
// the id of kEquip. A change to either id has to be made in all of these places.
const std::string kCharacter =
    R"({"infoId":"hero","id":3,"level":7,"exp":2,"equipMap":{"0":8},"skillMap":{"slash":2},)"
    R"("policyContentMaps":[{"policyContentMap":{"1":5}},{},{}],"policyColorNums":[1,2,3,4]})";
// The counterpart of the character: it has the id 8, under which the equipMap samples list it, and
// its chId 3 points back to kCharacter.
const std::string kEquip = R"({"infoId":"axe","id":8,"level":2,"chId":3,"atk":5,"rarity":40})";
// Bare members without braces or a comma at either end, so whoever joins them adds the comma. Each
// amount comes under two names with the same number, because some replies use gold and others
// curGold; the result is the same whichever name a parser reads.
const std::string kMoney = R"("gold":10,"copper":20,"curGold":10,"curCopper":20)";
// Also bare members. The key 3 in charPropsMap is the id of kCharacter, so the numbers belong to a
// character that kRecord and kRewards contain.
const std::string kProps =
    R"("charPropsMap":{"3":{"atk":1,"def":2,"hp":3,"skill":4,"power":5}},"policyProps":[{"atk":1}],"curEnergy":9)";
// Everything that a reward can bring, starting with the money. It needs kCharacter and kEquip to
// be built already: strings at this level are made in the order in which they are written, so the
// pieces must stay above the texts that use them. The numbers equipSn 9 and characterEntSn 4 are
// each one above the id used in their map, 8 and 3, and should move along with them.
const std::string kRewards =
    kMoney +
    R"(,"energy":3,"itemMap":{"potion":2},"ownTreasureBoxMap":{"box":1},"materialMap":{"ore":4},)"
    R"("fragmentMap":{"shard":5},"ownExtraItemMap":{"word":1},"equipSn":9,"equipMap":{"8":)" +
    kEquip + R"(},"characterEntSn":4,"characterEntMap":{"3":)" + kCharacter +
    R"(},"aidEntMap":{"1":{"infoId":"aid","id":1}},"policyEntMap":{"5":{"infoId":"piece","id":5}},)"
    R"("policyMap":{"2":{"infoId":"chart","id":2}})";
// Used twice: as the data of a drawn role in kDraws, and under the key "data" in the sample of
// parseNewRoleData. Here equipData is a map from id to equipment, whereas in the sample of
// getForgeResult the same name holds a single piece of equipment.
const std::string kNewRole =
    R"("charData":)" + kCharacter + R"(,"aidData":{"infoId":"aid","id":2},"policyEntData":{"id":6},)" +
    R"("forgeEntData":{"id":7},"equipData":{"8":)" + kEquip +
    R"(},"roleHistory":{"roleHistoryDataMap":{"hero":{"storyList":[{"stageId":"s"}]}}})";
// One draw for each form that an entry can take here. The material has its fields in the entry
// itself and no data. The role has the members of kNewRole as its data, the equipment is the data
// itself, the aid is wrapped once more in aidData, and the policy has no more than an id.
const std::string kDraws =
    R"("gachaItemInfoList":[{"instanceId":1,"infoId":"ore","num":2,"gachaType":"Material","quality":3},)"
    R"({"gachaType":"Role","data":{)" +
    kNewRole + R"(}},{"gachaType":"Equip","data":)" + kEquip +
    R"(},{"gachaType":"AidEnt","data":{"aidData":{"id":4}}},{"gachaType":"Policy","data":{"id":3}}])";
// Bare members, shared by the record and by the samples for fighting and sweeping the tower. The
// lists are nested, floor by floor and then role by role, so replacing members at any depth also
// reaches the numbers of a single role.
const std::string kTower =
    R"("rcTowerParam":[{"tpFloorIdx":7,"tpRoleIdx":0,"tpRoleParam":[{"roleIdx":3,"hpPercent":0.5}]}])";
// A complete object, unlike kTower and kDuel, as it is used as the value of a key. Its id "feast"
// is also the key under which the activityMap samples store it, and the two must stay equal. The
// rewardIds are a JSON list here, while the duel has them as one text with commas.
const std::string kActivity = R"({"base":{"id":"feast","type":7},"extra":[{"status":0,"rewardIds":["a"]}]})";
// Bare members: the record wraps them in duelData, while the two duel replies have them at the top
// level through object(). The key 3 stands once for a duel level and once for the character whose
// charInstanceId is 3.
const std::string kDuel =
    R"("pveDuelStageDataMap":{"3":{"duelLevel":3,"rewardIds":"a,b","bossDataList":[{"infoId":"boss"}]}},)"
    R"("pveDuelCharDataMap":{"3":{"charInstanceId":3,"leftHp":5}},"curDuelLevel":2,"curDuelCharInstanceId":3)";
// Some counters lie inside "times" and others beside it, so a reader has to look in both places.
// The sample of parseEnterTimesData has curJYStageResetTimes at the top level instead.
const std::string kTimes =
    R"("times":{"curJYStageResetTimes":1,"maxTeamRaidTimes":2},"maxSkillPoint":10,"curTTStageResetTimes":1)";

// A whole saved record, used for both coverRecord and checkRecordError. It mixes forms on purpose
// of coverage: curPolicyActiveSetVec has one entry that is an object and one that is a bare list,
// and configData nests a list, an object and a fraction. The role list [3,-1,-1] names the
// character 3 and has -1 in the two other places. The record was created at 1600000000, before the
// server's time of 1700000000. New sections go between two members with exactly one comma on each
// side.
const std::string kRecord =
    R"({"record_id":"1","serverCurTime":1700000000,"createRecordTime":1600000000,"energy":50,"gold":100,)"
    R"("copper":500,"teamLevel":12,"curAidId":[5,7,9],"playerHeadIconIdx":"1","vipLev":2,"card_map":{"1":{"type":1}},)"
    R"("weekSignInStatusMap":{"1":true},"characterEntMap":{"3":)" +
    kCharacter + R"(},"equipMap":{"8":)" + kEquip +
    R"(},"policyEntMap":{"5":{"id":5}},"materialMap":{"ore":3},"fragmentMap":{"shard":2},)"
    R"("funcUnlockStatusMap":{"4":true},"achMap":{"2300":{"type":2300,"reward":"a,b"}},)"
    R"("recordInfos":{"stage1":{"stageName":"stage1","passLevel":2}},"activityMap":{"feast":)" +
    kActivity + R"(},"curRoleIdMap":{"0":{"roleIdList":[3,-1,-1]}},)" + kProps + "," + kTower +
    R"(,"curPolicyActiveSetVec":[{"PolicyActiveList":["a"]},["b"]],"pvpCharMap":{"3":)" + kCharacter +
    R"(},"rcTowerSweepFloorsRewards":[{"c":1,"r":["a"]}],"talent":{"points":4},"sections_rd":{"3":{"box_status":[1,2]}},)"
    R"("sections_reward":{"normal":{"1":true},"hard":{"2":true}},"configData":{"a":[1,{"b":2.5}]},"duelData":{)" +
    kDuel +
    R"(},"thumbUp":{"user":"u"},"reduce":{"reduceTime":5},"limitTimeCharge":{"haveLimitTimeCharge":true},)"
    R"("sevenDayTargetData":{"sevenDayTargetStatusMap":{"1":{"targetDataList":[{"type":8}]}}},"carnival":{"data":{"a":)"
    R"({"task":[{"num":2}]}}},"sevenDaySignData":{"signDatas":[{"rewardId":"a"}]},"assistant":{"stage":[{"tmName":"A"}]}})";

// Turns bare members into a reply, so object(kMoney) begins with {"gold":10. It checks nothing: a
// missing or doubled comma between joined pieces gives a sample that does not parse.
std::string object(const std::string& members) {
    return "{" + members + "}";
}

// Samples must not be empty, and each must be an object or a list. HostileRepliesTest cuts them in
// half, drops their last character or adds a brace, and requires that the outcome is no JSON,
// which would fail for a bare number. Names matter as well: that test picks out
// parseGetGuildInfoResult by its name. Some samples carry JSON inside a text, such as
// systemBroadcast in the notify map and "m:17" of the guild, next to "m:18" as a plain object, so
// that both forms are read.
std::vector<ReplyParser> makeParsers() {
    using J = JsonParser;
    // The whole record comes first, so a test that walks the table in order has already given a
    // full record to coverRecord when the smaller replies arrive. Functions that need just the
    // text go through parserOf; those with further arguments get a lambda that fixes them, such as
    // the boss number 1, which is also the status that HostileRepliesTest compares. A new parser
    // needs only one more entry here to be covered by all the hostile texts.
    return {
        // The whole record.
        {"coverRecord", kRecord, parserOf(J::coverRecord)},
        {"checkRecordError", kRecord, parserOf(J::checkRecordError)},
        {"parseNetworkConfigData", kOnlineConfigSample, parserOf(J::parseNetworkConfigData)},

        // Login, stages and rewards.
        {"parseLoginUIInfo",
         R"({"lastId":1,"servers":{"1":{"id":1,"name":"A"}},"my_servers":[1],"bulletin":"b"})",
         parserOf(J::parseLoginUIInfo)},
        {"parseStageEnterRet", R"({"energy":5,"leftTime":30})", parserOf(J::parseStageEnterRet)},
        {"parseStageSuccess",
         object(
             kMoney + "," + kProps +
             R"(,"activityRet":["feast"],"isUnlockSection":true,"ticketNum":3,"teamLevel":5,"tp":"history",)"
             R"("roleStoryData":{"charInfoId":"hero","index":0,"curEnterTimes":1})"),
         parserOf(J::parseStageSuccess)},
        {"parseTime", R"({"time":17.5})", parserOf(J::parseTime)},
        {"parseRewardGet", object(kRewards), parserOf(J::parseRewardGet)},
        {"parseNotifyInfoMap",
         R"({"notifyInfoMap":{"notify_newMail":"1","chargeUserCount":"9","forbidChat":"1",)"
         R"("systemBroadcast":"{\"dataMap\":{\"1\":{\"msg\":\"hi\"}}}"}})",
         parserOf(J::parseNotifyInfoMap)},
        {"parseSystemBroadcast", R"({"dataMap":{"1":{"msg":"hi"}}})", parserOf(J::parseSystemBroadcast)},

        // Shops and VIP.
        {"getRandomSoldDataVec", R"({"soldList":[{"ItemId":"a"}],"shopSellList":[{"ItemId":"a","Price":2}]})",
         parserOf(J::getRandomSoldDataVec)},
        {"getRefreshRandomSoldDataVec", R"({"soldList":[{"ItemId":"a"}],"leftTime":4,"gold":5})",
         parserOf(J::getRefreshRandomSoldDataVec)},
        {"getShopSellDataVec", R"({"shopSellList":[{"itemId":"a","ItemType":1,"price":6},{"price":1}]})",
         parserOf(J::getShopSellDataVec)},
        {"parseBuyEnergyRet", R"({"leftTime":1,"curEnergy":2,"gold":3,"curEnergyBuyTimes":4})",
         parserOf(J::parseBuyEnergyRet)},
        {"parseBuyCopperRet", R"({"copper":1,"gold":2,"curCopperBuyTimes":3,"buyList":[]})",
         parserOf(J::parseBuyCopperRet)},
        {"parseSendVipRet", object(R"("vipAddExp":50,"vipLv":2,"gold":7,)" + kTimes),
         parserOf(J::parseSendVipRet)},

        // Draws, growth and mails.
        {"getCardData", object(kDraws + "," + kMoney + "," + kProps), parserOf(J::getCardData)},
        {"getNormalCardData", object(kDraws + "," + kMoney), parserOf(J::getNormalCardData)},
        {"getTimeLimitedCharCardData", object(kDraws), parserOf(J::getTimeLimitedCharCardData)},
        {"getTLItemUsedata", R"({"times":1,"effectId":"e","val":0.5,"num":2})",
         parserOf(J::getTLItemUsedata)},
        {"getForgeResult", object(R"("forgeEntId":"f","equipData":)" + kEquip), parserOf(J::getForgeResult)},
        {"getMailDataMap", R"({"mailDataMap":{"m":{"id":"m","title":"t"}},"guildChatId":"c"})",
         parserOf(J::getMailDataMap)},
        {"parseCharPropsAndPower", object(kProps), parserOf(J::parseCharPropsAndPower)},
        {"parseNewRoleData", object(R"("data":{)" + kNewRole + "}"),
         [](const std::string& reply) { J::parseNewRoleData(reply, "data"); }},

        // Tower, rankings and friends.
        {"parseTowerFightSuccess",
         object(kRewards + "," + kTower + R"(,"hasNext":false,"floor_rewards":{"c":1,"r":["a"]})"),
         parserOf(J::parseTowerFightSuccess)},
        {"parseTowerSweepStart", object(kTower + R"(,"start_floor":1,"floors_rewards":[{"c":1}])"),
         parserOf(J::parseTowerSweepStart)},
        {"parseSelfRank", R"({"data":12,"score":3.5})", parserOf(J::parseSelfRank)},
        {"parseOnlineLeaderBoardGetRankResult", R"({"selfRank":1,"selfScore":2.5,"rankInfo":[{"name":"A"}]})",
         parserOf(J::parseOnlineLeaderBoardGetRankResult)},
        {"parseThumbUpData", R"({"data":[{"name":"A"}],"reward":"","thumbUp":{"user":"u"}})",
         parserOf(J::parseThumbUpData)},
        {"parseGetFriendsResult", R"({"data":{"A":{"name":"a","icon":"1"}}})",
         parserOf(J::parseGetFriendsResult)},
        {"parseGetFriendAllEnergyResult", R"({"curEnergy":1,"ids":["A"],"claimEnergy":2})",
         parserOf(J::parseGetFriendAllEnergyResult)},

        // Arena, guild and raids.
        {"getPvpOppDataVec", R"({"oppList":[{"recordId":"r","charInfoIds":["a"]}],"gold":1})",
         parserOf(J::getPvpOppDataVec)},
        {"getPvpOppCharMap",
         object(R"("entDataMap":{"1":{"charData":)" + kCharacter + R"(,"equipMap":{"8":)" + kEquip + "}}}"),
         [](const std::string& reply) {
             // The parser fills a map of its caller, which is made anew for each reply and then
             // dropped. What ends up in it is not looked at by the hostile tests; they see only
             // that the call returns and what it does to the record and the managers.
             std::map<int, OfflineOppEntData> opponents;
             J::getPvpOppCharMap(reply, opponents);
         }},
        {"parsePvpResultData", R"({"beforeRank":9,"afterRank":3,"oppList":[{}]})",
         parserOf(J::parsePvpResultData)},
        {"parsePvpSelfRank", R"({"id":"a","iconID":"1","rank":4})", parserOf(J::parsePvpSelfRank)},
        {"getPvpLogDataMap", R"({"logMap":{"a":{"oppData":{"headIcon":"1"}}}})",
         parserOf(J::getPvpLogDataMap)},
        {"parseGetFakePlayerDetailResult", R"({"icon_id":"1","unlock_chars":[{"infoId":"a"}]})",
         parserOf(J::parseGetFakePlayerDetailResult)},
        {"parseGuildMiniDataVec", R"([{"name":"G"}])", parserOf(J::parseGuildMiniDataVec)},
        {"parseGetGuildInfoResult",
         R"({"name":"G","req_count":9,"req":[{"name":"A"}],"guild":{"icon":"2","exp":"30","m:17":"{\"level\":4}",)"
         R"("m:18":{"icon":"1"},"r:17":"r1","b:level:b1":"3","b:atk":5}})",
         parserOf(J::parseGetGuildInfoResult)},
        {"parseUpgradeBuildResult", R"({"level":2,"atk":5})", parserOf(J::parseUpgradeBuildResult)},
        {"parseGetGuildDonateLogResult", R"([{"name":"A","is_gold":true}])",
         parserOf(J::parseGetGuildDonateLogResult)},
        {"parseHangupTaskResult",
         object(R"("tasks":[{"config":{"rewards":"a"}}],"rewards_ret":{)" + kRewards + "}"),
         parserOf(J::parseHangupTaskResult)},
        {"parseRaidTeammateData", object(R"("tmName":"A","tmCharData":)" + kCharacter),
         parserOf(J::parseRaidTeammateData)},
        {"parseEnterTimesData", R"({"curTimes":1,"curJYStageResetTimes":2})",
         parserOf(J::parseEnterTimesData)},
        {"parsePubBossStatusResult", R"({"cur_hp":5,"killer":"A","gold":6})",
         [](const std::string& reply) { J::parsePubBossStatusResult(1, reply); }},
        {"parsePubBossRankeResult", R"([{"id":"A","hit":3}])", parserOf(J::parsePubBossRankeResult)},

        // Custom messages.
        {"parseCustomResult",
         object(
             R"("merge_rewards":{)" + kRewards +
             R"(},"result":[1,null,{"a":2.5}],"cover_record":{"energy":5},"copper":5,"gold":6.5,"extra":{"copper":1,"gold":2,"item_map":{"potion":3},"fragment_map":{"shard":1},)"
             R"("energy":4,"energy_lefttime":5,"teamLevel":6,"teamExp":7,"ReduceTime":8},"roleStoryData":{"index":0})"),
         parserOf(J::parseCustomResult)},
        {"parseCustomDict", R"({"a":[1,{"b":null}],"c":"d"})",
         [](const std::string& reply) {
             // Fresh for each call as well, so members from an earlier text cannot mix with those
             // of the next one.
             ValueMap values;
             J::parseCustomDict(reply, values);
         }},
        {"OnlineConfig", R"({"a":1,"b":"text"})",
         [](const std::string& reply) { OnlineConfig::getInstance()->loadConfig(reply); }},
        {"parseTalentOnlineData", R"({"talent":{"points":3},"extra":{"a":1}})",
         parserOf(J::parseTalentOnlineData)},
        {"parseAndApplyDhammaData", object(R"("DhammaManager":{},)" + kMoney + "," + kProps),
         parserOf(J::parseAndApplyDhammaData)},

        // Currencies, raids and skills.
        {"parseOneKeyDoneExpRaidResult", R"({"ExpRaidEnterTimes":1,"getExp":20,"nextExpRaidEnterTime":3})",
         parserOf(J::parseOneKeyDoneExpRaidResult)},
        {"parseBuySkillPointData", R"({"curSkillPoint":5,"curGold":6})", parserOf(J::parseBuySkillPointData)},
        {"parseAdvanceSkillData", R"({"curMtIdMap":{"Copper_Coin":1,"Gold_Coin":2,"ore":3}})",
         parserOf(J::parseAdvanceSkillData)},
        {"parseLevUpSkillData", R"({"charInstanceId":3,"skillIdLevMap":{"slash":3},"curSkillPoint":4})",
         parserOf(J::parseLevUpSkillData)},
        {"parseNewMaterialMapData", R"({"materialMap":{"ore":3}})", parserOf(J::parseNewMaterialMapData)},
        {"parseBuyTeamTicketData", R"({"goldNum":1,"ticketNum":2})", parserOf(J::parseBuyTeamTicketData)},

        // Activities and offers.
        {"parseActivityResult",
         object(kRewards + R"(,"activity_extra":{"gold":5,"rewardId":"potion","activityData":)" + kActivity +
                "}"),
         parserOf(J::parseActivityResult)},
        {"parseLuckyGachaActivityResult",
         object(R"("result":[{"index":1,"mergeReward":{)" + kRewards + "}}]"),
         parserOf(J::parseLuckyGachaActivityResult)},
        {"parsePaySuccessResult",
         object(
             R"("haveLimitTimeCharge":true,"vipLevel":2,"chargeRewards":{"1":{"rewardIds":"a"}},"card_map":{"1":{}},)"
             R"("activityMap":{"feast":)" +
             kActivity + R"(},"cur_charge_price":6.0,"BuyGlodCount":60)"),
         parserOf(J::parsePaySuccessResult)},
        {"parseFirstChargeRewardData", R"({"chargeRewards":{"1":{"rewardIds":"a,b"}}})",
         parserOf(J::parseFirstChargeRewardData)},
        {"parseFuliRewardData", R"({"card_map":{"1":{"buy_reward":"a","day_reward":"b,c"}}})",
         [](const std::string& reply) {
             // The rewards are handed back in this list, one sample with a single id in buy_reward
             // and two ids joined by a comma in day_reward. The list is dropped after the call.
             std::vector<std::string> rewards;
             J::parseFuliRewardData(true, reply, rewards);
         }},
        {"parseCarnivalRewardData", R"({"taskData":{"status":2}})",
         [](const std::string& reply) {
             std::vector<std::string> rewards;
             // The page has the same name as the one in the sample of parseCarnivalInfoData, the
             // next entry. When entries are drawn at random, this call can therefore meet a page
             // that is already filled as well as one that is not there yet.
             J::parseCarnivalRewardData("page", 0, reply, rewards);
         }},
        {"parseCarnivalInfoData", R"({"carnival":{"data":{"page":{"task":[{"num":1}]}},"endTime":5}})",
         parserOf(J::parseCarnivalInfoData)},
        {"parseOfflineRewardData", R"({"offlineCopperNum":1,"curGold":2,"teamLevel":3,"teamExp":4})",
         parserOf(J::parseOfflineRewardData)},
        {"parseOpenSevenDayTargetData", R"({"sevenDayTargetStatusMap":{"1":{"targetDataList":[{"num":1}]}}})",
         parserOf(J::parseOpenSevenDayTargetData)},
        {"parseGetSevenDayTargetRewardData", R"({"sevenDayTargetData":{"getNormal":true},"getRewardId":"a"})",
         [](const std::string& reply) {
             std::string reward;
             // The 1 is the key that the sample of the entry before uses in
             // sevenDayTargetStatusMap, and the list under it has one element, at index 0. If the
             // two samples drift apart, this call no longer asks for a target that the other reply
             // has brought.
             J::parseGetSevenDayTargetRewardData(reply, 1, 0, reward);
         }},

        // Modes of play.
        {"parseResetPveDuel", object(kDuel), parserOf(J::parseResetPveDuel)},
        {"parsePveDuelLose", object(kDuel), parserOf(J::parsePveDuelLose)},
        {"parsePetData", R"({"petDataList":[{"infoId":"cat","gemMap":{"1":"g"}}],"petExp":5})",
         parserOf(J::parsePetData)},
        {"parseComposeResultData", R"({"ownGemMap":{"g":2},"resultInfoId":"h"})",
         parserOf(J::parseComposeResultData)},
        {"parseStudyRoomDataResult",
         object(R"("studyRoomData":{"roomIdx":1},"materialMap":{"ore":1},)" + kMoney),
         parserOf(J::parseStudyRoomDataResult)},
        {"parseStudyRoomResult", R"({"studyRoomData":{"roomIdx":1},"itemMap":{"potion":2},"gold":5})",
         parserOf(J::parseStudyRoomResult)},
        {"parseWantedDataMap", R"({"wantedDataMap":{"w":{"title":"t","stageData":{"s":"<stage/>"}}}})",
         parserOf(J::parseWantedDataMap)},
        {"parseWantedResultData", R"({"wantedData":{"wantedId":"w","endTime":5},"gold":1})",
         parserOf(J::parseWantedResultData)},
        {"parseSevenDaySignResultData",
         R"({"index":1,"sevenDaySignData":{"endTime":2,"signDatas":[{"haveGet":1}]}})",
         parserOf(J::parseSevenDaySignResultData)},
        {"parseUpgradeShenqiResult",
         R"({"shenqiData":{"curLevel":2,"slotDataVec":[{"atk":1}]},"isUp":true,"curGold":3,"mtId":"ore","mtNum":4})",
         parserOf(J::parseUpgradeShenqiResult)},
        {"parseXilianShenqiTenResult", R"({"propList":[1,2.5],"curGold":3})",
         parserOf(J::parseXilianShenqiTenResult)},
        {"parseEnterFortModuleInfo", R"({"FortHoldGuildInfoList":[{"guildName":"G"}],"curEnterFortTimes":1})",
         parserOf(J::parseEnterFortModuleInfo)},
        {"parseFortPreFightInfo", R"({"rankList":[{"guildId":"G","score":3}],"selfRank":2})",
         parserOf(J::parseFortPreFightInfo)},
        {"parseReportFortStageResult", R"({"selfRank":0,"isFortOpen":true})",
         parserOf(J::parseReportFortStageResult)},
        {"parseTravelOneData", object(R"("TeamExp":5,"rewardIds":"a","curCopper":6,)" + kProps),
         parserOf(J::parseTravelOneData)},
        {"parseOpenTreasureBoxData", R"({"totalRewardList":["a","b"],"boxId":"box","boxNum":2})",
         parserOf(J::parseOpenTreasureBoxData)},
        {"parseWorldMatchInfo",
         R"({"matchNumber":1,"scheduleData":{"matchDataVec":[{"playerInfoOne":{"name":"A"}}]},"betNumList":[1]})",
         parserOf(J::parseWorldMatchInfo)},
        {"parseWorldMatchScheduleData",
         R"({"ScheduleData":{"curPhase":1},"MatchRecordData":{"startTime":2}})",
         parserOf(J::parseWorldMatchScheduleData)},
        {"parseWorldMatchGuessRecordData", R"({"GuessRecordDataVec":[{"name":"A"}],"curCopper":5})",
         parserOf(J::parseWorldMatchGuessRecordData)},
    };
}

}  // namespace

// Gives out a reference to the one table, so callers may hold references to its entries while they
// loop. It is constant, so a test that wants to damage a sample has to copy it first.
const std::vector<ReplyParser>& replyParsers() {
    // Built once, at the first call. By the time a test body asks for it, the strings above have
    // been constructed; a call from the initializer of a global in another file could come before
    // that and find them unready.
    static const std::vector<ReplyParser> parsers = makeParsers();
    return parsers;
}

}  // namespace Orvanta
