#include "journeys/evenings/Ledger.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <ranges>

#include "core/base/FindRecord.h"
#include "server/pending/BattleRules.h"
#include "testing/server/memberOf.h"

namespace Orvanta {
namespace {

// What the other phone or a night may take from under a battle that isn't reported yet: a master or a floor
// that is beaten once, a raid of which the server knows one at a time, and so with the boss of the day. Two
// like fights of the arena within a minute look the same in its log. Nobody misses a defeat.
enum class Lapse { never, withTwin, withStep, withDay, always };

struct Terms {
    Lapse lapse = Lapse::never;
    // The member of the record that changes when it counts; null: it always does.
    const char* mark = nullptr;
};

constexpr char kPayment[] = "checkPay";

const std::map<std::string, Terms> kTerms{{"commitPvpResult", {Lapse::withTwin}},
                                          {"successDuel", {Lapse::withStep}},
                                          {"failDuel", {Lapse::always}},
                                          {"towerFightSuccess", {Lapse::withStep}},
                                          {"towerFightFailed", {Lapse::always}},
                                          {"hitPubBoss", {Lapse::withDay}},
                                          {"reportFortStageResult", {Lapse::withDay, "isAttackingFort"}},
                                          {"soulPillageReport", {Lapse::withStep, "pillagedSoul"}},
                                          {"oreGetStealReward", {Lapse::withStep, "ore"}},
                                          {"oreImpressMiningReport", {Lapse::withStep, "ore"}},
                                          {kPayment, {Lapse::never, "statistics_chargeTimes"}}};

Terms termsOf(const std::string& function) {
    const Terms* terms = findRecord(kTerms, function);
    return terms ? *terms : Terms();
}

std::ptrdiff_t placeOf(const std::string& function) {
    const std::vector<std::string>& functions = Ledger::getFunctions();
    return std::ranges::find(functions, function) - functions.begin();
}

int countLeast(Lapse lapse, int battles, int twins, bool isNextDay) {
    if (lapse == Lapse::always || (lapse == Lapse::withDay && isNextDay)) return 0;
    if (lapse == Lapse::withTwin) return battles - twins;
    return lapse == Lapse::never ? battles : std::min(battles, 1);
}

}  // namespace

const std::vector<std::string>& Ledger::getFunctions() {
    static const std::vector<std::string> functions = [] {
        std::vector<std::string> names{kPayment};
        std::ranges::copy(std::views::keys(BattleRules::all()), std::back_inserter(names));
        return names;
    }();
    return functions;
}

bool Ledger::lists(const std::string& function) {
    return std::ranges::count(getFunctions(), function) > 0;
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
    const char* mark = termsOf(function).mark;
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
    for (const std::string& function : getFunctions()) {
        const Count& count = done.counts.at(placeOf(function));
        const int least =
            countLeast(termsOf(function).lapse, count.ended - count.refused, count.twins, m_isNextDay);
        EXPECT_TRUE(count.served >= least && count.served <= count.ended)
            << function << " has counted " << count.served << " times for " << count.ended << ", of which "
            << count.refused << " were refused";
    }
    const int kills = record["statistics_killEnemyNum"].asInt();
    EXPECT_LE(kills, done.kills);
    EXPECT_GE(kills, done.kills - done.unmarkedKills);
    const int stages = record["dayMissionMap"]["stages"]["processCount"].asInt();
    EXPECT_GE(stages, std::min(done.stagesToday, kMostStages));
    EXPECT_LE(stages, done.battlesToday);
}

}  // namespace Orvanta
