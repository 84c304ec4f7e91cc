#include "server/transport/UnseenPatience.h"

#include <gtest/gtest.h>

#include <vector>

namespace Orvanta {
namespace {

constexpr char kSilence[] = "";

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
                               {kSilence, 30, 90},
                               {kSilence, 90, 90},
                               {"getAllRecord", 20, 60},
                               {"getAllRecord", 40, UnseenPatience::kLongest}}) {
        function == kSilence ? patience.noteSilence(seconds) : patience.noteAnswer(function, seconds);
        EXPECT_EQ(patience.getSeconds(), expected) << function << " " << seconds;
    }
}

}  // namespace
}  // namespace Orvanta
