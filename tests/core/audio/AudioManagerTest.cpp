#include "core/audio/AudioManager.h"

#include "app/start/GameApplication.h"
#include "core/audio/audio_utils.h"
#include "engine/audio/AudioEngine.h"
#include "engine/director/Director.h"
#include "support/FilesTest.h"

using namespace Orvanta;
using engine::AudioEngine;

class AudioManagerTest : public FilesTest {
protected:
    void SetUp() override {
        FilesTest::SetUp();
        // A new manager starts without the track, switches and play counts of the test before.
        AudioManager::deleteInstance();
        engine().reset();
        for (const char* name : {"town", "woods", "boss"}) put(track(name), "x");
        for (const char* name : {"hit", "oneone", "ten", "Artifact", "ordinary", "garbage", "click"}) {
            put(effect(name), "x");
        }
    }
    void TearDown() override {
        engine().reset();
        FilesTest::TearDown();
    }

    static AudioEngine& engine() { return AudioEngine::instance(); }
    static AudioManager& manager() { return *AudioManager::getInstance(); }
    static std::string track(const std::string& name) { return "wav_sound/background/" + name + ".mp3"; }
    static std::string effect(const std::string& name) { return "wav_sound/uiEffect/" + name + ".ogg"; }

    // Lists the paths in the order in which they were started, so a test can see both repeated and
    // missing plays.
    static std::vector<std::string> played() {
        std::vector<std::string> paths;
        for (const AudioEngine::Play& play : engine().recentPlays()) paths.push_back(play.path);
        return paths;
    }
    // Long enough for every effect to end.
    static void wait() {
        for (int i = 0; i < 20; ++i) engine().update(0.1f);
    }
};

TEST_F(AudioManagerTest, TheTrackGoesOnUntilAnotherComes) {
    manager().playBgSound("town", false, true);
    // The track is already playing, so no second play is started.
    manager().playBgSound("town", false, true);
    EXPECT_EQ(played(), (std::vector{track("town")}));
    manager().pauseBgSound();
    // After a pause the same track is started as a new play, which is why "town" is listed twice
    // below.
    manager().playBgSound("town", false, true);
    manager().playBgSound("woods", false, true);
    EXPECT_EQ(played(), (std::vector{track("town"), track("town"), track("woods")}));
    EXPECT_TRUE(manager().getBgSoundIsPlaying());
}

TEST_F(AudioManagerTest, TheTrackWaitsForTheBossTheme) {
    manager().playBgSound("town", false, true);
    const int town = engine().recentPlays().back().id;
    manager().playBossThemeMusic("boss");
    manager().playBossThemeMusic("boss");
    const int boss = engine().recentPlays().back().id;
    // One play of "town" and one of the boss theme; the repeated call for the theme added none.
    EXPECT_EQ(played().size(), 2u);

    manager().pauseAllEffect();
    EXPECT_EQ(engine().getState(boss), AudioEngine::State::paused);
    manager().resumeAllEffect();
    EXPECT_EQ(engine().getState(boss), AudioEngine::State::playing);
    // The track was paused for the boss theme, not by pauseAllEffect, so resumeAllEffect has to
    // leave it paused.
    EXPECT_EQ(engine().getState(town), AudioEngine::State::paused);

    manager().clearSoundData();
    // The engine reports error for a play it no longer knows.
    EXPECT_EQ(engine().getState(boss), AudioEngine::State::error);
    manager().stopBossThemeMusic();
    // Stopping the theme must bring the track back even though the theme's own play is already
    // gone. The count of plays below stays at 2, so the old play was resumed and not started anew.
    EXPECT_EQ(engine().getState(town), AudioEngine::State::playing);
    EXPECT_EQ(played().size(), 2u);
}

TEST_F(AudioManagerTest, ThreeOfOneFileAtOnce) {
    const auto play = [] { return manager().playSoundEffectOnce("hit", true); };
    const int first = play();
    play();
    play();
    // Three plays of "hit" are running, so the fourth is refused with -1. The limit is per file:
    // "ten" still plays.
    EXPECT_EQ(play(), -1);
    EXPECT_NE(manager().playSoundEffectOnce("ten", true), -1);

    manager().stopSoundByID(first);
    // Stopping a play frees its place at once, and just that one.
    EXPECT_NE(play(), -1);
    EXPECT_EQ(play(), -1);

    // The callbacks of forgotten plays come late and make no room.
    manager().clearSoundData();
    for (int i = 0; i < 3; ++i) EXPECT_NE(play(), -1);
    EXPECT_EQ(play(), -1);
    // Old and new plays are over by now. If the ends of the forgotten ones were counted as well,
    // the count would drop too far and a fourth play could get in below.
    wait();
    for (int i = 0; i < 3; ++i) EXPECT_NE(play(), -1);
    EXPECT_EQ(play(), -1);
}

