// The special modes, each until the day's entries are used up or somebody was too strong.
#include "battle/ui/sweep/TowerSweepUI.h"
#include "config/tables/ParameterTables.h"
#include "core/text/TextHelpers.h"
#include "journeys/support/Town.h"
#include "journeys/weeks/Errands.h"
#include "modes/pve/PveMainScene.h"
#include "stages/modes/TrialMode.h"

namespace Orvanta {
namespace {

constexpr int kRest = 61;

void leaveHub(DailyPlayer& player) {
    closeAll();
    player.goToTown();
}

// In the last one of the tab that is open.
bool fightTrials(DailyPlayer& player, const TrialMode& trial, const std::string& tab) {
    const auto enter = [&] {
        openHub(PVE_LILIAN_TAG);
        player.tap("tab-" + tab + "-checkbox");
        Node* trial = Screen::findAll("tabs/" + tab + "/fight-bwl").back();
        player.scrollTo(trial);
        player.tap(trial);
    };
    bool hasFought = false;
    while (trial.entriesLeft() > 0) {
        player.fight(trial.stageKey + std::string("Trial"), enter);
        hasFought = true;
        player.rest(kRest);
    }
    return hasFought;
}

// To where he has been before, without a fight.
void returnToTheTop(DailyPlayer& player) {
    constexpr double kLongestSweep = 3600;
    openHub(PVE_TOWER_TAG);
    if (player.isShown("reset-btn")) {
        player.tap("reset-btn");
        if (player.isShown("resetBtn")) player.tap("resetBtn");
    }
    if (player.isShown("sweep-bwl")) player.tap("sweep-bwl");
    if (topWindow<TowerSweepUI>()) {
        player.rest(kLongestSweep);
        player.waitFor("get-bwl", 60);
        player.tap("get-bwl");
    }
    leaveHub(player);
}

// The highest one that is open, and those below when that is too hard.
bool raidWithOthers(DailyPlayer& player) {
    constexpr std::array kGates{"one", "two", "three", "four"};
    const std::vector<int> levels = splitToIntVector(getStringParam("raidUnlockLevelList"), "_");
    const auto hasEntry = [&] {
        return record().getSC_CurTeamRaidEnterTimes() < record().getSC_MaxTeamRaidEnterTimes();
    };
    bool hasWon = false;
    for (std::size_t gate = kGates.size(); gate-- > 0;) {
        if (levels[gate] > record().m_teamLevel) continue;
        const auto enter = [&] {
            player.tapInWorld("raidSign");
            player.tapInWorld(kGates[gate] + std::string("Door"));
            player.setOut("piPeiBtn");
        };
        while (hasEntry() && player.fight("teamRaid" + std::to_string(gate + 1), enter)) hasWon = true;
    }
    return hasWon;
}

bool huntTheWanted(DailyPlayer& player) {
    const auto enter = [&] {
        openHub(PVE_XUANSHANG_TAG);
        player.tap("enterBtn");
    };
    return player.fight("wanted", enter);
}

bool followTheStories(DailyPlayer& player) {
    bool hasWon = false;
    for (const char* part : {"The roofs", "An old debt"}) {
        const auto enter = [&] {
            openHub(PVE_LIEZHUAN_TAB);
            player.tap("ASSA_1");
            player.tap(beside(part, "infoBtn"));
            player.setOut("fightBtn");
        };
        hasWon |= player.fight("story", enter);
    }
    return hasWon;
}

bool pillageSouls(DailyPlayer& player) {
    constexpr int kFights = 5;
    const auto enter = [&] {
        player.open("soulBtn");
        player.wait(2);
        player.tap("head-btns-node/4");
        player.wait(1);
        player.tap("fight-btn");
    };
    for (int fight = 0; fight < kFights; ++fight) player.fight("pillage", enter);
    return true;
}

bool fightDuels(DailyPlayer& player) {
    openHub(PVE_LUNJIAN_TAB);
    player.tap("resetBtn");
    if (player.isShown("Confirm")) player.tap("Confirm");
    leaveHub(player);
    const auto enter = [&] {
        openHub(PVE_LUNJIAN_TAB);
        // Behind the last master is nobody.
        if (!player.isShown("thisArm")) return;
        player.tap(beside("thisArm", "selBtn"));
        player.setOut("enterBtn");
    };
    bool hasWon = false;
    while (player.fight("duel", enter)) hasWon = true;
    return hasWon;
}

// The last one offered is the nearest in rank. Near the top there are fewer.
bool fightInTheArena(DailyPlayer& player) {
    const auto enter = [&] {
        player.tapInWorld("pvpDoor");
        player.waitFor("Text_Rank");
        player.wait(1);
        player.tapAt(Screen::middleOf(player.find("fightArm")));
        player.wait(1);
        for (const char* opponent : {"FileNode_3/fightBtn", "FileNode_2/fightBtn", "FileNode_1/fightBtn"})
            if (player.isShown(opponent)) return player.tap(opponent);
    };
    bool hasFought = false;
    while (player.hasFought("arena", enter)) {
        hasFought = true;
        player.rest(kRest);
    }
    return hasFought;
}

}  // namespace

bool hitTheWorldBoss(DailyPlayer& player) {
    const auto enter = [&] {
        openHub(PVE_BOSS_TAB);
        player.tap("fight-bwl");
    };
    player.fight("boss", enter);
    return true;
}

bool hitTheGuildBoss(DailyPlayer& player) {
    const auto enter = [&] {
        enterGuild(player);
        player.tap("bossImgBtn");
        player.waitFor("Guild boss");
        player.wait(1);
        player.tap("fight-bwl");
    };
    player.fight("guild boss", enter);
    return true;
}

bool climbTheTower(DailyPlayer& player, int mostFloors) {
    const auto enter = [&] {
        openHub(PVE_TOWER_TAG);
        player.tap("ProjectNode_1");
    };
    int floors = 0;
    while (floors < mostFloors && player.fight("tower", enter)) ++floors;
    return floors > 0;
}

const std::vector<Errand> kFights{
    {FuncUIType::SpecialRaid, [](DailyPlayer& player) { return fightTrials(player, TrialMode::kCoin, "1"); }},
    // They stand in both halls.
    {FuncUIType::PveHub, [](DailyPlayer& player) { return fightTrials(player, TrialMode::kExp, "2"); }},
    {FuncUIType::Tower,
     [](DailyPlayer& player) {
         // It has no end, but an evening has.
         constexpr int kFloorsADay = 8;
         returnToTheTop(player);
         return climbTheTower(player, kFloorsADay);
     }},
    {FuncUIType::TeamRaid, raidWithOthers},
    {FuncUIType::Wanted, huntTheWanted},
    {FuncUIType::PubBoss, hitTheWorldBoss},
    {FuncUIType::RoleHistory, followTheStories},
    {FuncUIType::Soul, pillageSouls},
    {FuncUIType::PveDuel, fightDuels},
    {FuncUIType::ArenaPvp, fightInTheArena}};

}  // namespace Orvanta
