#pragma once

#include <AL/alc.h>

#include <memory>

namespace engine {

// A sound card, open for all that plays until it goes away.
class SoundDevice {
public:
    // Null without one.
    static std::unique_ptr<SoundDevice> open();
    ~SoundDevice();

    // False once it has been unplugged, or its server has ended: nothing is heard of it any more.
    bool isConnected() const;

private:
    explicit SoundDevice(ALCdevice* device) : m_device(device) {}

    ALCdevice* m_device;
    ALCcontext* m_context = nullptr;
};

}  // namespace engine
