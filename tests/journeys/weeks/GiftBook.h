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

// One time that a deed has brought something.
struct Gift {
    Goods goods;
    double time = 0;
    // What the player was just before.
    int vipLevel = 0;
};

// What each deed has brought a player, as the server tells it. It lies in a file: his phones write into it in
// turn.
class GiftBook {
public:
    explicit GiftBook(std::string file) : m_file(std::move(file)) {}

    void note(const ServerCall& call, const Value& before, const Value& after);
    // What no call tells, such as a payment.
    void note(const std::string& deed, const Gift& gift);

    // By deed, such as "getSendVip 3": the function, and what the game has asked for by number or name.
    std::map<std::string, std::vector<Gift>> read() const;

private:
    std::string m_file;
};

}  // namespace Orvanta
