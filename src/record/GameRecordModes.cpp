#include <algorithm>

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "record/FormerIds.h"
#include "record/GameRecord.h"
#include "record/UnsentChoice.h"
#include "record/types/PetData.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/RaidTeammateData.h"
#include "record/types/RoleHistoryStageData.h"
#include "record/types/ShenqiData.h"
#include "record/types/StudyRoomData.h"
#include "record/types/TowerParam.h"
#include "record/types/WantedData.h"

namespace Orvanta {

namespace {

template <class Record>
const Record* findByInfoId(const std::vector<Record>& records, const std::string& infoId) {
    const auto found = std::find_if(records.begin(), records.end(),
                                    [&](const Record& record) { return record.infoId == infoId; });
    return found == records.end() ? nullptr : &*found;
}

// Who is chosen for the tower. Those who have fought there stand where the server says.
const UnsentChoice kClimbers([]() -> UnsentChoice::PutBack {
    const TowerParam* run = GameRecord::getInstance()->getCurTowerParam();
    if (!run) return nullptr;
    return [chosen = run->rolePram](const FormerIds& former) {
        TowerParam* run = GameRecord::getInstance()->getCurTowerParam();
        if (!run || !std::ranges::equal(run->rolePram, chosen, {}, &TowerRoleParam::isCanChooseRole,
                                        &TowerRoleParam::isCanChooseRole))
            return;
        for (int slot = 0; slot < std::ssize(chosen); ++slot) {
            const int hero = former.heroes.follow(chosen[slot].roleIdx);
            if (hero != run->getRoleIdx(slot)) run->setRoleIdx(slot, hero);
        }
    };
});

}  // namespace

const PetData* GameRecord::getPetDataByInfoId(const std::string& infoId) const {
    return findByInfoId(m_petDataVec, infoId);
}

const ShenqiData* GameRecord::getShenqiDataByInfoId(const std::string& infoId) const {
    return findByInfoId(m_shenqiDataVec, infoId);
}

void GameRecord::setShenqiData(int index, const ShenqiData& data) {
    if (ShenqiData* artifact = findRecordAt(m_shenqiDataVec, index)) *artifact = data;
}

void GameRecord::setShenqiSlotData(int index, int slot, const PropSlotData& data) {
    ShenqiData* artifact = findRecordAt(m_shenqiDataVec, index);
    PropSlotData* known = artifact ? findRecordAt(artifact->slotDataVec, slot) : nullptr;
    if (known) *known = data;
}

const StudyRoomData* GameRecord::getStudyRoomDataByIdx(int roomIdx) const {
    return findRecord(m_studyRoomDataMap, roomIdx);
}

void GameRecord::setNewStudyRoomData(const StudyRoomData& data) {
    if (StudyRoomData* room = findRecord(m_studyRoomDataMap, data.roomIdx)) *room = data;
}

const WantedData* GameRecord::getWantedDataById(const std::string& id) const {
    return findRecord(m_wantedDataMap, id);
}

void GameRecord::setNewWantedData(const WantedData& data) {
    m_wantedDataMap[data.id] = data;
}

const std::vector<RoleHistoryStageData>& GameRecord::getRoleHistoryStageDataList(
    const std::string& charInfoId) const {
    static const std::vector<RoleHistoryStageData> none;
    const auto* stages = findRecord(m_roleHistoryDataMap, charInfoId);
    return stages ? *stages : none;
}

void GameRecord::setRoleHistoryStageCurEnterTimes(const std::string& charInfoId, int index, int times) {
    auto* stages = findRecord(m_roleHistoryDataMap, charInfoId);
    RoleHistoryStageData* stage = stages ? findRecordAt(*stages, index) : nullptr;
    if (stage) stage->curEnterTimes = times;
}

TowerParam* GameRecord::getCurTowerParam() {
    return findRecordAt(m_curTowerParams, m_CurTowerIdx);
}

int GameRecord::goToNextTowerFloor(float hpPercent) {
    const auto floorCount = static_cast<int>(ConfigDataManager::getInstance()->m_towerRewardConfigMap.size());
    TowerParam* run = getCurTowerParam();
    if (!run || run->curFloorIdx >= floorCount - 1) return -1;
    run->setCurRoleHp(std::min(hpPercent, 1.0f));
    return ++run->curFloorIdx;
}

void GameRecord::resetCurTower() {
    if (TowerParam* run = getCurTowerParam()) run->reset();
}

PveDuelStageData* GameRecord::getPveDuelStageDataByLevel(int level) {
    return findRecord(m_pveDuelStageDataMap, level);
}

PveDuelStageData* GameRecord::getCurLevPveDuelStageData() {
    return getPveDuelStageDataByLevel(m_CurDuelLevel);
}

PveDuelCharData* GameRecord::getPveDuelCharDataByInstanceId(int charInstanceId) {
    return findRecord(m_pveDuelCharDataMap, charInstanceId);
}

PveDuelCharData* GameRecord::getCurPveDuelCharData() {
    return getPveDuelCharDataByInstanceId(m_CurDuelCharInstanceId);
}

PveDuelBossData GameRecord::getPveDuelBossDataByLevel(int level) const {
    const PveDuelStageData* stage = findRecord(m_pveDuelStageDataMap, level);
    return stage && !stage->bossDataList.empty() ? stage->bossDataList.back() : PveDuelBossData();
}

void GameRecord::setRaidTeammateDataVec(const std::vector<RaidTeammateData>& teammates) {
    m_RaidTeammateDataVec = teammates;
}

}  // namespace Orvanta
