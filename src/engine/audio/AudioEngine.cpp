/*
 * Keeps the record of sounds by id and hands the commands to the backend in use, which does the
 * playing. A sound that ends or is stopped by id first only changes to State::error; the next
 * update() takes it out of the map and calls its finish handler. Suspension lies over the single
 * states: the backend pauses the sounds while their recorded state stays, so that wake() can tell
 * which of them to resume.
 */
#include "engine/audio/AudioEngine.h"

#include "engine/audio/OpenAlBackend.h"
#include "engine/audio/SilentBackend.h"
#include "engine/base/Log.h"
#include "engine/base/Missing.h"
#include "engine/io/FileUtils.h"

namespace engine {
namespace {

constexpr std::size_t kRecentPlays = 1000;

// The comparison also turns NaN into 0, since NaN > 0 is false. 1.7 becomes 1, and -0.2 becomes 0.
float clampVolume(float volume) {
    return volume > 0 ? std::min(volume, 1.0f) : 0.0f;
}

}  // namespace

AudioEngine& AudioEngine::instance() {
    static auto* audio = new AudioEngine;  // the application may stop sounds in its destructor
    return *audio;
}

AudioEngine::AudioEngine() : m_backend(std::make_unique<SilentBackend>(1.0f)) {}
AudioEngine::~AudioEngine() = default;

int AudioEngine::play(const std::string& path, bool loop, float volume) {
    const std::string file = FileUtils::instance().fullPath(path);
    if (file.empty()) reportMissing("No sound: " + path);
    // The number is taken for good only when the backend accepts the sound, so a failed play uses
    // up no id.
    const int id = m_lastId + 1;
    if (file.empty() || !m_backend->play(id, file, loop, clampVolume(volume))) return kInvalidId;
    m_lastId = id;
    m_sounds[id].path = path;
    // A sound started during a suspension counts as playing but is held in the backend until
    // wake().
    if (m_suspended) m_backend->pause(id);

    if (m_recentPlays.size() == kRecentPlays) m_recentPlays.erase(m_recentPlays.begin());
    // Keeps the volume as it was asked for, not the clamped one.
    m_recentPlays.push_back({id, path, loop, volume});
    return id;
}

AudioEngine::Sound* AudioEngine::findLive(int id) {
    const auto sound = m_sounds.find(id);
    return sound == m_sounds.end() || sound->second.state == State::error ? nullptr : &sound->second;
}

AudioEngine::State AudioEngine::getState(int id) const {
    const auto sound = m_sounds.find(id);
    return sound == m_sounds.end() ? State::error : sound->second.state;
}

// An equal state returns early, so the backend hears only of changes. Resuming while suspended
// changes just the record, and wake() starts the sound later.
void AudioEngine::setState(int id, Sound& sound, State state) {
    if (sound.state == state) return;
    sound.state = state;
    if (state == State::error)
        m_backend->stop(id);
    else if (state == State::paused)
        m_backend->pause(id);
    else if (!m_suspended)
        m_backend->resume(id);
}

void AudioEngine::stop(int id) {
    if (Sound* sound = findLive(id)) setState(id, *sound, State::error);
}

void AudioEngine::pause(int id) {
    if (Sound* sound = findLive(id)) setState(id, *sound, State::paused);
}

void AudioEngine::resume(int id) {
    if (Sound* sound = findLive(id)) setState(id, *sound, State::playing);
}

void AudioEngine::setVolume(int id, float volume) {
    if (findLive(id)) m_backend->setVolume(id, clampVolume(volume));
}

void AudioEngine::stopAll() {
    // stop() marks the entry and erases nothing, so the loop's iterators stay valid.
    for (auto& [id, sound] : m_sounds) stop(id);
}

void AudioEngine::pauseAll() {
    for (auto& [id, sound] : m_sounds) pause(id);
}

void AudioEngine::resumeAll() {
    for (auto& [id, sound] : m_sounds) resume(id);
}

void AudioEngine::setFinishCallback(int id, FinishHandler handler) {
    if (const auto sound = m_sounds.find(id); sound != m_sounds.end())
        sound->second.finished = std::move(handler);
}

void AudioEngine::suspend() {
    if (std::exchange(m_suspended, true)) return;
    for (const auto& [id, sound] : m_sounds)
        if (sound.state == State::playing) m_backend->pause(id);
}

void AudioEngine::wake() {
    if (!std::exchange(m_suspended, false)) return;
    for (const auto& [id, sound] : m_sounds)
        if (sound.state == State::playing) m_backend->resume(id);
}

void AudioEngine::update(float dt) {
    // The backend has dropped these ids itself, so the state is set without another stop(). An id
    // stopped in the meantime is no longer live and is skipped.
    for (const int id : m_backend->takeEnded(dt))
        if (Sound* sound = findLive(id)) sound->state = State::error;
    finishOver();
}

// A callback may start, stop or re-arm any sound: those it ends have their turn in the next update.
void AudioEngine::finishOver() {
    // The ids are collected first, because a handler may change m_sounds while the second loop
    // runs.
    std::vector<int> over;
    for (const auto& [id, sound] : m_sounds)
        if (sound.state == State::error) over.push_back(id);
    for (const int id : over) {
        // Taken out before the call, so the handler finds its own id already over and cannot run
        // twice. The node keeps handler and path alive during the call; it is empty when an
        // earlier handler has cleared the map.
        const auto sound = m_sounds.extract(id);
        if (!sound.empty() && sound.mapped().finished) sound.mapped().finished(id, sound.mapped().path);
    }
}

void AudioEngine::openDevice() {
    // Lets go of the old device before a new one is opened, and leaves the silent backend in place
    // if none is found.
    reset();
    if (std::unique_ptr<AudioBackend> device = OpenAlBackend::open())
        m_backend = std::move(device);
    else
        log("No sound device: the game plays silently");
}

void AudioEngine::playSilently(float soundLength) {
    // The finish handlers go with the entries and are not called.
    m_sounds.clear();
    m_backend = std::make_unique<SilentBackend>(soundLength);
}

// m_lastId is left alone, so ids from before a reset do not come back.
void AudioEngine::reset() {
    playSilently();
    m_recentPlays.clear();
    m_suspended = false;
}

}  // namespace engine
