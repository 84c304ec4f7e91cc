#pragma once

#include <string>

#include "config/ConfigDataManager.h"

namespace Orvanta {

// The record of a reward's id or reference, such as "Gold_Coin:5".
inline const RewardDataInfo& rewardOf(const std::string& reference) {
    return ConfigDataManager::getInstance()->getRewardInfoMapByName(reference);
}

}  // namespace Orvanta
