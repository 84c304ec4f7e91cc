#pragma once

#include <string>

namespace Orvanta {

// An HTTP request as it came over the wire, taken apart.
class ReceivedRequest {
public:
    explicit ReceivedRequest(const std::string& text);

    // Empty when absent.
    std::string header(const std::string& name) const;
    std::string cookie(const std::string& name) const;

    std::string method;
    // Without the slashes at its ends.
    std::string path;
    std::string body;

private:
    std::string m_headers;
};

}  // namespace Orvanta
