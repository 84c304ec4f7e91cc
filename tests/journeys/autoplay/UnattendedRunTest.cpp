/*
 * Lets the driver run from login to rest, with the whole tape or the whole game, and compares what
 * it logged with what the server was asked. AutoplayRun tells when a run is playing, done or
 * stuck. Further tests refuse the driver's requests, start it by hand, repeat it in a second
 * session or block it with a window. Logging in again shows whether the client's progress is also
 * the server's.
 */
#include <gmock/gmock.h>

#include "features/activities/missions/MissionManager.h"
#include "journeys/autoplay/DriverJourney.h"
#include "record/StageRecordManager.h"

namespace Orvanta {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::StartsWith;

class UnattendedRun : public DriverJourney {
protected:
    // Read from the client's record. Stages that are not passed are left out, so a map grows with
    // each stage won.
    static std::map<std::string, int> readProgress() {
        std::map<std::string, int> progress{{"level", record().m_teamLevel},
                                            {"experience", record().m_teamExp},
                                            {"gold", gold()},
                                            {"copper", copper()},
                                            {"vip", record().getVipExp()}};
        for (const auto& [id, stage] : StageRecordManager::getInstance()->m_stageRecordInfos)
            if (id.starts_with("stage") && stage.passLevel > 0) progress[id] = stage.passLevel;
        return progress;
    }

    // The automatic login is switched off first, so that the driver does not play on and change
    // the numbers before they are compared.
    void expectSameAfterNewLogin() {
        const auto before = readProgress();
        set_auto_test_login(false);
        logInAgain();
        EXPECT_EQ(readProgress(), before);
    }

    // In the package's place, whose floors take as long as all else.
    static void buildShortTower() {
        // Has to be called before the launch. The file lists three floors, 0 to 2, which is why
        // the tape test expects the entries tianti:0 to tianti:2.
        FileUtils::instance().createDirectory("data/pvpActivity");
        FileUtils::instance().writeFile("data/pvpActivity/TowerFight.json",
                                        R"([{"floor": 0}, {"floor": 1}, {"floor": 2}])");
    }

