#include "testing/server/LeanReplies.h"

#include "support/FilesTest.h"
#include "testing/server/JsonText.h"

namespace Orvanta {
namespace {

using LeanRepliesTest = FilesTest;

TEST_F(LeanRepliesTest, SayWhatTheTableNamesUnlessItGoesWithoutSaying) {
    put("stand-in/lean.json", R"({
        "any answer": {"news": null},
        "gains": {"gold": 0, "items": {}},
        "fight": {"like": "gains", "rank": -1, "foes": {"*": {"name": null, "wounds": 0}}},
        "move": {"from": null, "to": "=from"},
        "rest": {}})");
    for (const auto& [function, reply, expected] : std::vector<std::array<const char*, 3>>{
             {"fight", R"({"gold": 0, "items": {}, "rank": -1, "total": 9})", "{}"},
             {"fight", R"({"gold": 5, "items": {"ore": 0}, "rank": 0})",
              R"({"gold": 5, "items": {"ore": 0}, "rank": 0})"},
             {"fight", R"({"foes": [{"name": "", "wounds": 0, "hat": 1}, {"wounds": 2}]})",
              R"({"foes": [{"name": ""}, {"wounds": 2}]})"},
             {"fight", R"({"foes": {"7": {"wounds": 0}}})", R"({"foes": {"7": {}}})"},
             {"move", R"({"from": 3, "to": 3})", R"({"from": 3})"},
             {"move", R"({"from": 3, "to": 2})", R"({"from": 3, "to": 2})"},
             {"rest", R"({"news": 0, "gold": 5})", R"({"news": 0})"},
             {"unknown", R"({"gold": 0})", R"({"gold": 0})"},
             {"rest", "[1]", "[1]"},
         })
        EXPECT_EQ(leanReply(function, valueOfJson(reply)), valueOfJson(expected)) << function << reply;
}

}  // namespace
}  // namespace Orvanta
