#include "testing/server/ReceivedRequest.h"

#include <sstream>

namespace Orvanta {
namespace {

// What lies between the two marks, or nothing.
std::string between(const std::string& text, const std::string& first, const std::string& last) {
    const std::size_t start = text.find(first);
    if (start == std::string::npos) return "";
    const std::size_t from = start + first.size();
    return text.substr(from, text.find(last, from) - from);
}

}  // namespace

ReceivedRequest::ReceivedRequest(const std::string& text) {
    const std::size_t end = text.find("\r\n\r\n");
    m_headers = text.substr(0, end) + "\r\n";
    if (end != std::string::npos) body = text.substr(end + 4);
    std::istringstream(m_headers) >> method >> path;
    path.erase(0, path.find_first_not_of('/'));
    path.erase(path.find_last_not_of('/') + 1);
}

std::string ReceivedRequest::header(const std::string& name) const {
    return between(m_headers, "\r\n" + name + ": ", "\r\n");
}

std::string ReceivedRequest::cookie(const std::string& name) const {
    return between("; " + header("Cookie"), "; " + name + "=", ";");
}

}  // namespace Orvanta
