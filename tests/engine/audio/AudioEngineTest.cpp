/*
 * Checks the life of a sound in the audio engine: playing, paused, ended, and the callback that
 * follows its end. Time passes for the sounds only through update, so the tests decide to the
 * tenth of a second when one ends. An id that has ended or was stopped reports the state error,
 * just like one that was never given out.
 */
#include "engine/audio/AudioEngine.h"

#include <gtest/gtest.h>

#include "support/EngineTest.h"

using namespace engine;
using State = AudioEngine::State;

namespace {

class AudioEngineTest : public EngineTest {
protected:
    int play(bool loop = false) { return audio.play("wav_sound/uiEffect/click.ogg", loop, 1); }

    AudioEngine& audio = AudioEngine::instance();
};

TEST_F(AudioEngineTest, PlaysAtOnceAndEndsAfterItsTime) {
    EXPECT_EQ(audio.play("wav_sound/none.ogg", false, 1), AudioEngine::kInvalidId);
    const int sound = play(), music = play(true);
    EXPECT_GT(sound, 0);
    EXPECT_NE(sound, music);
    EXPECT_EQ(audio.getState(sound), State::playing);
    audio.update(0.9f);
    EXPECT_EQ(audio.getState(sound), State::playing);
    // Together 1.1 seconds have passed, more than the click lasts; the looped one goes on.
    audio.update(0.2f);
    EXPECT_EQ(audio.getState(sound), State::error);
    EXPECT_EQ(audio.getState(music), State::playing);
}

TEST_F(AudioEngineTest, FinishCallbackRunsOnceLaterAlsoAfterAStopAndMayReplay) {
    const int sound = play();
    int calls = 0, next = 0;
    audio.setFinishCallback(sound, [&](int, const std::string&) { ADD_FAILURE() << "was replaced"; });
    audio.stop(sound);
    // A sound just stopped still accepts a callback, because its end is reported by the next
    // update and not by stop.
    audio.setFinishCallback(sound, [&](int id, const std::string& path) {
        ++calls;
        EXPECT_EQ(id, sound);
        EXPECT_EQ(audio.getState(sound), State::error);
        next = audio.play(path, false, 1);
    });
    EXPECT_EQ(calls, 0);
    audio.update(0.01f);
    // The second update shows that the callback isn't repeated; the replayed click has hardly
    // begun by then.
    audio.update(0.01f);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(audio.getState(next), State::playing);
}

TEST_F(AudioEngineTest, ACallbackRemovedAfterTheEndDoesNotRun) {
    const int first = play(), second = play();
    // Both sounds end in the same update, so the removal must still count when the second end is
    // already known.
    audio.setFinishCallback(first,
                            [&](int, const std::string&) { audio.setFinishCallback(second, nullptr); });
    audio.setFinishCallback(second, [](int, const std::string&) { ADD_FAILURE() << "was removed"; });
    audio.update(2);
}

TEST_F(AudioEngineTest, PausesSinglyTogetherAndWithTheAnimation) {
    const int sound = play(), held = play();
    audio.pause(held);
    director().stopAnimation();
    EXPECT_EQ(audio.getState(sound), State::playing);
    // Five seconds would end the click, but a stopped animation holds its time without changing
    // its state.
    audio.update(5);
    EXPECT_EQ(audio.getState(sound), State::playing);
    director().startAnimation();
    // Starting the animation again doesn't wake a sound that was paused singly.
    EXPECT_EQ(audio.getState(held), State::paused);

    audio.pauseAll();
    // pauseAll touches only the sounds there are, so one started afterwards plays. resumeAll wakes
    // singly paused ones too.
    const int later = play();
    EXPECT_EQ(audio.getState(sound), State::paused);
    EXPECT_EQ(audio.getState(later), State::playing);
    audio.resumeAll();
    for (const int id : {sound, held, later}) EXPECT_EQ(audio.getState(id), State::playing);
}

TEST_F(AudioEngineTest, IgnoresUnknownAndStaleIds) {
    const int sound = play();
    audio.stop(sound);
    for (const int id : {-1, 0, sound, sound + 100}) {
        audio.stop(id);
        audio.pause(id);
        audio.resume(id);
        audio.setVolume(id, 0.5f);
        EXPECT_EQ(audio.getState(id), State::error);
    }
}

}  // namespace
