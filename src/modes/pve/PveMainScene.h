#pragma once

#include <string>

namespace Orvanta {

// Tabs of the hub, by the names of their buttons.
inline const std::string PVE_LILIAN_TAG = "lilianBtn";
inline const std::string PVE_TOWER_TAG = "towerBtn";
inline const std::string PVE_BOSS_TAB = "bossBtn";
inline const std::string PVE_XUANSHANG_TAG = "xuanshangBtn";
inline const std::string PVE_LIEZHUAN_TAB = "liezhuanBtn";
inline const std::string PVE_LUNJIAN_TAB = "lunjianBtn";

// The hub of the special modes against monsters.
class PveMainScene {
public:
    static void jumpToThisScene(const std::string& tab);
};

}  // namespace Orvanta
