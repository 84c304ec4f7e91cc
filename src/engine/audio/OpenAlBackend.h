#pragma once

#include <condition_variable>
#include <map>
#include <memory>
#include <mutex>
#include <thread>

#include "engine/audio/AudioBackend.h"

namespace engine {

class SoundDevice;
class SoundStream;

// Plays on the sound device, and goes on with the next one when it is gone. A thread of its own decodes, so
// that neither a starting sound nor a long load is heard or seen.
class OpenAlBackend : public AudioBackend {
public:
    // Null without a device.
    static std::unique_ptr<OpenAlBackend> open();
    ~OpenAlBackend() override;

    bool play(int id, const std::string& path, bool loop, float volume) override;
    void stop(int id) override;
    void pause(int id) override;
    void resume(int id) override;
    void setVolume(int id, float volume) override;
    std::vector<int> takeEnded(float dt) override;

private:
    using Guard = std::unique_lock<std::mutex>;

    explicit OpenAlBackend(std::unique_ptr<SoundDevice> device);
    void run();
    void feedStreams(Guard& guard);
    void leaveLostDevice();
    void findDevice(Guard& guard);
    template <class Change>
    void change(int id, Change change);

    std::mutex m_lock;
    std::unique_ptr<SoundDevice> m_device;  // null while there is none
    std::condition_variable m_wake;
    std::map<int, std::unique_ptr<SoundStream>> m_streams;
    std::vector<int> m_ended;
    bool m_hurry = false;  // a sound has started or goes on
    bool m_closing = false;
    std::thread m_feeder;
};

}  // namespace engine