    static int countBattles(const std::string& beginning) {
        return static_cast<int>(std::ranges::count_if(
            listBattles(), [&](const std::string& battle) { return battle.starts_with(beginning); }));
    }
};

TEST_F(UnattendedRun, PlaysTheWholeTape) {
    buildShortTower();
    launchUnattended(Plan::tape);
    watchToTheEnd();

    // Two trials, 20 stages and 3 floors make 25 entries. The order is not compared, because the
    // log is a map.
    std::vector<std::string> expected{"expTrial", "coinTrial"};
    for (int number = 1; number <= 20; ++number) expected.push_back("stage" + std::to_string(number));
    for (int floor = 0; floor < 3; ++floor) expected.push_back("tianti:" + std::to_string(floor));
    std::vector<std::string> played;
    for (auto [name, entry] : readLog()) {
        played.push_back(name);
        EXPECT_GT(entry["hp"].asFloat(), 0) << name;
    }
    EXPECT_THAT(played, testing::UnorderedElementsAreArray(expected));
    EXPECT_EQ(FakeFighter::GetLastSaveFakingStage(), "");
    // Counts can't be negative, so a sum of 0 means that none of the three was called.
    EXPECT_EQ(countCalls("stage/enter") + countCalls("stage/success") + countCalls("towerFightSuccess"), 0);
}

// Two cycles are played. The number of battles may vary with luck, so most kinds are compared with
// the server's calls instead of a fixed number.
TEST_F(UnattendedRun, PlaysTheWholeGameTwiceAndRests) {
    launchUnattended(Plan::game);
    watchToTheEnd();

    const std::vector<std::string> battles = listBattles();
    SCOPED_TRACE(testing::PrintToString(battles));
    for (const char* battle : {"stage19 won", "stage20 won", "teamRaid", "stage_tianti won",
                               "stage_tianti lost tianti_player_die", "stage_Duel", "stage_Arena"})
        EXPECT_THAT(battles, Contains(StartsWith(battle)));
    // One record for each battle that the server has heard of.
    EXPECT_EQ(countBattles("stage_Arena"), countCalls("commitPvpResult"));
    EXPECT_EQ(countBattles("stage_Duel"), countCalls("successDuel") + countCalls("failDuel"));
    EXPECT_EQ(countBattles("stage_tianti"), countCalls("towerFightSuccess") + countCalls("towerFightFailed"));
    // Each of the two stages is won once; the second cycle does not play them again.
    EXPECT_EQ(countBattles("stage19 won") + countBattles("stage20 won"), 2);
    for (const char* function :
         {"payment/tovixpay", "buyEnergy", "buyCopper", "gachaSpecial", "startForge", "strengtheningEquip",
          "getAllMailReward", "getSignDayReward", "getAchReward", "getAchRewardForDM", "oneKeyDoneExpRaid",
          "oneKeyDoneCoinRaid", "uploadPvpCharMap"})
        EXPECT_GT(countCalls(function), 0) << function;

    Value last = readBattles().back();
    EXPECT_GT(last["power"].asInt(), 0);
    EXPECT_EQ(last["dhamma"].asMap().size(), 6u);
    EXPECT_GT(last["equips"]["Dagger_1"]["level"].asInt(), 1);
    EXPECT_EQ(last["skills"]["Skill_1"].asInt(), 1);

    // A driver that is done must stay idle: after the wait the list of battles is still the one
    // read at the end.
    wait(10);
    look("rest");
    EXPECT_EQ(cycle().m_phase, Phase::idle);
    EXPECT_EQ(listBattles(), battles);
    expectSameAfterNewLogin();
}

// The login comes before the refusals, so the driver starts from a complete record. The finished
// achievement gives it something to upload and claim.
TEST_F(UnattendedRun, ReachesItsEndWhenTheServerRefusesWhatItAsks) {
    enterAsIdleTester();
    // Both are taken before the driver starts, as the login may already have asked for the sale
    // info.
    const int gold = record().m_saveGold, refreshes = countCalls("payment/getSaleInfo");
    ASSERT_TRUE(MissionManager::getInstance()->finishAchievement(4003, "stage10"));
    const std::vector<std::string> refused{
        "payment/getSaleInfo", "buyEnergy",          "buyCopper",           "gachaSpecial",
        "strengtheningEquip",  "getMailData",        "getAllMailReward",    "getSignDayReward",
        "uploadAch",           "getAchReward",       "getAchRewardForDM",   "stage/enter",
        "oneKeyDoneExpRaid",   "oneKeyDoneCoinRaid", "getRaidTeammateData", "towerReset",
        "enterTowerFight",     "uploadPvpCharMap",   "getOppList"};
    for (const std::string& function : refused) failOnServer(function, "1001");
    cycle().m_phase = Phase::start;
    watchUntil([] { return cycle().m_cycleCount == 1; });
    // The empty code lifts the refusal. In the first cycle the arena fails at the list of
    // opponents; in the second it gets past that and fails at getOppCharMap, so both ways out are
    // covered.
    failOnServer("getOppList", "");
    failOnServer("getOppCharMap", "1001");
    watchToTheEnd();

    for (const std::string& function : refused) EXPECT_GT(countCalls(function), 0) << function;
    EXPECT_EQ(countCalls("payment/getSaleInfo"), refreshes + 3);
    EXPECT_EQ(countCalls("getOppCharMap"), 1);
    // Each also holds for an empty list. What it rules out is a battle of another kind.
    EXPECT_THAT(listBattles(), testing::Each(StartsWith("stage_Duel")));
    EXPECT_EQ(record().m_saveGold, gold) << "nothing that was refused is paid or credited";
    expectSameAfterNewLogin();
}

// Nothing on the title screen may ask for mode three, which would switch it off for good.
TEST_F(UnattendedRun, BeginsAfterALoginByHand) {
    writeModeFile("coinTrial");
    enterAs(kTester);
    waitUntil([&] { return countCalls("gachaSpecial") == 1; }, 60);
    EXPECT_EQ(countCalls("payment/tovixpay"), 1);
}

// The size is read after entering, so in the second session it already includes the first one's
// battle. Two arena entries at the end show that the file was continued and not started anew.
TEST_F(UnattendedRun, ASecondSessionAppendsToTheLog) {
    const auto fightOnce = [this] {
        enterAsIdleTester();
        // The arena wants a rest after the first one.
        skipTime(60);
        const std::size_t before = readBattles().size();
        cycle().modes._doPvpStagePhase();
        watchUntil([&] { return readBattles().size() > before; });
    };
    inEarlierRun(fightOnce);
    fightOnce();
    EXPECT_EQ(driver().resultLog().m_logPath, "networkLog/fake_mode3_@tovixtester#11_1.txt");
    EXPECT_EQ(countBattles("stage_Arena"), 2);
}

// Being stuck is judged by elapsed time: after two seconds behind the mail window the run still
// counts as playing, and one second past kPatience it does not.
TEST_F(UnattendedRun, IsStuckBehindAWindowAndSaysWhere) {
    enterAsIdleTester();
    tap("mailBtn");
    cycle().m_phase = Phase::gacha;
    wait(2);
    EXPECT_EQ(m_run->watch(), AutoplayRun::State::playing);
    skipTime(AutoplayRun::kPatience + 1);
    EXPECT_EQ(m_run->watch(), AutoplayRun::State::stuck);
    for (const char* words : {"phase 4 of cycle 1", "MainTownScene", "MailUILayer"})
        EXPECT_THAT(m_run->describe(), HasSubstr(words));

    // Being stuck is not final. Once the window is gone the driver goes on with the same phase,
    // without a new start.
    ModuleUI::popWindow();
    waitUntil([&] { return countCalls("gachaSpecial") == 1; });
}

}  // namespace

}  // namespace Orvanta
