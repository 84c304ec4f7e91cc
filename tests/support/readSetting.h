#pragma once

#include <cstdlib>

namespace Orvanta {

// A number that whoever starts the tests may set (docs/journeys.md).
inline int readSetting(const char* variable, int usual) {
    const char* wanted = std::getenv(variable);
    return wanted ? std::atoi(wanted) : usual;
}

}  // namespace Orvanta
