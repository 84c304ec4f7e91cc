/*
 * Checks the member tables behind recordFields from two sides. Generic checks run over
 * DescribedRecords: objectOf builds a reply from the keys of a type, readNew and readOver feed it
 * to the reader, and content turns the record back into text for comparison, so the types need no
 * equality operator. The remaining tests name single records and compare their fields, or the
 * request made by written, with fixed values. A new member is covered by the generic part once it
 * stands in the table of its type.
 */
#include "record/json/RecordFields.h"

#include "record/json/DescribedRecords.h"
#include "record/json/JsonTexts.h"

namespace Orvanta {
namespace {

// Each entry is a piece of raw JSON, hence the quotes inside. The numbers reach the top of int,
// one above the top of a signed 64-bit integer, and beyond the range of float; the text with a
// comma and a colon would upset a reader that splits it.
const char* const kStrangeValues[] = {
    "null", "true",  "-1",        "2147483647", "9223372036854775808", "1e300", "\"\"", "\"x,:\"",
    "[]",   "[[0]]", "[null,{}]", "{}",         "{\"x\":{\"\":[]}}"};

// Every member of a record holds the same value.
template <class T>
std::string objectOf(const std::string& value) {
    // A leading member lets each later one start with a comma, and also shows that names outside
    // the table are passed over. With the keys a and b and the value 5 the result is
    // {"unknown":1,"a":5,"b":5}.
    std::string text = "{\"unknown\":1";
    for (const RecordField<T>& field : recordFields<T>().fields()) {
        text += ",\"" + std::string(field.key) + "\":" + value;
    }
    return text + "}";
}

// Reading the same reply twice must give the same record as reading it once. A list that appended
// instead of taking the length of the array would be longer after the second pass.
template <class T>
struct SurvivesStrangeValues {
    void operator()() const {
        for (const std::string value : kStrangeValues) {
            const T record = readNew<T>(objectOf<T>(value));
            // Read once more over it, the reply says nothing new.
            EXPECT_EQ(content(readOver(record, objectOf<T>(value))), content(record)) << objectOf<T>(value);
        }
    }
};

TEST(RecordFieldsTest, strangeValuesDoNoHarmToAnyRecord) {
    DescribedRecords::forEach<SurvivesStrangeValues>();
}

// A reply whose root is no object must leave the record as it was.
template <class T>
struct IsReadFromObjectsOnly {
    void operator()() const {
        // The 5 moves number members away from their defaults, so a reader that resets the record
        // would be noticed.
        const T record = readNew<T>(objectOf<T>("5"));
        for (const char* reply : {"null", "5", "\"text\"", "[{}]"}) {
            EXPECT_EQ(content(readOver(record, reply)), content(record)) << reply;
        }
    }
};

TEST(RecordFieldsTest, onlyObjectsAreRecords) {
    DescribedRecords::forEach<IsReadFromObjectsOnly>();
}

// A request sends what a reply brought, member for member.
TEST(RecordFieldsTest, requestsCarryTheRecordsInTheirOrder) {
    // The same text is both input and expected output, so its members must stand in the order of
    // writing, and the skills b, a must not get sorted.
    const std::string character =
        R"({"infoId":"hero","id":7,"title":"t","level":3,"advanceLv":2,"exp":9,"equipMap":{"0":4,"2":5},)"
        R"("starLevel":1,"skillMap":{"b":2,"a":1},"colorMap":{"1":3},"policyContentMaps":)"
        R"([{"policyContentMap":{"1":5}},{"policyContentMap":{}},{"policyContentMap":{}}],)"
        R"("curUsePolicyId":[1,2,3],"curPolicyIdxs":1})";
    EXPECT_EQ(written(readNew<CharacterData>(character)), character);

    const std::string equip =
        R"({"infoId":"axe","id":1,"titleA":"a","titleB":"b","level":2,"hp":3,"hpType":4,"atk":5,"atkType":6,)"
        R"("def":7,"defType":8,"base_atk":9,"base_def":10,"base_hp":11,"base_skill":12,"skill":13,"skilltype":14,)"
        R"("rqLevel":15,"chId":16,"bindingChId":17})";
    EXPECT_EQ(written(readNew<EquipData>(equip)), equip);

    // The long fraction is 0.1 as a float, widened to double. A plain 0.1 would come back as these
    // digits and fail the comparison.
    const std::string run =
        R"({"tpFloorIdx":4,"tpRoleIdx":1,"tpRoleParam":[{"trpRoleIdx":2,"trpIsCanChooseRole":false,)"
        R"("trpHpPercent":0.10000000149011612}]})";
    EXPECT_EQ(written(readNew<TowerParam>(run)), run);
}

// The values count up in the order of the members.
TEST(RecordFieldsTest, whatThePlayerOwnsIsReadIntoItsOwnFields) {
    // Members such as atk, def and power are read here although the request for a character leaves
    // them out, so the fields are checked directly. As each number occurs once, two swapped fields
    // show up.
    const CharacterData hero = readNew<CharacterData>(
        R"({"id":1,"level":2,"advanceLv":3,"exp":4,"starLevel":5,"atk":6,"def":7,"hp":8,"skill":9,"power":10,)"
        R"("curPolicyIdxs":11,"infoId":"i","title":"t"})");
    EXPECT_EQ((std::vector{hero.m_saveInstanceId, hero.m_saveLevel, hero.m_advanceLv, hero.m_saveExp,
                           hero.m_saveStarLevel, hero.m_totalAtk, hero.m_totalDef, hero.m_totalHp,
                           hero.m_totalSkill, hero.m_power, hero.m_savePolicyContentIdx}),
              (std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11}));
    // Joined in this order, swapped texts would give "ti".
    EXPECT_EQ(hero.m_infoId + hero.m_saveTitle, "it");

