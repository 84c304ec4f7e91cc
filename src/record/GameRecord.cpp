#include "record/GameRecord.h"

#include <ctime>

#include "app/start/ModeFlags.h"
#include "core/base/ClampedNumbers.h"
#include "record/PlayerScoped.h"
#include "record/types/AidEntData.h"
#include "record/types/FirstChargeData.h"
#include "record/types/ForgeEntData.h"
#include "record/types/FortRankData.h"
#include "record/types/FulikaData.h"
#include "record/types/MailData.h"
#include "record/types/Mission.h"
#include "record/types/PetData.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/PvpOppProfileData.h"
#include "record/types/RaidTeammateData.h"
#include "record/types/RecordStream.h"
#include "record/types/RoleHistoryStageData.h"
#include "record/types/ServerCardData.h"
#include "record/types/SevenDaySignData.h"
#include "record/types/SevenDayTargetData.h"
#include "record/types/ShenqiData.h"
#include "record/types/StudyRoomData.h"
#include "record/types/SystemBroadcastData.h"
#include "record/types/TowerParam.h"
#include "record/types/WantedData.h"

namespace Orvanta {

namespace {

// What stands before the sets of the formation boards, and what after them.
auto streamedHead(auto& record) {
    return std::tie(record.m_CurTowerIdx, record.m_curTowerParams, record.m_IsPolicyUnlock,
                    record.m_IsGatyaUnlock, record.m_IsForgeUnlock, record.m_CurSkillUnlockIdx,
                    record.m_FirstLoginTime, record.m_RateGapCount, record.m_saveGold, record.m_saveCopper,
                    record.m_saveEnergy, record.m_FirstRoleId, record.m_curAidId[0],
                    // Serial numbers.
                    record.m_SaveCharacterDataInstanceSn, record.m_SaveAidEntDataInstanceSn,
                    record.m_SaveEquipDataInstanceSn, record.m_SavePolicyDataInstanceSn,
                    record.m_SavePolicyEntDataInstanceSn,
                    // Statistics.
                    record.statistics_maxCharLevel, record.statistics_perfectPassStageTime,
                    record.statistics_forgeSuccessTimes, record.statistics_reinforceTimes,
                    record.statistics_totalCostCopper, record.statistics_totalCostGold,
                    record.statistics_killEnemyNum, record.statistics_findTreasureTimes,
                    record.statistics_deadTimes, record.statistics_rebornTimes,
                    record.statistics_normalGatyaTimes, record.statistics_rareGatyaTimes,
                    record.statistics_latestGatyaQuality, record.statistics_latestGatyaLuck,
                    record.statistics_chargeTimes, record.statistics_policyColorMaxTimes,
                    // What the player owns.
                    record.m_characterDataMap, record.m_aidEntDataMap, record.m_policyEntDataMap,
                    record.m_policyDataMap, record.m_forgeEntDataMap, record.m_equipDataMap,
                    record.firstAttr_ownItemMap, record.firstAttr_ownMaterialMap, record.m_guideStatusMap);
}

auto streamedTail(auto& record) {
    return std::tie(record.m_SaveSignInDays, record.m_lastSignUpTime, record.m_weekSignInStatusMap,
                    record.m_IsGetGift2, record.m_IsGetGift3, record.m_IsGetGift4);
}

}  // namespace

GameRecord::~GameRecord() = default;

GameRecord::GameRecord() : m_lastUpdateEnergyTime(static_cast<long>(now())) {}

void GameRecord::clearAll() {
    PlayerScoped::forgetAll();
    deleteInstance();
    s_isFirst = true;
    s_curServerId = -1;
    s_curItemId.clear();
}

void GameRecord::loadFromeRecord(IStreamIO& stream, int, int) {
    loadFields(stream, streamedHead(*this));
    if (!m_equipDataMap.empty()) m_SaveEquipDataInstanceSn = clampedSum(m_equipDataMap.rbegin()->first, 1);

    std::array<int, 3> lengths{};
    for (int& length : lengths) stream >> length;
    for (std::size_t board = 0; board < lengths.size(); ++board) {
        m_saveCurActiveSetIds[board].clear();
        for (int i = 0; i < lengths[board]; ++i) stream >> m_saveCurActiveSetIds[board].emplace_back();
    }

    loadFields(stream, streamedTail(*this));
    if (isDebugMode) m_CurSkillUnlockIdx = kAllSkillsUnlocked;
}

void GameRecord::saveToRecord(IStreamIO& stream) {
    saveFields(stream, streamedHead(*this));
    for (const auto& ids : m_saveCurActiveSetIds) stream << static_cast<int>(ids.size());
    for (const auto& ids : m_saveCurActiveSetIds) {
        for (const std::string& id : ids) stream << id;
    }
    saveFields(stream, streamedTail(*this));
}

}  // namespace Orvanta
