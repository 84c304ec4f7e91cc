/*
 * Keeps only the time of sounds: play() gives each the length set at construction, and takeEnded()
 * reports it when that is used up.
 */
#pragma once

#include <map>

#include "engine/audio/AudioBackend.h"

namespace engine {

// Plays nothing, but lets every sound last a while of frame time.
class SilentBackend : public AudioBackend {
public:
    explicit SilentBackend(float length) : m_length(length) {}

    bool play(int id, const std::string& path, bool loop, float volume) override;
    void stop(int id) override { m_sounds.erase(id); }
    // Relies on the id being present, as operator[] would add an entry otherwise; AudioEngine
    // passes only live ids.
    void pause(int id) override { m_sounds[id].paused = true; }
    void resume(int id) override { m_sounds[id].paused = false; }
    void setVolume(int, float) override {}
    std::vector<int> takeEnded(float dt) override;

private:
    struct Sound {
        float left = 0;
        bool loop = false;
        bool paused = false;
    };

    float m_length;
    std::map<int, Sound> m_sounds;
};

}  // namespace engine
