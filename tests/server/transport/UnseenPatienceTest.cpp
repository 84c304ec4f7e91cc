#include "server/transport/UnseenPatience.h"

#include <gtest/gtest.h>

#include <vector>

namespace Orvanta {
namespace {

constexpr char kSilence[] = "", kHalfAnAnswer[] = "half";

struct Exchange {
    const char* function;
    double seconds;
    int patience;
};

TEST(UnseenPatience, LastsAsLongAsTheLineNeeds) {
    UnseenPatience patience;
    EXPECT_EQ(patience.getSeconds(), 10);
    for (const auto& [function, seconds, expected] :
         std::vector<Exchange>{{"loginServer", 0.2, 10},
                               {"sellItem", 12, 36},
                               {"sellItem", 0.2, 36},
                               {"getAllRecord", 0.2, 10},
                               {kSilence, 0.5, 10},
                               {kSilence, 10, 30},
                               {kSilence, 30, 30},
                               {kHalfAnAnswer, 30, 90},
                               {kHalfAnAnswer, 90, 90},
                               {"sellItem", 0.2, 90},
                               {"getAllRecord", 20, 60},
                               {"getAllRecord", 40, UnseenPatience::kLongest}}) {
        const bool isWhole = function != kSilence && function != kHalfAnAnswer;
        isWhole ? patience.noteAnswer(function, seconds)
                : patience.noteSilence(seconds, function == kHalfAnAnswer);
        EXPECT_EQ(patience.getSeconds(), expected) << function << " " << seconds;
    }
}

}  // namespace
}  // namespace Orvanta
