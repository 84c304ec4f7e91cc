#pragma once

#include <string>

namespace Orvanta {

// From a hint above a window: both close, once the server has named the trials. `from` is that window.
void goToTrials(const std::string& from);

}  // namespace Orvanta
