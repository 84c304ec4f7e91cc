#include "journeys/weeks/DailyPlayer.h"

#include <numeric>

#include "battle/ui/BattleExits.h"
#include "battle/ui/controls/OperateLayer.h"
#include "engine/ui/CheckBox.h"
#include "features/characters/lists/ChooseRoleNode.h"
#include "journeys/support/RecordRules.h"
#include "record/StageRecordManager.h"
#include "stages/prefight/ForceFightUI.h"
#include "stages/session/CurrentStage.h"
#include "testing/server/GameServer.h"

namespace Orvanta {
namespace {

constexpr int kStageCost = 6;
// The rare ones first.
constexpr std::array kRefreshments{"Consumables_charm", "Consumables_wine", "Consumables_tea"};
constexpr const char* kDefeats[] = {"stage/fail", "towerFightFailed", "failDuel"};
constexpr const char* kEnds[] = {"stage/success",   "towerFightSuccess", "successDuel", "passWantedStage",
                                 "stage/fail",      "towerFightFailed",  "failDuel",    "hitPubBoss",
                                 "commitPvpResult", "soulPillageReport"};

}  // namespace

void DailyPlayer::SetUp() {
    Journey::SetUp();
    watchServer();
}

void DailyPlayer::watchServer() {
    // A comparison for each deed would take longer than the deeds.
    askWithoutWindows();
    server().getAccounts().watcher = [this](const ServerCall& call, const std::string& account,
                                            const Value& before, const Value& after) {
        judgeChange(call, account, before, after);
        if (account == "@tovixplayer1") onChange(call, before, after);
    };
}

void DailyPlayer::playFirstEvening() {
    const auto isTired = [] { return record().getEnergyNum() < kStageCost; };
    launch();
    waitForBattle();
    fightToTheEnd();
    logIn();
    for (int won = 0; won < GuidedPlayer::kLastStage && !isTired(); ++won)
        m_guided.playUntil([&] { return GuidedPlayer::countStagesWon() > won || isTired(); });
    goToTown();
}

void DailyPlayer::open(const std::string& button) {
    // They come back a moment after a window has gone.
    for (int moments = 0; moments < 4 && !isShown(button); ++moments) wait(0.5f);
    if (!isShown(button)) tap("allZoomBtn");
    tap(button);
    waitUntil([] { return topWindow(); });
    wait(0.5f);
}

bool DailyPlayer::press(const Target& button, std::initializer_list<const char*> functions, int most) {
    const auto countHeard = [&] {
        return std::accumulate(functions.begin(), functions.end(), 0,
                               [this](int sum, const char* function) { return sum + countCalls(function); });
    };
    const std::size_t depth = ModuleUI::s_waitingStack.size();
    int times = 0;
    while (times < most && isShown(button)) {
        const int heard = countHeard();
        tapAt(Screen::middleOf(find(button)));
        leaveWindowsAbove(depth);
        if (countHeard() == heard) break;
        ++times;
    }
    return times > 0;
}

int DailyPlayer::countOwned(const std::string& map, const std::string& id) {
    return own()[map][id].asInt();
}

std::vector<int> DailyPlayer::listHeroes() {
    std::vector<int> ids;
    for (const auto& [id, hero] : record().m_characterDataMap) ids.push_back(id);
    std::ranges::stable_sort(ids, std::greater(),
                             [](int id) { return record().m_characterDataMap.at(id).m_power; });
    return ids;
}

void DailyPlayer::openStage(const std::string& stage, SectionDifficulty difficulty) {
    openMap();
    tap(difficulty == SectionDifficulty::Hard ? "HardDifBtn" : "NormalDifBtn");
    waitForMap();
    if (!isShown(stage + "_btn")) tapOneOf({"leftjiantouBtn", "rightjiantouBtn"});
    tapStage(stage);
}

bool DailyPlayer::sweepStage(const std::string& stage, SectionDifficulty difficulty) {
    constexpr int kStars = 3;
    constexpr int kSpareGold = 3000;
    constexpr int kPacketsOfOrders = 10;
    const auto* won =
        StageRecordManager::getInstance()->getStageRecodeInfoByStageIdWithDif(stage, difficulty);
    if (!won || won->passLevel < kStars) return false;
    openStage(stage, difficulty);
    tap("sweep-bwl");
    wait(1);
    const Target choice("sweep-ten-checkbox");
    const Target button = beside("sweep-richlabel", "sweep-bwl");
    if (isShown(choice) && !find<CheckBox>(choice).isSelected()) tap(choice);
    bool hasSwept = press(button, {"stage/sweep"});
    const std::size_t depth = ModuleUI::s_waitingStack.size();
    while (gold() > kSpareGold && record().getEnergyNum() >= kStageCost) {
        tap(button);
        const bool hasBought = press("buyBtn", {"buyItem"}, kPacketsOfOrders);
        leaveWindowsAbove(depth);
        if (!hasBought || !press(button, {"stage/sweep"})) break;
        hasSwept = true;
    }
    closeAll();
    goToTown();
    return hasSwept;
}

bool DailyPlayer::fightStage(const std::string& stage, SectionDifficulty difficulty) {
    const auto enter = [&] {
        openStage(stage, difficulty);
        // In some stories somebody else fights.
        if (!isShown("fightBtn")) return tap("fight-btn");
        const auto isOwned = [](const char* id) { return countOf(id) > 0; };
        const auto item = std::ranges::find_if(kRefreshments, isOwned);
        if (item != kRefreshments.end()) takeAlong(*item);
        setOut("fightBtn");
    };
    return fight(difficulty == SectionDifficulty::Hard ? stage + "_Hard" : stage, enter);
}

void DailyPlayer::setOut(const std::string& button) {
    chooseTeam();
    tap(button);
    if (topWindow<ForceFightUI>()) tap("goFightBtn");
}

void DailyPlayer::chooseTeam() {
    std::vector<int> best = listHeroes();
    best.resize(std::min<std::size_t>(best.size(), ChooseRoleNode::kSlots));
    for (const int hero : best) {
        const std::vector<int> team = getTeam();
        if (std::ranges::count(team, hero) > 0) continue;
        const auto place =
            std::ranges::find_if(team, [&](int id) { return std::ranges::count(best, id) == 0; });
        tap("roleNode" + std::to_string(place - team.begin() + 1));
        const Target name = beside("charListView", record().m_characterDataMap.at(hero).m_saveTitle);
        scrollTo(name, "charListView");
        tap(name);
        tap("returnBtn");
        wait(0.5f);
    }
}

int DailyPlayer::countDefeats() {
    return countReports(kDefeats) + own()["arena"]["losses"].asInt();
}

int DailyPlayer::countReports(std::span<const char* const> functions) const {
    int reports = 0;
    for (const char* function : functions) reports += countCalls(function);
    return reports;
}

bool DailyPlayer::hasFought(const std::string& place, const std::function<void()>& enter) {
    const int before = m_fights[place].fought;
    fight(place, enter);
    return m_fights[place].fought > before;
}

bool DailyPlayer::isAdmitted() {
    constexpr int kPatience = 15;
    for (int seconds = 0; seconds < kPatience && !isInBattle(); ++seconds) wait(1);
    return isInBattle();
}

bool DailyPlayer::fight(const std::string& place, const std::function<void()>& enter) {
    const int defeats = countDefeats(), ends = countReports(kEnds);
    enter();
    if (!isAdmitted()) {
        leaveBattle();
        return false;
    }
    sitThroughDramas();
    Tally& tally = m_fights[place];
    const double start = now();
    watchToTheEnd();
    tally.seconds += now() - start;
    if (isInBattle())
        tally.health += std::max(hero().getCurHp(), 0.0f) / static_cast<float>(hero().getMaxHp());
    // Some results are read before the server hears of them.
    for (int patience = 60; patience > 0 && countReports(kEnds) == ends; --patience) tapAt({20, 320});
    wait(1);
    const bool isWon = countReports(kEnds) > ends && countDefeats() == defeats;
    ++tally.fought;
    tally.lost += !isWon;
    leaveBattle();
    return isWon;
}

void DailyPlayer::closeWindows() {
    while (topWindow()) ModuleUI::popWindowAtOnce();
}

void DailyPlayer::leaveBattle() {
    closeWindows();
    // As each result does that he would tap away.
    forfeitYield();
    closeBattle();
    goTo(BattleExit::town);
    goToTown();
}

void DailyPlayer::watchToTheEnd() {
    constexpr double kLongest = 300;
    const auto isInAutoFight = [] { return battle().getOperateLayer()->getIsInAutoFight(); };
    if (isShown("ItemBtn")) {
        // Who is fighting takes nothing.
        if (isInAutoFight()) tap("autoFightBtn");
        tap("ItemBtn");
    }
    if (currentMode().hasAutoFight && !isInAutoFight()) tap("autoFightBtn");
    for (const double end = now() + kLongest; now() < end && isInBattle() && !battle().getIsEnd();)
        isDramaPlaying() ? fightOneMoment() : nextFrame();
    restHands();
}

}  // namespace Orvanta
