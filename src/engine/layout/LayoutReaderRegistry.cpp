#include "engine/layout/LayoutReaderRegistry.h"

namespace engine {

LayoutReaderRegistry& LayoutReaderRegistry::instance() {
    static LayoutReaderRegistry registry;
    return registry;
}

NodeReader* LayoutReaderRegistry::make(const std::string& name) const {
    const auto found = m_makers.find(name);
    return found == m_makers.end() ? nullptr : found->second();
}

}  // namespace engine
