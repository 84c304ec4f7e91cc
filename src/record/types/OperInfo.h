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

    // A bought level of a skill goes out once, until somebody knows whether it has arrived.
    enum class Way { waits, underWay, inDoubt };
    Way way = Way::waits;
    // The skill's, with it.
    int level = 0;
};

}  // namespace Orvanta
