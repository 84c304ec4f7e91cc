/*
 * Pins the exact text of request bodies: each JsonCreator call is paired with the JSON it must
 * give, and expectBodies compares the two as plain strings. Member names, member order, number
 * format and the choice between 7 and "7" are thus all part of the check, and a change in any of
 * them fails a test even if the JSON would mean the same. The tests share no state; each builds
 * its own records and its own list of pairs, grouped by game area.
 */
#include "record/json/JsonCreator.h"

#include <cmath>

#include "record/types/CharacterData.h"
#include "record/types/MailData.h"
#include "record/types/Mission.h"
#include "record/types/PvpResultData.h"
#include "record/types/RepairErrorInfo.h"

namespace Orvanta {
namespace {

using Creator = JsonCreator;

// One call and the body it must give. It stays an aggregate so that the tests can write a pair as
// {call, text} in braces.
struct Body {
    // Owned, because the creator's result is a temporary that has to outlive the expression which
    // made the pair.
    std::string actual;
    // Points to a string literal, which lives as long as the program, so no copy is needed. It
    // must not be null, since it is compared with a std::string.
    const char* expected;
};

// The whole list is built before the first comparison, so a creator that crashes takes its test
// down before any pair is checked. After that, a wrong body doesn't stop the loop, and one run
// shows all the differences in the list.
void expectBodies(const std::vector<Body>& bodies) {
    // A std::string against a const char* compares the characters, not the pointers. On failure
    // gtest prints both texts, and that is what tells the pairs apart, as no index is given.
    for (const auto& [actual, expected] : bodies) EXPECT_EQ(actual, expected);
}

// Covers the basic text rules: a quote inside a value is escaped, and an empty list is still
// written as [] and not left out.
TEST(JsonCreatorTest, accountsAndStages) {
    // The character id 7 leaves getJsonOfReborn as the text "7", while num stays the number 2.
    // JSON has no form for NaN, so getTowerFightSuccessJson(NAN) has to give 0.0; 0.5f is exact in
    // binary and keeps its short form.
    expectBodies({
        {Creator::getRegistCccountJson("a\"b", "d1"), R"({"ac":"a\"b","pw":"d1"})"},
        {Creator::getRepairErrorInfoListJson({}), R"({"errInfos":[]})"},
        {Creator::getRepairErrorInfoListJson({{"equip", "7"}}),
         R"({"errInfos":[{"tp":"equip","err_info":"7"}]})"},
        {Creator::getEnterStageTimesInfoJson("4", "raid"), R"({"stageTypeId":"4","stageName":"raid"})"},
        {Creator::getJsonOfReborn(7, "s1", 2), R"({"characterId":"7","stageId":"s1","num":2})"},
        {Creator::getClaimSectionStarRewardJson(1, 2), R"({"idx":1,"box_idx":2})"},
        {Creator::getTowerFightSuccessJson(0.5f), R"({"hpPer":0.5})"},
        {Creator::getTowerFightSuccessJson(NAN), R"({"hpPer":0.0})"},
        {Creator::getReportFortStageResultJson(1, 900), R"({"fortIndex":1,"damage":900})"},
    });
}

// The type of an id depends on the request: getCharLevAndExpJson sends "id":"7" as text,
// getUseExpItemJson sends "characterId":7 as a number. Making them uniform would change the body.
TEST(JsonCreatorTest, growthItemsAndShops) {
    // Maps come out sorted by key, whatever the order of the call: the slots 2 and 0 become "0"
    // and "2", and b, a, B become B, a, b, since capitals sort before small letters. Lists keep
    // their order, as ore before ash shows. The experience 150 is written as 150.0, and 0.1f as
    // 0.10000000149011612, because the float is widened to a double before it is printed.
    expectBodies({
        {Creator::getChangeEquipJson(7, {{CharacterEquipType(2), 5}, {CharacterEquipType(0), 4}}),
         R"({"id":"7","equipMap":{"0":4,"2":5}})"},
        {Creator::getCharLevAndExpJson(7, 3, 150), R"({"id":"7","level":3,"exp":150.0})"},
        {Creator::getUseExpItemJson("scroll", 7, 2), R"({"characterId":7,"id":"scroll","count":2})"},
        {Creator::getJsonOfReinforce({{"b", 1}, {"a", 2}, {"B", 3}}, 9),
         R"({"materialMap":{"B":3,"a":2,"b":1},"equipInstanceId":9})"},
        {Creator::getJsonOfStartForge("smith", 1, 2, 3, {}, 4, 0.1f, true),
         R"({"forgeEntId":"smith","heat":1,"equipType":2,"jobType":3,"materialList":[],"qualityBuffVal":4,)"
         R"("costBuffVal":0.10000000149011612,"isFirstForge":true})"},
        {Creator::getEquipBreakdownJson(9, {"ore", "ash"}),
         R"({"materialList":["ore","ash"],"equipInstanceId":9})"},
        {Creator::getSellEquipJson(9), R"({"equipId":9})"},
        {Creator::getDhammaKindJson(1), R"({"kind":1})"},
        {Creator::getDhammaKindSlotJson(1, 2), R"({"kind":1,"slot":2})"},
        {Creator::getSellItemJson("potion", 2), R"({"objId":"potion","count":2})"},
        {Creator::getSellMaterialJson("ore", 2), R"({"objId":"ore","count":2})"},
        {Creator::getJsonOfIdStrAndCount("potion", 2), R"({"id":"potion","count":2})"},
        {Creator::getFragmentIdJson("half"), R"({"id":"half"})"},
        {Creator::getFragmentInstanceIdJson("half", 7), R"({"id":"half","instance_id":7})"},
        {Creator::getOpenTreasureDataJson("box", 3), R"({"boxId":"box","openNum":3})"},
        {Creator::getNormalCardJson(1), R"({"times":1})"},
        {Creator::getRareCardJson(10), R"({"times":10})"},
        {Creator::getPayVerifyJson(2, "receipt"), R"({"payType":2,"data":"receipt"})"},
        {Creator::getBuyItemIdJson("potion"), R"({"itemId":"potion"})"},
        {Creator::getIdItemIdJson("shop", "potion"), R"({"id":"shop","itemId":"potion"})"},
        {Creator::getBuyCopperNumberJson(3), R"({"number":3})"},
    });
}

// Integer and enum keys turn into member names here, since a JSON object can have only text as
// names.
TEST(JsonCreatorTest, missionsActivitiesAndRewards) {
    Mission mission;
    // Same number as the map key below: the body carries it twice, once as the name "2300" and
    // once as the member type.
    mission.m_type = 2300;
    mission.percent = 0.5f;
    mission.processCount = 4;
    // The function keys appear as 3 and then 12, which is number order; sorted as text, "12" would
    // come first. The two flags of the mission were never set, so their false shows the defaults
    // of the record, which are written and not skipped.
    expectBodies({
        {Creator::getAchMapJson({{2300, mission}}),
         R"({"achMap":{"2300":{"type":2300,"percent":0.5,"processCount":4,"isComplete":false,)"
         R"("isClaimed":false}}})"},
        {Creator::getAchIdJson(2300), R"({"type":2300})"},
        {Creator::getStatisticsMapJson({{"deaths", 2}}), R"({"statisMap":{"deaths":2}})"},
        {Creator::getDayMissionJson({}), R"({"dayMissionMap":{}})"},
        {Creator::getDaymissionIdJson("dm1"), R"({"id":"dm1"})"},
        {Creator::getDayMissionChestIndexJson(3), R"({"index":3})"},
        {Creator::getGuideStatusMapJson({{"first", true}}), R"({"guideStatusMap":{"first":true}})"},
        {Creator::getUnlockFuncStatusMapJson({{FuncUIType::ArenaPvp, true}, {FuncUIType::Forge, true}}),
         R"({"funcUnlockStatusMap":{"3":true,"12":true}})"},
        {Creator::getclaimActivityReward("act", 1), R"({"id":"act","step":1})"},
        {Creator::getSignDayRewardJson("day", 2), R"({"rewardId":"day","rewardNumRate":2})"},
        {Creator::getSendVipJson(5), R"({"day":5})"},
        {Creator::getVipTequanJson(6), R"({"level":6})"},
        {Creator::getSevenDayTargetRewardJson(1, 2, false),
         R"({"dayIndex":1,"dataIndex":2,"isLimit":false})"},
        {Creator::getOfflineRewardJson("exp", true), R"({"type":"exp","isDouble":true})"},
        {Creator::getCarnivalRewardDataJson("fight", 2), R"({"type":"fight","index":2})"},
    });
}

// Whole records travel inside some of these bodies, so the defaults of CharacterData and MailData
// are part of the expected text.
TEST(JsonCreatorTest, playersAndPlayModes) {
    MailData mail;
    mail.id = "m1";
    // Differs from the other two flags of the mail, so a mix-up of the three would show in the
    // body.
    mail.hasRead = true;
    CharacterData character;
    character.m_infoId = "hero";
    // Becomes the member id of the character; the key 7 of the map is given separately in the
    // call.
    character.m_saveInstanceId = 7;
    expectBodies({
        {Creator::getReportScoreJson("power", 900), R"({"leaderBoardId":"power","score":900})"},
        {Creator::getSelfRankJson("power"), R"({"leaderBoardId":"power"})"},
        {Creator::getLeaderBoardDataJson("power", 0, 20),
         R"({"leaderBoardId":"power","start":0,"length":20})"},
        {Creator::getLeaderBoardDataJsonForOY("power", 0, 20), R"({"boardId":"power","start":0,"end":20})"},
        {Creator::getSetRecordNameJson("名"), R"({"recordName":"名"})"},
        {Creator::getThumbUpDataJson("user", "r1"), R"({"tp":"user","tg":"r1"})"},
        {Creator::getAddFriendJson("ann"), R"({"to_ac":"ann"})"},
        {Creator::getDelFriendJson("ann"), R"({"to_ac":"ann"})"},
        {Creator::getToAcJson("ann"), R"({"to_ac":"ann"})"},
        {Creator::getPvpEndJson({"r1", 2, 1}), R"({"oppRecordId":"r1","selfScore":2,"oppScore":1})"},
        {Creator::getPvpBoardDataJson(0, 20), R"({"start":0,"length":20})"},
        {Creator::getPvpRecordIdJson("r1"), R"({"recordId":"r1"})"},
        {Creator::getCharDataMapJson({{7, character}}),
         R"({"pvpCharMap":{"7":{"infoId":"hero","id":7,"title":"","level":1,"advanceLv":0,"exp":0,)"
         R"("equipMap":{},"starLevel":1,"skillMap":{},"colorMap":{},"policyContentMaps":)"
         R"([{"policyContentMap":{}},{"policyContentMap":{}},{"policyContentMap":{}}],)"
         R"("curUsePolicyId":[0,0,0],"curPolicyIdxs":0}}})"},
        {Creator::getMailDataMapJson({{"m1", mail}}),
         R"({"mailDataMap":{"m1":{"id":"m1","hasRead":true,"hasDelete":false,"hasGetReward":false}}})"},
        {Creator::getGuessWorldMatchDataJson(1, "r1", "Ann", 3, 2),
         R"({"curPhase":1,"recordId":"r1","name":"Ann","iconIndex":3,"index":2})"},
        {Creator::getAddPetExpJson("cat", 10), R"({"petId":"cat","times":10})"},
        {Creator::getComposeGemJson("ruby"), R"({"gemId":"ruby"})"},
        {Creator::getSetPetGemJson("cat", {{2, "opal"}, {0, "ruby"}}),
         R"({"petInfoId":"cat","gemSetmap":{"0":"ruby","2":"opal"}})"},
        {Creator::getStartStudyJson(1, 7), R"({"roomIdx":1,"charInstanceId":7})"},
        {Creator::getXilianShenqiJson(1, 2, {}), R"({"shenqiIndex":1,"slotIndex":2,"changes":[]})"},
        {Creator::getXilianShenqiTenJson(1, 2, 3), R"({"shenqiIndex":1,"slotIndex":2,"changeIndex":3})"},
        {Creator::getXilianReplaceJson(1, 2), R"({"shenqiIndex":1,"slotIndex":2})"},
        {Creator::getFortRankDataJson(1, 0, 20), R"({"fortIndex":1,"start":0,"length":20})"},
    });
}

// Covers the small shared bodies and the free-form ones, which are built from engine values
// instead of fixed parameters.
TEST(JsonCreatorTest, plainValuesAndCustomMessages) {
    // One entry at each level keeps the expected text independent of the order in which a ValueMap
    // yields its keys.
    const ValueMap nested{{"inner", ValueMap{{"on", true}}}};
    // An empty value is treated in two ways: getCustomMsgJson("ping", {}) leaves msg_val out,
    // while getCustomDictJson writes null for the key none. Infinity becomes 0.0, as NaN does for
    // typed bodies. The ent list stays b, a, because it is not sorted.
    expectBodies({
        {Creator::getIdJson("g1"), R"({"id":"g1"})"},
        {Creator::getIndexJson(1), R"({"index":1})"},
        {Creator::getIntTypeJson(2), R"({"type":2})"},
        {Creator::getGoldJson(50), R"({"gold":50})"},
        {Creator::getIndexCountJson(0, 20), R"({"index":0,"count":20})"},
        {Creator::getTypeHitJson(1, 900), R"({"type":1,"hit":900})"},
        {Creator::getTypeIndexCount(1, 0, 20), R"({"type":1,"index":0,"count":20})"},
        {Creator::getIndexEntJson(1, {"b", "a"}), R"({"index":1,"ent":["b","a"]})"},
        {Creator::getIdMsgJson("g1", "hi"), R"({"id":"g1","msg":"hi"})"},
        {Creator::getIdRoleJson("p1", "elder"), R"({"id":"p1","role":"elder"})"},
        {Creator::getBBSIsOutJson("news", 1), R"({"bbs":"news","is_out":1})"},
        {Creator::getIdIconJson("Lions", "3"), R"({"id":"Lions","icon":"3"})"},
        {Creator::getOneStringJson("infoId", "hero"), R"({"infoId":"hero"})"},
        {Creator::getOneIntJson("isCostRefresh", 1), R"({"isCostRefresh":1})"},
        {Creator::getCustomMsgJson("ping", {}), R"({"msg_id":"ping"})"},
        {Creator::getCustomMsgJson("pick", ValueList{1, 2}), R"({"msg_id":"pick","msg_val":[1,2]})"},
        {Creator::getCustomDictJson({}), "{}"},
        {Creator::getCustomDictJson({{"none", Value()}}), R"({"none":null})"},
        {Creator::getCustomDictJson({{"far", INFINITY}}), R"({"far":0.0})"},
        {Creator::getCustomDictJson(nested), R"({"inner":{"on":true}})"},
    });
}

// Unlike equipMap or materialMap, skillMap is filled from a sequence of pairs, so the position of
// a skill carries over into the object.
TEST(SkillListBodyTest, skillsKeepTheOrderOfTheirList) {
    // Sorted names would put cut before whirl, so this input fails if the skills ever pass through
    // a sorted map.
    EXPECT_EQ(JsonCreator::getCharSkillJson(7, {{"whirl", 2}, {"cut", 1}}),
              R"({"id":"7","skillMap":{"whirl":2,"cut":1}})");
}

}  // namespace
}  // namespace Orvanta
