#include <algorithm>

#include "config/ConfigDataManager.h"
#include "config/tables/getWholeParam.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "features/activities/activities/ActivityMgr.h"
#include "features/items/ExtraItemMgr.h"
#include "player/notices/GlobalObservableCenter.h"
#include "player/rules/AppointConfigId.h"
#include "record/EnergyClock.h"
#include "record/GameRecord.h"
#include "record/countJoinableFragments.h"
#include "server/NetWorkTime.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

using Counts = std::map<std::string, int>;

int countOf(const Counts& counts, const std::string& id) {
    const int* count = findRecord(counts, id);
    return count ? *count : 0;
}

// These two return the new count; none below 1 is kept.
int setCount(Counts& counts, const std::string& id, int count) {
    if (count < 1) {
        counts.erase(id);
        return 0;
    }
    return counts[id] = count;
}

int addCount(Counts& counts, const std::string& id, int change) {
    return setCount(counts, id, clampedSum(countOf(counts, id), change));
}

}  // namespace

void GameRecord::addGoldCoin(int count) {
    setGoldCoin(clampedSum(m_saveGold, count));
}

void GameRecord::addCopperCoin(int count) {
    setCopperCoin(clampedSum(m_saveCopper, count));
}

void GameRecord::setGoldCoin(int count) {
    const int spent = clampToInt(std::int64_t{m_saveGold} - count);
    if (spent > 0) ActivityMgr::getInstance()->onCostGold(spent);
    m_saveGold = count;
    GlobalObservableCenter::getInstance()->notifyRecordMoneyChanged();
}

void GameRecord::setCopperCoin(int count) {
    const int spent = clampToInt(std::int64_t{m_saveCopper} - count);
    if (spent > 0) ActivityMgr::getInstance()->onCostCopper(spent);
    m_saveCopper = count;
    GlobalObservableCenter::getInstance()->notifyRecordMoneyChanged();
}

void GameRecord::setPvpCoin(int count) {
    m_PvpCoin = count;
    GlobalObservableCenter::getInstance()->notifyRecordMoneyChanged();
}

void GameRecord::setPveDuelCoin(int count) {
    m_PveDuelCoin = count;
    GlobalObservableCenter::getInstance()->notifyRecordMoneyChanged();
}

void GameRecord::addDuelCoin(int count) {
    setPveDuelCoin(clampedSum(m_PveDuelCoin, count));
}

void GameRecord::addItems(const std::string& id, int count) {
    addCount(firstAttr_ownItemMap, id, count);
    if (id == AppointConfigId::getSweepItemId()) GlobalObservableCenter::getInstance()->notifySweepChanged();
}

void GameRecord::addMaterials(const std::string& id, int count) {
    setMaterialCount(id, clampedSum(countOf(firstAttr_ownMaterialMap, id), count));
}

void GameRecord::setMaterialCount(const std::string& id, int count) {
    setCount(firstAttr_ownMaterialMap, id, count);
    GlobalObservableCenter::getInstance()->notifyMaterialChanged(id);
}

void GameRecord::addFragments(const std::string& id, int count) {
    const int left = addCount(firstAttr_ownFragmentMap, id, count);
    if (ConfigDataManager::getInstance()->getFragmentInfoByName(id)) {
        setFragmentSynthesizableCount(countJoinableFragments());
        NoticeManager::getInstance()->updateBagFragment(m_FragmentSynthesizableCount);
        NoticeManager::getInstance()->updateFragment(id, left);
    }
    GlobalObservableCenter::getInstance()->notifyFragmentChanged(id);
}

void GameRecord::addTreasureBoxs(const std::string& id, int count) {
    addCount(m_ownTreasureBoxMap, id, count);
}

void GameRecord::setTreasureBoxCount(const std::string& id, int count) {
    setCount(m_ownTreasureBoxMap, id, count);
}

void GameRecord::addPetGems(const std::string& id, int count) {
    addCount(m_petGemMap, id, count);
}

void GameRecord::addOwnPetExp(int count) {
    m_OwnPetExp = clampedSum(m_OwnPetExp, count);
}

int GameRecord::getItemInfoItemCount(const std::string& id) const {
    for (const Counts* counts : {&firstAttr_ownItemMap, &firstAttr_ownMaterialMap, &firstAttr_ownFragmentMap,
                                 &m_ownTreasureBoxMap, &m_petGemMap}) {
        if (const int* count = findRecord(*counts, id)) return *count;
    }
    return ExtraItemMgr::getInstance()->getExtraItemCount(id);
}

int GameRecord::getSweepCount() const {
    return countOf(firstAttr_ownItemMap, AppointConfigId::getSweepItemId());
}

void GameRecord::addSweep(int count) {
    addItems(AppointConfigId::getSweepItemId(), count);
}

int GameRecord::getExpScrollCount() const {
    return countOf(firstAttr_ownItemMap, AppointConfigId::getExpScrollItemId());
}

void GameRecord::addExpScroll(int count) {
    addItems(AppointConfigId::getExpScrollItemId(), count);
}

int GameRecord::getMaxEnergyNum() {
    return getWholeParam("EnergyMaxEnergy", 120);
}

int GameRecord::getEnergyTimePerOneEnergy() {
    return getWholeParam("EnergyTimePerOneEnergy", 360);
}

int GameRecord::getEnergyNum() const {
    return m_saveEnergy;
}

int GameRecord::updateEnergyNum() const {
    return m_saveEnergy;
}

void GameRecord::setEnergyNum(int count) {
    // The first missing point begins to come back now.
    if (count < getMaxEnergyNum() && m_saveEnergy >= getMaxEnergyNum()) setEnergyLeftTime(0);
    m_saveEnergy = count;
    GlobalObservableCenter::getInstance()->notifyEnergyChanged();
}

void GameRecord::addEnergy(int count) {
    setEnergyNum(clampedSum(m_saveEnergy, count));
}

void GameRecord::setEnergyLeftTime(int seconds) {
    m_lastUpdateEnergyTime = NetWorkTime::getTime() - seconds;
    EnergyClock::getInstance()->setSecondsToNext(seconds);
}

}  // namespace Orvanta
