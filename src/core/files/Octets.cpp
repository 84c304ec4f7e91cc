#include "core/files/Octets.h"

namespace Orvanta {

void Octets::append(const void* data, std::size_t length) {
    if (!m_bytes) {
        m_bytes = std::make_shared<std::string>();
    } else if (m_bytes.use_count() > 1) {
        m_bytes = std::make_shared<std::string>(*m_bytes);
    }
    m_bytes->append(static_cast<const char*>(data), length);
}

}  // namespace Orvanta