    const EquipData axe = readNew<EquipData>(
        R"({"id":1,"level":2,"exp":3,"refining_exp":4,"strengthening_lv":5,"hp":6,"hpType":7,"atk":8,"atkType":9,)"
        R"("def":10,"defType":11,"base_atk":12,"base_def":13,"base_hp":14,"base_skill":15,"skill":16,)"
        R"("skilltype":17,"rqLevel":18,"chId":19,"bindingChId":20,"rarity":21,"titleA":"a","titleB":"b"})");
    EXPECT_EQ((std::vector{axe.m_saveInstanceId,
                           axe.m_level,
                           axe.m_exp,
                           axe.m_refiningExp,
                           axe.m_strengtheningLv,
                           axe.m_hp,
                           axe.m_hpType,
                           axe.m_atk,
                           axe.m_atkType,
                           axe.m_def,
                           axe.m_defType,
                           axe.m_baseAtk,
                           axe.m_baseDef,
                           axe.m_baseHp,
                           axe.m_baseSkill,
                           axe.m_skill,
                           axe.m_skillType,
                           axe.m_requireLevel,
                           axe.m_equipCharInstanceId,
                           axe.m_bindingCharInstanceId,
                           axe.m_rarity}),
              (std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21}));
    EXPECT_EQ(axe.m_titleA + axe.m_titleB, "ab");

    const AidEntData aid =
        readNew<AidEntData>(R"({"id":1,"relatedId":2,"skillLevel":3,"starLevel":4,"skillId":"s"})");
    // A tuple is used because the fields mix integers and text, which one vector can't hold.
    EXPECT_EQ(std::tuple(aid.m_saveInstanceId, aid.m_saveRelatedInstanceId, aid.m_saveSkillLevel,
                         aid.m_starLevel, aid.m_saveSkillId),
              std::tuple(1, 2, 3, 4, "s"));
    const PolicyEntData piece =
        readNew<PolicyEntData>(R"({"id":1,"relatedId":2,"level":3,"starLevel":4,"infoId":"p"})");
    EXPECT_EQ(std::tuple(piece.m_saveInstanceId, piece.m_saveRelatedInstanceId, piece.m_saveLevel,
                         piece.m_starLevel, piece.m_infoId),
              std::tuple(1, 2, 3, 4, "p"));
}

TEST(RecordFieldsTest, someMembersHaveAnotherNameInRequests) {
    // The reply holds both charInstanceId 3 and id 9; the record takes the 3, and the request
    // sends it under the name id.
    EXPECT_EQ(written(readNew<PveDuelCharData>(R"({"charInstanceId":3,"id":9,"leftHp":1,"leftSp":2})")),
              R"({"id":3,"leftHp":1,"leftSp":2})");
    // Three changes happen on the way: duelLevel goes out as id, the text "a,b" is split at the
    // comma into a list, and bossDataList becomes bossDatas.
    const std::string stage = written(readNew<PveDuelStageData>(
        R"({"duelLevel":2,"stageId":"s","rewardIds":"a,b","bossDataList":[{"infoId":"boss","BossLevel":5}]})"));
    // Only the beginning is compared, up to the infoId of the boss, so the rest of the boss data
    // can change without failing here.
    EXPECT_TRUE(stage.starts_with(
        R"({"id":2,"stageId":"s","getCopperCoin":0,"getDuelCoin":0,"rewardIds":["a","b"],"bossDatas":[{"infoId":"boss")"))
        << stage;
    // The reply says hasDelete is true, yet the request says false, while hasRead comes through.
    // The title is not sent at all.
    EXPECT_EQ(written(readNew<MailData>(R"({"id":"m","title":"t","hasRead":true,"hasDelete":true})")),
              R"({"id":"m","hasRead":true,"hasDelete":false,"hasGetReward":false})");
    EXPECT_EQ(written(readNew<Mission>(R"({"type":5,"title":"t","percent":0.5,"isComplete":true})")),
              R"({"type":5,"percent":0.5,"processCount":0,"isComplete":true,"isClaimed":false})");
}

}  // namespace
}  // namespace Orvanta
