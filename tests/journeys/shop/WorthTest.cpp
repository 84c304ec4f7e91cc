#include "journeys/shop/ShopJourney.h"
#include "testing/package/PriceList.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/ActivityRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {
namespace {

// What offers say of their worth, against the tables behind them. No game is needed for that.
class Worth : public ShopJourney {
protected:
    static int goldIn(const std::string& text) {
        int gold = 0;
        for (const auto& [id, count] : readRewards(text)) gold += id == "Gold_Coin" ? count : 0;
        return gold;
    }

    static int goldIn(ValueList rows, const char* column) {
        int gold = 0;
        for (Value& row : rows) gold += goldIn(row[column].asString());
        return gold;
    }

    static int goldOfEvent(const std::string& id) {
        int gold = 0;
        for (Value& event : readOwnRows("activities"))
            if (event["base"]["id"].asString() == id)
                for (Value step : event["extra"].asList()) gold += goldIn(describeRewards(step));
        return gold;
    }
};

TEST_F(Worth, AVipsGiftCostsLessThanItsGoods) {
    const PriceList prices;
    for (Value& level : readRows("data/vip/vipInfo.json")) {
        const int usual = level["vipShowMoneyNum"].asInt();
        EXPECT_LE(usual, prices.getPriceOfAll(level["rewardId"].asString())) << level["VIPLevel"].asInt();
        EXPECT_LE(level["vipBuyMoneyNum"].asInt(), usual);
    }
    for (Value& bag : readOwnRows("vipGifts"))
        EXPECT_LE(bag["Price"].asInt(), prices.getPriceOfAll(bag["Reward"].asString()))
            << bag["Name"].asString();
}

TEST_F(Worth, EachWayToGoldBringsWhatItPromises) {
    const int signIn = goldIn(readRows("data/signIn/sign_reward.json"), "reward") +
                       goldIn(readRows("data/signIn/sign_days.json"), "reward");
    const int fund =
        goldOfEvent("growup") +
        ServerTables::findRow("stand-in/tables/products.json", "itemId", "growthFund")["Gold_Coin"].asInt();
    const std::map<int, int> found{{0, signIn},
                                   {1, goldOfEvent("levelGifts")},
                                   {2, goldIn(readOwnRows("sevenDaySigns"), "rewardId")},
                                   {4, fund},
                                   {6, goldIn(readRows("data/mission/dayMission.json"), "reward")}};
    for (Value& way : readOwnRows("goldWays"))
        if (const auto gold = found.find(way["NavId"].asInt()); gold != found.end())
            EXPECT_LE(way["Gold"].asInt(), gold->second) << way["Title"].asString();
}

}  // namespace
}  // namespace Orvanta
