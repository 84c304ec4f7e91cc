#include "journeys/evenings/Ledger.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "testing/server/rules/CharacterRules.h"

namespace Orvanta {
namespace {

// What the other phone or a night may take from under a battle that isn't reported yet: a master or a floor
// that is beaten once, a raid of which the server knows one at a time, and so with the boss of the day. Two
// like fights of the arena within a minute look the same in its log. Nobody misses a defeat.
enum class Lapse { never, withTwin, withStep, withDay, always };

struct Once {
    std::string_view function;
    Lapse lapse = Lapse::never;
    // The member of the record that changes when it counts; null: it always does.
    const char* mark = nullptr;
};

constexpr std::string_view kPayment = "checkPay";

constexpr std::array kOnce{Once{"stage/success"},
                           Once{"passWantedStage"},
                           Once{"commitPvpResult", Lapse::withTwin},
                           Once{"successDuel", Lapse::withStep},
                           Once{"failDuel", Lapse::always},
                           Once{"towerFightSuccess", Lapse::withStep},
                           Once{"towerFightFailed", Lapse::always},
                           Once{"hitPubBoss", Lapse::withDay},
                           Once{"reportFortStageResult", Lapse::withDay, "isAttackingFort"},
                           Once{"soulPillageReport", Lapse::withStep, "pillagedSoul"},
                           Once{"oreGetStealReward", Lapse::withStep, "ore"},
                           Once{"oreImpressMiningReport", Lapse::withStep, "ore"},
                           Once{kPayment, Lapse::never, "statistics_chargeTimes"}};

int placeOf(std::string_view function) {
    return static_cast<int>(std::ranges::find(kOnce, function, &Once::function) - kOnce.begin());
}

int countLeast(Lapse lapse, int battles, int twins, bool isNextDay) {
    if (lapse == Lapse::always || (lapse == Lapse::withDay && isNextDay)) return 0;
    if (lapse == Lapse::withTwin) return battles - twins;
    return lapse == Lapse::never ? battles : std::min(battles, 1);
}

}  // namespace

bool Ledger::lists(const std::string& function) {
    return placeOf(function) < kFunctions;
}

int Ledger::countFunctions() {
    static_assert(kOnce.size() == kFunctions);
    return kFunctions;
}

std::string Ledger::nameFunction(int place) {
    return std::string(kOnce[place].function);
}

void Ledger::noteBattle(int player, const std::string& function, double time) {
    constexpr double kMinute = 60;
    if (!lists(function) || function == kPayment) return;
    ++m_players[player].battlesToday;
    Count& count = m_players[player].counts[placeOf(function)];
    ++count.ended;
    const double former = std::exchange(count.lastEnd, time);
    if (time - former < kMinute) ++count.twins;
}

void Ledger::notePayment(int player) {
    ++m_players[player].counts[placeOf(kPayment)].ended;
}

// Of an order it only says that it isn't decided yet.
void Ledger::noteRefusal(int player, const std::string& function) {
    if (lists(function) && function != kPayment) ++m_players[player].counts[placeOf(function)].refused;
}

void Ledger::noteServed(int player, const std::string& function, const Value& before, const Value& after) {
    if (!lists(function)) return;
    const char* mark = kOnce[placeOf(function)].mark;
    if (!mark || memberOf(before, mark) != memberOf(after, mark))
        ++m_players[player].counts[placeOf(function)].served;
    else
        // Another fight has been begun since, and the server knows of one at a time.
        noteRefusal(player, function);
}

void Ledger::noteFeats(int player, int kills, int stages) {
    m_players[player].kills += kills;
    m_players[player].stagesToday += stages;
}

void Ledger::beginDay() {
    m_isNextDay = true;
    for (Player& player : m_players) player.stagesToday = player.battlesToday = 0;
}

void Ledger::expectIn(Value record, int player) const {
    // That the day's mission asks for.
    constexpr int kMostStages = 3;
    const Player& done = m_players[player];
    for (int place = 0; place < kFunctions; ++place) {
        const Count& count = done.counts[place];
        const int least =
            countLeast(kOnce[place].lapse, count.ended - count.refused, count.twins, m_isNextDay);
        EXPECT_TRUE(count.served >= least && count.served <= count.ended)
            << kOnce[place].function << " has counted " << count.served << " times for " << count.ended
            << ", of which " << count.refused << " were refused";
    }
    EXPECT_EQ(record["statistics_killEnemyNum"].asInt(), done.kills);
    const int stages = record["dayMissionMap"]["stages"]["processCount"].asInt();
    EXPECT_GE(stages, std::min(done.stagesToday, kMostStages));
    EXPECT_LE(stages, done.battlesToday);
}

}  // namespace Orvanta
