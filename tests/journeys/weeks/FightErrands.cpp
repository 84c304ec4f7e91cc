// The special modes, each until the day's entries are used up or somebody was too strong.
#include "config/tables/ParameterTables.h"
#include "core/text/TextHelpers.h"
#include "journeys/weeks/Errands.h"
#include "modes/pve/PveMainScene.h"
#include "modes/pvp/ArenaEntry.h"
#include "record/types/OfflineOppEntData.h"
#include "server/WebServers.h"
#include "stages/modes/TrialMode.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {
namespace {

constexpr int kRest = 61;

void openHub(FreePlayer& player, const std::string& tab) {
    player.readRecord();
    PveMainScene::jumpToThisScene(tab);
    player.waitFor("tab-btns");
    player.wait(1.2f);
}

// In the highest one that is open.
bool fightTrials(FreePlayer& player, const TrialMode& trial, const char* entry) {
    constexpr int kSlots = 4;
    int slot = 0;
    while (slot + 1 < kSlots && trial.levelOf(slot + 1).value_or(1000) <= player.record().m_teamLevel) ++slot;
    const std::string stage =
        std::string(trial.stageKey) + "Trial" + (slot > 0 ? std::to_string(slot + 1) : "");
    bool hasFought = false;
    while (player.ask(entry)) {
        hasFought = true;
        player.readRecord();
        player.fight(stage, [&] { StageGlobalInfoManager::renew()->enterRaidStage(stage, trial.type); });
        player.rest(kRest);
    }
    return hasFought;
}

// To where he has been before, without a fight.
void returnToTheTop(FreePlayer& player) {
    player.ask("towerReset");
    if (!player.ask("towerSweepStart")) return;
    player.rest(player.answer["diff_time"].asInt());
    player.ask("towerSweepEnd");
}

// The highest one that is open, and those below when that is too hard.
bool raidWithOthers(FreePlayer& player) {
    const std::vector<int> levels = splitToIntVector(getStringParam("raidUnlockLevelList"), "_");
    bool hasWon = false;
    for (int gate = static_cast<int>(levels.size()); gate > 0; --gate) {
        if (levels[gate - 1] > player.record().m_teamLevel) continue;
        const std::string stage = "teamRaid" + std::to_string(gate);
        const auto enter = [&](StageGlobalInfoManager& session) {
            session.enterRaidStage(stage, StageType::TeamRaid);
        };
        while (player.fightStage(stage, "teamRaid", StageType::TeamRaid, enter)) hasWon = true;
    }
    return hasWon;
}

bool huntTheWanted(FreePlayer& player) {
    const auto enter = [&] {
        openHub(player, PVE_XUANSHANG_TAG);
        player.tap("enterBtn");
    };
    return player.fight("wanted", enter);
}

bool followTheStories(FreePlayer& player) {
    player.record().setCurRoleHistoryInfoId("ASSA_1");
    bool hasFought = false;
    for (const char* stage : {"story_ASSA_1_1", "story_ASSA_1_2"}) {
        const auto enter = [stage](StageGlobalInfoManager& session) { session.enterRoleHistoryStage(stage); };
        hasFought |= player.fightStage(stage, "history", StageType::RoleHistory, enter);
    }
    return hasFought;
}

bool hitTheWorldBoss(FreePlayer& player) {
    const auto enter = [&] {
        openHub(player, PVE_BOSS_TAB);
        player.tap("fight-bwl");
    };
    player.fight("boss", enter);
    return true;
}

bool pillageSouls(FreePlayer& player) {
    constexpr int kFights = 5;
    player.ask("soulOpen");
    for (int fight = 0; fight < kFights; ++fight) {
        player.readRecord();
        player.fight("pillage", [&] {
            player.tap("soulBtn");
            player.wait(2);
            player.tap("head-btns-node/4");
            player.wait(1);
            player.tap("fight-btn");
        });
    }
    return true;
}

bool fightDuels(FreePlayer& player) {
    player.ask("resetDuel");
    const auto enter = [](StageGlobalInfoManager& session) { session.enterDuelStage(); };
    bool hasWon = false;
    while (player.fightStage("", "pveDuel", StageType::PveDuel, enter)) hasWon = true;
    return hasWon;
}

bool fightInTheArena(FreePlayer& player) {
    bool hasFought = false;
    player.readRecord();
    resyncPvpCharMap();
    player.awaitDone([](const Done<>& done) { WebServers::uploadPvpCharMap(done); });
    while (player.ask("getOppList")) {
        const ValueList opponents = player.answer["oppList"].asList();
        if (opponents.empty()) break;
        Value nearest = opponents.back();
        WebServersArena::OppTeam team;
        const bool isAdmitted = player.awaitDone([&](const Done<>& done) {
            WebServers::getOppCharMap(nearest["recordId"].asString(),
                                      [&team, done](bool isOk, const WebServersArena::OppTeam& told) {
                                          team = told;
                                          done(isOk);
                                      });
        });
        if (!isAdmitted) break;
        hasFought = true;
        player.countFor(DayMission::arena);
        player.fight("arena", [&] {
            enterArenaFight(nearest["recordId"].asString(), nearest["playerName"].asString(), team);
        });
        player.rest(kRest);
    }
    return hasFought;
}

}  // namespace

bool climbTheTower(FreePlayer& player, int mostFloors) {
    ValueList climbers;
    for (const int id : player.listHeroes())
        if (climbers.size() < 3) climbers.push_back(ValueMap{{"trpRoleIdx", id}});
    const ValueMap run{{"tpRoleParam", climbers}};
    const auto enter = [&] {
        openHub(player, PVE_TOWER_TAG);
        player.tap("ProjectNode_1");
    };
    int floors = 0;
    while (floors < mostFloors && player.ask("enterTowerFight", {{"rcTowerParam", ValueList{run}}}) &&
           player.fight("tower", enter)) {
        ++floors;
        player.countFor(DayMission::tower);
    }
    return floors > 0;
}

const std::vector<Errand> kFights{
    {FuncUIType::SpecialRaid,
     [](FreePlayer& player) { return fightTrials(player, TrialMode::kCoin, "enterCoinRaid"); }},
    // They stand in both halls.
    {FuncUIType::PveHub,
     [](FreePlayer& player) { return fightTrials(player, TrialMode::kExp, "enterExpRaid"); }},
    {FuncUIType::Tower,
     [](FreePlayer& player) {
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
