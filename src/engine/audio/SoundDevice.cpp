/*
 * Opens the default sound card with one context and makes it current, which the OpenAL calls of
 * the streams depend on.
 */
#include "engine/audio/SoundDevice.h"

#include <AL/alext.h>

namespace engine {
namespace {

// The device's own default would refuse the 257th sound.
constexpr ALCint kVoices = 1024;

}  // namespace

std::unique_ptr<SoundDevice> SoundDevice::open() {
    ALCdevice* opened = alcOpenDevice(nullptr);
    if (!opened) return nullptr;
    std::unique_ptr<SoundDevice> device(new SoundDevice(opened));
    const ALCint attributes[] = {ALC_MONO_SOURCES, kVoices, 0};
    device->m_context = alcCreateContext(opened, attributes);
    // On failure the destructor of the local pointer closes what has been opened so far.
    return device->m_context && alcMakeContextCurrent(device->m_context) ? std::move(device) : nullptr;
}

SoundDevice::~SoundDevice() {
    if (m_context) {
        // A context must not be current when it is destroyed.
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(m_context);
    }
    alcCloseDevice(m_device);
}

bool SoundDevice::isConnected() const {
    // Starts as true, so a driver that leaves the value untouched counts as connected.
    ALCint isConnected = ALC_TRUE;
    alcGetIntegerv(m_device, ALC_CONNECTED, 1, &isConnected);
    return isConnected != ALC_FALSE;
}

}  // namespace engine
