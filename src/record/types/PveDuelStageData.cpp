#include "record/types/PveDuelStageData.h"

namespace Orvanta {

void PveDuelStageData::setAllBossDead() {
    for (PveDuelBossData& boss : bossDataList) boss.setLeftHp(0);
}

void PveDuelStageData::setBossLeftHp(const std::string& bossId, int hp) {
    for (PveDuelBossData& boss : bossDataList) {
        if (boss.infoId == bossId) boss.setLeftHp(hp);
    }
}

void PveDuelStageData::setBossLevel(const std::string& bossId, int level) {
    for (PveDuelBossData& boss : bossDataList) {
        if (boss.infoId == bossId) boss.setLevel(level);
    }
}

}  // namespace Orvanta
