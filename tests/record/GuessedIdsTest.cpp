#include "record/GuessedIds.h"

#include <gtest/gtest.h>

#include <vector>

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

}  // namespace
}  // namespace Orvanta
