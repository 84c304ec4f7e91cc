// Whether the game keeps what it promises to somebody who pays and comes every day (docs/journeys.md).
#include "journeys/weeks/PayingPlayer.h"
#include "support/readSetting.h"

namespace Orvanta {
namespace {

class PayingDays : public PayingPlayer {
protected:
    // Whoever comes each day gets all of these, and none of it late.
    void expectMailsOfAMonth() {
        std::map<std::string, int> titles;
        Value own = this->own();
        for (auto [id, mail] : own["mailDataMap"].asMap()) ++titles[mail["title"].asString()];
        for (const char* event : {"Power race", "Tavern star", "Arena cup", "Limited draw", "World match"})
            EXPECT_EQ(titles[event], 1) << event;
        EXPECT_EQ(titles["The boss has gone"], 2);
        EXPECT_EQ(titles["A chest"], 4);
        for (const char* late : {"Left behind", "Your pass", "Your welfare card"})
            EXPECT_EQ(titles[late], 0) << late;
    }
    void expectGrandPrizes() {
        EXPECT_TRUE(own()["sevenDayTargetData"]["hasGetFinalReward"].asBool());
        EXPECT_TRUE(getBook().read().contains("carnival/getFinalReward"));
    }
};

TEST_F(PayingDays, KeepEachPromiseOnce) {
    constexpr int kWeek = 7, kMonth = 30;
    const int days = readSetting("DAYS", 3);
    playFirstEvening();
    for (const std::string& product : listProducts()) pay(product);
    playDay();
    for (int day = 2; day <= days; ++day) {
        sleepFor(1);
        playDay();
        std::printf("day %2d  level %2d  gold %6d  records %3d\n", day, record().m_teamLevel, gold(),
                    countCalls("getAllRecord"));
        std::fflush(stdout);
    }
    expectPromisesKept();
    if (days >= kWeek) expectGrandPrizes();
    if (days > kMonth) expectMailsOfAMonth();
}

}  // namespace
}  // namespace Orvanta
