#pragma once

#include <string>
#include <vector>

#include "core/base/Observable.h"
#include "features/shop/offers/ICopperTreeObserver.h"
#include "record/json/Json.h"

namespace Orvanta {

// What shaking the tree costs and brings.
struct TreeTransCfg {
    int gold = 0;
    int copper = 0;
};

struct TreeChestCfg {
    // The shakes of a day that open it.
    int times = 0;
    std::vector<std::string> rewards;
};

// What one shake has brought; a rate above 1 is a hit.
struct MoneyHitsData {
    int copper = 0;
    int rate = 0;
};

// The money tree: gold shakes copper from it, and many shakes open its chests.
class CopperTreeMgr : public Observable<ICopperTreeObserver> {
public:
    static CopperTreeMgr* getInstance();

    // Replaces the chests and the prices.
    void loadConfig(const JsonValue& config);
    void loadRecord(const JsonValue& record, JsonAllocator&) { takeState(record); }
    // What each shake of the last purchase gave.
    void loadLastMoneyHits(const JsonValue& reply, JsonAllocator&);
    void forgetPlayer();

    // After so many shakes today.
    TreeTransCfg getTrans(int index) const;
    TreeTransCfg getOneTrans() const;
    TreeTransCfg getTenTrans() const;
    const std::vector<MoneyHitsData>& getLastHits() const { return m_lastHits; }
    int getLastBuyCopper() const;

    // -1 past the last chest.
    int getChestBuyTimes(int index) const;
    int getMaxChestBuyTimes() const;
    // 1 once it is claimed.
    int getChestStatus(int index) const;
    std::vector<std::string> getChestRewards(int index) const;
    bool canClaimChest(int index) const;

    // The day of the counts is over.
    bool needRefreshData() const;
    // These two are true when the server is asked.
    bool reqRefresh();
    bool requestClaimChest(int index);

private:
    void takeState(const JsonValue& record);

    std::vector<TreeChestCfg> m_chestCfgs;
    std::vector<TreeTransCfg> m_transCfgs;
    std::vector<int> m_chestStatus;
    int m_nextRefreshTime = 0;
    std::vector<MoneyHitsData> m_lastHits;
};

}  // namespace Orvanta
