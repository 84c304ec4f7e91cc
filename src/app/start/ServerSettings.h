#pragma once

#include <string>

namespace Orvanta {

// The addresses of the servers, from the profile of "server_settings.xml" that is in use. They end in "/".
namespace SERVER {
const std::string& GetAccountServerPre();
const std::string& GetPaymentServerPre();
// Files are read at their first use only; tests that start servers of their own need a second look.
void readSettingsAgain();
}  // namespace SERVER

// The build's version, from "svn_info.txt".
const std::string& GetSvnVersion();

}  // namespace Orvanta
