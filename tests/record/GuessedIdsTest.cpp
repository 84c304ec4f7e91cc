#include "record/GuessedIds.h"

#include "record/NewIds.h"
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

class NewIdsTest : public RecordTest {
protected:
    static void own(const std::map<int, const char*>& pieces) {
        record().m_equipDataMap.clear();
        for (const auto& [id, kind] : pieces) record().m_equipDataMap[id].m_infoId = kind;
    }
};

TEST_F(NewIdsTest, theRecordTellsWhoHasBecomeWho) {
    own({{1, "ring"}, {2, "ring"}, {3, "axe"}, {4, "hat"}, {5, "cap"}});
    for (const int id : {2, 3, 4, 5}) record().m_guessedIds.add(id);
    const NewIds ids;
    own({{1, "ring"}, {2, "axe"}, {3, "ring"}, {4, "hat"}});
    EXPECT_EQ(ids.ofPieces(), (NewIds::Changes{{2, 3}, {3, 2}, {5, -1}}));
    EXPECT_TRUE(ids.ofHeroes().empty());
}

TEST_F(NewIdsTest, whatTheServerHasNumberedStays) {
    own({{1, "ring"}});
    const NewIds ids;
    own({{2, "ring"}});
    EXPECT_FALSE(ids.isAny());
}

}  // namespace
}  // namespace Orvanta
