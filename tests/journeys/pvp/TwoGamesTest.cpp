/*
 * Runs one test body in both processes, where isFirst() splits the parts and meet() holds the two
 * at the same points. The first test goes through two fights, a refused and an accepted rematch, a
 * flight and a new pairing; the second breaks off once at the pairing and once in the fight.
 */
#include "journeys/pvp/TwoGames.h"

using namespace Orvanta;

namespace {

TEST_F(TwoGames, PairFightTwiceLeaveAndPairAnew) {
    pair(isFirst());
    chooseFightersAndGetReady();

    EXPECT_EQ(rival().getEntId(), isFirst() ? "MASTER_1" : "ASSA_1");
    EXPECT_EQ(hero().getPositionX(), isFirst() ? 200 : 800);
    const float fullHp = hero().getCurHp();
    expectOldWensEquipment(isFirst() ? rival() : hero());
    showEachOtherEveryMove();

    if (isFirst()) strikeUntil([] { return rival().getCurHp() < static_cast<float>(rival().getMaxHp()); });
    meet();
    expectAgreement();
    EXPECT_TRUE(isFirst() || hero().getCurHp() < fullHp);
    look("fighting");

    if (isFirst()) hero().setCurHp(1);
    meet();
    if (!isFirst()) strikeUntil([] { return rival().getCurHp() <= 0; });
    meet();
    waitFor(isFirst() ? "Won 0   Lost 1" : "Won 1   Lost 0");
    EXPECT_EQ(isShown("winNode"), !isFirst());
    wait(1);
    look("result");

    refuseAndThenAcceptAnotherFight();
    meet();
    startFight();
    // The left side is the player's own, so this is 1 for the second game, which won, and 0 for
    // the first.
    EXPECT_EQ(numberOf("pvp_node/l_win"), !isFirst());

    if (isFirst()) rival().setCurHp(5);
    waitUntil([] { return match().getState() == State::Finished; }, 70);
    waitFor("Won 1   Lost 1");
    EXPECT_EQ(isShown("winNode"), isFirst());
    EXPECT_EQ(record().getSavePvpWinCount() + record().getSavePvpLoseCount(), 2);

    if (isFirst()) tap("exitBtn");
    meet();
    waitUntilLost();
    if (!isFirst()) {
        tap("againBtn");
        EXPECT_TRUE(sees("has fled"));
        tap("OK");
    }
    waitForTown();
    EXPECT_FALSE(topWindow());
    meet();
    // Host and guest have changed places since the first pairing.
    pair(!isFirst());
}

TEST_F(TwoGames, OneClosesTheWindowAndLaterEndsInTheFight) {
    pair(isFirst());
    if (isFirst()) tap("btnClose");
    meet();
    waitUntilLost();
    if (!isFirst()) expectTownWith("connection is lost");
    wait(1);
    EXPECT_FALSE(topWindow());

    meet();
    pair(isFirst());
    startFight();
    // Returning leads to TearDown(), which ends this process and leaves the first game alone in
    // the fight.
    if (!isFirst()) return;
    waitUntilLost();
    expectTownWith("connection is lost");
}

}  // namespace
