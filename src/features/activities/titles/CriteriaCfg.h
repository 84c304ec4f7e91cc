#pragma once

#include <string>

namespace Orvanta {

// One title: what it asks for, and what it adds.
struct CriteriaCfg {
    std::string config_id;
    int type = 0;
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