TEST_F(AudioManagerTest, SomeEffectsPlayThroughAPause) {
    const int voice = manager().playSoundEffectOnceWithNoPause("ten", true);
    const int hit = manager().playSoundEffectOnce("hit", true);
    int finished = 0;
    manager().setFinishCallback(voice, [&](int id, const std::string&) { finished = id; });
    manager().pauseAllEffect();
    EXPECT_EQ(engine().getState(voice), AudioEngine::State::playing);
    EXPECT_EQ(engine().getState(hit), AudioEngine::State::paused);
    wait();
    // The callback comes while the other effects are still paused, which shows that this play ran
    // to its end.
    EXPECT_EQ(finished, voice);
}

TEST_F(AudioManagerTest, SwitchedOffMusicStartsWhenItIsSwitchedOn) {
    manager().Setting_enableMusic(false);
    manager().playBgSound("town", false, true);
    // Nothing sounds while music is off, but the track is remembered and started by the switch.
    EXPECT_TRUE(played().empty());
    manager().Setting_enableMusic(true);
    EXPECT_EQ(played(), (std::vector{track("town")}));

    manager().Setting_enableEffect(false);
    // Effects have a switch of their own: the effect is refused while the track plays on.
    EXPECT_EQ(manager().playSoundEffectOnce("hit", true), -1);
    EXPECT_TRUE(manager().getBgSoundIsPlaying());
}

TEST_F(AudioManagerTest, SwitchedOffMusicStaysSilentWhenTheGameGoesOn) {
    manager().playMusic(track("woods"));
    const int woods = engine().recentPlays().back().id;
    manager().Setting_enableMusic(false);
    manager().pauseAllEffect();
    manager().resumeAllEffect();
    // Two reasons hold this play back, the switch and the pause. Lifting the pause must not
    // override the switch; turning music on then resumes the same play.
    EXPECT_EQ(engine().getState(woods), AudioEngine::State::paused);
    manager().Setting_enableMusic(true);
    EXPECT_EQ(engine().getState(woods), AudioEngine::State::playing);
}

TEST_F(AudioManagerTest, FarEffectsAreSofter) {
    const float width = engine::Director::instance().getWinSize().width;
    // Distances are in screen widths. Volume is full at half a width, half at one and zero at
    // three, and the side does not matter: -1 sounds like 1.
    for (const auto& [distance, volume] :
         std::vector<std::pair<float, float>>{{0, 1}, {0.5f, 1}, {1, 0.5f}, {3, 0}, {-1, 0.5f}}) {
        EXPECT_FLOAT_EQ(manager().getVolumeByPosX(distance * width), volume) << distance;
    }
}

TEST_F(AudioManagerTest, RanksAndRaritiesHaveTheirSounds) {
    using namespace audio_utils;
    // A null name means that no sound may start. The numbers sit near the limits: (12, 5) gives
    // "ten" while (8, 5), already within ten, gives nothing, and 101 falls to "garbage" although
    // 100 is "Artifact".
    const std::vector<std::pair<std::function<void()>, const char*>> cases = {
        {[] { playRankUpSound(-1, 1); }, "oneone"},
        {[] { playRankUpSound(12, 5); }, "ten"},
        {[] { playRankUpSound(8, 5); }, nullptr},
        {[] { playRankSound(7); }, "ten"},
        {[] { playRankSound(101); }, nullptr},
        {[] { playEquipCreateSuccessSound(100); }, "Artifact"},
        {[] { playEquipCreateSuccessSound(79); }, "ordinary"},
        {[] { playEquipCreateSuccessSound(101); }, "garbage"},
        {[] { playEquipCreateSuccessSound(39); }, "garbage"},
        {[] { playClickSound(Widget::TouchEventType::began); }, "click"},
        {[] { playClickSound(Widget::TouchEventType::ended); }, nullptr},
    };
    for (const auto& [play, sound] : cases) {
        engine().reset();
        // The manager goes as well as the engine's plays, so no case depends on the one before it.
        AudioManager::deleteInstance();
        play();
        EXPECT_EQ(played(), sound ? std::vector{effect(sound)} : std::vector<std::string>());
    }
}

TEST_F(AudioManagerTest, ACallLeavesEachSoundAsItWas) {
    GameApplication game;
    for (const bool hasEffects : {true, false}) {
        manager().stopAll();
        manager().setEfEnable(hasEffects, false);
        manager().playBgSound("town", false, true);
        // One sound is paused by hand and one is left playing. Going to the background and back
        // must restore just the second, whether effects are on or off.
        manager().pauseBgSound();
        manager().playMusic(track("woods"));
        game.onBackground();
        game.onForeground();
        EXPECT_FALSE(manager().getBgSoundIsPlaying()) << hasEffects;
        EXPECT_EQ(engine().getState(engine().recentPlays().back().id), AudioEngine::State::playing);
    }
}
