#include "stages/StageMode.h"

#include "battle/ui/BattleExits.h"
#include "battle/world/scene/BattleEnding.h"

namespace Orvanta {

namespace {

using Prize = StageMode::Prize;
using Remembers = StageMode::Remembers;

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
     .remembers = Remembers::afterScript,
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
     .remembers = Remembers::afterScript,
     .showVictory = [] { BattleEnding::_showPvpResultUI(true); }},
    {.type = StageType::TeamRaid,
     .hasPause = false,
     .shareOfFiles = 0.5f,
     .remembers = Remembers::never,
     .showVictory = [] { BattleEnding::_showRaidResultUI(true, false); },
     .home = BattleExit::teamRaidHub,
     .reportedAs = "teamRaid"},
    {.type = StageType::TrialHub, .hasFullPauseWindow = true},
    {.type = StageType::ExpRaid,
     .hasAids = false,
     .remembers = Remembers::never,
     .prize = Prize::experience,
     .showVictory = showTrialVictory,
     .home = BattleExit::trialsTab,
     .reportedAs = "expRaid"},
    {.type = StageType::CoinRaid,
     .hasAids = false,
     .remembers = Remembers::never,
     .prize = Prize::copper,
     .showVictory = showTrialVictory,
     .home = BattleExit::trialsTab,
     .reportedAs = "coinRaid"},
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
    {.type = StageType::CoinStage, .isCoinHunt = true, .reportedAs = "coin"},
    {.type = StageType::PveDuel,
     .keepsWounds = true,
     .hasAids = false,
     .hasItems = false,
     .remembers = Remembers::afterScript,
     .home = BattleExit::duel,
     .nameOfDeath = "duel_player_die"},
    {.type = StageType::Wanted,
     .remembers = Remembers::never,
     .showVictory = [] { BattleEnding::_showWantedResultUI(true); },
     .home = BattleExit::wantedTab},
    {.type = StageType::RoleHistory,
     .remembers = Remembers::afterScript,
     .showVictory = BattleEnding::_showHistoryWinUI,
     .home = BattleExit::roleHistory,
     .reportedAs = "history"},
    {.type = StageType::GoldMine, .hasFullPauseWindow = true},
};

static_assert(
    [] {
        int place = 0;
        for (const StageMode& mode : kModes)
            if (static_cast<int>(mode.type) != place++) return false;
        return true;
    }(),
    "the rows stand in the order of the types");

}  // namespace

const StageMode& modeOf(StageType type) {
    const auto place = static_cast<std::size_t>(type);
    return kModes[place < std::size(kModes) ? place : 0];
}

const StageMode& modeReportedAs(std::string_view word) {
    const StageMode* mode = std::ranges::find(kModes, word, &StageMode::reportedAs);
    return mode == std::end(kModes) ? modeOf(StageType::Normal) : *mode;
}

}  // namespace Orvanta
