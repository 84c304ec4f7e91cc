#pragma once

#include <map>
#include <string>

#include "core/widgets/CoinIcon.h"

namespace Orvanta {

struct Money {
    double gold = 0;
    double copper = 0;
};
// Nothing for the coins that only deeds bring.
Money moneyOf(CoinType coin, double amount);

// What rewards are worth by the package's own tables: what the town asks for them, and what it pays.
class PriceList {
public:
    PriceList();

    // In gold. Copper is worth what the money tree asks for it.
    double getWorth(const Money& money) const;
    // What the town asks for one of them, in gold; what isn't sold there counts as what it sells for.
    double getPrice(const std::string& item) const;
    double getPriceOfAll(const std::string& rewards) const;
    // What is left after selling all of them. Chests are opened first.
    Money getProceeds(const std::string& item) const;
    Money getProceedsOfAll(const std::string& rewards) const;
    bool isForSale(const std::string& item) const { return m_prices.contains(item); }

private:
    double m_goldPerCopper = 0;
    // By item.
    std::map<std::string, double> m_prices;
    std::map<std::string, Money> m_proceeds;
};

}  // namespace Orvanta
