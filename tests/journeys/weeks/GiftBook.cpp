#include "journeys/weeks/GiftBook.h"

#include "testing/server/rules/CharacterRules.h"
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
    if (!gift.empty()) m_gifts[nameDeed(call, before)].push_back(gift);
}

const std::vector<Goods>& GiftBook::of(const std::string& deed) const {
    static const std::vector<Goods> nothing;
    const auto gifts = m_gifts.find(deed);
    return gifts == m_gifts.end() ? nothing : gifts->second;
}

}  // namespace Orvanta
