/*
 * Runs server replies for many features through JsonParser and checks both the output arguments
 * and the player's record. The replies are small on purpose: what matters is which old values
 * stay, which are reset and which told values are refused. Records and output arguments are
 * therefore filled with recognisable values before each reply. The rules differ between features,
 * so a missing member, an empty object and broken JSON may each have a different result, and a
 * change to shared reading code can break one feature while suiting another.
 */
#include "config/ConfigDataManager.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "record/json/parsers/ReplyTest.h"
#include "record/types/FriendData.h"
#include "record/types/LeaderBoardData.h"
#include "record/types/PetData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/SevenDayTargetData.h"
#include "record/types/ShenqiData.h"
#include "record/types/StoreProductData.h"
#include "record/types/StudyRoomData.h"
#include "record/types/TowerFloorReward.h"
#include "record/types/TowerParam.h"
#include "record/types/WantedData.h"

namespace Orvanta {
namespace {

class FeatureRepliesTest : public ReplyTest {
protected:
    // Several tests put settings into the config tables, and these must not reach the next test.
    ~FeatureRepliesTest() override { ConfigDataManager::deleteInstance(); }
};

// Shops and VIP.

TEST_F(FeatureRepliesTest, productsAreShownByKindAndPrice) {
    const std::string reply =
        R"({"shopSellList":[{"ItemType":3,"price":6},{"ItemType":1,"price":30},{"ItemType":1,"price":6},{"ItemType":5,"price":1}]})";
    // Reads the same reply into a new list each time, so the two results differ only by the
    // setting changed in between.
    const auto prices = [&] {
        std::vector<StoreProductData> products;
        JsonParser::getShopSellDataVec(reply, products);
        std::vector<float> prices;
        for (const StoreProductData& product : products) prices.push_back(product.price);
        return prices;
    };
    // Kind 1 comes first, by rising price: 6, then 30. After it comes kind 5 with price 1 and then
    // kind 3 with price 6.
    EXPECT_EQ(prices(), (std::vector<float>{6, 30, 1, 6}));
    // With this setting the last two change places. A value of 0.5 is enough, so it must not be
    // cut to a whole 0 before it is tested.
    ConfigDataManager::getInstance()->m_commonFormulaParam.addParamByKey("clientSortSellData", 0.5f);
    EXPECT_EQ(prices(), (std::vector<float>{6, 30, 6, 1}));
}

TEST_F(FeatureRepliesTest, boughtEnergyIsCounted) {
    // Five different starting values show which argument was written: only the times bought
    // change, from 4 to 3, and the record gets the same count.
    int leftTime = 1, energy = 2, gold = 3, times = 4, maxTimes = 5;
    JsonParser::parseBuyEnergyRet(R"({"curEnergyBuyTimes":3})", leftTime, energy, gold, times, maxTimes);
    EXPECT_EQ(std::tuple(leftTime, energy, gold, times, maxTimes), std::tuple(1, 2, 3, 3, 5));
    EXPECT_EQ(record.getSC_CurEnergyBuyTimes(), 3);
}

TEST_F(FeatureRepliesTest, vipLimitsStandInTheirPlaces) {
    record.setVipLev(3);
    // Place matters: the coin stage count inside times is ignored, while the raid limit inside
    // times wins over the 6 outside. The reply names no level, so 3 stays.
    JsonParser::parseSendVipRet(
        R"({"times":{"curCoinStageResetTimes":4,"maxTeamRaidTimes":5},"maxSkillPoint":20,"maxTeamRaidTimes":6})");
    EXPECT_EQ(record.getSC_CurCoinStageResetTimes(), 0);
    EXPECT_EQ(record.getSC_MaxTeamRaidEnterTimes(), 5);
    EXPECT_EQ(record.getSC_MaxSkillPoint(), 20);
    EXPECT_EQ(record.getVipLev(), 3);
}

TEST_F(FeatureRepliesTest, aVipLevelThatTheGiftReachesIsKept) {
    // Level 4 costs 50, so a gift of 60 lifts the player from level 3 to 4 with 10 left over. If
    // the reply tells a level, that level is used, but the remaining 10 is computed the same way.
    ConfigDataManager::getInstance()->setNwVipExpInfo(4, 50);
    for (auto [reply, level] : std::vector<std::pair<const char*, int>>{
             {R"({"vipAddExp":60})", 4}, {R"({"vipAddExp":60,"vipLv":5})", 5}}) {
        record.setVipLev(3);
        record.setVipExp(0);
        JsonParser::parseSendVipRet(reply);
        EXPECT_EQ(std::pair(record.getVipLev(), record.getVipExp()), std::pair(level, 10)) << reply;
    }
}

// The tower, rankings and friends.

TEST_F(FeatureRepliesTest, thePassedFloorFollowsTheRun) {
    record.m_curTowerParams.resize(1);
    // While the run goes on, floor 7 is still being played and 6 is the last one passed; at the
    // end 7 itself counts. A higher earlier result is not lowered, and a reply without a floor
    // changes nothing.
    for (auto [reply, before, after] : std::vector<std::tuple<const char*, int, int>>{
             {R"({"rcTowerParam":[{"tpFloorIdx":7}],"hasNext":true})", 3, 6},
             {R"({"rcTowerParam":[{"tpFloorIdx":7}],"hasNext":true})", 9, 9},
             {R"({"rcTowerParam":[{"tpFloorIdx":7}],"hasNext":false})", 3, 7},
             {R"({"rcTowerParam":[],"hasNext":false})", 3, 3}}) {
        record.setMaxPassedFloorIdx(before);
        int floor = 0;
        bool hasNext = true;
        TowerFloorReward reward;
        JsonParser::parseTowerFightSuccess(reply, floor, hasNext, reward);
        EXPECT_EQ(record.getMaxPassedFloorIdx(), after) << reply << " after " << before;
    }
}

TEST_F(FeatureRepliesTest, ranksThatTheServerDoesNotTell) {
    int rank = 1, score = 5;
    // The rank may come as a bare number in data. The score is then reset to 0 and does not keep
    // the old 5.
    JsonParser::parseSelfRank(R"({"data":12})", rank, score);
    EXPECT_EQ(std::pair(rank, score), std::pair(12, 0));
    JsonParser::parseSelfRank(R"({"score":123456789})", rank, score);
    EXPECT_EQ(score, 123456789);
    // The page starts with one entry. An empty reply sets rank and score to -1 but leaves the list
    // as it was.
    OnlineLeaderBoardOnlineData page{4, 5, {{}}};
    JsonParser::parseOnlineLeaderBoardGetRankResult("{}", page);
    EXPECT_EQ(std::tuple(page.selfRank, page.selfScore, page.rankInfo.size()), std::tuple(-1, -1, 1u));
}

TEST_F(FeatureRepliesTest, aFriendIsKnownByTheAccount) {
    std::map<std::string, FriendData> friends;
    friends["old"].name = "Old";
    // The key of the map wins over the ac inside the entry, so the friend is 17 and not 18.
    // Friends that the reply does not name stay.
    JsonParser::parseGetFriendsResult(R"({"data":{"17":{"ac":"18","name":"A"}}})", friends);
    EXPECT_EQ(friends.size(), 2u);
    EXPECT_EQ(friends["17"].ac, "17");
    EXPECT_EQ(friends["17"].name, "A");
}

// The guild and public bosses.

TEST_F(FeatureRepliesTest, theGuildComesAsOneFlatObject) {
    // Members, roles and buildings are told apart by the beginning of their key. A member is JSON
    // packed into a string, so 18 to 20, which hold no readable object, are skipped. The requests
    // are counted from the list, three, and not from req_count.
    JsonParser::parseGetGuildInfoResult(
        R"({"name":"G","req_count":9,"req":[{},{},{}],"guild":{"name":"Guild","exp":"30","icon":5,)"
        R"("m:17":"{\"level\":4,\"nick_name\":\"A\"}","m:18":7,"m:19":"{","m:20":"7","r:17":"r1","b:level:hall":"3","b:atk":5.9}})");
    const GuildMgr& guild = *GuildMgr::getInstance();
    EXPECT_EQ(guild.m_guildData.name, "Guild");
    // Text is accepted for a number, but a number is not accepted for a text, so the icon stays
    // empty. The attack bonus 5.9 is cut to 5.
    EXPECT_EQ(guild.m_guildData.exp, 30);
    EXPECT_EQ(guild.m_guildData.icon, "");
    EXPECT_EQ(guild.m_requestJoinCount, 3);
    ASSERT_EQ(guild.m_memberMap.size(), 1u);
    const GuildMemberData& member = guild.m_memberMap.at("17");
    EXPECT_EQ(std::tuple(member.name, member.role, member.level), std::tuple("A", "r1", 4));
    EXPECT_EQ(guild.m_buildingMap.at("hall").level, 3);
    EXPECT_EQ(guild.m_buildingMap.at("hall").skill, -1);
    EXPECT_EQ(guild.m_buildingAdds[0], 5);
}

TEST_F(FeatureRepliesTest, whoHasNoGuildHasNoMembers) {
    // Three ways of having no guild: an empty name even with a guild object beside it, a name
    // without the object, and a text that cannot be read.
    for (const char* reply :
         {R"({"name":"","req_count":2,"guild":{"name":"G","m:1":{}}})", R"({"name":"G"})", "{"}) {
        // The guild is filled again in each round, because only then does an empty result show
        // that the reply cleared it. The member is a plain object here, which is accepted just
        // like the packed text.
        JsonParser::parseGetGuildInfoResult(R"({"name":"G","guild":{"m:1":{},"b:level:hall":1}})");
        ASSERT_EQ(GuildMgr::getInstance()->m_memberMap.size(), 1u);
        JsonParser::parseGetGuildInfoResult(reply);
        EXPECT_EQ(GuildMgr::getInstance()->m_guildData.name, "") << reply;
        EXPECT_TRUE(GuildMgr::getInstance()->m_memberMap.empty()) << reply;
        EXPECT_TRUE(GuildMgr::getInstance()->m_buildingMap.empty()) << reply;
    }
}

TEST_F(FeatureRepliesTest, theFortRankCountsFromOne) {
    // The server counts from 0, so its 0 becomes rank 1. A missing rank gives 0, and the 1 from
    // the reply before is not kept.
    for (auto [reply, rank] : std::vector<std::pair<const char*, int>>{{R"({"selfRank":0})", 1}, {"{}", 0}}) {
        JsonParser::parseReportFortStageResult(reply);
        EXPECT_EQ(PubBossMgr::getInstance()->getFortSelfGuildRank(), rank) << reply;
    }
}

// Skills and materials.

TEST_F(FeatureRepliesTest, skillPointsDoNotFallBelowNone) {
    // Creates character 3 so that the reply has somebody to update.
    record.m_characterDataMap[3];
    JsonParser::parseLevUpSkillData(R"({"charInstanceId":3,"skillIdLevMap":{"slash":4},"curSkillPoint":-5})");
    EXPECT_EQ(record.m_characterDataMap[3].getSkillLevelById("slash"), 4);
    EXPECT_EQ(record.getSC_CurSkillPoint(), 0);
}

TEST_F(FeatureRepliesTest, materialsAreReplacedOnlyByAnObject) {
    const std::map<std::string, int> ore{{"ore", 3}};
    // Only an object replaces the materials, and an empty object does empty them. An array or a
    // missing member leaves the old ones.
    for (auto [reply, materials] : std::vector<std::pair<const char*, std::map<std::string, int>>>{
             {"{}", ore}, {R"({"materialMap":[]})", ore}, {R"({"materialMap":{}})", {}}}) {
        record.firstAttr_ownMaterialMap = ore;
        JsonParser::parseNewMaterialMapData(reply);
        EXPECT_EQ(record.firstAttr_ownMaterialMap, materials) << reply;
    }
    // Copper_Coin is listed among the materials but is money, so it goes to the copper amount and
    // does not enter the map. The ore comes from this reply, as the last round above left the map
    // empty.
    JsonParser::parseAdvanceSkillData(R"({"curMtIdMap":{"Copper_Coin":100,"ore":3}})");
    EXPECT_EQ(record.m_saveCopper, 100);
    EXPECT_EQ(record.firstAttr_ownMaterialMap, ore);
}

// Activities and offers.

TEST_F(FeatureRepliesTest, aClaimedActivityIsReplacedWithItsReward) {
    ActivityRecord& activities = *ActivityRecord::getInstance();
    record.m_saveGold = 5;
    // A gold of -1 means that no total is told, while 0 is a real total. The -1 must come first,
    // since it has to find the 5 untouched.
    for (auto [gold, left] : std::vector<std::pair<const char*, int>>{{"-1", 5}, {"0", 0}}) {
        JsonParser::parseActivityResult(
            R"({"itemMap":{"potion":2},"activity_extra":{"rewardId":"potion","gold":)" + std::string(gold) +
            R"(,"activityData":{"base":{"id":"feast","type":7}}}})");
        EXPECT_EQ(record.m_saveGold, left);
    }
    EXPECT_EQ(activities.m_activityContainer.at("feast").basic.type, 7);
    EXPECT_EQ(activities.m_tempRewardId, "potion");
    // The count is taken from the item map under the reward's id. Two replies have been read, and
    // the count is still 2, so it is replaced and not added up.
    EXPECT_EQ(activities.m_tempRewardCount, 2);
}

TEST_F(FeatureRepliesTest, eachDrawOfTheLuckyGachaHasItsOwnRewards) {
    std::vector<LuckyGachaResult> draws(1);
    JsonParser::parseLuckyGachaActivityResult(
        R"({"result":[{"index":4,"mergeReward":{"itemMap":{"a":1}}},{"index":2,"mergeReward":{"itemMap":{"b":2}}}]})",
        draws);
    // New draws are added behind the one already there, in the order of the reply and not by
    // index, so index 4 stands before index 2.
    ASSERT_EQ(draws.size(), 3u);
    EXPECT_EQ(draws[1].index, 4);
    EXPECT_EQ(draws[1].rewards, (RewardSummary{{"a", 1}}));
    EXPECT_EQ(draws[2].rewards, (RewardSummary{{"b", 2}}));
}

TEST_F(FeatureRepliesTest, welfareCardsGiveTheirRewardsInOrder) {
    const char* reply = R"({"card_map":{"10":{"day_reward":"c"},"2":{"buy_reward":"x","day_reward":"a,b"}}})";
    // Cards are ordered by number, so 2 comes before 10 although the reply and a sort by text
    // would both put 10 first. The first purchase adds buy_reward ahead of the daily rewards, and
    // what is already in the list stays.
    for (auto [isFirst, expected] : std::vector<std::pair<bool, std::vector<std::string>>>{
             {false, {"old", "a", "b", "c"}}, {true, {"old", "x", "a", "b", "c"}}}) {
        std::vector<std::string> rewards{"old"};
        JsonParser::parseFuliRewardData(isFirst, reply, rewards);
        EXPECT_EQ(rewards, expected);
    }
}

TEST_F(FeatureRepliesTest, aCarnivalTaskKeepsWhatItAsks) {
    record.m_carnivalInfoDataMap["page"].task = {{0, 5, "desc", "a,b"}};
    // There is one task, so 1 and -1 lie outside the list and must leave the rewards alone. Index
    // 0 replaces the old list and does not add to it.
    for (auto [index, expected] : std::vector<std::pair<int, std::vector<std::string>>>{
             {1, {"old"}}, {-1, {"old"}}, {0, {"a", "b"}}}) {
        std::vector<std::string> rewards{"old"};
        JsonParser::parseCarnivalRewardData("page", index, R"({"status":1,"taskData":{"status":2}})",
                                            rewards);
        EXPECT_EQ(rewards, expected);
    }
    // The status comes from taskData, not from the 1 outside it, and the amount asked for survives
    // although the reply does not repeat it.
    EXPECT_EQ(record.m_carnivalInfoDataMap["page"].task[0].status, 2);
    EXPECT_EQ(record.m_carnivalInfoDataMap["page"].task[0].num, 5);
}

TEST_F(FeatureRepliesTest, onlyATrueLimitedChargeIsOffered) {
    record.setHaveLimitTimeCharge(true);
    record.setLimitTimeChargeEndTime(8);
    // The number 1 is not true, so the offer is withdrawn, and its end time 9 is then ignored. The
    // VIP level in the same reply still counts.
    JsonParser::parsePaySuccessResult(R"({"haveLimitTimeCharge":1,"limitTimeChargeEndTime":9,"vipLevel":2})",
                                      "gold60");
    EXPECT_FALSE(record.getHaveLimitTimeCharge());
    EXPECT_EQ(record.getLimitTimeChargeEndTime(), 8);
    EXPECT_EQ(record.getVipLev(), 2);
}

// Modes of play.

TEST_F(FeatureRepliesTest, duelStagesStayPetsAndGemsDoNot) {
    record.m_pveDuelStageDataMap[1].stageId = "old";
    // Duel stages are joined by key: stage 1 stays and stage 3 is added.
    JsonParser::parsePveDuelWin(R"({"pveDuelStageDataMap":{"3":{"stageId":"new"}}})");
    EXPECT_EQ(record.m_pveDuelStageDataMap.size(), 2u);
    record.m_petDataVec.resize(2);
    // An empty reply clears the pets. For gems, a text that cannot be read keeps them and only a
    // readable empty object clears them.
    JsonParser::parsePetData("{}");
    EXPECT_TRUE(record.m_petDataVec.empty());
    record.m_petGemMap["g"] = 1;
    JsonParser::parsePetGemData("{");
    EXPECT_EQ(record.m_petGemMap.size(), 1u);
    JsonParser::parsePetGemData("{}");
    EXPECT_TRUE(record.m_petGemMap.empty());
}

TEST_F(FeatureRepliesTest, whatAReplyLeavesOutIsNotForgotten) {
    record.m_studyRoomDataMap[0].bedName = "bed";
    // Neither reply names a room, so the room data must come through both untouched.
    JsonParser::parseStudyRoomDataResult(R"({"curStudyTimes":1})");
    int exp = 0, petExp = 0;
    JsonParser::parseStudyRoomResult(R"({"getPetExpNum":5})", exp, petExp);
    EXPECT_EQ(record.m_studyRoomDataMap[0].bedName, "bed");

    record.m_sevenDayTargetStatusMap[1] = {{.num = 7}};
    std::string reward;
    // The reward id is handed out even though the reply carries no new state for the target, whose
    // 7 stays.
    JsonParser::parseGetSevenDayTargetRewardData(R"({"getRewardId":"a"})", 1, 0, reward);
    EXPECT_EQ(record.m_sevenDayTargetStatusMap[1][0].num, 7);
    EXPECT_EQ(reward, "a");
}

TEST_F(FeatureRepliesTest, onlyThePassedWantedMissionEnds) {
    JsonParser::parseWantedDataMap(R"({"wantedDataMap":{"a":{"endTime":1},"b":{"endTime":2}}})");
    // Each result touches the mission it names. The one for a has no endTime, so its 1 stays,
    // while b takes the 9.
    JsonParser::parseWantedResultData(R"({"wantedData":{"wantedId":"b","endTime":9}})");
    JsonParser::parseWantedResultData(R"({"wantedData":{"wantedId":"a"}})");
    EXPECT_EQ(record.m_wantedDataMap["a"].endTime, 1);
    EXPECT_EQ(record.m_wantedDataMap["b"].endTime, 9);
}

TEST_F(FeatureRepliesTest, aTravelStepForgetsTheOneBefore) {
    int copper = 5, exp = 5, copperRatio = 5, expRatio = 5, freshTime = 5, points = 5;
    std::string rewards = "old";
    // The arguments keep their values between calls, so the second call starts from whatever the
    // first one left.
    const auto parse = [&](const char* reply) {
        JsonParser::parseTravelOneData(reply, copper, exp, copperRatio, expRatio, freshTime, points, rewards);
        return std::tuple(copper, exp, copperRatio, expRatio, freshTime, points, rewards);
    };
    // An unreadable text changes nothing. A readable one first resets everything, with ratios
    // going to 1 and the fresh time to -1, so nothing of the last step is carried over.
    EXPECT_EQ(parse("{"), std::tuple(5, 5, 5, 5, 5, 5, "old"));
    EXPECT_EQ(parse("{}"), std::tuple(0, 0, 1, 1, -1, 0, ""));
}

TEST_F(FeatureRepliesTest, flagsAreTrueOrFalseOnly) {
    ShenqiData artifact;
    int slot = 0;
    bool isUp = false, isUnlocked = true;
    // The number 1 does not count as true, but a real false does overwrite the true set above. The
    // reply gives an amount without naming a material, so no entry may be made for it.
    JsonParser::parseUpgradeShenqiResult(R"({"isUp":1,"unlockNewShenqi":false,"mtNum":4})", artifact, slot,
                                         isUp, isUnlocked);
    EXPECT_FALSE(isUp);
    EXPECT_FALSE(isUnlocked);
    EXPECT_TRUE(record.firstAttr_ownMaterialMap.empty());
}

}  // namespace
}  // namespace Orvanta
