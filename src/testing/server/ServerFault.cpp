#include "testing/server/ServerFault.h"

#include <map>

#include "core/text/TextHelpers.h"

namespace Orvanta {

bool ServerFault::parse(const std::string& text, ServerFault& fault) {
    static const std::map<std::string, Kind> kinds{
        {"errorPage", Kind::errorPage}, {"badRange", Kind::badRange},     {"slow", Kind::slow},
        {"silent", Kind::silent},       {"cutOff", Kind::cutOff},         {"wrongCipher", Kind::wrongCipher},
        {"emptyBody", Kind::emptyBody}, {"emptyReply", Kind::emptyReply}, {"lacksMember", Kind::lacksMember},
    };
    const std::vector<std::string> parts = splitToStringVector(text, ":");
    const auto kind = kinds.find(parts[0]);
    const bool isCode = parts[0].find_first_not_of("0123456789") == std::string::npos;
    if (kind == kinds.end() && (!isCode || parts[0].size() != 4)) return false;
    fault = {kind == kinds.end() ? Kind::refused : kind->second, parts[0],
             parts.size() > 1 ? std::atoi(parts[1].c_str()) : -1};
    return true;
}

}  // namespace Orvanta
