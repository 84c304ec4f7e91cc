/*
 * Synthesises sounds from note names and writes them as compressed audio. Sound::parse() checks a
 * line and turns its notes into frequencies; Sound::save() gives each note an equal slice of the
 * time and asks the voice for every sample, by the time since that slice began. Voices keep no
 * state between samples, so the same line gives the same samples again.
 */
#include "Sound.h"

#include <sndfile.h>

#include <cmath>
#include <map>
#include <sstream>
#include <stdexcept>

namespace {

constexpr int kRate = 44100;
constexpr double kTurn = 6.283185307179586;

// Scrambles the sample's number instead of drawing a random one. The shift leaves 24 bits, which
// the division brings to 0 up to 2, and so the result lies from -1 to just below 1.
float noise(unsigned sample) {
    unsigned mixed = sample * 2654435761u;
    mixed ^= mixed >> 15;
    return float(mixed * 2246822519u >> 8) / float(1 << 23) - 1;
}

// A voice answers the wave `time` seconds into a note that lasts `length`.
using Voice = float (*)(float pitch, float time, float length, unsigned sample);

float wave(float pitch, float time) {
    return float(std::sin(kTurn * pitch * time));
}

// Overtones that aren't whole multiples of the pitch make it ring like metal. The fall is measured
// in note lengths: about 2% is left at the end of a short or a long note.
float bell(float pitch, float time, float length, unsigned) {
    return std::exp(-4 * time / length) *
           (0.6f * wave(pitch, time) + 0.25f * wave(pitch * 2.76f, time) + 0.15f * wave(pitch * 5.4f, time));
}
float pluck(float pitch, float time, float length, unsigned) {
    return std::exp(-5 * time / length) *
           (0.6f * wave(pitch, time) + 0.3f * wave(pitch * 2, time) + 0.1f * wave(pitch * 3, time));
}
// Rises from silence and returns to it. The slightly raised second wave beats against the first,
// at 440 Hz about 2.2 times a second.
float pad(float pitch, float time, float length, unsigned) {
    const float swell = std::sin(3.14159265f * time / length);
    return swell *
           (0.5f * wave(pitch, time) + 0.3f * wave(pitch * 1.005f, time) + 0.2f * wave(pitch / 2, time));
}
// The pitch drops towards half while the note fades. Noise is multiplied by the fall twice, so it
// dies away before the tone.
float hit(float pitch, float time, float length, unsigned sample) {
    const float fall = std::exp(-7 * time / length);
    return fall * (0.6f * wave(pitch * (0.5f + fall / 2), time) + 0.4f * fall * noise(sample));
}
// Ignores the pitch, but still needs a note, since save() leaves rests silent.
float wind(float, float time, float length, unsigned sample) {
    return 0.5f * std::sin(3.14159265f * time / length) * noise(sample);
}

const std::map<std::string, Voice> kVoices{
    {"bell", bell}, {"pluck", pluck}, {"pad", pad}, {"hit", hit}, {"wind", wind}};

float pitchOf(const std::string& note) {
    if (note == "-") return 0;
    // A letter's place is its semitones above C. F#3 gives 5 + 1 - 9 = -3 semitones from A and one
    // octave down, about 185 Hz.
    static const std::string kNames = "C D EF G A B";
    const std::size_t name = kNames.find(note[0]), sharp = note.size() == 3 && note[1] == '#';
    const int octave = note.back() - '0';
    if (name == std::string::npos || note[0] == ' ' || note.size() != 2 + sharp || octave < 0 || octave > 9)
        throw std::runtime_error("unknown note " + note);
    return 440 * std::pow(2.0f, float(int(name + sharp) - 9) / 12 + float(octave - 4));
}

}  // namespace

Sound Sound::parse(const std::string& line) {
    Sound sound;
    std::istringstream words(line);
    if (!(words >> sound.name >> sound.seconds >> sound.voice) || sound.seconds <= 0 || sound.seconds > 600)
        throw std::runtime_error("expected NAME SECONDS VOICE NOTE...");
    if (!kVoices.contains(sound.voice)) throw std::runtime_error("unknown voice " + sound.voice);
    for (std::string note; words >> note;) sound.pitches.push_back(pitchOf(note));
    if (sound.pitches.empty()) throw std::runtime_error("no notes");
    return sound;
}

void Sound::save(const std::string& path) const {
    const Voice play = kVoices.at(voice);
    const float length = seconds / float(pitches.size());
    std::vector<float> samples(std::size_t(seconds * kRate));
    for (unsigned i = 0; i < samples.size(); ++i) {
        const float time = float(i) / kRate;
        // Rounding can carry the last samples past the final note, so the index is held at it.
        const auto note = std::min(std::size_t(time / length), pitches.size() - 1);
        if (pitches[note] > 0)
            samples[i] = 0.6f * play(pitches[note], time - float(note) * length, length, i);
    }

    SF_INFO format{};
    format.samplerate = kRate;
    format.channels = 1;
    format.format =
        path.ends_with(".mp3") ? SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III : SF_FORMAT_OGG | SF_FORMAT_VORBIS;
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &format);
    if (!file) throw std::runtime_error(path + ": " + sf_strerror(nullptr));
    const bool written =
        sf_writef_float(file, samples.data(), sf_count_t(samples.size())) == sf_count_t(samples.size());
    // Closing comes first in the test, so the file is closed even after a short write.
    if (sf_close(file) || !written) throw std::runtime_error(path + ": can't be written");
}
