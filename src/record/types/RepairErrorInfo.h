#pragma once

#include <string>

namespace Orvanta {

// Something in the server's record that contradicts itself.
struct RepairErrorInfo {
    std::string tp;
    std::string err_info;
};

}  // namespace Orvanta
