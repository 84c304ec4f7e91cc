/*
 * Feeds short JSON texts to the record readers and checks what a record holds afterwards. readNew
 * starts from a fresh record, while readOver reads a second text on top of an existing record and
 * returns the result, so the two together show which members survive when the text leaves them
 * out. Some readers also reach past their record into shared objects: the config tables, the file
 * cache, the player's GameRecord and the server clock offset. Tests that fill those shared objects
 * reset them at their end, because the next test in the process would otherwise see them.
 */
#include <ctime>

#include "config/ConfigDataManager.h"
#include "record/GameRecord.h"
#include "record/json/DescribedRecords.h"
#include "record/json/JsonParser.h"
#include "record/json/JsonTexts.h"
#include "server/NetWorkTime.h"
#include "server/downloads/OnlineFileCache.h"

namespace Orvanta {
namespace {

// What an absent member means is a matter of each record: some keep their value, some forget it.

TEST(RecordReadersTest, aCharacterKeepsItsEquipmentAndForgetsItsSkills) {
    // This text fills the members that the second one partly leaves out. The record is const and
    // is compared again below, so the result of readOver has to be a separate record.
    const CharacterData hero = readNew<CharacterData>(
        R"({"id":3,"equipMap":{"0":7},"skillMap":{"a":1},"policyContentMaps":[{"policyContentMap":{"1":5}}],)"
        R"("policyColorNums":[1,2,3,4],"power":900})");
    const CharacterData changed = readOver(
        hero,
        R"({"level":9,"policyContentMaps":[{"policyContentMap":{"1":6,"2":7}}],"policyColorNums":[8,9],)"
        R"("curUsePolicyId":[1,2,3,4,5]})");
    EXPECT_EQ(changed.m_saveLevel, 9);
    EXPECT_EQ(changed.m_saveEquipInstanceIdMap, hero.m_saveEquipInstanceIdMap);
    EXPECT_TRUE(changed.m_saveSkillMap.empty());
    // Content maps are joined key by key and an existing key wins: the new text says 6 for key 1,
    // but 5 stays, and only key 2 is added.
    EXPECT_EQ(changed.m_savePolicyContentDataMaps[0], (std::map<int, int>{{1, 5}, {2, 7}}));
    // Arrays are filled by position. Two numbers replace the first two places and leave 3 and 4
    // standing, and a text with five numbers for three places loses the last two.
    EXPECT_EQ(changed.m_policyColorNums, (std::array{8, 9, 3, 4}));
    EXPECT_EQ(changed.m_saveUsePolicyDataInstanceIds, (std::array{1, 2, 3}));
    EXPECT_EQ(changed.m_power, 900);
}

TEST(RecordReadersTest, equipmentTakesItsRarityFromTheTable) {
    // The table entry points at this local item, so the table is deleted below before the item
    // goes out of scope.
    ItemDataInfo item;
    item.Rarity = 42;
    EquipBaseDataInfo info;
    info.itemData = &item;
    ConfigDataManager::getInstance()->addEquipInfo("axe", info);
    EquipData old;
    old.m_refiningExp = old.m_strengtheningLv = old.m_rarity = 5;
    // The table's 42 is used only when the text has no rarity. A rarity of -1 that is written out
    // stays -1, and an unknown infoId gives -1 instead of the old 5.
    for (auto [reply, rarity] :
         std::vector<std::pair<const char*, int>>{{R"({"infoId":"axe"})", 42},
                                                  {R"({"infoId":"axe","rarity":7})", 7},
                                                  {R"({"infoId":"axe","rarity":-1})", -1},
                                                  {R"({"infoId":"unknown"})", -1}}) {
        const EquipData equip = readOver(old, reply);
        EXPECT_EQ(equip.m_rarity, rarity) << reply;
        // Both members were 5 before, so a sum of 0 shows that neither was kept.
        EXPECT_EQ(equip.m_refiningExp + equip.m_strengtheningLv, 0) << reply;
    }
    ConfigDataManager::deleteInstance();
}

TEST(RecordReadersTest, aMissionWithoutRewardsHasNone) {
    Mission mission = readNew<Mission>(R"({"reward":"a,b","unlockStage":"stage3","isShow":true})");
    EXPECT_EQ(mission.rewards, (std::vector<std::string>{"a", "b"}));
    // The word "null" inside a string is read as an empty stage. The number 0 is not a boolean, so
    // isShow keeps its old true.
    mission = readOver(mission, R"({"unlockStage":"null","isShow":0})");
    EXPECT_TRUE(mission.rewards.empty());
    EXPECT_EQ(mission.unlockStage, "");
    EXPECT_TRUE(mission.isShow);
}

TEST(RecordReadersTest, aNewTeammateReplacesTheOldOneWhole) {
    RaidTeammateData teammate =
        readNew<RaidTeammateData>(R"({"tmName":"A","tmCharData":{"id":4},"policyAdds":[1,2]})");
    teammate.charData.curTitle = "old";
    // Equipment alone is enough to replace the whole character part: the id 4, the policy
    // additions and the title set above all go back to their defaults. The name lies outside that
    // part and stays.
    teammate = readOver(teammate, R"({"tmEquipDataMap":{"3":{"id":3}}})");
    EXPECT_EQ(teammate.name, "A");
    EXPECT_EQ(teammate.charData.charData.m_saveInstanceId, -1);
    EXPECT_EQ(teammate.charData.equipMap.at(3).m_saveInstanceId, 3);
    EXPECT_TRUE(teammate.charData.policyAdds.empty());
    EXPECT_EQ(teammate.charData.curTitle, "");
}

TEST(RecordReadersTest, aMissingBattlePointIsComputed) {
    // A power of -1 counts as missing and is computed, while 7 is taken as it stands whatever atk
    // says. With the four largest int values the result stops at the largest int and does not wrap
    // to a negative number.
    for (auto [props, power] : std::vector<std::pair<const char*, int>>{
             {R"({"atk":10,"def":5,"hp":100,"skill":3})", 98},
             {R"({"atk":10,"def":5,"hp":7,"skill":3,"power":-1})", 51},
             {R"({"atk":10,"power":7})", 7},
             {R"({"atk":2147483647,"def":2147483647,"hp":2147483647,"skill":2147483647})", 2147483647}}) {
        EXPECT_EQ(readNew<CharPropsData>(props).power, power) << props;
    }
}

TEST(RecordReadersTest, anArtifactWithoutAHighestLevelHasReachedIt) {
    EXPECT_EQ(readNew<ShenqiData>(R"({"curLevel":5})").maxLevel, 5);
    // Gems are joined by key, and a value that is not a string, such as 4, becomes an empty one.
    // The list of unlocked slots is forgotten when absent, and the number 1 does not pass for
    // true.
    const PetData pet = readOver(readNew<PetData>(R"({"gemMap":{"1":"a"},"slot_unlock":"1,2"})"),
                                 R"({"gemMap":{"2":"b","3":4},"isUnlocked":1})");
    EXPECT_EQ(pet.gemMap, (std::map<int, std::string>{{1, "a"}, {2, "b"}, {3, ""}}));
    EXPECT_TRUE(pet.slot_unlock.empty());
    EXPECT_FALSE(pet.isUnlocked);
}

TEST(RecordReadersTest, guildRecordsFallBackToWhatAServerMeansByNothing) {
    // Writing the record back as text shows the default of each absent member at once. Note the
    // icon "1" and the money -1, which are not the usual empty values.
    EXPECT_EQ(
        content(readNew<GuildMiniData>(R"({"name":"G"})")),
        R"({"name":"G","icon":"1","master":"","level":0,"member_count":0,"req":"","money":-1,"chat_id":""})");
    // With no id in the text, the id is filled from the name and the name itself gives way to a
    // placeholder.
    const GuildMemberData member = readNew<GuildMemberData>(R"({"name":"@tovix7"})");
    EXPECT_EQ(member.id, "@tovix7");
    EXPECT_EQ(member.name, "id_noname7");
    EXPECT_EQ(std::tuple(member.level, member.power, member.donateCount), std::tuple(1, 500, 3));
    GuildDonateLogData donation;
    donation.is_gold = true;
    // Unlike the mission's isShow, a flag of the wrong type does not keep the old true here but
    // becomes false.
    EXPECT_FALSE(readOver(donation, R"({"is_gold":1})").is_gold);

    // Rewards may come as one comma-separated string or as an array, and both must give the same
    // list.
    for (const char* rewards : {R"("a,b")", R"(["a","b"])"}) {
        const HangupTaskConfig task = readNew<HangupTaskConfig>("{\"rewards\":" + std::string(rewards) + "}");
        EXPECT_EQ(task.rewards, (std::vector<std::string>{"a", "b"}));
        EXPECT_TRUE(readOver(task, "{}").rewards.empty());
    }
}

TEST(RecordReadersTest, aLeaderboardScoreIsCutToAWholeNumber) {
    // The fraction is dropped, not rounded, so 99.9 gives 99. The nine-digit score must not pass
    // through a float, which would turn 123456789 into 123456792.
    EXPECT_EQ(readNew<LeaderBoardData>(R"({"score":99.9})").score, 99);
    EXPECT_EQ(readNew<LeaderBoardData>(R"({"score":"12"})").score, 12);
    EXPECT_EQ(readNew<LeaderBoardData>(R"({"score":123456789})").score, 123456789);
    EXPECT_EQ(readNew<LeaderBoardData>("{}").score, 0);
}

TEST(RecordReadersTest, anActivityWithoutItsBaseIsEmptyButKeepsItsId) {
    const ActivityInfo activity =
        readNew<ActivityInfo>(R"({"base":{"id":"a","type":7,"title":"t"},"extra":[{"status":1,"cost":3}]})");
    EXPECT_EQ(activity.basic.type, 7);
    // Extras are matched by position: the first keeps its cost 3 while its status changes, and the
    // empty object adds a second one. The missing base clears title and type but not the id.
    const ActivityInfo changed = readOver(activity, R"({"extra":[{"status":2},{}]})");
    EXPECT_EQ(changed.basic.id, "a");
    EXPECT_EQ(changed.basic.title, "");
    EXPECT_EQ(changed.basic.type, 0);
    ASSERT_EQ(changed.extras.size(), 2u);
    EXPECT_EQ(changed.extras[0].cost, 3);
    EXPECT_EQ(readOver(changed, "{}").extras.size(), 2u);
}

TEST(RecordReadersTest, aWantedMissionBringsItsOwnStage) {
    // Both stages are stored as files, but only b becomes the stage name. mapData and mapLogicData
    // both name m and share one path, where the logic text is the one that remains.
    const WantedData mission = readNew<WantedData>(
        R"({"stageData":{"b":"B","a":"A"},"mapData":{"m":"map"},"mapLogicData":{"m":"logic"},)"
        R"("triggerData":{"t":"lua"},"dramaData":{"d":"drama"}})");
    EXPECT_EQ(mission.stageName, "b");
    for (auto [path, text] :
         std::vector<std::pair<const char*, const char*>>{{"data/stage/a.xml", "A"},
                                                          {"data/map/m.xml", "logic"},
                                                          {"data/trigger/t.lua", "lua"},
                                                          {"data/drama/d.txt", "drama"}}) {
        EXPECT_EQ(OnlineFileCache::getInstance()->getFileData(path, false), text) << path;
    }
    OnlineFileCache::deleteInstance();
}

TEST(RecordReadersTest, aPastFightShowsThePlayersOwnIcon) {
    ConfigDataManager::getInstance()->m_headIconVec = {"a.png", "b.png"};
    // Index 1 picks the second icon of the list, and -1, which points at no entry, gives a fixed
    // picture. The text is empty, so the icon can only come from the player's record.
    for (auto [index, icon] :
         std::vector<std::pair<int, const char*>>{{1, "b.png"}, {-1, "UI/ActivityUI/Hd_Wenhao.png"}}) {
        GameRecord::getInstance()->setPlayerHeadIconIdx(index);
        EXPECT_EQ(readNew<PvpLogData>("{}").selfIcon, icon);
    }
    GameRecord::deleteInstance();
    ConfigDataManager::deleteInstance();
}

TEST(RecordReadersTest, aPublicBossBringsMoneyAndTheServersTime) {
    GameRecord* record = GameRecord::getInstance();
    record->m_saveGold = 5;
    constexpr long now = 5000;
    // The clock is stopped so that the reader and the test agree on the present moment to the
    // second.
    clock_control::stopAt(now, 0);
    const auto reply = [](long askedAt) {
        return R"({"cur_hp":-20,"copper":30,"net_time":1000,"local_time":)" + std::to_string(askedAt) + "}";
    };
    NetWorkTime::m_localSubWeb = 0;
    // Reading this record changes shared state as well: copper goes to the player, while gold,
    // which the text does not name, stays 5. Health of -20 is raised to 0. The question was asked
    // 60 before the present, and the clock offset is left alone.
    EXPECT_EQ(readNew<PubBossStatusData>(reply(now - 60)).cur_hp, 0);
    EXPECT_EQ(record->m_saveCopper, 30);
    EXPECT_EQ(record->m_saveGold, 5);
    EXPECT_EQ(NetWorkTime::m_localSubWeb, 0);
    // Now the question was asked at this very moment, so the server's time is believed and the
    // offset becomes 5000 - 1000 = 4000.
    readNew<PubBossStatusData>(reply(now));
    EXPECT_EQ(NetWorkTime::m_localSubWeb, now - 1000);
    // The offset is static and the clock is shared, so both are put back for the tests that
    // follow.
    NetWorkTime::m_localSubWeb = 0;
    clock_control::useSystem();
    GameRecord::deleteInstance();
}

}  // namespace
}  // namespace Orvanta
