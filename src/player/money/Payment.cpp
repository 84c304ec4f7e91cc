#include "player/money/Payment.h"

#include "core/base/ClampedNumbers.h"
#include "core/files/ResourceFiles.h"
#include "engine/text/TextNode.h"
#include "features/activities/missions/MissionManager.h"
#include "features/guild/GuildMgr.h"
#include "record/GameRecord.h"
#include "server/record/RecordWatch.h"

namespace Orvanta {
namespace {

bool s_isCounted = false;

// Spending counts for three achievements in a row.
void countSpending(int& total, int cost, const char* statistic, int firstAchievement) {
    if (s_isCounted) return;
    total = clampedSum(total, cost);
    if (!isOfflineVer()) GameRecord::getInstance()->setTmpCacheStatisticsMap(statistic, total);
    for (int type = firstAchievement; type < firstAchievement + 3; ++type) {
        MissionManager::getInstance()->finishAchievement(type, total);
    }
}

int getRest(int cost, CoinType type) {
    return clampToInt(std::int64_t{getOwnedCoins(type)} - cost);
}

}  // namespace

int getOwnedCoins(CoinType type) {
    const GameRecord& record = *GameRecord::getInstance();
    switch (type) {
        case CoinType::Gold:
            return record.m_saveGold;
        case CoinType::Copper:
            return record.m_saveCopper;
        case CoinType::Pvp:
            return record.getPvpCoin();
        case CoinType::Guild:
            return GuildMgr::getInstance()->getCurUserMoney();
        case CoinType::Duel:
            return record.getPveDuelCoin();
    }
    return 0;
}

void countGoldSpent(int cost) {
    countSpending(GameRecord::getInstance()->statistics_totalCostGold, cost, "statistics_totalCostGold",
                  3700);
}

void countCopperSpent(int cost) {
    countSpending(GameRecord::getInstance()->statistics_totalCostCopper, cost, "statistics_totalCostCopper",
                  3800);
}

void countCopperSpentByDeed() {
    RecordWatch& watch = *RecordWatch::getInstance();
    const int spent = clampedDifference(watch.getCopperBeforeAnswer(), getOwnedCoins(CoinType::Copper));
    spent > 0 ? countCopperSpent(spent) : watch.noteWrong();
}

void countSpent(int cost, CoinType type) {
    if (type == CoinType::Gold) countGoldSpent(cost);
    if (type == CoinType::Copper) countCopperSpent(cost);
}

bool takeCoins(int cost, CoinType type) {
    const int rest = getRest(cost, type);
    if (rest < 0) return false;
    GameRecord& record = *GameRecord::getInstance();
    switch (type) {
        case CoinType::Gold:
            record.setGoldCoin(rest);
            break;
        case CoinType::Copper:
            record.setCopperCoin(rest);
            break;
        case CoinType::Pvp:
            record.setPvpCoin(rest);
            break;
        case CoinType::Guild:
            GuildMgr::getInstance()->curUserCostMoney(cost);
            break;
        case CoinType::Duel:
            record.setPveDuelCoin(rest);
            break;
    }
    return true;
}

bool pay(int cost, CoinType type) {
    if (!takeCoins(cost, type)) return false;
    countSpent(cost, type);
    return true;
}

bool checkCanPayCost(int cost, CoinType type, bool isPaid) {
    return isPaid ? pay(cost, type) : getRest(cost, type) >= 0;
}

UncountedSpending::UncountedSpending()
    : m_gold(getOwnedCoins(CoinType::Gold)), m_copper(getOwnedCoins(CoinType::Copper)) {}

void UncountedSpending::readPrice() {
    m_gold -= getOwnedCoins(CoinType::Gold);
    m_copper -= getOwnedCoins(CoinType::Copper);
}

void UncountedSpending::count() const {
    if (m_gold > 0) countGoldSpent(clampToInt(m_gold));
    if (m_copper > 0) countCopperSpent(clampToInt(m_copper));
}

SpendingCounted::SpendingCounted() {
    s_isCounted = true;
}

SpendingCounted::~SpendingCounted() {
    s_isCounted = false;
}

void changeCoinLabelColor(TextNode* label, int cost, CoinType type) {
    label->setTextColor(getOwnedCoins(type) < cost ? Color4B(255, 0, 0, 255) : Color4B(255, 255, 0, 255));
}

}  // namespace Orvanta
