/*
 * Holds the steps that shops, draws and offers have in common: rolling, granting, paying and
 * pricing. They work directly on the player's record and on the reply of the call. `payPrice`
 * finds the currency through `purseOf`, and `grantToMerge` builds on `grantAside` and `tellMoney`,
 * in that order, so that the totals include the gains.
 */
#include "testing/server/rules/ShopRules.h"

#include <random>

#include "config/GameTypes.h"
#include "core/base/FindRecord.h"
#include "engine/base/Clock.h"
#include "player/money/Payment.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/SkillRules.h"

namespace Orvanta {

int serverTime() {
    return static_cast<int>(now());
}

ValueList readRows(const std::string& file) {
    return ServerTables::readJson(file).asList();
}

ValueList readOwnRows(const std::string& name) {
    return readRows("stand-in/tables/" + name + ".json");
}

std::string findFinalChest(const std::string& week) {
    return ServerTables::findRow("stand-in/tables/finalChests.json", "of", week)["rewards"].asString();
}

int roll(Value& player, int count) {
    // Fixed numbers are used up from the front and brought into range: with a count of 5, both 7
    // and -7 give 2. They don't advance "rollCount". `count` must be above 0.
    if (ValueList fixed = player["rolls"].asList(); !fixed.empty()) {
        player["rolls"] = ValueList(fixed.begin() + 1, fixed.end());
        return std::abs(fixed.front().asInt() % count);
    }
    add(player["rollCount"], 1);
    // The generator is seeded anew from the counter, so a record with the same "rollCount" rolls
    // the same number again. Without the step before, every roll would be alike.
    return static_cast<int>(std::mt19937(player["rollCount"].asUnsigned())() % count);
}

Value* findActivityOfType(Value& player, int type) {
    Value& activities = player["activityMap"];
    for (const auto& [id, entry] : activities.asMap()) {
        // The loop's entry is read-only, so the pointer is taken through the id. It points into
        // the record.
        if (memberOf(memberOf(entry, "base"), "type").asInt() == type) return &activities[id];
    }
    return nullptr;
}

Value grantAside(ServerCall& call, const std::string& rewards) {
    // `grant` writes to an empty reply, which is then swapped for the one set aside here.
    Value reply = std::exchange(call.reply, ValueMap());
    grant(call, rewards);
    return std::exchange(call.reply, reply);
}

void grantToMerge(ServerCall& call, const std::string& rewards) {
    // The right side is evaluated first, so the caller's reply is back in place before
    // "merge_rewards" is looked up in it.
    call.reply["merge_rewards"] = grantAside(call, rewards);
    tellMoney(call);
}

void tellMoney(ServerCall& call) {
    for (const char* key : {"gold", "copper"}) call.reply[key] = call.player()[key];
}

void addVipPoints(Value& player, int points) {
    const auto needed = [&player] {
        return ServerTables::findRow("data/vip/vipExp.json", "Level",
                                     std::to_string(player["vipLev"].asInt() + 1))["needExp"]
            .asInt();
    };
    add(player["vipExp"], points);
    // Points are spent on each level, unlike a guild's experience. If level 1 needs 100 and level
    // 2 needs 300, 450 points lead from 0 to level 2 with 50 left. The test for a need above 0
    // ends the loop at the top; a need of 0 would raise the level forever.
    for (int need = needed(); need > 0 && player["vipExp"].asInt() >= need; need = needed()) {
        add(player["vipExp"], -need);
        add(player["vipLev"], 1);
    }
}

void tellVipLimits(ServerCall& call) {
    DailyCounter::tellVipLimits(call);
    call.reply["maxSkillPoint"] = SkillRules::getMostPoints(call.player());
}

Value& purseOf(Value& player, int priceType) {
    static const std::map<CoinType, const char*> kPurses{{CoinType::Gold, "gold"},
                                                         {CoinType::Copper, "copper"},
                                                         {CoinType::Pvp, "pvpCoin"},
                                                         {CoinType::Guild, "guildMoney"}};
    const auto coin = static_cast<CoinType>(priceType);
    // Duel coins lie deeper in the record, in "duelData", so they aren't in the map and need a
    // case of their own. Any other type that isn't listed is refused before `at` could fail.
    if (coin != CoinType::Duel && !kPurses.contains(coin)) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    return coin == CoinType::Duel ? player["duelData"]["pveDuelCoin"] : player[kPurses.at(coin)];
}

void payPrice(Value& player, int priceType, int price) {
    pay(purseOf(player, priceType), price, ReturnCodes::RET_DATA_ERROR);
}

int getSellingPrice(Value item) {
    const int price = item["Price"].asInt();
    // A price in the row wins; the rarity only counts for items without one.
    return price > 0 ? price : getSellingPrice(item, item["Rarity"].asInt());
}

int getSellingPrice(Value item, int rarity) {
    static const std::map<ItemType, std::string> kKinds{
        {ItemType::Consumables, "item"},  {ItemType::Material, "material"}, {ItemType::Equip, "equip"},
        {ItemType::Fragment, "fragment"}, {ItemType::PetGem, "gem"},        {ItemType::Extra, "extra"}};
    const std::string* kind = findRecord(kKinds, static_cast<ItemType>(item["Type"].asInt()));
    const auto factor = [kind](const char* name) {
        return kind ? ServerTables::getFraction("sell_" + *kind + name, 1) : 1;
    };
    // With factors of 20 and 5, rarity 3 gives 65. A type that isn't in the map uses 1 for both,
    // so rarity 3 gives 4.
    return Value(static_cast<float>(rarity) * factor("_a") + factor("_b")).asInt();
}

CoinType getSellingCoin(Value item) {
    return static_cast<CoinType>(item["PriceType"].asInt());
}

}  // namespace Orvanta
