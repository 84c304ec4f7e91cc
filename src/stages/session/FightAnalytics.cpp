#include "stages/session/FightAnalytics.h"

#include "app/platform/analytics/StageTracking.h"
#include "app/platform/analytics/umengadapter.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"

namespace Orvanta {

namespace {

void reportColors(const CharacterData& leader) {
    constexpr const char* kColors[] = {"red", "yellow", "blue", "green"};
    for (std::size_t i = 0; i < std::size(kColors); ++i) {
        umengadapter::logEventAttribs(
            "policyColorLink", {{"color", kColors[i]}, {"num", std::to_string(leader.m_policyColorNums[i])}});
    }
}

void reportEffects(GameRecord& record) {
    const int place =
        record.getCurRoleDataIdx(record.getCurRoleData(StageType::Normal, 0), StageType::Normal);
    if (const auto* effects = findRecordAt(record.m_saveCurActiveSetIds, place))
        for (const std::string& effect : *effects) umengadapter::logEvent("PolicyEffectInfo", effect);
}

void reportPieces(GameRecord& record, const CharacterData& leader) {
    const auto* board = findRecordAt(leader.m_savePolicyContentDataMaps, leader.m_savePolicyContentIdx);
    if (!board) return;
    std::set<int> placed;
    for (const auto& [place, instanceId] : *board) placed.insert(instanceId);
    for (const int instanceId : placed) {
        if (const PolicyEntData* piece = findRecord(record.m_policyEntDataMap, instanceId))
            umengadapter::logEvent("FightPolicyEntSet", piece->m_infoId);
    }
}

void reportFormation(GameRecord& record, const CharacterData& leader) {
    const int* chartId = findRecordAt(leader.m_saveUsePolicyDataInstanceIds, leader.m_savePolicyContentIdx);
    if (const PolicyChartData* chart = chartId ? findRecord(record.m_policyDataMap, *chartId) : nullptr)
        umengadapter::logEvent("FightPolicyIdSet", chart->m_infoId);
    reportColors(leader);
    reportEffects(record);
    reportPieces(record, leader);
}

}  // namespace

void _analysisWhenEnterGame(const std::string& levelName, StageType lineup, const std::string& itemId) {
    umengadapter::startLevel(levelName);
    GameRecord& record = *GameRecord::getInstance();
    const CharacterData* leader = record.getCurRoleData(lineup, 0);
    if (!leader) return;

    umengadapter::logEventAttribs("startLevel", {{"charID", leader->m_infoId},
                                                 {"teamLevel", std::to_string(GameRecord::getUserLevel())}});
    reportFormation(record, *leader);
    if (const AidEntData* aid = findRecord(record.m_aidEntDataMap, record.getCurAidId(0)))
        umengadapter::logEvent("FightAidEntSet", aid->m_infoId);
    if (!itemId.empty()) umengadapter::logEvent("FightItemSet", itemId);
    trackingStartLoading(levelName);
}

}  // namespace Orvanta
