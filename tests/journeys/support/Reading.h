#pragma once

#include <algorithm>
#include <ostream>
#include <string>
#include <vector>

namespace Orvanta {

// A text in sight. One Chinese text may stand for several English ones; it equals each of them.
class Reading : public std::string {
public:
    Reading(const std::string& text, std::vector<std::string> others)
        : std::string(text), m_others(std::move(others)) {}

    friend bool operator==(const Reading& reading, const std::string& text) {
        return reading.compare(text) == 0 || std::ranges::count(reading.m_others, text) > 0;
    }
    friend bool operator==(const Reading& reading, const char* text) { return reading == std::string(text); }
    friend void PrintTo(const Reading& reading, std::ostream* out) { *out << '"' << reading.c_str() << '"'; }

private:
    std::vector<std::string> m_others;
};

}  // namespace Orvanta
