// The tower: a run goes up floor by floor, fought or swept.
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

// A player's run holds the floor, three slots for roles and the slot that fights. It is loaded as
// a copy, changed, and put back by storeRun(), which also tells it to the game. Entering locks the
// chosen roles, a win moves the run up, a defeat passes the fight to the next slot, and a reset
// starts again from floor 0. A sweep takes the floors from the run's own up to the highest one
// passed, and pays them when it is closed, through the same passFloor() as a win.
constexpr int kRoles = 3;
constexpr int kSecondsPerFloor = 10;
constexpr int kCopperPerFloor = 50;
// A sweep brings all floors again each day: it must not grow faster than what a player needs.
constexpr int kBestPaidFloor = 10;

const KeptTime kSweepEnd("rcTowerSweepEndTime", KeptTime::kDay);
const DailyCounter kResets{"curTTStageResetTimes", "maxTTStageResetTimes", "TTResetTimes"};

int copperOf(int floor) {
    // Floors count from 0: floor 0 pays 50, floor 3 pays 200, and from floor 9 on it stays at 500.
    return kCopperPerFloor * std::min(floor + 1, kBestPaidFloor);
}

int topFloor() {
    // The last index, not the count: the table's floors must run from 0 without gaps.
    return static_cast<int>(ServerTables::readJson("data/pvpActivity/TowerFight.json").asList().size()) - 1;
}

// The endless floors pay what the top does.
Value findFloor(int floor) {
    return ServerTables::findRow("data/pvpActivity/TowerFight.json", "floor",
                                 std::to_string(std::min(floor, topFloor())));
}

Value describeRewards(int floor) {
    const std::vector<std::string> rewards =
        splitToStringVector(findFloor(floor)["rewardId"].asString(), ",");
    return ValueMap{{"r", ValueList(rewards.begin(), rewards.end())}, {"c", copperOf(floor)}};
}

// A player has one run.
Value loadRun(ServerCall& call) {
    const ValueList& runs = call.player()["rcTowerParam"].asList();
    if (!runs.empty()) return runs.front();
    // A slot without a role: -1 is no role, and a share of 1 is full health.
    const ValueMap freeRole{{"trpRoleIdx", -1}, {"trpIsCanChooseRole", true}, {"trpHpPercent", 1}};
    return ValueMap{{"tpFloorIdx", 0}, {"tpRoleIdx", 0}, {"tpRoleParam", ValueList(kRoles, freeRole)}};
}

void storeRun(ServerCall& call, const Value& run) {
    // Whoever changes a run has to end here, since loadRun() gives only a copy.
    call.reply["rcTowerParam"] = call.player()["rcTowerParam"] = ValueList{run};
}

// Grants its rewards and moves the run above it. Returns whether there is a floor there: who has won the top
// before climbs on without an end.
bool passFloor(ServerCall& call, Value& run, int floor) {
    grant(call, findFloor(floor)["rewardId"].asString());
    Value& highest = call.player()["rcTowerMaxPassedFloorIdx"];
    // Has to be read before the next line raises the highest floor. With a top of 20, the first
    // win there finds 19 and the run stays at 20; the second finds 20 and the run goes on to 21.
    const bool hasNext = floor < topFloor() || highest.asInt() >= topFloor();
    highest = std::max(highest.asInt(), floor);
    run["tpFloorIdx"] = hasNext ? floor + 1 : floor;
    return hasNext;
}

bool isAlive(Value role) {
    // An empty slot counts as not alive, whatever its health says.
    return role["trpRoleIdx"].asInt() >= 0 && role["trpHpPercent"].asFloat() > 0;
}

// The game chooses only for the slots that are not locked.
ValueList chooseRoles(ServerCall& call, ValueList roles) {
    const ValueList& runs = call.request["rcTowerParam"].asList();
    ValueList chosen = runs.empty() ? ValueList() : Value(runs.front())["tpRoleParam"].asList();
    // Goes only as far as both lists do, so a short or missing choice leaves the other slots as
    // they were.
    for (std::size_t slot = 0; slot < std::min(roles.size(), chosen.size()); ++slot)
        if (roles[slot]["trpIsCanChooseRole"].asBool())
            roles[slot]["trpRoleIdx"] = chosen[slot]["trpRoleIdx"];
    return roles;
}

void enterFloor(ServerCall& call) {
    Value run = loadRun(call);
    ValueList roles = chooseRoles(call, run["tpRoleParam"].asList());
    // The first slot that can still fight leads. If there is none, the call is refused before
    // anything is stored.
    const auto leader = std::ranges::find_if(roles, isAlive);
    if (leader == roles.end()) throw Refusal{ReturnCodes::RET_NOT_OK};
    // Chosen roles stay locked until a reset, even when they have fallen; empty slots may still be
    // filled on a later floor.
    for (Value& role : roles)
        if (role["trpRoleIdx"].asInt() >= 0) role["trpIsCanChooseRole"] = false;
    run["tpRoleIdx"] = static_cast<int>(leader - roles.begin());
    run["tpRoleParam"] = roles;
    storeRun(call, run);
}

