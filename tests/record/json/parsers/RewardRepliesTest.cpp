/*
 * Checks the parsers of the shorter replies: rewards, won stages, energy, the server's time,
 * notices, properties, new roles, drawn things and custom results. A test hands a JSON text to
 * JsonParser or readNew and looks at what the record, a manager or the returned value holds
 * afterwards. Many replies leave things out or carry odd values, because what must stay unchanged
 * matters as much as what is set.
 */
#include "config/ConfigDataManager.h"
#include "config/tables/ShopTables.h"
#include "features/policy/PolicyMgr.h"
#include "record/EnergyClock.h"
#include "record/json/JsonTexts.h"
#include "record/json/parsers/ReplyTest.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"
#include "record/types/SystemBroadcastData.h"

namespace Orvanta {
namespace {

class RewardRepliesTest : public ReplyTest {};

TEST_F(RewardRepliesTest, aRewardIsAddedAndSummedUp) {
    record.m_saveCopper = 20;
    record.m_saveEnergy = 10;
    // Amounts are changes: copper goes from 20 to 15 and energy from 10 to 13. A loss is listed in
    // the summary too, but gold with 0 is left out.
    EXPECT_EQ(JsonParser::parseRewardGet(R"({"gold":0,"copper":-5,"energy":3,"itemMap":{"x":2}})"),
              (RewardSummary{{"Copper_Coin", -5}, {"Energy", 3}, {"x", 2}}));
    EXPECT_EQ(record.m_saveCopper, 15);
    EXPECT_EQ(record.m_saveEnergy, 13);
    EXPECT_EQ(record.firstAttr_ownItemMap.at("x"), 2);
    EXPECT_EQ(JsonParser::parseRewardGet("{"), RewardSummary());
}

TEST_F(RewardRepliesTest, newEntitiesComeWithTheirSerialNumbers) {
    record.setSavePolicyDataInstanceSn(7);
    // The summary counts by infoId, so pieces 1 and 2 make two axes, while the record keeps both
    // under their own ids. policyEntSn must not touch the similar number for policies, which stays
    // 7.
    EXPECT_EQ(JsonParser::parseRewardGet(
                  R"({"equipMap":{"1":{"id":1,"infoId":"axe"},"2":{"id":2,"infoId":"axe"}},"policyEntSn":40,)"
                  R"("characterEntMap":{"3":{"id":3,"infoId":"hero"}}})"),
              (RewardSummary{{"axe", 2}, {"hero", 1}}));
    EXPECT_EQ(record.m_equipDataMap.size(), 2u);
    EXPECT_EQ(record.m_characterDataMap.count(3), 1u);
    EXPECT_EQ(record.getSavePolicyEntDataInstanceSn(), 40);
    EXPECT_EQ(record.getSavePolicyDataInstanceSn(), 7);
}

TEST_F(RewardRepliesTest, aWonStageCountsTheEntriesOfItsKind) {
    record.setNextExpRaidEnterTime(50);
    record.setSC_CurCoinStageEnterTimes(6);
    // tp chooses the counter: curTimes goes to the exp raid, and the coin stage keeps its 6. The
    // next entry time is not named and stays 50. isUnlockSection is the number 1 and not true, so
    // it does not count.
    JsonParser::parseStageSuccess(R"({"tp":"expRaid","curTimes":2,"isUnlockSection":1,"ticketNum":4})");
    EXPECT_EQ(record.getSC_CurExpRaidEnterTimes(), 2);
    EXPECT_EQ(record.getNextExpRaidEnterTime(), 50);
    EXPECT_EQ(record.getSC_CurCoinStageEnterTimes(), 6);
    EXPECT_EQ(record.firstAttr_ownMaterialMap.at("ChallengeTicket"), 4);
    EXPECT_FALSE(StageRecordManager::getInstance()->getTmpIsUnlockNextSection());
}

TEST_F(RewardRepliesTest, aWonStageMakesActivitiesClaimable) {
    auto& activities = ActivityRecord::getInstance()->m_activityContainer;
    activities["open"].extras.resize(1);
    activities["taken"].extras.resize(1);
    activities["taken"].extras[0].status = 2;
    activities["empty"];
    // The open entry goes to 1, but one already at 2 is not set back. An activity without extras
    // is passed over, and an unknown name must not create an activity, so three remain.
    JsonParser::parseStageSuccess(R"({"activityRet":["open","taken","empty","unknown"]})");
    EXPECT_EQ(activities["open"].extras[0].status, 1);
    EXPECT_EQ(activities["taken"].extras[0].status, 2);
    EXPECT_EQ(activities.size(), 3u);
}

TEST_F(RewardRepliesTest, aRunningEnergyCountdownGoesOn) {
    // The order matters: the first reply starts the countdown at 30, and the 90 of the second must
    // not restart it.
    for (const char* reply : {R"({"energy":5,"leftTime":30})", R"({"leftTime":90})"}) {
        JsonParser::parseStageEnterRet(reply);
        EXPECT_EQ(EnergyClock::getInstance()->getSecondsToNext(), 30) << reply;
    }
    EXPECT_EQ(record.m_saveEnergy, 5);
}

TEST_F(RewardRepliesTest, theServersTimeIsANumberOrAText) {
    for (const char* reply :
         {R"({"time":1700000001})", R"({"time":1700000001.5})", R"({"time":"1700000001"})"}) {
        std::int64_t time = 5;
        JsonParser::parseTime(reply, time);
        EXPECT_EQ(time, 1700000001) << reply;
    }
    std::int64_t time = 5;
    // Each of these leaves the 5 alone: a broken text, a missing time, a word, a negative number
    // and one too large for 64 bits.
    for (const char* reply : {"{", "{}", R"({"time":"soon"})", R"({"time":-1})", R"({"time":1e300})"})
        JsonParser::parseTime(reply, time);
    EXPECT_EQ(time, 5);
}

TEST_F(RewardRepliesTest, noticesRideOnAnyReply) {
    record.setServerUserChargeCount(7);
    record.setIsForbidChat(true);
    record.m_systemBroadcastDataMap[9];
    // Values come as texts, and the broadcast is JSON inside a text. Its map replaces the old one,
    // so entry 9 goes. The unknown key is not stored.
    JsonParser::parseNotifyInfoMap(
        R"({"notifyInfoMap":{"notify_newMail":"a","chargeUserCount":"5","forbidChat":"0",)"
        R"("systemBroadcast":"{\"dataMap\":{\"1\":{\"msg\":\"hi\"}}}","unknown":"1"}})");
    // A stored notice is not overwritten: a stays although b arrives. The charge count likewise
    // keeps its 7 when 5 comes, but rises to 9 later.
    JsonParser::parseNotifyInfoMap(R"({"notifyInfoMap":{"notify_newMail":"b"}})");
    EXPECT_EQ(record.m_webserverNotifyInfoMap, (std::map<std::string, std::string>{{"notify_newMail", "a"}}));
    EXPECT_EQ(record.getServerUserChargeCount(), 7);
    EXPECT_FALSE(record.getIsForbidChat());
    ASSERT_EQ(record.m_systemBroadcastDataMap.size(), 1u);
    EXPECT_EQ(record.m_systemBroadcastDataMap[1].msg, "hi");
    JsonParser::parseNotifyInfoMap(R"({"notifyInfoMap":{"chargeUserCount":"9"}})");
    EXPECT_EQ(record.getServerUserChargeCount(), 9);
}

TEST_F(RewardRepliesTest, propertiesReachTheCharactersThatThePlayerHas) {
    record.m_characterDataMap[3];
    // Character 99 is not the player's, so its power is dropped without creating an entry.
    JsonParser::parseCharPropsAndPower(
        R"({"charPropsMap":{"3":{"power":50},"99":{"power":60}},"policyProps":[{"atk":1},{},{},{"atk":4}],"curEnergy":8})");
    EXPECT_EQ(record.m_characterDataMap[3].m_power, 50);
    EXPECT_EQ(record.m_characterDataMap.size(), 1u);
    EXPECT_EQ(PolicyMgr::getInstance()->m_policyProps[0].atk, 1);
    EXPECT_EQ(record.m_saveEnergy, 8);
}

TEST_F(RewardRepliesTest, whoHasNoIdIsNotNew) {
    // The second argument names the member that holds the data. The piece with id -1 and the aid
    // without an id are not added. The character's id, 12, also becomes the serial number.
    JsonParser::parseNewRoleData(
        R"({"data":{"charData":{"id":12,"infoId":"hero"},"equipData":{"1":{"id":-1}},"aidData":{"infoId":"aid"}}})",
        "data");
    EXPECT_EQ(record.m_characterDataMap.count(12), 1u);
    EXPECT_EQ(record.getSaveCharacterDataInstanceSn(), 12);
    EXPECT_TRUE(record.m_equipDataMap.empty());
    EXPECT_TRUE(record.m_aidEntDataMap.empty());
}

TEST_F(RewardRepliesTest, whatNewCharactersWearIsTheirs) {
    ConfigDataManager::getInstance()->addCharacterEntInfo("hero", {});
    JsonParser::parseNewRoleData(
        R"({"data":{"charData":{"id":12,"infoId":"hero","equipMap":{"0":3}},"equipData":{"3":{"id":3}}}})",
        "data");
    // The reply links the two only through the character's equipMap; the link back from piece 3 to
    // character 12 is made while parsing.
    EXPECT_EQ(record.m_equipDataMap.at(3).m_equipCharInstanceId, 12);
}

TEST_F(RewardRepliesTest, drawnThingsBelongToThePlayer) {
    // Reading a drawn thing also adds it to the record, so the loop below can ignore what readNew
    // returns.
    const GachaItemInfo ore =
        readNew<GachaItemInfo>(R"({"gachaType":"Material","infoId":"ore","num":5,"quality":3})");
    EXPECT_EQ(ore.quality, 3.f);
    EXPECT_EQ(record.firstAttr_ownMaterialMap.at("ore"), 5);
    for (const char* item :
         {R"({"gachaType":"Equip","data":{"infoId":"axe"}})",
          R"({"gachaType":"Equip","data":{"infoId":"axe","id":8}})",
          R"({"gachaType":"AidEnt","data":{"aidData":{"id":4}}})",
          R"({"gachaType":"PolicyEnt","data":{"id":5}})", R"({"gachaType":"Policy","data":{"id":6}})",
          R"({"gachaType":"Fragment","infoId":"shard","num":2})",
          R"({"gachaType":"Consumables","infoId":"potion","num":1})",
          R"({"gachaType":"equip","data":{"id":9}})"}) {
        readNew<GachaItemInfo>(item);
    }
    // Of the three pieces one has no id and one has its type in lower case, so a single one is
    // added.
    EXPECT_EQ(record.m_equipDataMap.size(), 1u);
    EXPECT_EQ(record.m_aidEntDataMap.count(4), 1u);
    EXPECT_EQ(record.m_policyEntDataMap.size(), 1u);
    EXPECT_EQ(record.m_policyDataMap.at(6).m_saveLevel, 1);
    EXPECT_EQ(record.firstAttr_ownFragmentMap.at("shard"), 2);
    EXPECT_EQ(record.firstAttr_ownItemMap.at("potion"), 1);
}

TEST_F(RewardRepliesTest, countsOfACustomReplyAreFinal) {
    record.firstAttr_ownItemMap["potion"] = 5;
    Value out;
    JsonParser::parseCustomResult(
        R"({"extra":{"item_map":{"potion":3,"scroll":2},"gold":9,"teamExp":"4"},"copper":"7"})", out);
    // Counts replace the old ones, so potion is 3 and not 5 + 3 = 8. The copper stands outside
    // extra and is not taken.
    EXPECT_EQ(record.firstAttr_ownItemMap, (std::map<std::string, int>{{"potion", 3}, {"scroll", 2}}));
    EXPECT_EQ(record.m_saveGold, 9);
    EXPECT_EQ(record.m_teamExp, 4);
    EXPECT_EQ(record.m_saveCopper, 0);
}

TEST_F(RewardRepliesTest, aCustomReplyCoversTheWholeRecordOrOnlyWhatItNames) {
    // shards is both the growth money to begin with and the size expected of the fragment map. A
    // record_id means a whole record, which empties the unnamed map; without one the map keeps its
    // entry.
    for (auto [owner, shards] : {std::pair{"", 1}, {R"("record_id":"zipRecord_1_me",)", 0}}) {
        record.firstAttr_ownFragmentMap = {{"shard", 1}};
        record.m_GrowthMoney = shards;
        Value out;
        JsonParser::parseCustomResult(
            R"({"cover_record":{)" + std::string(owner) + R"("ownPetExp":7,"ownPetGemMap":{"ruby":2}}})",
            out);
        EXPECT_EQ(record.m_OwnPetExp, 7) << owner;
        EXPECT_EQ(record.m_petGemMap, (std::map<std::string, int>{{"ruby", 2}})) << owner;
        EXPECT_EQ(record.firstAttr_ownFragmentMap.size(), shards) << owner;
        EXPECT_EQ(record.m_GrowthMoney, shards) << owner;
    }
}

TEST_F(RewardRepliesTest, theAnswerOfACustomReplyIsItsResultOrAllOfIt) {
    // A bare number holds no answer and leaves out as it was. An object without result, or a list,
    // is the answer as a whole.
    for (auto [reply, answer] :
         std::vector<std::pair<const char*, Value>>{{"1", Value("old")},
                                                    {R"({"result":5})", Value(5)},
                                                    {R"({"a":1})", Value(ValueMap{{"a", 1}})},
                                                    {"[1,2]", Value(ValueList{1, 2})}}) {
        Value out("old");
        JsonParser::parseCustomResult(reply, out);
        EXPECT_EQ(out, answer) << reply;
    }
    ValueMap members{{"old", 1}};
    JsonParser::parseCustomDict("[1]", members);
    EXPECT_TRUE(members.empty());
}

}  // namespace
}  // namespace Orvanta
