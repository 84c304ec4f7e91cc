/*
 * Breaks the rules for changes of a player's record on purpose and expects the failure that names
 * the broken rule. One test goes through a whole request, whose handling spoils juno's record. The
 * other hands judgeChange a record before and after as JSON, with no journey around it.
 * EXPECT_NONFATAL_FAILURE wants exactly one failure with the given text, so a row must break a
 * single rule.
 */
#include "journeys/support/RecordRules.h"

#include <gtest/gtest-spi.h>

#include "journeys/support/Journey.h"
#include "testing/server/JsonText.h"

namespace Orvanta {
namespace {

TEST_F(Veteran, FailsWhenARequestSetsARecordBack) {
    EXPECT_NONFATAL_FAILURE(actAs("juno",
                                  [](ServerCall& call) {
                                      call.function = "sellItem";
                                      call.player()["teamLevel"] = 1;
                                  }),
                            "sellItem breaks a rule of juno's record, \"what has been reached is never "
                            "lost\": /teamLevel: 15 -> 1");
}

class RecordRules : public EngineTest {
protected:
    void judge(const std::string& function, const std::string& before, const std::string& after) {
        ServerAccounts accounts(writablePath());
        ServerCall call(accounts, "", "");
        call.function = function;
        // The rows share this request. It names item 5, which the rows for stage/success change,
        // drop or keep.
        call.request = valueOfJson(R"({"equipMap": {"5": {}}})");
        judgeChange(call, "juno", valueOfJson(before), valueOfJson(after));
    }
};

TEST_F(RecordRules, NameWhatARequestBreaks) {
    constexpr char kHelmet[] = R"({"equipMap": {"5": {"infoId": "Helmet_1"}}})";
    // Each row holds the function, the record before, the record after and a part of the expected
    // message. In the first two rows the items grow from one to two, as a win may bring, but item
    // 5 is altered or gone; in the third nothing is added. For the gems, two loose and none set
    // become two loose and one set, so 2 has turned into 3.
    for (const auto& [function, before, after, rule] : std::vector<std::array<std::string, 4>>{
             {"stage/success", kHelmet, R"({"equipMap": {"5": {"infoId": "Ring_1"}, "6": {}}})", "its owner"},
             {"stage/success", kHelmet, R"({"equipMap": {"6": {}, "7": {}}})", "removes nothing"},
             {"stage/success", kHelmet, kHelmet, "one more"},
             {"on_custom", "{}", R"({"characterEntMap": {"1": {"equipMap": {"0": 5}}}})", "worn but gone"},
             {"loginServer", R"({"ownPetGemMap": {"Gem": 2}, "petDataList": [{"gemMap": {"1": ""}}]})",
              R"({"ownPetGemMap": {"Gem": 2}, "petDataList": [{"gemMap": {"1": "Gem"}}]})", "number of gems"},
             {"uploadGuideStatus", R"({"guideStatusMap": {"guide": true}})",
              R"({"guideStatusMap": {"guide": false}})", "taken back"},
             {"uploadAchForDM", R"({"dayMissionMap": {"draws": {"isClaimed": false}}})",
              R"({"dayMissionMap": {"draws": {"isClaimed": true}}})", "brings its prize"},
             {"loginServer", "{}", R"({"guideStatusMap": {"guide": true}})", "another one's"},
             {"uploadAchForDM", R"({"dayMissionMap": {"draws": {"processCount": 2}}})",
              R"({"dayMissionMap": {"draws": {"processCount": 1}}})", "only advance"},
             {"uploadStatisticsData", R"({"statistics_deadTimes": 2})", R"({"statistics_deadTimes": 1})",
              "only grow"},
             {"successDuel", R"({"gold": 2, "equipMap": {}})", R"({"gold": 1, "equipMap": {"5": {}}})",
              "costs no money"}})
        EXPECT_NONFATAL_FAILURE(judge(function, before, after), rule);
}

}  // namespace
}  // namespace Orvanta
