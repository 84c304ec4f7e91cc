#pragma once

#include <functional>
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
    // The director's step.
    void update(float dt);

    // The silent back end is the default; it plays every sound for one second of frame time.
    void setBackend(std::unique_ptr<AudioBackend> backend);
    void setSilentLength(float seconds);
    struct Play {
        int id;
        std::string path;
        bool loop;
        float volume;
    };
    // The newest 1000.
    const std::vector<Play>& recentPlays() const;
    void reset();

private:
    AudioEngine();
    ~AudioEngine();
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