void winFloor(ServerCall& call) {
    Value run = loadRun(call);
    ValueList roles = run["tpRoleParam"].asList();
    // The health comes from the request as a share and is kept between 0 and 1, so the role takes
    // it along to the next floor.
    if (const std::size_t role = run["tpRoleIdx"].asUnsigned(); role < roles.size())
        roles[role]["trpHpPercent"] = std::clamp(call.request["hpPer"].asFloat(), 0.f, 1.f);
    run["tpRoleParam"] = roles;
    // Kept aside, because passFloor() moves the run on while the reply and the copper are for the
    // floor just won.
    const int floor = run["tpFloorIdx"].asInt();
    call.reply["tpFloorIdx"] = floor;
    call.reply["hasNext"] = passFloor(call, run, floor);
    call.reply["floor_rewards"] = describeRewards(floor);
    // The victory's window adds it in the game.
    add(call.player()["copper"], copperOf(floor));
    storeRun(call, run);
}

void loseFloor(ServerCall& call) {
    Value run = loadRun(call);
    ValueList roles = run["tpRoleParam"].asList();
    // With slot 1 fighting, next is 2: slot 1 falls to 0 and the reply names the role of slot 2.
    // After the last of three slots it is -1 and the index stays where it is. An empty next slot
    // gives -1 as well.
    const std::size_t next = run["tpRoleIdx"].asUnsigned() + 1;
    if (next <= roles.size()) roles[next - 1]["trpHpPercent"] = 0;
    run["tpRoleParam"] = roles;
    call.reply["roleSn"] = next < roles.size() ? roles[next]["trpRoleIdx"].asInt() : -1;
    if (next < roles.size()) add(run["tpRoleIdx"], 1);
    storeRun(call, run);
}

bool isSweeping(Value& player) {
    return player["rcTowerSweepStartTime"].asInt() > 0;
}

void reset(ServerCall& call) {
    // Not during a sweep, which goes on from the stored run when it is closed.
    if (isSweeping(call.player())) throw Refusal{ReturnCodes::RET_NOT_OK};
    kResets.refuseAtLimit(call);
    kResets.count(call);
    kResets.tell(call);
    Value run = loadRun(call);
    ValueList roles = run["tpRoleParam"].asList();
    // The roles stay in their slots, healed and free to be changed. The highest passed floor isn't
    // touched, so it can be swept up to again.
    for (Value& role : roles) {
        role["trpHpPercent"] = 1;
        role["trpIsCanChooseRole"] = true;
    }
    storeRun(call, ValueMap{{"tpFloorIdx", 0}, {"tpRoleIdx", 0}, {"tpRoleParam", roles}});
}

void startSweep(ServerCall& call) {
    Value& player = call.player();
    Value run = loadRun(call);
    const int first = run["tpFloorIdx"].asInt(), last = player["rcTowerMaxPassedFloorIdx"].asInt();
    // The game takes a single floor for no sweep.
    if (isSweeping(player) || last <= first) throw Refusal{ReturnCodes::RET_NOT_OK};
    ValueList rewards;
    for (int floor = first; floor <= last; ++floor) rewards.push_back(describeRewards(floor));
    // Both ends count: from floor 3 to 5 are three floors, which take 30 seconds.
    const int start = static_cast<int>(now()), duration = (last - first + 1) * kSecondsPerFloor;
    call.reply["start_floor"] = player["rcTowerSweepStartFloor"] = first;
    call.reply["end_floor"] = player["rcTowerSweepEndFloor"] = last;
    // For the game to show; closeSweep() works out what it grants from the floors again.
    call.reply["floors_rewards"] = player["rcTowerSweepFloorsRewards"] = rewards;
    call.reply["diff_time"] = duration;
    player["rcTowerSweepStartTime"] = start;
    player["rcTowerSweepEndTime"] = start + duration;
    storeRun(call, run);
}

void closeSweep(ServerCall& call) {
    Value& player = call.player();
    if (!isSweeping(player)) throw Refusal{ReturnCodes::RET_NOT_OK};
    Value run = loadRun(call);
    const int last = player["rcTowerSweepEndFloor"].asInt();
    for (int floor = player["rcTowerSweepStartFloor"].asInt(); floor <= last; ++floor) {
        // Raises the run floor by floor, so after a sweep up to 5 it stands at 6, if there is a
        // floor above.
        passFloor(call, run, floor);
        grant(call, "Copper_Coin:" + std::to_string(copperOf(floor)));
    }
    // A start time that isn't above 0 means no sweep, so the same one can't be closed twice.
    player["rcTowerSweepStartFloor"] = player["rcTowerSweepStartTime"] = -1;
    player["rcTowerSweepFloorsRewards"] = ValueList();
    storeRun(call, run);
}

// The game asks as soon as it has reached the last floor.
void endSweep(ServerCall& call) {
    // One floor's time early: a sweep that ends at 1030 may be closed from 1020 on.
    if (now() < call.player()["rcTowerSweepEndTime"].asInt() - kSecondsPerFloor)
        throw Refusal{StandInCodes::kTooEarly};
    closeSweep(call);
}

// The game takes the price from its own record.
void endSweepAtOnce(ServerCall& call) {
    pay(call.player()["gold"], ServerTables::getParameter("tower_sweep_cost_a", 1),
        ReturnCodes::RET_NOT_ENOUGH_GOLD);
    closeSweep(call);
}

const ServerFunctions kFunctions{
    {"enterTowerFight", enterFloor},
    {"towerReset", reset},
    {"towerGetResetTimes", [](ServerCall& call) { kResets.tell(call); }},
    {"towerFightSuccess", winFloor},
    {"towerFightFailed", loseFloor},
    {"towerSweepStart", startSweep},
    {"towerSweepEnd", endSweep},
    {"towerSweepImmed", endSweepAtOnce},
};

}  // namespace
}  // namespace Orvanta
