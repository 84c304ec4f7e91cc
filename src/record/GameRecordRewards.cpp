#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/addGain.h"

namespace Orvanta {
namespace {

bool isRareCoin(const std::string& id) {
    const std::string& code = ConfigDataManager::getInstance()->getItemDataByName(id)->SubType;
    return code == "c4" || code == "c5" || code == "c6";
}

}  // namespace

void GameRecord::getARewards(const std::string& text, int times) {
    const RewardDataInfo reward = ConfigDataManager::getInstance()->getFormatRewardInfo(text);
    addGain(reward.Type, reward.ItemId, clampedProduct(reward.RewardNum, times));
}

void GameRecord::getAFormatRewards(const std::string& reward, int times) {
    getARewards(reward, times);
}

void GameRecord::getACacheRewards(const std::string& text, int times) {
    const RewardDataInfo reward = ConfigDataManager::getInstance()->getFormatRewardInfo(text);
    const int amount = clampedProduct(reward.RewardNum, times);
    RecordHelper& pending = *RecordHelper::getInstance();
    // Money without a purse of its own is copper.
    if (reward.Type == ItemType::Currency && !isRareCoin(reward.ItemId))
        return reward.ItemId == "Gold_Coin" ? pending.changeGold(amount) : pending.changeSilver(amount);
    if (reward.Type == ItemType::Energy) return addEnergy(amount);
    pending.collect(reward.Type, reward.ItemId, amount);
}

std::string GameRecord::getFragmentInfoIdByPlayerInfoId(const std::string& infoId) const {
    return "Fragment_" + infoId;
}

}  // namespace Orvanta
