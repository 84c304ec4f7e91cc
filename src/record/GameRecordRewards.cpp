#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"

namespace Orvanta {

namespace {

using GiveCurrency = void (*)(GameRecord& record, const std::string& code, int amount);

void giveCurrency(GameRecord& record, const std::string& code, int amount) {
    if (code == "c1") record.addGoldCoin(amount);
    if (code == "c2" || code == "c4") record.addCopperCoin(amount);
    if (code == "c6") record.addDuelCoin(amount);
}

// Copper that is taken this way doesn't count as spent.
void giveFormatCurrency(GameRecord& record, const std::string& code, int amount) {
    if (code == "c1") record.addGoldCoin(amount);
    if (code == "c2") record.m_saveCopper = clampedSum(record.m_saveCopper, amount);
    if (code == "c4") record.m_PvpCoin = clampedSum(record.m_PvpCoin, amount);
    if (code == "c6") record.addDuelCoin(amount);
}

// False for a kind without records of its own, and for an unknown id.
bool stageRecord(ItemType type, const std::string& id) {
    RecordHelper& pending = *RecordHelper::getInstance();
    switch (type) {
        case ItemType::Equip:
            return pending.createEquip(id) != nullptr;
        case ItemType::PlayRole:
            return pending.createPlayerRole(id, -1) != nullptr;
        case ItemType::PolicyRole:
            return pending.createPolicyRole(id) != nullptr;
        case ItemType::AidRole:
            return pending.createAidRole(id) != nullptr;
        case ItemType::Policy:
            return pending.createPolicyData(id) != nullptr;
        default:
            return false;
    }
}

// Adds to the pending changes; false when there is nothing to add.
bool stageReward(const RewardDataInfo& reward, int amount, int records) {
    RecordHelper& pending = *RecordHelper::getInstance();
    switch (reward.Type) {
        case ItemType::PetGem:
            pending.createPetGem(reward.ItemId, amount);
            return true;
        case ItemType::PetExp:
            pending.changePetExp(amount);
            return true;
        case ItemType::Extra:
            pending.createExtraItem(reward.ItemId, amount);
            return true;
        default:
            while (records > 0 && stageRecord(reward.Type, reward.ItemId)) --records;
            return records <= 0;
    }
}

void giveReward(GameRecord& record, const std::string& text, int times, GiveCurrency give) {
    if (text.empty()) return;
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    const RewardDataInfo reward = config.getFormatRewardInfo(text);
    const std::string& id = reward.ItemId;
    if (id.empty()) return;

    const int amount = clampedProduct(reward.RewardNum, times);
    switch (reward.Type) {
        case ItemType::Currency:
            if (const ItemDataInfo* item = findRecord(config.m_itemInfoMap, id)) {
                give(record, item->SubType, amount);
                GlobalObservableCenter::getInstance()->notifyRecordMoneyChanged();
            }
            return;
        case ItemType::Consumables:
            return record.addItems(id, amount);
        case ItemType::Material:
            return record.addMaterials(id, amount);
        case ItemType::Fragment:
            return record.addFragments(id, amount);
        case ItemType::Energy:
            return record.addEnergy(reward.RewardNum);
        case ItemType::TreasureBox:
            return record.addTreasureBoxs(id, reward.RewardNum);
        default:
            if (stageReward(reward, reward.RewardNum, 1)) RecordHelper::getInstance()->syncWithGameRecord();
    }
}

}  // namespace

void GameRecord::getARewards(const std::string& reward, int times) {
    giveReward(*this, reward, times, giveCurrency);
}

void GameRecord::getAFormatRewards(const std::string& reward, int times) {
    giveReward(*this, reward, times, giveFormatCurrency);
}

void GameRecord::getACacheRewards(const std::string& text, int times) {
    const RewardDataInfo reward = ConfigDataManager::getInstance()->getFormatRewardInfo(text);
    const std::string& id = reward.ItemId;
    const int amount = clampedProduct(reward.RewardNum, times);
    RecordHelper& pending = *RecordHelper::getInstance();
    switch (reward.Type) {
        case ItemType::Currency:
            return id == "Gold_Coin" ? pending.changeGold(amount) : pending.changeSilver(amount);
        case ItemType::Consumables:
            pending.createItem(id, amount);
            return;
        case ItemType::Material:
            pending.createMaterial(id, amount);
            return;
        case ItemType::Fragment:
            pending.createFragment(id, amount);
            return;
        case ItemType::Energy:
            return addEnergy(amount);
        case ItemType::TreasureBox:
            pending.createTreasureItem(id, amount);
            return addTreasureBoxs(id, amount);
        default:
            stageReward(reward, amount, times);
    }
}

std::string GameRecord::getFragmentInfoIdByPlayerInfoId(const std::string& infoId) const {
    return "Fragment_" + infoId;
}

}  // namespace Orvanta
