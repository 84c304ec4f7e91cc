#include "testing/package/PriceList.h"

#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {
namespace {

Money operator*(const Money& money, double count) {
    return {money.gold * count, money.copper * count};
}
Money& operator+=(Money& sum, const Money& money) {
    sum.gold += money.gold;
    sum.copper += money.copper;
    return sum;
}

}  // namespace

Money moneyOf(CoinType coin, double amount) {
    return {coin == CoinType::Gold ? amount : 0, coin == CoinType::Copper ? amount : 0};
}

PriceList::PriceList() {
    if (ValueList tree = readOwnRows("copperPrices"); !tree.empty())
        m_goldPerCopper = tree.front()["gold"].asDouble() / tree.front()["copper"].asDouble();

    for (Value& item : readRows("data/common/Item.json"))
        if (!item["PriceType"].isNone())
            m_proceeds[item["ItemID"].asString()] = moneyOf(getSellingCoin(item), getSellingPrice(item));
    m_proceeds["Gold_Coin"] = {.gold = 1};
    m_proceeds["Copper_Coin"] = {.copper = 1};
    for (Value& box : readRows("stand-in/treasureBoxes.json")) {
        const ValueList rewards = box["rewards"].asList();
        Money content;
        for (const Value& reward : rewards) content += getProceedsOfAll(reward.asString());
        m_proceeds[box["id"].asString()] = content * (1. / static_cast<double>(rewards.size()));
    }

    for (const char* shop : {"data/shop/shopInfo.json", "data/shop/randomShopInfo.json"})
        for (Value& offer : readRows(shop)) {
            const double price = getWorth(
                moneyOf(static_cast<CoinType>(offer["PriceType"].asInt()), offer["Price"].asDouble()));
            if (price > 0) m_prices.emplace(offer["ItemId"].asString(), price / offer["Num"].asInt());
        }
}

double PriceList::getWorth(const Money& money) const {
    return money.gold + money.copper * m_goldPerCopper;
}

double PriceList::getPrice(const std::string& item) const {
    const auto price = m_prices.find(item);
    return price == m_prices.end() ? getWorth(getProceeds(item)) : price->second;
}

double PriceList::getPriceOfAll(const std::string& rewards) const {
    double price = 0;
    for (const auto& [id, count] : readRewards(rewards)) price += count * getPrice(id);
    return price;
}

Money PriceList::getProceeds(const std::string& item) const {
    const auto proceeds = m_proceeds.find(item);
    return proceeds == m_proceeds.end() ? Money{} : proceeds->second;
}

Money PriceList::getProceedsOfAll(const std::string& rewards) const {
    Money sum;
    for (const auto& [id, count] : readRewards(rewards)) sum += getProceeds(id) * count;
    return sum;
}

}  // namespace Orvanta
