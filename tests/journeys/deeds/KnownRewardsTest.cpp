// An answer that names all that is paid needs no record behind it.
#include <gtest/gtest.h>

#include "journeys/deeds/Doer.h"
#include "support/readSetting.h"

namespace Orvanta {
namespace {

// These must match the names in the rows letter by letter: a name that fits none drops its test
// without a word.
constexpr std::array<std::string_view, 4> kClaims{"OpensSignInChest", "ClaimsFirstClear", "HarvestsMine",
                                                  "ClaimsChapterReward"};

std::vector<Deed> chooseClaims() {
    std::vector<Deed> claims;
    for (const Deed& deed : Deeds::all())
        if (!deed.endsBattle() && (readSetting("ALL", 0) || std::ranges::count(kClaims, deed.name) > 0))
            claims.push_back(deed);
    return claims;
}

class KnownRewards : public Doer, public testing::WithParamInterface<Deed> {};

TEST_P(KnownRewards, AskForNoRecord) {
    approach(GetParam());
    wait(2);
    // Counted after the way there has settled, so that records asked for on the way don't matter.
    const int records = countCalls("getAllRecord");
    follow(GetParam().deed);
    wait(5);
    // Without this, a deed that never reached the server would pass.
    EXPECT_GT(countCalls(GetParam().functions.front()), 0);
    EXPECT_EQ(countCalls("getAllRecord"), records);
}

// Names of deeds become names of tests, so they must be unique and hold only letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(Deeds, KnownRewards, testing::ValuesIn(chooseClaims()),
                         [](const auto& deed) { return deed.param.name; });

}  // namespace
}  // namespace Orvanta
