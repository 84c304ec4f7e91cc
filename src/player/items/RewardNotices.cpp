#include "player/items/RewardNotices.h"

#include <algorithm>

#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "record/GameRecord.h"
#include "server/record/RecordWatch.h"

namespace Orvanta {
namespace {

bool hasCount(const std::string& reward) {
    const std::size_t colon = reward.find(':');
    return colon != std::string::npos && colon + 1 < reward.size();
}

bool canBeNamed(const RewardDataInfo& reward) {
    if (reward.Type == ItemType::Currency)
        return reward.ItemId == "Gold_Coin" || reward.ItemId == "Copper_Coin";
    return reward.Type != ItemType::PetGem && reward.Type != ItemType::PetExp;
}

}  // namespace

void awaitUnnamed(const std::vector<std::string>& rewards) {
    const auto isNamed = [](const std::string& reward) {
        return canBeNamed(ConfigDataManager::getInstance()->getFormatRewardInfo(reward));
    };
    if (!std::ranges::all_of(rewards, isNamed)) RecordWatch::getInstance()->noteOld();
}

void showRewardNotice(const std::vector<std::string>& rewards, const std::function<void()>& done, bool credit,
                      int times) {
    for (const std::string& reward : rewards) {
        OverlapHint::showGetRewards(localized("get rewards"), reward, times);
        if (credit) GameRecord::getInstance()->getARewards(reward, times);
    }
    if (done) done();
}

void showFormatRewardNotice(const std::vector<std::string>& rewards, const std::function<void()>& done,
                            bool credit, int times) {
    for (const std::string& reward : rewards) {
        if (reward.empty()) continue;
        const auto show = hasCount(reward) ? OverlapHint::showGetFormatRewards : OverlapHint::showGetRewards;
        show(localized("get rewards"), reward, times);
        if (credit) GameRecord::getInstance()->getAFormatRewards(reward, times);
    }
    if (done) done();
}

void showRewards(const std::vector<std::string>& rewards) {
    showRewardNotice(rewards, nullptr, false, 1);
    awaitUnnamed(rewards);
}

void grantRewards(const std::vector<std::string>& rewards, int times) {
    showRewardNotice(rewards, nullptr, true, times);
}

void grantFormatRewards(const std::vector<std::string>& rewards) {
    std::map<std::string, int> counts;
    for (const std::string& reward : rewards) {
        if (reward.empty()) continue;
        const RewardDataInfo info = ConfigDataManager::getInstance()->getFormatRewardInfo(reward);
        if (!info.ItemId.empty() || !hasCount(reward))
            counts[info.ItemId] = clampedSum(counts[info.ItemId], info.RewardNum);
        GameRecord::getInstance()->getAFormatRewards(reward, 1);
    }
    OverlapHint::showGetItems(localized("get rewards"), counts);
}

}  // namespace Orvanta
