#pragma once

#include <string>

namespace Orvanta {

// Tells that the network failed, and shows the page that came in place of a reply to who asks for more.
void offerReplyPage(const std::string& html);

}  // namespace Orvanta
