#pragma once

namespace Orvanta {

// The window from which a character that the player lacks was looked at or tried out.
enum class UnlockFromUI : int {
    Unset = 0,
    EquipLayer = 1,
    PolicyLayer = 2,
    TowerPreUI = 3,
    StudyRoomMainUI = 4,
    SkillUpgradeUI = 5,
    WorldBossUI = 6,
    ChooseRole = 9,
    Pvp = 12,
    TeamRaid = 18,
};

}  // namespace Orvanta
