#include "player/money/CurrencyReports.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/ConfigDataManager.h"
#include "features/guild/GuildMgr.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

struct Currency {
    const char* word;
    // What one coin is worth in copper.
    const char* factorKey;
    int balance;
};

Currency copper() {
    return {"copper", "exchange_a", GameRecord::getInstance()->m_saveCopper};
}
Currency pvpCoin() {
    return {"pvp", "exchange_b", GameRecord::getInstance()->getPvpCoin()};
}
Currency guildCoin() {
    return {"guild", "exchange_c", GuildMgr::getInstance()->getCurUserMoney()};
}
Currency duelCoin() {
    return {"duel", "exchange_d", GameRecord::getInstance()->getPveDuelCoin()};
}

float worthOf(int amount, const Currency& currency) {
    return static_cast<float>(amount) * getFormulaParam(currency.factorKey, 1);
}

void reportGain(const char* event, int amount, const Currency& currency) {
    const float worth = worthOf(amount, currency);
    umengadapter::td_bouns(event, worth);
    umengadapter::logEventCount(event, Value(worth).asInt());
    umengadapter::dc_coin_gain(event, currency.word, amount, currency.balance);
}

void reportCost(const char* event, int amount, const Currency& currency) {
    const float worth = worthOf(amount, currency);
    umengadapter::buy(event, 1, worth, "", "", "");
    umengadapter::logEventCount(event, Value(worth).asInt());
    umengadapter::dc_coin_lost(event, currency.word, amount, currency.balance);
}

}  // namespace

void bonusCopper(const char* event, int amount) {
    reportGain(event, amount, copper());
}
void bonusDuelCopper(const char* event, int amount) {
    reportGain(event, amount, duelCoin());
}
void costCopper(const char* event, int amount) {
    reportCost(event, amount, copper());
}
void costPvpCoin(const char* event, int amount) {
    reportCost(event, amount, pvpCoin());
}
void costGuildCoin(const char* event, int amount) {
    reportCost(event, amount, guildCoin());
}
void costDuelCoin(const char* event, int amount) {
    reportCost(event, amount, duelCoin());
}

void analyseRewardBonus(const std::string& reward, BonusSource source, const char* event) {
    const RewardDataInfo& info = ConfigDataManager::getInstance()->getRewardInfoMapByName(reward);
    if (info.ItemId == "Gold_Coin") umengadapter::bonus(info.RewardNum, source);
    if (info.ItemId == "Copper_Coin") bonusCopper(event, info.RewardNum);
}

}  // namespace Orvanta
