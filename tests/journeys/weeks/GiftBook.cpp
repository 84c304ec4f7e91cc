#include "journeys/weeks/GiftBook.h"

#include <fstream>

#include "engine/base/Clock.h"
#include "testing/server/JsonText.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

// In a request, what tells one gift of a kind from the others.
constexpr const char* kChoices[] = {"type",     "id",        "activityId", "gift_id", "day", "level",
                                    "dayIndex", "dataIndex", "isLimit",    "index",   "step"};

std::string nameDeed(const ServerCall& call, const Value& before) {
    std::string name = call.function;
    for (const char* choice : kChoices)
        if (const Value& chosen = memberOf(call.request, choice); !chosen.isNone())
            name += " " + chosen.asString();
    // An order is only a number.
    if (const Value& order = memberOf(call.request, "order_id"); !order.isNone())
        name += " " + memberOf(memberOf(before, "orders"), order.asString()).asString();
    return name;
}

}  // namespace

Goods countGoods(const Value& player) {
    Goods goods;
    for (const auto& [purse, id] :
         {std::pair("gold", "Gold_Coin"), {"copper", "Copper_Coin"}, {"ownPetExp", "PetFood"}})
        goods[id] = memberOf(player, purse).asInt();
    for (const char* map :
         {"itemMap", "materialMap", "fragmentMap", "ownPetGemMap", "ownExtraItemMap", "ownTreasureBoxMap"})
        for (const auto& [id, count] : memberOf(player, map).asMap()) goods[id] += count.asInt();
    for (const char* map : {"equipMap", "characterEntMap", "aidEntMap", "policyEntMap"})
        for (const auto& [id, piece] : memberOf(player, map).asMap())
            ++goods[memberOf(piece, "infoId").asString()];
    return goods;
}

Goods goodsOf(const std::string& rewards) {
    Goods goods;
    for (const auto& [id, count] : readRewards(rewards)) goods[id] += count;
    return goods;
}

void GiftBook::note(const ServerCall& call, const Value& before, const Value& after) {
    Goods gift = countGoods(after);
    for (const auto& [id, count] : countGoods(before)) gift[id] -= count;
    std::erase_if(gift, [](const auto& entry) { return entry.second == 0; });
    if (!gift.empty()) note(nameDeed(call, before), {gift, now(), memberOf(before, "vipLev").asInt()});
}

void GiftBook::note(const std::string& deed, const Gift& gift) {
    ValueMap goods;
    for (const auto& [id, count] : gift.goods) goods[id] = count;
    std::ofstream(m_file, std::ios::app)
        << jsonOfValue(
               ValueMap{{"deed", deed}, {"goods", goods}, {"time", gift.time}, {"vip", gift.vipLevel}})
        << '\n';
}

std::map<std::string, std::vector<Gift>> GiftBook::read() const {
    std::map<std::string, std::vector<Gift>> gifts;
    std::ifstream file(m_file);
    for (std::string line; std::getline(file, line);) {
        Value entry = valueOfJson(line);
        Gift gift{{}, entry["time"].asDouble(), entry["vip"].asInt()};
        for (const auto& [id, count] : entry["goods"].asMap()) gift.goods[id] = count.asInt();
        gifts[entry["deed"].asString()].push_back(gift);
    }
    return gifts;
}

}  // namespace Orvanta
