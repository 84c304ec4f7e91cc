#pragma once

#include <string>
#include <vector>

// One line of the sound list:
//     NAME SECONDS VOICE NOTE...
// Notes are C4, F#3 or - for a rest, spread evenly over the time.
struct Sound {
    std::string name;
    float seconds = 0;
    std::string voice;
    std::vector<float> pitches;  // in hertz; 0 is a rest

    // Throws a message for whoever wrote the line.
    static Sound parse(const std::string& line);

    // Ogg Vorbis or MP3, by the name's ending.
    void save(const std::string& path) const;
};
