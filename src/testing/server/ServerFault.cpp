/*
 * Turns the text that describes a failure into a ServerFault: splits it at the colon, recognises
 * its first part as a named kind or a four-digit code, and fills the fault once everything has
 * been accepted.
 */
#include "testing/server/ServerFault.h"

#include <map>

#include "core/text/TextHelpers.h"
#include "testing/readCount.h"

namespace Orvanta {

bool ServerFault::parse(const std::string& text, ServerFault& fault) {
    static const std::map<std::string, Kind> kinds{
        {"errorPage", Kind::errorPage}, {"badRange", Kind::badRange},     {"slow", Kind::slow},
        {"silent", Kind::silent},       {"cutOff", Kind::cutOff},         {"wrongCipher", Kind::wrongCipher},
        {"emptyBody", Kind::emptyBody}, {"emptyReply", Kind::emptyReply}, {"lacksMember", Kind::lacksMember},
    };
    const std::vector<std::string> parts = splitToStringVector(text, ":");
    if (parts.empty() || parts.size() > 2) return false;
    const auto kind = kinds.find(parts[0]);
    // Digits count as a code only at a length of four, so "404" is refused.
    const bool isCode = parts[0].find_first_not_of("0123456789") == std::string::npos;
    if (kind == kinds.end() && (!isCode || parts[0].size() != 4)) return false;
    // Without a colon the fault lasts for good; zero times would mean no fault at all, so it is
    // refused.
    const int times = parts.size() == 1 ? -1 : readCount(parts[1]);
    if (times == 0) return false;
    fault = {kind == kinds.end() ? Kind::refused : kind->second, parts[0], times};
    return true;
}

}  // namespace Orvanta
