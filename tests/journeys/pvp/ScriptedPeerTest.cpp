#include <random>

#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameWorld.h"
#include "config/ConfigDataManager.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/CommonAlerts.h"
#include "engine/armature/Bone.h"
#include "engine/io/FileUtils.h"
#include "journeys/pvp/GuardedField.h"
#include "journeys/pvp/ScriptedPeer.h"
#include "stages/session/StageGlobalInfoManager.h"

using namespace Orvanta;
using namespace Orvanta::Protocols;

namespace {

TEST_F(ScriptedPeer, TheCountdownEndsAFirstTurnAlsoUnderOtherWindows) {
    pair(true);
    match().ON_UI_PvpEntryClick();
    EXPECT_EQ(searches, 0);
    for (int second = 29; second >= 0; --second)
        waitUntil([&] { return numberOf("PvpPreFightUI/timeNode") == second; }, 1.1f);
    EXPECT_FALSE(find<Widget>("readyBtn/Button").isEnabled());

    EXPECT_EQ(textOf("r_nameNode"), "Unknown");
    tap("r_headIcon/Frame");
    EXPECT_TRUE(topWindow<PvpPreUI>());
    tap("l_headIcon");
    scrollTo("Mei", "charListView");
    tap("Mei");
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 3u);
    EXPECT_TRUE(isConnected);
    waitUntil([this] { return !isConnected; });
    expectTownWith("time to get ready");
    expectWorkingButton();
}

TEST_F(ScriptedPeer, ALossClosesItsOwnWindowsAndNoOthers) {
    pair(false);
    tap("l_headIcon");
    showCommonAlert("", "From elsewhere", nullptr, true);
    hangUp();
    wait(0.5f);
    tap("OK");
    expectTownWith("From elsewhere");

    connect(true);
    hangUp();
    expectTownWith("connection is lost");

    pair(true);
    logInAgain();
    EXPECT_FALSE(isConnected || topWindow());
    expectWorkingButton();
}

TEST_F(ScriptedPeer, AReadyJoinerKeepsTheHeroThatTheHostMayHaveStartedWith) {
    for (const bool isHost : {true, false}) {
        pair(isHost);
        tap("readyBtn");
        tap("l_headIcon");
        wait(0.5f);
        EXPECT_EQ(topWindow<PvpPreUI>() == nullptr, isHost);
        hangUp();
        expectTownWith("connection is lost");
    }
}

TEST_F(ScriptedPeer, IsDeclinedDuringALesson) {
    FileUtils::instance().writeFile("lesson.txt", "world.delayTime() waitInput");
    DramaManager::getGlobalDramaManager()->startPlayWorldDrama("lesson.txt");
    wait(0.2f);
    connect(false);
    EXPECT_FALSE(isConnected);
    EXPECT_EQ(match().getState(), State::Idle);
}

TEST_F(ScriptedPeer, WhoTriesAHeroOutComesBackToTheArenaOnceItIsOpen) {
    const auto tryOut = [this] {
        pair(true);
        tap("l_headIcon");
        scrollTo("Yuna", "charListView");
        tap("Yuna");
        tap("demo-btn");
        waitUntil([] { return GameFrame::currentControls() && GameFrame::currentPlayer(); });
        wait(2);
        tap("PauseBtn");
        tap("exitBtn");
    };
    tryOut();
    expectAndClose("PvpMainScene");
    logInWith([](Value& player) { setBack(player, 5, 5); });
    waitForTown();
    tryOut();
    waitForTown();
}

TEST_F(ScriptedPeer, AScoreAndAClockStandInThePlaceOfThePause) {
    pair(true);
    startFight();
    EXPECT_FALSE(isShown("PauseBtn") || isShown("autoFightBtn") || isShown("timeHintLabel"));
    const int left = numberOf("pvp_node/timeNode");
    wait(5);
    EXPECT_NEAR(numberOf("pvp_node/timeNode"), left - 5, 1);
    look("match");
}

