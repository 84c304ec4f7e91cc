/*
 * Pins down how the autoplay driver switches on, repeats taps, lays out its tape, names its log
 * and fills the arena's lineup. Tests of the driver and its tape go through startWith, which makes
 * a new FakeFighter, and most compare the outcome with a table of cases. The singletons outlive a
 * test, so TearDown deletes them before the engine is reset.
 */
#include "testing/autoplay/FakeFighter.h"

#include "app/start/ModeFlags.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/Touch.h"
#include "engine/events/TouchListener.h"
#include "engine/io/FileUtils.h"
#include "engine/scene/Scene.h"
#include "record/GameRecord.h"
#include "server/WebServers.h"
#include "support/EngineTest.h"
#include "testing/autoplay/ModePhases.h"
#include "testing/autoplay/ResultLog.h"
#include "testing/autoplay/StageTape.h"

namespace Orvanta {
namespace {

class FakeFighterTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        isDebugMode = false;
    }

    void TearDown() override {
        // A global that outlives the fixture, so it is put back for later tests.
        isDebugMode = true;
        FakeFighter::deleteInstance();
        WebServers::deleteInstance();
        GameRecord::deleteInstance();
        EngineTest::TearDown();
    }

    // The old instance goes first and the new one is made last, so that the file, the account and
    // the guide marks are in place by then. The reference holds until the next call.
    static FakeFighter& startWith(const std::string& modes, const std::string& account = "") {
        FakeFighter::deleteInstance();
        FileUtils::instance().writeFile("faking_mode.txt", modes);
        WebServers::getInstance()->setAccountName(account);
        record().setGuideStatus("guide_completed", true);
        record().setGuideStatus("guide_out_10", true);
        return *FakeFighter::getInstance();
    }

    static GameRecord& record() { return *GameRecord::getInstance(); }

    int m_taps = 0;
};

TEST_F(FakeFighterTest, ModeThreeNeedsTheFileAndTheMarkAtItsFirstCall) {
    for (const auto& [modes, account, isOn] :
         std::vector<std::tuple<const char*, const char*, bool>>{{"a", "ann#12", true},
                                                                 {"", "ann#12", false},
                                                                 {"a", "ann12", false},
                                                                 {"a", "#", false},
                                                                 {"a", "", false}}) {
        startWith(modes, account);
        EXPECT_EQ(FakeFighter::IsModeThree(), isOn) << modes << " " << account;
        // The new name would speak for the opposite answer, yet the first one stays: bob after
        // ann#12 is still on, bob#34 after ann12 still off.
        WebServers::getInstance()->setAccountName(isOn ? "bob" : "bob#34");
        EXPECT_EQ(FakeFighter::IsModeThree(), isOn) << "later, " << account;
    }
}

TEST_F(FakeFighterTest, LaterCallsAskForAnotherGuide) {
    FakeFighter& driver = startWith("a", "ann#12");
    // The first call says yes even without this mark and the second says no, so only later calls
    // ask for it.
    record().m_guideStatusMap.erase("guide_out_10");
    EXPECT_TRUE(FakeFighter::IsModeThree());
    EXPECT_FALSE(FakeFighter::IsModeThree());
    EXPECT_EQ(driver.GetChargeType() + "," + driver.GetLevelType(), "1,2");
}

TEST_F(FakeFighterTest, ATapIsRepeatedUntilItsNumberIsStale) {
    FakeFighter& driver = startWith("a", "ann#12");
    Scene* scene = runScene();
    TouchListener* listener = TouchListener::create();
    listener->onTouchBegan = [](Touch*, Event*) { return true; };
    listener->onTouchEnded = [this](Touch* touch, Event*) {
        m_taps += touch->getLocation() == Vec2(600, 40);
    };
    Node::events().addListener(listener, scene);

    // A number that is not the current one brings no tap, even in 30 frames.
    FakeFighter::FakeTouchEventAtPos({600, 600}, driver.m_touchSeq + 1);
    run(0.5f);
    EXPECT_EQ(m_taps, 0);
    FakeFighter::FakeTouchEventAtPos({600, 600}, ++driver.m_touchSeq);
    step();
    EXPECT_EQ(m_taps, 0);
    // These 21 frames bring three taps. The listener counts only those that end at (600, 40), so y
    // is turned over on the way: 600 goes in, 40 comes out.
    run(0.35f);
    EXPECT_EQ(m_taps, 3);
    // Makes the running number stale, which stops the repeating at three.
    ++driver.m_touchSeq;
    run(0.5f);
    EXPECT_EQ(m_taps, 3);
}

