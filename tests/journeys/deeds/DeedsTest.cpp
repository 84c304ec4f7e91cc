#include "journeys/deeds/Doer.h"
#include "journeys/deeds/OwnRecord.h"
#include "record/GameRecord.h"
#include "testing/server/GameServer.h"

namespace Orvanta {
namespace {

enum class Fault { none, refused, unreachable, replyLost, late, killed, overnight };
constexpr std::array kFaults{std::pair{Fault::none, "none"},
                             std::pair{Fault::refused, "refused"},
                             std::pair{Fault::unreachable, "unreachable"},
                             std::pair{Fault::replyLost, "replyLost"},
                             std::pair{Fault::late, "late"},
                             std::pair{Fault::killed, "killed"},
                             std::pair{Fault::overnight, "overnight"}};

struct Cell {
    const Deed* deed;
    Fault fault;

    friend void PrintTo(const Cell& cell, std::ostream* out) { *out << cell.deed->name; }
};

// Their price counts for achievements.
constexpr std::array<std::string_view, 15> kPurchases{
    "BuysAtTownShop", "ShakesMoneyTree", "BuysEnergy",      "BuysSweepTickets",   "BuysTeamTicket",
    "DrawsForCopper", "DrawsTenForGold", "DrawsAsVip",      "DrawsTheLimitedOne", "BetsOnWorldMatch",
    "FoundsGuild",    "RefreshesTasks",  "ResetsHardStage", "Strengthens",        "BeatsTheDrum"};

struct Balance {
    static Balance now() {
        const GameRecord& own = *GameRecord::getInstance();
        return {own.m_saveGold, own.m_saveCopper, own.statistics_totalCostGold,
                own.statistics_totalCostCopper};
    }

    int gold;
    int copper;
    int spentGold;
    int spentCopper;
};

// One or two of each kind; DEEDS=all tries each deed with each fault.
bool isChosen(const Deed& deed) {
    constexpr std::array<std::string_view, 7> kUsual{"SellsMaterial",  "BuysAtTownShop", "RaisesArtifact",
                                                     "ClaimsMail",     "WinsStage",      "AsksToJoin",
                                                     "ShakesMoneyTree"};
    return std::getenv("DEEDS") || std::ranges::count(kUsual, deed.name) > 0;
}

std::vector<Cell> chooseCells() {
    std::vector<Cell> cells;
    for (const Deed& deed : Deeds::all())
        for (const auto& [fault, name] : kFaults)
            if (isChosen(deed) && (fault != Fault::overnight || deed.again != Deed::Again::notTomorrow))
                cells.push_back({&deed, fault});
    return cells;
}

std::string nameOf(const testing::TestParamInfo<Cell>& cell) {
    const auto fault = std::ranges::find(kFaults, cell.param.fault, &std::pair<Fault, const char*>::first);
    return cell.param.deed->name + "_" + fault->second;
}

// Whatever happens on the way, the player has paid and got once, or neither, and nobody waits for ever.
class DeedAndFault : public Doer, public testing::WithParamInterface<Cell> {
protected:
    static const Deed& deed() { return *GetParam().deed; }

    void breakServer(const std::string& fault) {
        for (const std::string& function : deed().functions) failOnServer(function, fault);
    }

    void doUnder(Fault fault) {
        if (fault == Fault::refused) breakServer("1001");
        if (fault == Fault::replyLost) breakServer("silent:1");
        if (fault == Fault::late) breakServer("slow:1");
        if (fault == Fault::unreachable) setReachable(false);
        follow(deed().deed);
        if (fault == Fault::late) goOnHastily();
        if (fault == Fault::unreachable) wait(10);
        setReachable(true);
        if (fault == Fault::refused) wait(3);
        breakServer("");
    }

    void goOnHastily() {
        pressKey(KeyCode::escape);
        tapAt({20, 320});
    }

    // The game stays open over the server's midnight. Answers how often the deed was done.
    int doAgainNextDay() {
        const bool isDoneTwice = deed().again != Deed::Again::never;
        prepare(deed());
        if (isDoneTwice) doFromHome();
        if (deed().again == Deed::Again::nextDay)
            EXPECT_FALSE(isLastRequestGranted()) << "the row leaves more for today";
        skipDays(1);
        wait(3);
        goHome();
        doFromHome();
        return isDoneTwice ? 2 : 1;
    }

    void doFromHome() {
        follow(deed().way);
        follow(deed().deed);
        goHome();
    }

    void doAndBeKilled() {
        inEarlierRun([this] {
            approach(deed());
            dieOnceServed();
            follow(deed().deed);
            die();
        });
        returnFor(deed());
    }

    bool isDone() const {
        return std::ranges::all_of(
            deed().functions, [this](const std::string& function) { return countChanges(function) > 0; });
    }

    void expectChanges(int times) {
        for (const std::string& function : deed().functions)
            EXPECT_EQ(countChanges(function), times) << function;
    }

    static void expectSpendingCounted(const Balance& before) {
        if (std::ranges::count(kPurchases, deed().name) == 0) return;
        const Balance after = Balance::now();
        EXPECT_EQ(after.spentGold - before.spentGold, std::max(before.gold - after.gold, 0));
        EXPECT_EQ(after.spentCopper - before.spentCopper, std::max(before.copper - after.copper, 0));
    }

    // What the game shows is what the next login brings.
    void expectAgreement() {
        const auto shown = readOwnRecord();
        logInAgain();
        waitForTown();
        const auto onServer = readOwnRecord();
        std::string differences;
        for (const auto& [name, value] : shown) {
            const auto same = onServer.find(name);
            if (same == onServer.end())
                differences += "\n  " + name + ": " + value + ", and not on the server";
            else if (same->second != value)
                differences += "\n  " + name + ": " + value + ", on the server " + same->second;
        }
        // A mail may have come meanwhile.
        for (const auto& [name, value] : onServer)
            if (!shown.contains(name) && !name.starts_with("mails."))
                differences += "\n  " + name + ": only on the server, " + value;
        EXPECT_EQ(differences, "");
    }
};

TEST_P(DeedAndFault, LeavesGameAndServerOfOneMind) {
    const Fault fault = GetParam().fault;
    server().setSilence(4);
    if (fault == Fault::overnight) {
        const int times = doAgainNextDay();
        expectAgreement();
        return expectChanges(times);
    }
    if (fault == Fault::killed) {
        doAndBeKilled();
    } else {
        approach(deed());
        const Balance before = Balance::now();
        doUnder(fault);
        goHome();
        expectSpendingCounted(before);
    }
    if (fault == Fault::none) expectNothingNewInTheRecord();
    expectAgreement();
    if (fault == Fault::none || fault == Fault::late) return expectChanges(1);
    if (isDone()) return expectChanges(1);
    expectChanges(0);
    doFromHome();
    expectChanges(1);
}

INSTANTIATE_TEST_SUITE_P(Deeds, DeedAndFault, testing::ValuesIn(chooseCells()), nameOf);

}  // namespace
}  // namespace Orvanta
