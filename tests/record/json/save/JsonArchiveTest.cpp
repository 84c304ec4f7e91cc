/*
 * Checks which JSON values JsonArchive accepts for each kind of member, and what an object holds
 * after a load. Most tests go through reread, which loads text over a prepared object under the
 * key "x" and passes the result to archived, which writes it out again. The expected strings
 * therefore show the whole final state, including members the text never mentioned. The last test
 * loads into the shared StageRecordManager instead and looks at its records directly.
 */
#include "record/json/save/JsonArchive.h"

#include <gtest/gtest.h>

#include <unordered_map>

#include "record/StageRecordManager.h"
#include "record/json/JsonTexts.h"
#include "record/types/TowerParam.h"

namespace Orvanta {
namespace {

// The starting values are non-zero, so a member left alone can be told from one reset to zero.
struct Scalars {
    int number = 7;
    float ratio = 7;
    long time = 7;
    bool flag = true;
    std::string text = "old";
    SectionDifficulty difficulty = SectionDifficulty::Hard;
};

}  // namespace

namespace json {

// The order here is the order of the written members, and the expected strings depend on it.
template <>
std::vector<ArchiveField<Scalars>> archiveFields() {
    return {{"number", &Scalars::number}, {"ratio", &Scalars::ratio}, {"time", &Scalars::time},
            {"flag", &Scalars::flag},     {"text", &Scalars::text},   {"difficulty", &Scalars::difficulty}};
}

}  // namespace json

namespace {

template <class T>
std::string archived(const T& object) {
    JsonDocument document;
    document.SetObject();
    json::JsonArchive().save_to_key(document, "x", &object);
    return JsonCreator::getStringFromJson(document["x"]);
}

// Reads the text over the object and writes what the object is then.
template <class T>
std::string reread(T object, const std::string& text) {
    // The text is pasted in unquoted, so it must be valid JSON itself; a string needs its own
    // quotes.
    JsonDocument document = parsed("{\"x\":" + text + "}");
    EXPECT_TRUE(json::JsonArchive().load_from_key(document, "x", &object));
    return archived(object);
}

TEST(JsonArchiveTest, scalarsTakeTheKindsThatFitThem) {
    const std::string old = R"({"number":7,"ratio":7.0,"time":7,"flag":true,"text":"old","difficulty":1})";
    EXPECT_EQ(reread(Scalars(), "{}"), old);
    for (const std::string strange : {"null", "{}", "[1]"}) {
        EXPECT_EQ(reread(Scalars(), R"({"number":)" + strange + R"(,"ratio":)" + strange + R"(,"time":)" +
                                        strange + R"(,"flag":)" + strange + R"(,"text":)" + strange +
                                        R"(,"difficulty":)" + strange + "}"),
                  old);
    }
    // None of these kinds fit: a bool for an int, text for a long or an enum, a number for a bool
    // or a string. The absent ratio also stays.
    EXPECT_EQ(reread(Scalars(), R"({"number":true,"time":"9","flag":0,"text":1,"difficulty":"0"})"), old);
    // Text holding a number is taken for int and float, though not for long above. 3.9 is cut to
    // 3, and the unknown "more" is ignored.
    EXPECT_EQ(
        reread(
            Scalars(),
            R"({"number":"12","ratio":"0.5","time":3.9,"flag":false,"text":"new","difficulty":0,"more":1})"),
        R"({"number":12,"ratio":0.5,"time":3,"flag":false,"text":"new","difficulty":0})");
    EXPECT_EQ(reread(Scalars(), R"({"number":3.9,"ratio":2})"),
              R"({"number":3,"ratio":2.0,"time":7,"flag":true,"text":"old","difficulty":1})");
}

TEST(JsonArchiveTest, timesBeforeTheEpochComeBack) {
    const std::string text = archived(-5L);
    // Written as unsigned 64-bit: 2^64 - 5 = 18446744073709551611. Reading must wrap it back to
    // the same bits.
    EXPECT_EQ(text, "18446744073709551611");
    EXPECT_EQ(reread(0L, text), text);
}

TEST(JsonArchiveTest, absentObjectsAreReported) {
    int number = 7;
    for (const char* text : {"{}", "[]", "null"}) {
        JsonDocument document = parsed(text);
        EXPECT_FALSE(json::JsonArchive().load_from_key(document, "x", &number)) << text;
    }
    EXPECT_EQ(number, 7);
}

TEST(JsonArchiveTest, containersAreReplaced) {
    using Ints = std::vector<int>;
    using Texts = std::list<std::string>;
    using IntMap = std::map<int, int>;
    using Skills = std::vector<std::pair<std::string, int>>;
    EXPECT_EQ(reread(Ints{1}, R"([5,"6",7.9])"), "[5,6,7]");
    // A value of the wrong kind still empties the container, unlike a scalar, which keeps its old
    // value.
    EXPECT_EQ(reread(Ints{1}, "{}"), "[]");
    // An element that does not fit becomes an empty one instead of being skipped, so later
    // elements keep their positions.
    EXPECT_EQ(reread(Texts{"old"}, R"(["a",3,"b"])"), R"(["a","","b"])");
    EXPECT_EQ(reread(std::vector<bool>{true}, "[false,true,1]"), "[false,true,false]");
    // For a repeated key the last value wins, so 7 ends as 5; null gives 0.
    EXPECT_EQ(reread(IntMap{{1, 1}}, R"({"7":1,"3":"2","4":null,"7":5})"), R"({"3":2,"4":0,"7":5})");
    EXPECT_EQ(reread(IntMap{{1, 1}}, "[]"), "{}");
    EXPECT_EQ(reread(std::map<std::string, bool>{}, R"({"a":true,"b":1})"), R"({"a":true,"b":false})");
    EXPECT_EQ(reread(std::map<int, std::array<int, 6>>{}, R"({"2":[1,2]})"), R"({"2":[1,2,0,0,0,0]})");
    EXPECT_EQ(reread(Skills{{"old", 1}}, R"([{"first":"slash","second":2},{"second":"3"},4])"),
              R"([{"first":"slash","second":2},{"first":"","second":3},{"first":"","second":0}])");
}

TEST(JsonArchiveTest, fixedArraysKeepWhatIsNotThere) {
    EXPECT_EQ(reread(std::array<int, 3>{1, 2, 3}, "[5]"), "[5,2,3]");
    EXPECT_EQ(reread(std::array<int, 3>{1, 2, 3}, "[4,5,6,7]"), "[4,5,6]");
    // The second slot is present but is no list, so it is emptied; the third is absent and keeps
    // "c".
    EXPECT_EQ(reread(std::array<std::list<std::string>, 3>{{{"a"}, {"b"}, {"c"}}}, R"([["d"],5])"),
              R"([["d"],[],["c"]])");
    EXPECT_EQ(reread(std::array<std::map<int, int>, 3>{{{{1, 1}}, {{2, 2}}, {}}}, R"([{"3":4}])"),
              R"([{"3":4},{"2":2},{}])");
}

TEST(JsonArchiveTest, recordsStartAfresh) {
    // Nothing of the old element shows through: members missing from the text get the record's
    // defaults, not 0 and false, and 7 yields a record made only of defaults.
    EXPECT_EQ(reread(std::vector<TowerRoleParam>{{5, 0, false}}, R"([{"roleIdx":2},7])"),
              R"([{"roleIdx":2,"curHpPercent":1.0,"isCanChooseRole":true},)"
              R"({"roleIdx":-1,"curHpPercent":1.0,"isCanChooseRole":true}])");
    // Of two records with one name the first stays.
    EXPECT_EQ(reread(std::unordered_map<std::string, StageRecordInfo>{},
                     R"({"s1":{"stageName":"s1"},"s1":{"enterCount":4}})"),
              R"({"s1":{"unlockDoor":[],"arriveMaps":[],"enterCount":-1,"passLevel":-1,"specialEventId":-1,)"
              R"("getTreasureIds":[],"stageName":"s1"}})");
}

TEST(JsonArchiveStagesTest, anEntryThatIsNoObjectIsALockedStage) {
    JsonDocument document = parsed(R"({"x": {"m_stageRecordInfos": {"stage9": 5}}})");
    StageRecordManager& stages = *StageRecordManager::getInstance();
    json::JsonArchive().load_from_key(document, "x", &stages);
    // The entry must exist, as at() throws for a missing key; -1 is also what a record without an
    // enterCount shows.
    EXPECT_EQ(stages.m_stageRecordInfos.at("stage9").enterCount, -1);
    // The manager is shared, so it is dropped here to keep stage9 out of other tests; the
    // reference must not be used afterwards.
    StageRecordManager::deleteInstance();
}

}  // namespace
}  // namespace Orvanta
