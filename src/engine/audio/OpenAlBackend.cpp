#include "engine/audio/OpenAlBackend.h"

#include <chrono>

#include "engine/audio/SoundStream.h"

namespace engine {
namespace {

// The device's own default would refuse the 257th sound.
constexpr ALCint kVoices = 1024;
constexpr std::chrono::milliseconds kFeedInterval{50};

}  // namespace

std::unique_ptr<OpenAlBackend> OpenAlBackend::open() {
    ALCdevice* device = alcOpenDevice(nullptr);
    if (!device) return nullptr;
    const ALCint attributes[] = {ALC_MONO_SOURCES, kVoices, 0};
    ALCcontext* context = alcCreateContext(device, attributes);
    if (!context || !alcMakeContextCurrent(context)) {
        if (context) alcDestroyContext(context);
        alcCloseDevice(device);
        return nullptr;
    }
    return std::unique_ptr<OpenAlBackend>(new OpenAlBackend(device, context));
}

OpenAlBackend::OpenAlBackend(ALCdevice* device, ALCcontext* context)
    : m_device(device), m_context(context), m_feeder([this] { feedStreams(); }) {}

OpenAlBackend::~OpenAlBackend() {
    {
        const std::lock_guard guard(m_lock);
        m_closing = true;
    }
    m_wake.notify_one();
    m_feeder.join();
    m_streams.clear();
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(m_context);
    alcCloseDevice(m_device);
}

bool OpenAlBackend::play(int id, const std::string& path, bool loop, float volume) {
    std::unique_ptr<SoundStream> stream = SoundStream::open(path, loop);
    if (!stream) return false;
    stream->setVolume(volume);
    {
        const std::lock_guard guard(m_lock);
        m_streams[id] = std::move(stream);
        m_hurry = true;
    }
    m_wake.notify_one();
    return true;
}

template <class Change>
void OpenAlBackend::change(int id, Change change) {
    const std::lock_guard guard(m_lock);
    if (const auto stream = m_streams.find(id); stream != m_streams.end()) change(*stream->second);
}

void OpenAlBackend::stop(int id) {
    const std::lock_guard guard(m_lock);
    m_streams.erase(id);
}

void OpenAlBackend::pause(int id) {
    change(id, [](SoundStream& stream) { stream.pause(); });
}

void OpenAlBackend::resume(int id) {
    change(id, [this](SoundStream& stream) {
        stream.resume();
        m_hurry = true;
    });
    m_wake.notify_one();
}

void OpenAlBackend::setVolume(int id, float volume) {
    change(id, [volume](SoundStream& stream) { stream.setVolume(volume); });
}

std::vector<int> OpenAlBackend::takeEnded(float) {
    const std::lock_guard guard(m_lock);
    return std::exchange(m_ended, {});
}

void OpenAlBackend::feedStreams() {
    std::unique_lock guard(m_lock);
    while (!m_closing) {
        m_hurry = false;
        for (auto next = m_streams.begin(); next != m_streams.end();) {
            const int id = next->first;
            if (!next->second->feed()) {
                m_ended.push_back(id);
                m_streams.erase(next);
            }
            // Lets the main thread in: decoding takes a while.
            guard.unlock();
            std::this_thread::yield();
            guard.lock();
            next = m_streams.upper_bound(id);
        }
        m_wake.wait_for(guard, kFeedInterval, [this] { return m_hurry || m_closing; });
    }
}

}  // namespace engine
