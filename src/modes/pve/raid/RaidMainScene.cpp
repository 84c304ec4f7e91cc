/*
 * Sets up the four gates of the team raids when the guide environment is registered. Each gate
 * takes its level from a parameter list by position, and an open one leads to the window of its
 * raid.
 */
#include "modes/pve/raid/RaidMainScene.h"

#include "config/tables/ParameterTables.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "player/money/ExpShortage.h"

namespace Orvanta {

namespace {

constexpr std::array kGateNames{"one", "two", "three", "four"};

}  // namespace

Scene* RaidMainScene::createScene() {
    return sceneOf(create());
}

void RaidMainScene::registerGuideEnv() {
    takeOverGuide();
    for (int gate = 0; gate < std::ssize(kGateNames); ++gate) _initEnterUI(gate);
}

void RaidMainScene::_initEnterUI(int gate) {
    const std::vector<int> levels = splitToIntVector(getStringParam("raidUnlockLevelList"), "_");
    // A list such as "10_20_30" has no entry for the fourth gate, which then has no level and
    // stays locked.
    const std::optional<int> level = gate < std::ssize(levels) ? std::optional(levels[gate]) : std::nullopt;
    Node* door = addGate({.name = kGateNames[gate],
                          .level = level,
                          .enter = [gate] { _enterRaidPrefight(gate); },
                          .refuse = [level] { showNoExpStorageAlertInSectionUI(level.value_or(0)); }});
    // The guide knows the first gate alone.
    if (gate == 0) registerNodeToGuideMap(door, "guide_teamOneLevel", "teamOneLevel");
}

void RaidMainScene::_enterRaidPrefight(int gate) {
    // Gates count from 0, raids from 1: gate 0 opens "teamRaid1".
    showTeamRaidPreFightUI("teamRaid" + std::to_string(gate + 1));
}

}  // namespace Orvanta
