#pragma once

#include <map>
#include <string>
#include <vector>

#include "testing/server/ServerCall.h"

namespace Orvanta {

// What a player has and gets: money and things by their ids. Energy and experience come by themselves, too.
using Goods = std::map<std::string, int>;
Goods countGoods(const Value& player);
// Those of "Copper_Coin:100,Ore_1:2".
Goods goodsOf(const std::string& rewards);

// What each deed has brought a player, as the server tells it.
class GiftBook {
public:
    void note(const ServerCall& call, const Value& before, const Value& after);

    // "getSendVip 3": the function, and what the game has asked for by number or name. One entry for each
    // time.
    const std::vector<Goods>& of(const std::string& deed) const;

private:
    std::map<std::string, std::vector<Goods>> m_gifts;
};

}  // namespace Orvanta
