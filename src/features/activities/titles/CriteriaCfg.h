#pragma once

#include <string>

namespace Orvanta {

// What a title asks for. The numbers are data; any other is never reached.
enum class CriteriaType : int {
    HaveCharRoleCount = 0,
    HaveRoleCount = 1,
    TeamLevel = 2,
    PassStage = 3,
    TiantiFloor = 4,
    VipLevel = 5,
    LunjianOverCount = 7,
    KillBossCount = 9,
    UnlockPet = 10,
    UnlockShenqi = 11,
};

// One title: what it asks for, and what it adds.
struct CriteriaCfg {
    std::string config_id;
    CriteriaType type = CriteriaType::HaveCharRoleCount;
    int cnt_target = 0;
    std::string str_target;
    std::string title;
    std::string desc;
    std::string icon;
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;
};

}  // namespace Orvanta
