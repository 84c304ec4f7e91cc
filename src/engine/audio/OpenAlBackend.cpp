/*
 * Plays sounds through streams that a feeder thread keeps filled. The engine's calls and the
 * feeder share the streams, the ended ids and the flags under m_lock. play() and resume() set
 * m_hurry and wake the feeder, which otherwise waits 50 ms between rounds; ids whose stream runs
 * out gather in m_ended until takeEnded() fetches them. When the device is lost, the streams leave
 * it and the feeder searches for another, waiting two seconds between tries.
 */
#include "engine/audio/OpenAlBackend.h"

#include <chrono>

#include "engine/audio/SoundDevice.h"
#include "engine/audio/SoundStream.h"

namespace engine {
namespace {

constexpr std::chrono::milliseconds kFeedInterval{50};
constexpr std::chrono::seconds kSearchInterval{2};

}  // namespace

std::unique_ptr<OpenAlBackend> OpenAlBackend::open() {
    std::unique_ptr<SoundDevice> device = SoundDevice::open();
    return device ? std::unique_ptr<OpenAlBackend>(new OpenAlBackend(std::move(device))) : nullptr;
}

// m_feeder is declared last in the class, so the lock, the map and the flags exist before the
// thread uses them.
OpenAlBackend::OpenAlBackend(std::unique_ptr<SoundDevice> device)
    : m_device(std::move(device)), m_feeder([this] { run(); }) {}

OpenAlBackend::~OpenAlBackend() {
    {
        const std::lock_guard guard(m_lock);
        m_closing = true;
    }
    m_wake.notify_one();
    m_feeder.join();
    // The feeder has ended, so no lock is needed, and the device is still open while the streams
    // give back their sources.
    m_streams.clear();
}

bool OpenAlBackend::play(int id, const std::string& path, bool loop, float volume) {
    // The file is opened outside the lock, so that the feeder is not held up.
    std::unique_ptr<SoundStream> stream = SoundStream::open(path, loop);
    if (!stream) return false;
    stream->setVolume(volume);
    {
        const std::lock_guard guard(m_lock);
        // Without a device the stream is accepted all the same, and findDevice() lets it enter
        // later.
        if (m_device && !stream->enterDevice()) return false;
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

void OpenAlBackend::run() {
    Guard guard(m_lock);
    while (!m_closing) {
        // Cleared before feeding: a sound started while feedStreams() has the lock open sets it
        // again, and the wait below ends at once.
        m_hurry = false;
        if (m_device && !m_device->isConnected()) leaveLostDevice();
        if (!m_device) findDevice(guard);
        feedStreams(guard);
        m_wake.wait_for(guard, m_device ? kFeedInterval : kSearchInterval,
                        [this] { return m_closing || (m_hurry && m_device); });
    }
}

void OpenAlBackend::feedStreams(Guard& guard) {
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
        // The map may have changed while the lock was open, so the walk goes on by id and not by
        // iterator: after 7 comes the lowest id above 7, whether 7 is still there or not.
        next = m_streams.upper_bound(id);
    }
}

void OpenAlBackend::leaveLostDevice() {
    // The sources must be given back while their context still exists.
    for (const auto& [id, stream] : m_streams) stream->leaveDevice();
    m_device = nullptr;
}

// That may take long, and the game goes on meanwhile.
void OpenAlBackend::findDevice(Guard& guard) {
    guard.unlock();
    std::unique_ptr<SoundDevice> device = SoundDevice::open();
    guard.lock();
    m_device = std::move(device);
    if (m_device) std::erase_if(m_streams, [](const auto& sound) { return !sound.second->enterDevice(); });
}

}  // namespace engine