TEST_F(ScriptedPeer, IsLostAtAnyMomentOfTheLoading) {
    for (const int frames : {0, 1, 3, 8, 90}) {
        pair(frames % 2 == 0);
        beginLoading();
        for (int frame = 0; frame < frames; ++frame) nextFrame();
        EXPECT_EQ(match().getState(), State::Loading);
        hangUp();
        waitUntil([] { return GameFrame::s_pCurFrame && GameFrame::s_pCurFrame->isRunning(); });
        expectTownWith("connection is lost");
        match().ON_UI_FinishGame(MultiPlayDelegate::Result::Won);
        EXPECT_EQ(match().getOtherSidePlayer(), nullptr);
        expectWorkingButton();
    }
    pair(true);
    startFight();
}

TEST_F(ScriptedPeer, GetsNowhereByMessagesOutOfPlace) {
    PlayerInfo stranger;
    stranger.characterId = "NoSuchHero";

    connect(true);
    say(TheFirstMasterMessage());
    say(make<SettingIndex>(1));
    say(make<FinishSyncInfo>(std::vector{kPeer, kPeer}));
    say(GotoPlayGame());
    EXPECT_EQ(match().getState(), State::Matching);
    say(make<SyncPlayerInfo>(kPeer));
    say(make<SyncPlayerInfo>(kPeer));
    say(make<ReadyToStart>(2, true));
    say(make<RefreshPlayerInfo>(-1, kPeer));
    const std::vector<PlayerInfo> players = heard<FinishSyncInfo>().at(0).players;
    EXPECT_EQ(std::pair(players.at(0).spawnX, players.at(1).spawnX), std::pair(200.0f, 800.0f));
    EXPECT_EQ(match().getRoster().getPlayers().size(), 2u);
    EXPECT_EQ(match().getRoster().getOwnIndex(), 0);
    say(make<RefreshPlayerInfo>(1, stranger));
    expectTownWith("connection is lost");

    connect(false);
    say(make<SyncPlayerInfo>(kPeer));
    say(make<FinishSyncInfo>(std::vector{kPeer, kPeer}));
    say(make<SettingIndex>(5));
    say(make<FinishSyncInfo>(std::vector{kPeer, kPeer}));
    say(make<SettingIndex>(1));
    say(make<FinishSyncInfo>(std::vector{kPeer, kPeer, kPeer}));
    EXPECT_EQ(match().getState(), State::Matching);
    say(make<FinishSyncInfo>(std::vector{stranger, kPeer}));
    expectTownWith("connection is lost");
}

// No frame comes before the call is over.
TEST_F(ScriptedPeer, HearsAtOnceThatAHeroStandsWhosePlayerGetsACall) {
    pair(false);
    startFight();
    touch("leftArrow");
    wait(0.3f);
    heard<Operation>();
    director().stopAnimation();
    const std::vector<Operation> told = heard<Operation>();
    ASSERT_EQ(told.size(), 1u);
    EXPECT_EQ(told[0].type, Operation::Type::stop);
    director().startAnimation();
}

