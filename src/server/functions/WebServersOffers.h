#pragma once

#include <string>
#include <vector>

#include "engine/base/Value.h"
#include "server/transport/Done.h"

namespace Orvanta {

struct LuckyGachaResult;

// Offers and events. The texts name rewards.
class WebServersOffers {
public:
    using Texts = std::vector<std::string>;

    static void luckyActivityGacha(int times, const Done<const std::vector<LuckyGachaResult>&>& done);
    static void chargeActivityGacha(const ValueMap& values, const Done<const ValueMap&>& done);
    static void openSevenDayTarget(const Done<>& done);
    static void getSevenDayTargetReward(int dayIndex, int dataIndex, bool isLimit,
                                        const Done<const std::string&>& done);
    static void getSevenDayFinalReward(const Done<const std::string&>& done);
    static void getFirstChargeReward(const std::string& giftId, const Done<const Texts&>& done);
    static void getFulikaReward(bool withBuyReward, int type, const Done<const Texts&>& done);
    static void getCarnivalInfo(const Done<>& done);
    static void getCarnivalReward(const std::string& type, int index, const Done<const Texts&>& done);
    static void getCarnivalFinalReward(const Done<const Texts&>& done);
};

}  // namespace Orvanta
