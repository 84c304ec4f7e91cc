#pragma once

#include <string>
#include <vector>

namespace Orvanta {

struct PveDuelBossData {
    void setLeftHp(int hp) { bossLeftHp = hp; }
    void setLevel(int level) { BossLevel = level; }

    std::string infoId;
    std::string bossTitle;
    std::string bossIcon;
    std::string defeatIcon;
    std::string bossIntro;
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;
    int addAtk = 0;
    int addDef = 0;
    int addHp = 0;
    int addSkill = 0;
    int bossLeftHp = -1;
    int BossLevel = -1;
};

// One level of the boss duel.
struct PveDuelStageData {
    void setAllBossDead();
    void setBossLeftHp(const std::string& bossId, int hp);
    void setBossLevel(const std::string& bossId, int level);

    int duelLevel = 0;
    std::string stageId;
    std::vector<std::string> rewardIds;
    int getDuelCoin = 0;
    int getCopperCoin = 0;
    std::vector<PveDuelBossData> bossDataList;
};

}  // namespace Orvanta
