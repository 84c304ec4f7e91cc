#pragma once

#include <algorithm>
#include <ostream>
#include <string>
#include <vector>

#include "journeys/support/InEnglish.h"

namespace Orvanta {

// A text in sight. One Chinese text may stand for several English ones; it equals each of them.
class Reading : public std::string {
public:
    Reading(const std::string& text, std::vector<std::string> others)
        : std::string(text), m_others(std::move(others)) {}

    friend bool operator==(const Reading& reading, const std::string& text) {
        const auto isSame = [&](const std::string& other) {
            return withoutWordGaps(other) == withoutWordGaps(text);
        };
        return isSame(reading) || std::ranges::any_of(reading.m_others, isSame);
    }
    friend bool operator==(const Reading& reading, const char* text) { return reading == std::string(text); }
    friend void PrintTo(const Reading& reading, std::ostream* out) { *out << '"' << reading.c_str() << '"'; }

private:
    std::vector<std::string> m_others;
};

}  // namespace Orvanta