TEST_F(ScriptedPeer, AsHostDecidesWhatTheJoinersFighterDoes) {
    pair(false);
    startFight();
    const CharacterEntInfo& info = *ConfigDataManager::getInstance()->getCharacterEntInfoById("MASTER_1");
    EXPECT_EQ(rival().getCurHp(), info.Hp + info.HpAdd + 507);
    EXPECT_EQ(rival().getMainRender()->getBone("body")->getDisplayPictureName(0), "Role/Skins/robe.png");

    hold("leftArrow", 0.5f);
    tap("JumpBtn");
    EXPECT_EQ(hero().getPositionX(), 800);
    const std::vector<Operation> asked = heard<Operation>();
    ASSERT_EQ(asked.size(), 3u);
    EXPECT_EQ(asked[1].type, Operation::Type::stop);
    say(asked[0]);
    wait(0.2f);
    EXPECT_LT(hero().getPositionX(), 750);
    say(by(1, 700, Operation::newStop()));

    const float y = hero().getPositionY();
    for (const auto& [told, shown] : {std::pair{720.0f, 700.0f}, {701.5f, 701.5f}, {340, 340}}) {
        say(make<SyncState>(std::vector<StateInfo>{{1, LogicDir::Left, OperateKeyType::None, told, y}, {7}}));
        EXPECT_EQ(hero().getPositionX(), shown);
    }

    const float hp = rival().getCurHp();
    Operation blow = by(1, 320, Operation::newCastSkill("Normal_Attack"));
    blow.faceDir = LogicDir::Left;
    say(blow);
    waitUntil([] { return hero().getCurComboNum() > 0; });
    EXPECT_EQ(rival().getCurHp(), hp);
    say(by(0, 200, Operation::newCastSkill("NoSuchSkill")));
    EXPECT_FALSE(rival().isInAttackState());

    say(make<FightEvent>(FightEventInfo{.playerIndex = 0, .newHp = 0}));
    waitFor("Won 1   Lost 0");
    EXPECT_TRUE(heard<Operation>().empty());
}

TEST_F(ScriptedPeer, NoDoorPartsTheTwoAndNobodyElseHasToFall) {
    guardField("stage_pvp", "<param id='WOLF_1' name='wolf' posX='900'/>");
    pair(true);
    startFight();
    const GameWorld* arena = GameFrame::currentWorld();
    touch("rightArrow");
    wait(1);
    lift();
    EXPECT_GT(hero().getPositionX(), 360);
    EXPECT_EQ(GameFrame::currentWorld(), arena);
    rival().hurtByDamange(1e6f, true);
    waitFor("Won 1   Lost 0");
}

TEST_F(ScriptedPeer, ARunningFighterGlidesToTheHostsPlace) {
    pair(false);
    startFight();
    const auto runFor = [this](float offset) {
        say(by(0, 200, Operation::newMove(1, 0, EntityMoveType::Walk)));
        say(make<SyncState>(
            std::vector<StateInfo>{{0, LogicDir::Right, OperateKeyType::Right,
                                    rival().getPositionX() + offset, rival().getPositionY()}}));
        wait(0.5f);
        return rival().getPositionX();
    };
    const float plain = runFor(0);
    EXPECT_NEAR(runFor(20) - plain, 20 * 2.0f / 3, 1);
}

TEST_F(ScriptedPeer, ANextTurnWaitsForBothAgainAndItsCountdownLeadsToTheTown) {
    pair(true);
    startFight();
    heard<SyncState>();
    wait(1);
    EXPECT_NEAR(heard<SyncState>().size(), 9, 2);

    hero().setCurHp(120);
    rival().setCurHp(119.95f);
    match().ON_UI_FinishGame(MultiPlayDelegate::Result::TimeUp);
    waitFor("Won 0   Lost 0");
    EXPECT_TRUE(isShown("winNode"));
    tap("againBtn");
    tap("againBtn");
    EXPECT_EQ(heard<InviteNextTurn>().size(), 1u);
    say(make<ResponseInviteNextTurn>(true));
    waitForPreFight();
    look("next turn");
    beginLoading();
    wait(3);
    EXPECT_EQ(match().getState(), State::Loading);
    say(FinishLoading());
    waitForFight();

    hero().hurtByDamange(1e6f, true);
    waitFor("Won 0   Lost 1");
    say(make<InviteNextTurn>(true));
    tap("Accept");
    tap("readyBtn");
    EXPECT_EQ(match().getState(), State::PreFight);
    waitUntil([this] { return !isConnected; }, 40);
    expectTownWith("time to get ready");
}

