#pragma once

#include <string>

namespace Orvanta {

// Keeps what came in place of a reply, on devices that have the folder "networkLog"; answers the file's full
// path.
std::string logStrToFile(const std::string& text);
// Keeps a record as a server sent it, for a look by hand.
void saveNetworkRecordStr(const std::string& text);

}  // namespace Orvanta
