#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class AudioBackend;

// Plays sounds by id. Every call ignores -1 and ids that are over.
class AudioEngine {
public:
    enum class State { error = -1, initialising = 0, playing = 1, paused = 2 };
    using FinishHandler = std::function<void(int id, const std::string& path)>;
    static constexpr int kInvalidId = -1;

    static AudioEngine& instance();

    // An id from 1 up, never used again; -1 when the file is missing or cannot start.
    int play(const std::string& path, bool loop, float volume);
    State getState(int id) const;
    void stop(int id);
    void pause(int id);
    void resume(int id);
    void setVolume(int id, float volume);
    void stopAll();
    void pauseAll();
    // Also those paused singly.
    void resumeAll();
    // Once per id, on the main thread, after the end or a stop, never inside a call; null removes it.
    void setFinishCallback(int id, FinishHandler handler);

    // While the animation is stopped every sound stands still with its state unchanged.
    void suspend();
    void wake();
    // The director's step, with the frame's real time.
    void update(float dt);

    // The sound device, or silence when there is none.
    void openDevice();
    // Silence is the default; it lets every sound last one second of frame time. What plays is stopped.
    void playSilently(float soundLength = 1);
    struct Play {
        int id;
        std::string path;
        bool loop;
        float volume;
    };
    // The newest 1000.
    const std::vector<Play>& recentPlays() const { return m_recentPlays; }
    // Drops all sounds, callbacks and the device.
    void reset();

private:
    struct Sound {
        std::string path;
        State state = State::playing;
        FinishHandler finished;
    };

    AudioEngine();
    ~AudioEngine();
    Sound* findLive(int id);
    void setState(int id, Sound& sound, State state);
    void finishOver();

    std::unique_ptr<AudioBackend> m_backend;
    std::map<int, Sound> m_sounds;  // those in state error wait for their callback
    std::vector<Play> m_recentPlays;
    int m_lastId = 0;
    bool m_suspended = false;
};

}  // namespace engine