TEST_F(ScriptedPeer, ABattleEndsTheSearchAndNobodyIsMetInIt) {
    EXPECT_FALSE(isShown("searching"));
    tap("liveMatchBtn");
    waitUntil([this] { return isShown("searching"); });
    look("searching");
    StageGlobalInfoManager::renew()->enterStage("stage1");
    waitUntil([] { return GameFrame::currentPlayer(); }, 30);
    EXPECT_FALSE(match().isSearching());
    connect(false);
    say(TheFirstMasterMessage());
    EXPECT_FALSE(isConnected || topWindow());
    EXPECT_EQ(match().getState(), State::Idle);
}

TEST_F(ScriptedPeer, TheHostsClockEndsTheFightAndWithoutItsWordTheHealthDecides) {
    const auto playOn = [this](int seconds) {
        for (int second = 0; second < seconds; ++second) {
            say(make<SyncState>(std::vector<StateInfo>()));
            wait(1);
        }
    };
    pair(false);
    startFight();
    playOn(65);
    EXPECT_EQ(match().getState(), State::Fighting);
    say(make<FinishGame>(true, 0));
    waitFor("Won 0   Lost 1");

    say(make<InviteNextTurn>(true));
    tap("Accept");
    say(GotoNextTurn());
    waitForPreFight();
    startFight();
    playOn(65);
    say(make<FightEvent>(FightEventInfo{.playerIndex = 0, .newHp = 10}));
    EXPECT_EQ(match().getState(), State::Fighting);
    waitFor("Won 1   Lost 1");
    EXPECT_EQ(heard<LeaveGame>().size(), 1u);

    // Its word was on the way, and counts once.
    say(make<FinishGame>(true, 0));
    say(make<FinishGame>(true, 1));
    waitFor("Won 0   Lost 2");
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
    EXPECT_EQ(record().getSavePvpWinCount() + record().getSavePvpLoseCount(), 2);
}

TEST_F(ScriptedPeer, AsHostNamesTheWinnerOfTwoWhoFallTogether) {
    pair(false);
    startFight();
    for (const int index : {0, 1}) say(make<FightEvent>(FightEventInfo{.playerIndex = index, .newHp = 0}));
    // The first to lie here.
    waitUntil([] { return rival().getIsDie(); });
    wait(1);
    EXPECT_EQ(match().getState(), State::Fighting);
    say(make<FinishGame>(true, 0));
    waitFor("Won 0   Lost 1");
    EXPECT_TRUE(heard<LeaveGame>().empty());
}

TEST_F(ScriptedPeer, NobodyWaitsForAFriendWhoSleeps) {
    for (const bool gameHosts : {true, false}) {
        connect(gameHosts);
        wait(25);
        EXPECT_EQ(match().getState(), State::Matching);
        wait(6);
        expectTownWith("connection is lost");

        pair(gameHosts);
        beginLoading();
        wait(25);
        EXPECT_EQ(match().getState(), State::Loading);
        wait(10);
        expectTownWith("connection is lost");
        expectWorkingButton();
    }
}

// It has slept through these messages, and hears them in one turn with the loss.
TEST_F(ScriptedPeer, APhoneThatWakesToABrokenMatchFindsTheTown) {
    const auto wakeTo = [this](const std::vector<JavaBytes>& messages) {
        for (const JavaBytes& message : messages) write(message);
        hangUp();
        expectTownWith("connection is lost");
        expectWorkingButton();
    };
    const JavaBytes loaded = MatchFrames::frameOf(FinishLoading()), start = MatchFrames::frameOf(StartGame()),
                    enter = MatchFrames::frameOf(GotoPlayGame()),
                    ready = MatchFrames::frameOf(make<ReadyToStart>(1, true));
    for (const bool gameHosts : {true, false}) {
        pair(gameHosts);
        tap("readyBtn");
        wakeTo({gameHosts ? ready : enter, gameHosts ? loaded : start});

        pair(gameHosts);
        beginLoading();
        waitUntil([] { return match().getOtherSidePlayer(); });
        wakeTo({gameHosts ? loaded : start});
    }
}

