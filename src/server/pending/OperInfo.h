#pragma once

#include <string>

namespace Orvanta {

// A change that waits for the next request: its kind and its body.
struct OperInfo {
    std::string type;
    std::string param;
};

}  // namespace Orvanta
