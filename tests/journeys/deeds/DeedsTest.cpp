#include "config/LocaleManager.h"
#include "journeys/deeds/HastyDoer.h"
#include "journeys/support/Agreement.h"
#include "server/pending/OpenOrders.h"
#include "support/readSetting.h"
#include "testing/server/GameServer.h"

namespace Orvanta {
namespace {

enum class Fault { none, refused, unreachable, replyLost, late, killed, killedUnheard, overnight };

struct Column {
    const char* name;
    Fault fault;
    Haste haste = Haste::none;
};

constexpr std::array kColumns{Column{"none", Fault::none},
                              Column{"refused", Fault::refused},
                              Column{"unreachable", Fault::unreachable},
                              Column{"replyLost", Fault::replyLost},
                              Column{"late", Fault::late},
                              Column{"killed", Fault::killed},
                              Column{"killedUnheard", Fault::killedUnheard},
                              Column{"overnight", Fault::overnight},
                              Column{"tappedTwiceInFrame", Fault::late, Haste::sameFrame},
                              Column{"tappedTwice", Fault::late, Haste::nextFrame},
                              Column{"tappedSoonAgain", Fault::late, Haste::soon},
                              Column{"tappedAfterReply", Fault::none, Haste::soon},
                              Column{"leftHastily", Fault::late, Haste::leave},
                              Column{"tappedBeside", Fault::late, Haste::others}};

struct Cell {
    const Deed* deed;
    Column column;

    friend void PrintTo(const Cell& cell, std::ostream* out) { *out << cell.deed->name; }
};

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

// One or two of each kind; ALL=1 tries each deed in each column.
bool isChosen(const Deed& deed, const Column& column) {
    constexpr std::array<std::string_view, 2> kHasty{"BuysAtTownShop", "ClaimsMail"};
    constexpr std::array<std::string_view, 7> kUsual{"SellsMaterial",  "BuysAtTownShop", "RaisesArtifact",
                                                     "ClaimsMail",     "WinsStage",      "AsksToJoin",
                                                     "ShakesMoneyTree"};
    if (readSetting("ALL", 0)) return true;
    return column.haste == Haste::none ? std::ranges::count(kUsual, deed.name) > 0
                                       : std::ranges::count(kHasty, deed.name) > 0;
}

std::vector<Cell> chooseCells() {
    std::vector<Cell> cells;
    for (const Deed& deed : Deeds::all())
        for (const Column& column : kColumns)
            if (isChosen(deed, column) &&
                (column.fault != Fault::overnight || deed.again != Deed::Again::notTomorrow) &&
                (column.fault != Fault::killedUnheard || deed.endsBattle()))
                cells.push_back({&deed, column});
    return cells;
}

std::string nameOf(const testing::TestParamInfo<Cell>& cell) {
    return cell.param.deed->name + "_" + cell.param.column.name;
}

// Whatever happens on the way, the player has paid and got once, or neither, and nobody waits for ever.
class DeedAndFault : public HastyDoer, public testing::WithParamInterface<Cell> {
protected:
    static const Deed& deed() { return *GetParam().deed; }

    void breakServer(const std::string& fault) {
        for (const std::string& function : deed().functions) failOnServer(function, fault);
    }

    void doUnder(Fault fault) {
        if (fault == Fault::refused) breakServer("1001");
        if (fault == Fault::late) breakServer("slow:1");
        if (fault == Fault::unreachable) setReachable(false);
        follow(deed().deed);
        if (fault == Fault::late) goOnHastily();
        if (fault == Fault::unreachable) wait(10);
        setReachable(true);
        if (fault == Fault::refused) wait(3);
        breakServer("");
    }

