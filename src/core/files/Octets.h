#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace Orvanta {

// Bytes that copies share until one of them is written to.
class Octets {
public:
    Octets() = default;
    explicit Octets(std::string bytes) : m_bytes(std::make_shared<std::string>(std::move(bytes))) {}

    std::string_view bytes() const { return m_bytes ? std::string_view(*m_bytes) : std::string_view(); }
    std::size_t size() const { return bytes().size(); }
    void append(const void* data, std::size_t length);

private:
    std::shared_ptr<std::string> m_bytes;
};

}  // namespace Orvanta
