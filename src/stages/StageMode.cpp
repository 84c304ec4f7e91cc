#include "stages/StageMode.h"

#include "battle/ui/BattleExits.h"
#include "battle/world/scene/BattleEnding.h"

namespace Orvanta {

namespace {

using Opens = StageMode::Opens;

void showTrialVictory() {
    BattleEnding::_showRaidResultUI(true, true);
}

// In the order of the types.
constexpr StageMode kModes[]{
    {.type = StageType::Normal, .hasFullPauseWindow = true, .isOfChapters = true},
    {.type = StageType::Tower,
     .hasFloors = true,
     .hasAids = false,
     .startBanner = "Tongtianta",
     .isLostAtOnce = true,
     .opens = Opens::afterScript,
     .home = BattleExit::towerTab,
     .nameOfDeath = "tianti_player_die"},
    {.type = StageType::LivePvp,
     .isLive = true,
     .hasAutoFight = false,
     .startBanner = "Start",
     .isLostAtOnce = true},
    {.type = StageType::Arena,
     .isOnlyWatched = true,
     .hasAids = false,
     .hasAutoFight = false,
     .showsCopper = false,
     .hasPause = false,
     .startBanner = "Start",
     .isLostAtOnce = true,
     .opens = Opens::afterScript,
     .showVictory = [] { BattleEnding::_showPvpResultUI(true); }},
    {.type = StageType::TeamRaid,
     .hasPause = false,
     .shareOfFiles = 0.5f,
     .opens = Opens::never,
     .showVictory = [] { BattleEnding::_showRaidResultUI(true, false); },
     .home = BattleExit::teamRaidHub},
    {.type = StageType::TrialHub, .hasFullPauseWindow = true},
    {.type = StageType::ExpRaid,
     .hasAids = false,
     .opens = Opens::never,
     .showVictory = showTrialVictory,
     .home = BattleExit::trialsTab},
    {.type = StageType::CoinRaid,
     .hasAids = false,
     .opens = Opens::never,
     .showVictory = showTrialVictory,
     .home = BattleExit::trialsTab},
    {.type = StageType::Hub, .hasFullPauseWindow = true, .isHub = true},
    {.type = StageType::PubBoss,
     .hasSharedBoss = true,
     .hasAids = false,
     .showsCopper = false,
     .hasPause = false,
     .startBanner = "Start",
     .isLostAtOnce = true},
    {.type = StageType::DemoStage, .showsCoolDowns = false},
    {.type = StageType::Prologue,
     .hasAutoFight = false,
     .showsCopper = false,
     .canBeGivenUp = false,
     .isPrologue = true},
    {.type = StageType::CoinStage, .isCoinHunt = true},
    {.type = StageType::PveDuel,
     .keepsWounds = true,
     .hasAids = false,
     .hasItems = false,
     .opens = Opens::afterScript,
     .home = BattleExit::duel,
     .nameOfDeath = "duel_player_die"},
    {.type = StageType::Wanted,
     .opens = Opens::never,
     .showVictory = [] { BattleEnding::_showWantedResultUI(true); },
     .home = BattleExit::wantedTab},
    {.type = StageType::RoleHistory,
     .opens = Opens::afterScript,
     .showVictory = BattleEnding::_showHistoryWinUI,
     .home = BattleExit::roleHistory},
    {.type = StageType::GoldMine, .hasFullPauseWindow = true},
};

static_assert([] {
    int place = 0;
    for (const StageMode& mode : kModes)
        if (static_cast<int>(mode.type) != place++) return false;
    return true;
}());

}  // namespace

const StageMode& modeOf(StageType type) {
    const auto place = static_cast<std::size_t>(type);
    return kModes[place < std::size(kModes) ? place : 0];
}

}  // namespace Orvanta