TEST_F(ScriptedPeer, RunsAndJumpsNoFurtherThanTheGameLets) {
    pair(true);
    startFight();
    const auto run = [this](float direction) {
        const float start = rival().getPositionX();
        say(by(1, 0, Operation::newMove(direction, 0, EntityMoveType::Run)));
        wait(0.5f);
        say(by(1, 0, Operation::newStop()));
        wait(0.2f);
        return rival().getPositionX() - start;
    };
    const float way = run(-1);
    EXPECT_LT(way, -20);
    for (const float direction : {3.0f, -1e10f, 3e38f})
        EXPECT_NEAR(run(direction), direction < 0 ? way : -way, 1) << direction;

    say(by(1, 0, Operation::newJump(1e9f)));
    wait(3);
    EXPECT_FALSE(rival().isInAir());
}

TEST_F(ScriptedPeer, CastsOnlySkillsOfTheHeroThatAreReady) {
    pair(true);
    startFight();
    const auto casts = [this](const std::string& skillId) {
        say(by(1, 0, Operation::newCastSkill(skillId)));
        const bool isCast = rival().isInAttackState();
        waitUntil([] { return rival().isInStandByState(); });
        return isCast;
    };
    for (const char* strange : {"Skill_1", "Burst_Blades", "Common_Float", "Burst_Verdict"})
        EXPECT_FALSE(casts(strange)) << strange;
    for (const char* own : {"Staff_Attack", "Staff_Attack", "Staff_Attack", "Staff_Fire", "Staff_Pot"})
        EXPECT_TRUE(casts(own)) << own;

    // The other device may have had a buff that this one doesn't know of, but no two.
    EXPECT_TRUE(casts("Staff_Fire"));
    EXPECT_FALSE(casts("Staff_Fire"));
    skipTime(10);
    EXPECT_TRUE(casts("Staff_Fire"));

    rival().setCurSp(60);
    EXPECT_TRUE(casts("Burst_Verdict"));
    EXPECT_FALSE(casts("Burst_Verdict"));
}

TEST_F(ScriptedPeer, AnInvitationCountsWhenTheFightEndsAndTwoOfThemAreAnAnswer) {
    const auto fall = [] { hero().hurtByDamange(1e6f, true); };
    pair(true);
    startFight();
    say(make<InviteNextTurn>(true));
    fall();
    tap("Accept");
    waitForPreFight();

    startFight();
    fall();
    tap("againBtn");
    say(make<InviteNextTurn>(true));
    waitForPreFight();

    // The finger was on the button already when the question came.
    startFight();
    fall();
    waitFor("againBtn");
    wait(0.5f);
    touch("againBtn");
    say(make<InviteNextTurn>(true));
    wait(0.5f);
    lift();
    say(make<ResponseInviteNextTurn>(true));
    waitForPreFight();

    startFight();
    fall();
    waitFor("Won 0   Lost 4");
    say(make<InviteNextTurn>(true));
    waitFor("Accept");
    hangUp();
    wait(0.5f);
    tap("Accept");
    waitFor(textWith("has fled"));
    tap("OK");
    waitForTown();
}

TEST_F(ScriptedPeer, AQuickerJoinerWaitsForTheHostsStage) {
    pair(true);
    tap("readyBtn");
    write(MatchFrames::frameOf(make<ReadyToStart>(1, true)));
    say(FinishLoading());
    EXPECT_TRUE(heard<StartGame>().empty());
    waitForFight();
    say(FinishLoading());
    EXPECT_EQ(heard<StartGame>().size(), 1u);
}