    // Whoever wanted values from the answer tidies up unseen: the player reads that it is done, or nothing.
    void doWithoutAnswer() {
        const int records = countCalls("getAllRecord");
        breakServer("silent:1");
        followHastily(deed().deed, Haste::none);
        breakServer("");
        // What may be sent twice fails like any.
        if (countCalls("getAllRecord") == records || deed().name == "ReportsDamageToFort") return;
        std::set<std::string> told = getRefusals();
        std::erase_if(told, [](const std::string& text) { return text.find(" answers ") != text.npos; });
        told.erase(localized("NetworkError_9997"));
        EXPECT_THAT(told, testing::IsEmpty());
    }

    void goOnHastily() {
        pressKey(KeyCode::escape);
        tapAt({20, 320});
    }

    // The second tap does nothing, tells nothing, and leaves no lock behind. Answers how often the deed was
    // done.
    int doHastily(Haste haste) {
        server().setPlain(true);
        approach(deed());
        if (GetParam().column.fault == Fault::late) breakServer("slow:1");
        const RefPtr<ModuleUI> window(topWindow());
        followHastily(deed().deed, haste);
        breakServer("");
        EXPECT_THAT(getRefusals(), testing::IsEmpty());
        const int times = haste == Haste::leave && deed().canBeLeft ? 0 : 1;
        expectChanges(times);
        if (window && window == topWindow()) expectWayOut();
        goHome();
        if (deed().again != Deed::Again::anyTime) return times;
        // The arena and some gifts want a rest.
        skipTime(3600);
        wait(3);
        doFromHome();
        return times + 1;
    }

    void expectWayOut() {
        const ModuleUI* window = topWindow();
        const std::vector<Spot> spots = findSpots();
        const auto way = std::ranges::find_if(spots, leadsOut);
        if (way == spots.end()) return;
        tapAt(way->point);
        EXPECT_NE(topWindow(), window) << way->name << " is deaf";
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

    void fightUnheardAndBeKilled() {
        inEarlierRun([this] {
            approach(deed());
            setReachable(false);
            follow(deed().deed);
            die();
        });
        returnFor(deed());
        waitUntil([this] { return isDone(); });
    }

    bool isDone() const {
        return std::ranges::all_of(
            deed().functions, [this](const std::string& function) { return countChanges(function) > 0; });
    }

    void expectChanges(int times) {
        for (const std::string& function : deed().functions)
            EXPECT_EQ(countChanges(function), times) << function;
    }

    // For achievements.
    static void expectSpendingCounted(const Balance& before) {
        // These bring gold, too.
        if (deed().name == "ClaimsVipGift" || deed().name == "EndsTowerSweepForGold") return;
        const Balance after = Balance::now();
        EXPECT_EQ(after.spentGold - before.spentGold, std::max(before.gold - after.gold, 0));
        EXPECT_EQ(after.spentCopper - before.spentCopper, std::max(before.copper - after.copper, 0));
    }
};

TEST_P(DeedAndFault, LeavesGameAndServerOfOneMind) {
    const Fault fault = GetParam().column.fault;
    server().setSilence(4);
    const Haste haste = GetParam().column.haste;
    if (fault == Fault::overnight || haste != Haste::none) {
        const int times = haste != Haste::none ? doHastily(haste) : doAgainNextDay();
        expectAgreementWithServer();
        return expectChanges(times);
    }
    if (fault == Fault::killed) {
        doAndBeKilled();
    } else if (fault == Fault::killedUnheard) {
        fightUnheardAndBeKilled();
    } else {
        approach(deed());
        const Balance before = Balance::now();
        fault == Fault::replyLost ? doWithoutAnswer() : doUnder(fault);
        goHome();
        expectSpendingCounted(before);
    }
    if (fault == Fault::none) {
        waitUntil([] { return OpenOrders::getInstance()->list().empty(); });
        expectNothingNewInTheRecord();
    }
    expectAgreementWithServer();
    if (fault == Fault::none || fault == Fault::late) return expectChanges(1);
    if (isDone()) return expectChanges(1);
    expectChanges(0);
    doFromHome();
    expectChanges(1);
}

INSTANTIATE_TEST_SUITE_P(Deeds, DeedAndFault, testing::ValuesIn(chooseCells()), nameOf);

}  // namespace
}  // namespace Orvanta
