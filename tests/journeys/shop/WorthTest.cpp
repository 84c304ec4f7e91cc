#include "config/ConfigDataManager.h"
#include "core/text/TextHelpers.h"
#include "features/items/bag/SaleMoney.h"
#include "journeys/shop/ShopJourney.h"
#include "testing/package/ItemCells.h"
#include "testing/package/PriceList.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/ActivityRules.h"
#include "testing/server/rules/CharacterRules.h"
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

TEST_F(Worth, PacksHoldMoreThanTheyCost) {
    const PriceList prices;
    for (Value& event : readOwnRows("activities")) {
        const bool isSale = event["base"]["id"].asString() == "discounts";
        double worth = 0;
        for (Value step : event["extra"].asList()) {
            const double price = prices.getPriceOfAll(describeRewards(step));
            if (isSale) EXPECT_LT(step["cntTarget"].asInt(), price) << step["desc"].asString();
            worth += price;
        }
        EXPECT_LE(event["base"]["worth"].asInt(), worth) << event["base"]["title"].asString();
    }
}

TEST_F(Worth, EachWayToGoldBringsWhatItPromises) {
    const int signIn = goldIn(readRows("data/signIn/sign_reward.json"), "reward") +
                       goldIn(readRows("data/signIn/sign_days.json"), "reward");
    const int fund =
        goldOfEvent("growup") +
        ServerTables::findRow("stand-in/tables/products.json", "itemId", "growthFund")["Gold_Coin"].asInt();
    const int missions = goldIn(readRows("data/mission/dayMission.json"), "reward") +
                         goldIn(readRows("data/mission/dayMissionChest.json"), "rewards");
    int story = 0;
    visitTables([&story](const std::string& file, const TableCell& cell) {
        const bool isWin = file.starts_with("data/stage/stage") && cell.attribute.starts_with("firstWin");
        const bool isChest =
            file == "data/stage/sectionInfo.xml" && cell.attribute.find("eward") != std::string::npos;
        if (isWin || isChest) story += goldIn(cell.text);
    });
    const std::map<int, int> found{{0, signIn},
                                   {1, goldOfEvent("levelGifts")},
                                   {2, goldIn(readOwnRows("sevenDaySigns"), "rewardId")},
                                   {3, 0},
                                   {4, fund},
                                   {5, story},
                                   {6, missions}};
    actAs("player1", [&found](ServerCall& call) {
        ServerFunctions::runAll("record ", call);
        ServerFunctions::find("config goldWays")(call);
        for (Value way : call.reply["GoldGetWayInfo"].asList())
            EXPECT_EQ(way["Gold"].asInt(), found.at(way["NavId"].asInt())) << way["Title"].asString();
        EXPECT_EQ(call.reply["GoldGetWayInfo"].asList().size(), found.size());
    });
}

TEST_F(Worth, AMerchantPaysWhatTheGameCredits) {
    enterAs("veteran");
    for (const auto& [id, item] : ConfigDataManager::getInstance()->m_itemInfoMap) {
        const Value row = ServerTables::findRow("data/common/Item.json", "ItemID", id);
        EXPECT_EQ(getSellingPrice(row), item.getSellPrice(-1)) << id;
        EXPECT_EQ(getSellingCoin(row), getSaleCurrency(item)) << id;
    }
}

TEST_F(Worth, ASetsTextTellsItsNumbers) {
    constexpr std::array kProperties{"attack", "defence", "health"};
    for (Value& set : readRows("data/equip/EquipSetInfo.json")) {
        std::string effects;
        for (int step = 1; !set["addType" + std::to_string(step)].isNone(); ++step)
            effects += createStringFromFormat("%s%d pieces: %s +%d%%", step > 1 ? "\\n" : "", step + 1,
                                              kProperties.at(set["addType" + std::to_string(step)].asInt()),
                                              set["addParam" + std::to_string(step)].asInt());
        if (!effects.empty()) EXPECT_EQ(set["Desc"].asString(), effects) << set["Id"].asString();
    }
}

TEST_F(Worth, ASetStrengthensWhoWearsTwoOfItsPieces) {
    const int percent =
        ServerTables::findRow("data/equip/EquipSetInfo.json", "Id", "Set_storm")["addParam1"].asInt();
    actAs("collector", [percent](ServerCall& call) {
        Value player = call.player();
        const auto attackIn = [&player](const char* suit) {
            player["equipMap"]["1"]["infoId"] = suit;
            return getProperties(player, "1")["atk"].asInt();
        };
        player["equipMap"]["0"]["infoId"] = "Dagger_storm";
        const int attack = attackIn("Armor_1");
        EXPECT_EQ(attackIn("Armor_suit_storm"), attack + attack * percent / 100);
    });
}

TEST_F(Worth, AnAidOfTheTeamAddsWhatTheCollectionTells) {
    actAs("collector", [](ServerCall& call) {
        Value player = call.player();
        const int attack = getProperties(player, "1")["atk"].asInt();
        player["aidEntMap"]["7"] = ValueMap{{"id", 7}, {"infoId", "aid_MASTER_1"}};
        EXPECT_EQ(getProperties(player, "1")["atk"].asInt(), attack);
        player["curAidId"] = ValueList{7, -1, -1};
        Value aid = ServerTables::findRow("data/object/aidEntInfo.json", "Id", "aid_MASTER_1");
        EXPECT_GT(aid["atk"].asInt(), 0);
        EXPECT_EQ(getProperties(player, "1")["atk"].asInt(), attack + aid["atk"].asInt());
    });
}

TEST_F(Worth, AVipMayDoAllThatHisPageLists) {
    const auto isDone = [this](const char* function, const ValueMap& request) {
        return [=, this](const std::string& vip) { return callAs(vip, function, request) == "done"; };
    };
    const auto fightInArena = [this](const std::string& vip) {
        const bool isAdmitted = callAs(vip, "getOppCharMap") != ReturnCodes::RET_NOT_ENOUGH_TIMES;
        callAs(vip, "commitPvpResult");
        return isAdmitted;
    };
    struct Privilege {
        int gold;
        std::function<bool(const std::string& vip)> use;
    };
    const std::map<std::string, Privilege> privileges{
        {"id_vip_shakes", {1000000, isDone("buyCopper", {{"number", 1}})}},
        {"id_vip_energy", {1000000, isDone("buyEnergy", {})}},
        {"id_vip_refresh", {0, isDone("refreshShopList", {{"id", "0"}})}},
        {"id_vip_arena", {0, fightInArena}},
        {"id_vip_travel", {1000000, isDone("buyTravelPoints", {})}}};

    for (const int level : {1, 3, 8, 15}) {
        const std::string vip = "vip" + std::to_string(level);
        Value page = ServerTables::findRow("data/common/commonStringFactor.json", "id",
                                           "vipTequanDesc_" + std::to_string(level));
        for (const std::string& text : splitToStringVector(page["value"].asString(), ",")) {
            const std::size_t number = text.find_first_of("0123456789");
            const Privilege& privilege = privileges.at(text.substr(0, number));
            actAs(vip, [&](ServerCall& call) {
                merge(call.player(), ValueMap{{"vipLev", level}, {"gold", privilege.gold}});
            });
            int times = 0;
            while (privilege.use(vip)) ++times;
            EXPECT_EQ(times, std::stoi(text.substr(number))) << vip;
        }
    }
}

}  // namespace
}  // namespace Orvanta
