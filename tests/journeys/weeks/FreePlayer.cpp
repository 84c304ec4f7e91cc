#include "journeys/weeks/FreePlayer.h"

#include "battle/ui/BattleExits.h"
#include "battle/ui/controls/OperateLayer.h"
#include "features/activities/missions/DayMissionManager.h"
#include "modes/pve/prepareModeBattle.h"
#include "server/WebServers.h"
#include "server/transport/ServerRequest.h"
#include "stages/session/CurrentStage.h"
#include "testing/server/JsonText.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

constexpr const char* kDefeats[] = {"stage/fail", "towerFightFailed", "failDuel"};
constexpr const char* kEnds[] = {"stage/success",   "towerFightSuccess", "successDuel", "passWantedStage",
                                 "stage/fail",      "towerFightFailed",  "failDuel",    "hitPubBoss",
                                 "commitPvpResult", "soulPillageReport"};

}  // namespace

bool FreePlayer::ask(const std::string& function, const ValueMap& request) {
    std::optional<bool> isGranted;
    const auto take = [&](const ServerReply& reply) {
        answer = valueOfJson(reply.body);
        isGranted = reply.isOk();
    };
    ServerRequest(function, jsonOfValue(request), {Failure::silent, harmless}, take, take).send();
    waitUntil([&] { return isGranted.has_value(); });
    return *isGranted;
}

bool FreePlayer::askWhileGranted(const std::string& function, const ValueMap& request, int most) {
    int times = 0;
    while (times < most && ask(function, request)) ++times;
    return times > 0;
}

bool FreePlayer::awaitDone(const std::function<void(const Done<>&)>& operation) {
    std::optional<bool> outcome;
    operation([&](bool isOk) { outcome = isOk; });
    waitUntil([&] { return outcome.has_value(); });
    // It may tell why not.
    if (!*outcome) closeWindows();
    return *outcome;
}

int FreePlayer::countOwned(const std::string& map, const std::string& id) {
    return own()[map][id].asInt();
}

std::vector<int> FreePlayer::listHeroes() {
    std::vector<int> ids;
    for (const auto& [id, hero] : record().m_characterDataMap) ids.push_back(id);
    std::ranges::stable_sort(ids, std::greater(),
                             [](int id) { return record().m_characterDataMap.at(id).m_power; });
    return ids;
}

void FreePlayer::countFor(DayMission mission) {
    DayMissionManager::getInstance()->addCheckFinish(static_cast<int>(mission), 1);
}

void FreePlayer::readRecord() {
    awaitDone([](const Done<>& done) { WebServers::loadRecord(done); });
}

bool FreePlayer::sweep(const std::string& stage, const char* kind) {
    const auto addTickets = [this](int count) {
        changeOnServer([count](Value& player) { add(player["itemMap"]["Consumables_sweep"], count); });
    };
    const bool lacksTicket = countOwned("itemMap", "Consumables_sweep") < 1;
    if (lacksTicket) addTickets(1);
    const bool isDone = ask("stage/sweep", {{"stageName", stage}, {"stageType", kind}, {"sweepTimes", 1}});
    if (lacksTicket && !isDone) addTickets(-1);
    return isDone;
}

std::string FreePlayer::takeItem() {
    constexpr std::array kItems{"Consumables_tea", "Consumables_wine", "Consumables_charm"};
    const std::string item = kItems[m_itemsTaken++ % kItems.size()];
    return record().getItemInfoItemCount(item) > 0 ? item : "";
}

bool FreePlayer::fightStage(const std::string& stage, const char* kind, StageType mode,
                            const Entrance& enter) {
    readRecord();
    const std::vector<int> heroes = listHeroes();
    for (int slot = 0; slot < 3; ++slot)
        record().setCurRoleId(slot < std::ssize(heroes) ? heroes[slot] : -1, mode, slot);
    const auto askForEntry = [&](const Done<>& done) { WebServers::enterStage(stage, kind, done, false); };
    const auto enterWithItem = [&] {
        StageGlobalInfoManager& session = prepareModeBattle(mode);
        session.setPrechooseItemId(takeItem());
        enter(session);
    };
    return awaitDone(askForEntry) && fight(stage.empty() ? kind : stage, enterWithItem);
}

int FreePlayer::countDefeats() {
    return countReports(kDefeats) + own()["arena"]["losses"].asInt();
}

int FreePlayer::countReports(std::span<const char* const> functions) const {
    int reports = 0;
    for (const char* function : functions) reports += countCalls(function);
    return reports;
}

bool FreePlayer::fight(const std::string& place, const std::function<void()>& enter) {
    const int defeats = countDefeats(), ends = countReports(kEnds);
    enter();
    waitForBattle();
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

void FreePlayer::closeWindows() {
    while (topWindow()) ModuleUI::popWindowAtOnce();
}

void FreePlayer::leaveBattle() {
    closeWindows();
    closeBattle();
    goTo(BattleExit::town);
    goToTown();
}

void FreePlayer::watchToTheEnd() {
    constexpr double kLongest = 300;
    if (currentMode().hasAutoFight && !battle().getOperateLayer()->getIsInAutoFight()) tap("autoFightBtn");
    for (int tries = 0; tries < 5 && isShown("ItemBtn"); ++tries) tap("ItemBtn");
    for (const double end = now() + kLongest; now() < end && isInBattle() && !battle().getIsEnd();)
        isDramaPlaying() ? fightOneMoment() : nextFrame();
    restHands();
}

}  // namespace Orvanta
