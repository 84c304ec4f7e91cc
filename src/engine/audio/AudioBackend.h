#pragma once

#include <string>
#include <vector>

namespace engine {

// What really plays. The audio engine above it keeps states, pauses and callbacks; ids are the engine's.
class AudioBackend {
public:
    virtual ~AudioBackend() = default;

    // The path is that of an existing file; false when it can't start.
    virtual bool play(int id, const std::string& path, bool loop, float volume) = 0;
    virtual void stop(int id) = 0;
    virtual void pause(int id) = 0;
    virtual void resume(int id) = 0;
    virtual void setVolume(int id, float volume) = 0;
    // The sounds that have ended by themselves since the last call; they are forgotten.
    virtual std::vector<int> takeEnded(float dt) = 0;
};

}  // namespace engine
