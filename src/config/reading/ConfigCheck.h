#pragma once

#include <string>

namespace Orvanta {

// Developers switch it on to have the item ids of the gacha and shop tables checked while they load.
inline bool isEnableConfigTest = false;

}  // namespace Orvanta

// Appends a line to "checkConfigLog.txt" in the working directory.
void logCheckConfigLogToFile(const std::string& text);
