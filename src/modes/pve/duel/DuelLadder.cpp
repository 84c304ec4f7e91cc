#include "modes/pve/duel/DuelLadder.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/windows/CommonAlerts.h"
#include "record/GameRecord.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "server/functions/WebServersReports.h"

namespace Orvanta {

namespace {

constexpr int kUnset = -1;
constexpr int kPlaceholderLevels = 15;

GameRecord& record() {
    return *GameRecord::getInstance();
}

PveDuelStageData createPlaceholderStage(int level) {
    constexpr int kAny = 100;
    const PveDuelBossData boss{.infoId = "BOSS_Cateran22",
                               .bossTitle = "UI/PveDuelUI/Lj_BOSS_Fistname.png",
                               .bossIcon = "UI/PveDuelUI/Lj_BOSS_Fist1.png",
                               .defeatIcon = "UI/PveDuelUI/Lj_BOSS_Zhang2.png",
                               .bossIntro = "test intro",
                               .atk = kAny,
                               .def = kAny,
                               .hp = kAny,
                               .skill = kAny,
                               .addAtk = kAny,
                               .addDef = kAny,
                               .addHp = kAny,
                               .addSkill = kAny};
    return {.duelLevel = level,
            .stageId = "stage_Duel1",
            .rewardIds = {"stage_rubbish_1", "stage_rubbish_2", "stage_rubbish_3", "stage_rubbish_4"},
            .getDuelCoin = kAny,
            .getCopperCoin = kAny,
            .bossDataList = {boss}};
}

}  // namespace

int estimateDuelBossLevel() {
    const auto duel = static_cast<float>(record().getCurDuelLevel());
    const double share = static_cast<double>(0.0065f) * duel * duel + 0.0127f * duel + 0.1426f;
    return Value(share * record().statistics_maxCharPower / 100).asInt();
}

float getDuelBossHpPercent(const PveDuelBossData& boss) {
    const int level = boss.BossLevel == kUnset ? estimateDuelBossLevel() : boss.BossLevel;
    const std::int64_t fullHp = boss.hp + (std::int64_t{level} - 1) * boss.addHp;
    if (boss.bossLeftHp == kUnset || fullHp <= 0) return 100;
    return static_cast<float>(boss.bossLeftHp) / static_cast<float>(fullHp) * 100;
}

void fillPlaceholderLadder() {
    for (int level = 1; level <= kPlaceholderLevels; ++level)
        record().m_pveDuelStageDataMap.emplace(level, createPlaceholderStage(level));
    for (const auto& [id, character] : record().m_characterDataMap)
        record().m_pveDuelCharDataMap.emplace(
            id, PveDuelCharData{.charInstanceId = id, .leftHp = kUnset, .leftSp = 0});
    record().setCurDuelLevel(std::max(record().getCurDuelLevel(), 1));
    record().setCurDuelCharInstanceId(record().getCurRoleId(StageType::Normal, 0));
}

bool checkDuelResetIsLeft() {
    if (record().getCurPveDuelResetTimes() > 0) return true;
    showNotice(localized("reset tiems over!"));
    return false;
}

void resetDuel(std::function<void()> done) {
    WebServersReports::resetPveDuelData([done = std::move(done)](bool isOk) {
        if (!isOk) return;
        audio_utils::playUISound("Reset");
        done();
    });
}

}  // namespace Orvanta
