#pragma once

#include <string>
#include <vector>

#include "server/transport/Done.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

struct RandomSoldData;
struct ShopSellData;

// Shops, energy, copper and VIP. The caller sets what a purchase tells.
class WebServersShop : public ReturnCodes {
public:
    // The goods and their terms; time left and needed for a new selection, refreshes left and allowed.
    using ShopSelection =
        Done<const std::vector<RandomSoldData>&, const std::vector<ShopSellData>&, int, int, int, int>;
    static void getRandomSoldList(const std::string& shopId, const ShopSelection& done);
    // With free refreshes left it costs one of them, else gold.
    static void refreshShopList(const std::string& shopId, const ShopSelection& done, int freeRefreshes = 0);
    // The four numbers of a selection.
    static void getLastShopRefreshTime(const std::string& shopId, const CodeDone<int, int, int, int>& done);
    // Purchases left and allowed.
    static void buyRandomItem(const std::string& shopId, const std::string& itemId,
                              const Done<int, int>& done);
    static void buyItem(const std::string& itemId, const Done<>& done);
    // The energy, the seconds to its next point, the gold left, today's purchases and how many are allowed.
    static void buyEnergy(const Done<int, int, int, int, int>& done);
    // Copper, gold, today's purchases and how many are allowed. Beyond the limit it shows a notice only.
    static void buyCopper(int number, const Done<int, int, int, int>& done);
    // The energy and the seconds to its next point. These four tell the record's values with a failing code.
    static void updateCurEnergy(const CodeDone<int, int>& done);
    static void getCurEnergyLeftTime(const CodeDone<int, int>& done);
    // Today's purchases and how many are allowed.
    static void getCurEnergyBuyTimes(const CodeDone<int, int>& done);
    static void getCurCopperBuyTimes(const CodeDone<int, int>& done);
    static void getSendVip(int day, const Done<>& done);
    static void getVipTequanReward(int vipLevel, const Done<const std::string&>& done);
};

}  // namespace Orvanta
