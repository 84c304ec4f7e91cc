/*
 * Decodes a sound file in pieces of a quarter second and passes them through four OpenAL buffers.
 * A buffer goes from m_free into the source's queue by fill(), and back to m_free when feed()
 * finds that it has been heard. File position, volume and pause are kept apart from the source, so
 * a stream can leave one device and go on with another.
 */
#include "engine/audio/SoundStream.h"

#include <sndfile.h>

namespace engine {
namespace {

constexpr int kPiecesPerSecond = 4;

}  // namespace

std::unique_ptr<SoundStream> SoundStream::open(const std::string& path, bool loop) {
    std::unique_ptr<SoundStream> stream(new SoundStream);
    SF_INFO format{};
    stream->m_file = sf_open(path.c_str(), SFM_READ, &format);
    // fill() knows only a mono and a stereo format. The destructor closes the file when it is
    // refused here.
    if (!stream->m_file || format.channels < 1 || format.channels > 2) return nullptr;
    stream->m_rate = format.samplerate;
    stream->m_channels = format.channels;
    stream->m_loop = loop;
    return stream;
}

SoundStream::~SoundStream() {
    leaveDevice();
    if (m_file) sf_close(m_file);
}

bool SoundStream::enterDevice() {
    // Clears an older error, so that the check below sees only that of alGenSources().
    alGetError();
    alGenSources(1, &m_source);
    if (alGetError() != AL_NO_ERROR) return false;
    alGenBuffers(ALsizei(m_buffers.size()), m_buffers.data());
    m_free.assign(m_buffers.begin(), m_buffers.end());
    // A new source starts at full gain, so the kept volume has to be set again.
    setVolume(m_volume);
    return true;
}

void SoundStream::leaveDevice() {
    if (!m_source) return;
    // The source goes first, since buffers still queued on it cannot be deleted.
    alDeleteSources(1, &m_source);
    alDeleteBuffers(ALsizei(m_buffers.size()), m_buffers.data());
    m_source = 0;
}

void SoundStream::pause() {
    m_paused = true;
    if (m_source) alSourcePause(m_source);
}

void SoundStream::resume() {
    // Only the flag changes here; the next feed() starts the source.
    m_paused = false;
}

void SoundStream::setVolume(float volume) {
    m_volume = volume;
    if (m_source) alSourcef(m_source, AL_GAIN, volume);
}

bool SoundStream::fill(ALuint buffer) {
    // At 44100 Hz in stereo this is 44100 / 4 * 2 = 22050 samples.
    m_samples.resize(std::size_t(m_rate / kPiecesPerSecond * m_channels));
    sf_count_t count = sf_read_short(m_file, m_samples.data(), sf_count_t(m_samples.size()));
    // A loop rewinds once per call. If the file yields nothing even then, the stream ends instead
    // of trying for ever.
    if (count <= 0 && m_loop && sf_seek(m_file, 0, SEEK_SET) == 0)
        count = sf_read_short(m_file, m_samples.data(), sf_count_t(m_samples.size()));
    if (count <= 0) return false;
    alBufferData(buffer, m_channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, m_samples.data(),
                 ALsizei(count * sf_count_t(sizeof(short))), m_rate);
    alSourceQueueBuffers(m_source, 1, &buffer);
    return true;
}

bool SoundStream::feed() {
    // Nobody wants to hear a click a minute later.
    if (!m_source) return m_loop || m_paused;
    ALint heard = 0, queued = 0, state = 0;
    alGetSourcei(m_source, AL_BUFFERS_PROCESSED, &heard);
    for (ALuint buffer = 0; heard > 0; --heard) {
        alSourceUnqueueBuffers(m_source, 1, &buffer);
        m_free.push_back(buffer);
    }
    while (!m_free.empty() && !m_read) {
        if (fill(m_free.back()))
            m_free.pop_back();
        else
            m_read = true;
    }
    alGetSourcei(m_source, AL_BUFFERS_QUEUED, &queued);
    if (queued == 0) return false;
    // A source that ran dry stops by itself.
    alGetSourcei(m_source, AL_SOURCE_STATE, &state);
    if (!m_paused && state != AL_PLAYING) alSourcePlay(m_source);
    return true;
}

}  // namespace engine
