#include "record/FormerIds.h"

#include "record/RecordTest.h"

namespace Orvanta {
namespace {

class FormerIdsTest : public RecordTest {
protected:
    static void own(const std::map<int, const char*>& pieces) {
        record().m_equipDataMap.clear();
        for (const auto& [id, kind] : pieces) record().m_equipDataMap[id].m_infoId = kind;
    }
};

TEST_F(FormerIdsTest, aPieceIsFollowedPastAnOlderOneOfItsKind) {
    own({{1, "ring"}, {2, "ring"}, {3, "axe"}, {4, "hat"}, {5, "cap"}});
    const FormerIdsOf pieces(&GameRecord::m_equipDataMap);
    own({{1, "ring"}, {2, "axe"}, {3, "ring"}, {4, "hat"}});
    EXPECT_EQ(pieces.followAll(std::vector{1, 2, 3, 4, 5, -1}), (std::vector{1, 3, 2, 4, -1, -1}));
}

TEST_F(FormerIdsTest, eachOfTwoTwinsHasAnIdOfItsOwn) {
    own({{1, "ring"}, {10, "ring"}, {11, "ring"}});
    const FormerIdsOf pieces(&GameRecord::m_equipDataMap);
    own({{1, "ring"}, {12, "ring"}, {14, "ring"}});
    EXPECT_EQ(pieces.followAll(std::vector{1, 10, 11}), (std::vector{1, 12, 14}));
}

// Only what has the server's number can be sold before a record comes.
TEST_F(FormerIdsTest, aNewPieceIsFollowedThoughOlderOnesOfItsKindHaveGone) {
    own({{1, "ring"}, {2, "ring"}, {10, "ring"}});
    const FormerIdsOf pieces(&GameRecord::m_equipDataMap);
    own({{12, "ring"}});
    EXPECT_EQ(pieces.followAll(std::vector{1, 2, 10}), (std::vector{-1, -1, 12}));
    own({{2, "ring"}, {12, "ring"}, {13, "ring"}});
    EXPECT_EQ(pieces.followAll(std::vector{1, 2, 10}), (std::vector{12, 2, 13}));
}

}  // namespace
}  // namespace Orvanta
