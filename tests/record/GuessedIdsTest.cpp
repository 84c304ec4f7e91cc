#include "record/GuessedIds.h"

#include "record/FormerIds.h"
#include "record/RecordTest.h"

namespace Orvanta {
namespace {

TEST(GuessedIdsTest, aRequestNamesThemByNumbersAndTextsButNotByNames) {
    GuessedIds guessed;
    EXPECT_FALSE(guessed.areNamedIn(R"({"id":7})"));
    guessed.add(7);
    for (const auto& [request, isNamed] :
         std::vector<std::pair<const char*, bool>>{{R"({"id":7})", true},
                                                   {R"({"equipMap":{"2":"7"}})", true},
                                                   {"[1,7]", true},
                                                   {"7", true},
                                                   {R"({"id":"Sword_7","stage":"stage7","count":77})", false},
                                                   {"99999999999999999999", false},
                                                   {"", false}})
        EXPECT_EQ(guessed.areNamedIn(request), isNamed) << request;
}

using FormerIdsTest = RecordTest;

TEST_F(FormerIdsTest, aPieceIsFollowedPastAnOlderOneOfItsKind) {
    const auto own = [](const std::map<int, const char*>& pieces) {
        record().m_equipDataMap.clear();
        for (const auto& [id, kind] : pieces) record().m_equipDataMap[id].m_infoId = kind;
    };
    own({{1, "ring"}, {2, "ring"}, {3, "axe"}, {4, "hat"}, {5, "cap"}});
    const FormerIds pieces(&GameRecord::m_equipDataMap);
    own({{1, "ring"}, {2, "axe"}, {3, "ring"}, {4, "hat"}});
    EXPECT_EQ(pieces.followAll(std::vector{1, 2, 3, 4, 5, -1}), (std::vector{1, 3, 2, 4, -1, -1}));
}

}  // namespace
}  // namespace Orvanta