TEST_F(ScriptedPeer, IsLostBeforeANextTurnHasBegun) {
    const auto agreeOnNextTurn = [this] {
        pair(true);
        startFight();
        hero().hurtByDamange(1e6f, true);
        tap("againBtn");
        say(make<ResponseInviteNextTurn>(true));
        waitForPreFight();
    };
    agreeOnNextTurn();
    hangUp();
    tap("OK");
    tap("exitBtn");
    waitForTown();
    expectWorkingButton();

    // The last turn's battle is still on the screen.
    agreeOnNextTurn();
    tap("readyBtn");
    write(MatchFrames::frameOf(make<ReadyToStart>(1, true)));
    hangUp();
    expectTownWith("connection is lost");
    expectWorkingButton();
}

TEST_F(ScriptedPeer, IsFoundAfterThePlayerHasLeftTheTown) {
    tap("liveMatchBtn");
    tapInWorld("pvpDoor");
    waitUntil([this] { return isShown("Text_Rank") && director().events().areTouchesEnabled(); });
    pair(false);
    startFight();
    hangUp();
    expectTownWith("connection is lost");
}

TEST_F(ScriptedPeer, WearsTheEmptySkinWithoutTheNumberOfItsJob) {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    config.m_skinInfoMap["Empty_skin"] = config.m_skinInfoMap.at("leather_1");
    config.getEquipDataInfoById("Armor_1")->SkinId = "Empty_skin";
    pair(false);
    startFight();
    EXPECT_EQ(rival().getMainRender()->getBone("body")->getDisplayPictureName(0), "Role/Skins/coat.png");
}

TEST_F(ScriptedPeer, AHundredThousandDamagedFramesLeaveTheWayToTheTown) {
    constexpr int kRounds = 8;
    constexpr int kFramesInARound = 100000 / kRounds;
    std::vector<JavaBytes> samples{
        MatchFrames::frameOf(make<SyncPlayerInfo>(kPeer)),
        MatchFrames::frameOf(make<FinishSyncInfo>(std::vector{kPeer, kPeer})),
        MatchFrames::frameOf(make<SyncState>(std::vector<StateInfo>{{0}, {1}})),
        MatchFrames::frameOf(make<FightEvent>(FightEventInfo{.newHp = 900})),
        MatchFrames::frameOf(make<FightEvent>(FightEventInfo{.kind = FightEventInfo::Kind::position}))};
    for (const Operation& operation :
         {Operation::newMove(1, 0, EntityMoveType::Run), Operation::newDash(), Operation::newStop(),
          Operation::newJump(100), Operation::newCastSkill("Skill_1")})
        for (const int index : {0, 1}) samples.push_back(MatchFrames::frameOf(by(index, 500, operation)));
    const std::size_t fightSamples = samples.size();
    for (int id = 93; id <= 109; ++id) samples.push_back(MatchFrames::frameOf(*Protocol::create(id)));

    std::mt19937 chance(1);
    for (int round = 0; round < kRounds; ++round) {
        const bool gameHosts = round % 2 == 0;
        round < 2 ? connect(gameHosts) : pair(gameHosts);
        if (round >= 4) startFight();
        for (int count = 0; count < kFramesInARound; ++count) {
            // Two rounds spare the fight the messages that would end it at once.
            const bool isFightOnly = round >= 6;
            JavaBytes frame = samples[chance() % (isFightOnly ? fightSamples : samples.size())];
            const std::size_t first = isFightOnly ? 6 : 4;
            frame[first + chance() % (frame.size() - first)] = static_cast<unsigned char>(chance());
            write(frame);
            if (count % 100 == 0) nextFrame();
        }
        write({0xff, 0xff, 0xff, 0xff});
        wait(3);
        for (int taps = 0; taps < 5 && topWindow(); ++taps) {
            tap(!topWindow<AlertViewUI>() ? "exitBtn" : isShown("Refuse") ? "Refuse" : "OK");
            wait(2);
        }
        waitForTown();
        expectWorkingButton();
    }
}

}  // namespace