TEST_F(FakeFighterTest, StartNumbersCutTheirGroups) {
    StageTape& tape = startWith("a,b").tape();
    tape.m_towerOn = false;
    // Both groups run to 100, and two entries are left in any case: starts of 100 and 101 give 1 +
    // 0 + 2 = 3, starts of 101 and 99 give 0 + 2 + 2 = 4. A start of 0 cuts nothing.
    for (const auto& [normal, hard, size] : std::vector<std::tuple<int, int, std::size_t>>{
             {0, 1, 202}, {100, 101, 3}, {101, 99, 4}, {101, 101, 2}}) {
        tape.m_normalStart = normal;
        tape.m_hardStart = hard;
        tape.ResetTape();
        EXPECT_EQ(tape.m_tape.size(), size) << normal << " " << hard;
        EXPECT_EQ(tape.m_tape.back().name, "b");
    }
}

TEST_F(FakeFighterTest, AResumeNameFindsItsEntry) {
    StageTape& tape = startWith("a,b").tape();
    // The hard stages follow 100 normal ones, so stage3 is entry 2 and stage3_Hard entry 102. A
    // number after the colon goes into `played`, but -1 ends as 0, and an unknown name leads to
    // the start.
    for (const auto& [name, index, played] :
         std::vector<std::tuple<const char*, std::size_t, int>>{{"", 0, 0},
                                                                {"stage3", 2, 0},
                                                                {"stage3_Hard", 102, 0},
                                                                {"tianti", 200, 0},
                                                                {"tianti:12", 200, 12},
                                                                {"tianti:-1", 200, 0},
                                                                {"b", 202, 0},
                                                                {"nothing", 0, 0}}) {
        tape.ResetTape();
        tape.windTo(name);
        EXPECT_EQ(tape.m_tapeIndex, index) << name;
        EXPECT_EQ(tape.m_tape[index].played, played) << name;
    }
}

TEST_F(FakeFighterTest, AnAccountsNameLeadsToNoOtherFolder) {
    ResultLog log;
    // Each slash becomes an underscore, so the dots are merely part of a file name; the 2 goes to
    // its end.
    log.openForAccount("/../../x#11", 2);
    EXPECT_EQ(log.m_logPath, "networkLog/fake_mode3__.._.._x#11_2.txt");
}

TEST_F(FakeFighterTest, TheArenasLineupIsFilledByPosition) {
    using Lineup = std::map<int, int>;
    for (const int id : {4, 5, 6, 7}) record().m_characterDataMap[id].m_saveInstanceId = id;
    // Ids 4, 5 and 6 fill slots 1 to 3. If 4 is already in slot 2, slot 1 stays empty and 5 takes
    // the place of 4. A lineup of three is left as it is.
    for (const auto& [before, after] :
         std::vector<std::pair<Lineup, Lineup>>{{{}, {{1, 4}, {2, 5}, {3, 6}}},
                                                {{{2, 4}}, {{2, 5}, {3, 6}}},
                                                {{{1, 7}, {2, 6}, {3, 5}}, {{1, 7}, {2, 6}, {3, 5}}}}) {
        record().m_pvpCharMap.clear();
        for (const auto& [slot, id] : before) record().m_pvpCharMap[slot].m_saveInstanceId = id;
        ModePhases::_selectPvpChars();
        Lineup lineup;
        for (const auto& [slot, member] : record().m_pvpCharMap) lineup[slot] = member.m_saveInstanceId;
        EXPECT_EQ(lineup, after);
    }
}

}  // namespace

}  // namespace Orvanta
