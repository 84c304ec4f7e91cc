#pragma once

#include <AL/al.h>

#include <array>
#include <memory>
#include <string>
#include <vector>

struct sf_private_tag;

namespace engine {

// One file, decoded piece by piece into a queue of the sound device.
class SoundStream {
public:
    // Null when the file is no readable sound.
    static std::unique_ptr<SoundStream> open(const std::string& path, bool loop);
    ~SoundStream();

    // False when the device has no voice left.
    bool enterDevice();
    // The next device goes on where the file stands, at most a second further.
    void leaveDevice();

    void pause();
    void resume();
    void setVolume(float volume);
    // Keeps the queue full; false when the last piece has been heard, or would have been without a device.
    bool feed();

private:
    SoundStream() = default;
    bool fill(ALuint buffer);

    sf_private_tag* m_file = nullptr;
    int m_rate = 0;
    int m_channels = 0;
    bool m_loop = false;
    bool m_paused = false;
    bool m_read = false;  // to its end
    float m_volume = 1;
    ALuint m_source = 0;  // none without a device
    std::array<ALuint, 4> m_buffers{};
    std::vector<ALuint> m_free;
    std::vector<short> m_samples;
};

}  // namespace engine
