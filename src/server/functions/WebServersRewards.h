#pragma once

#include <map>
#include <string>
#include <vector>

#include "server/transport/Done.h"

namespace Orvanta {

// Rewards to claim. Those that come as texts are for the caller to add.
class WebServersRewards {
public:
    using Texts = std::vector<std::string>;

    static void claimRedeemCodeReward(const std::string& name, const std::string& code, bool showsObtained,
                                      const Done<const std::map<std::string, int>&>& done);
    static void claimFirstBloodReward(const std::string& stageName, const std::string& stageType,
                                      bool showsObtained, const Done<>& done);
    static void getSignDayReward(const std::string& rewardId, int rewardNumRate, const Done<>& done);
    static void getSignWeekRewards(int index, const Done<>& done);
    static void openTreasureBox(const std::string& boxId, int openNum, const Done<const Texts&>& done);
    static void getOnlineReward(const Done<const std::string&>& done);
    static void getOfflineReward(const std::string& type, bool isDouble, const Done<>& done);
};

}  // namespace Orvanta
