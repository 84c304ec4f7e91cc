#pragma once

#include <string>

namespace Orvanta {

// A change that waits for the next request: its kind and its body.
struct OperInfo {
    std::string type;
    std::string param;
    // Tells equal changes apart while the game runs.
    int number = 0;
    // When it was done: what belongs to a day ends with it.
    int day = 0;

    bool operator==(const OperInfo&) const = default;
};

}  // namespace Orvanta
