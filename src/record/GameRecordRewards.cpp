#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"

namespace Orvanta {
namespace {

// With followers whom only the server knows.
bool hasId(ItemType type) {
    return type == ItemType::Equip || type == ItemType::PlayRole || type == ItemType::PolicyRole ||
           type == ItemType::AidRole || type == ItemType::Policy;
}

}  // namespace

void GameRecord::addGain(ItemType type, const std::string& id, int count) {
    if (id.empty()) return;
    // The one that all share may hold what a battle has brought.
    RecordHelper gain;
    gain.collect(type, id, count);
    gain.syncWithGameRecord();
    if (type == ItemType::Currency) GlobalObservableCenter::getInstance()->notifyRecordMoneyChanged();
    if (!hasId(type)) return;
    m_guessedIds.noteCountedByServer(m_SaveEquipDataInstanceSn);
    m_guessedIds.noteCountedByServer(m_SaveCharacterDataInstanceSn);
}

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
    // The report of a battle knows no other money.
    if (reward.Type == ItemType::Currency)
        return reward.ItemId == "Gold_Coin" ? pending.changeGold(amount) : pending.changeSilver(amount);
    if (reward.Type == ItemType::Energy) return addEnergy(amount);
    pending.collect(reward.Type, reward.ItemId, amount);
}

std::string GameRecord::getFragmentInfoIdByPlayerInfoId(const std::string& infoId) const {
    return "Fragment_" + infoId;
}

}  // namespace Orvanta
