#pragma once

#include <string>

namespace Orvanta {

// Thrown by a server function that can't do what it was asked: the code and the reply go back, all
// records stay as they were.
struct Refusal {
    std::string code;
    // A locale key that goes in the reply's place, for windows that show a refusal themselves.
    std::string text = {};
    // For a code that is an answer of its own.
    bool keepsChanges = false;
};

}  // namespace Orvanta
