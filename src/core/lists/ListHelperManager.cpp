#include "core/lists/ListHelperManager.h"

namespace Orvanta {

// A filler may add others while it works.
void ListHelperManager::update(float dt) {
    for (std::size_t i = 0; i < m_helpers.size(); ++i) {
        IListHelper* helper = m_helpers.at(i);
        if (helper->isEnd()) return m_helpers.erase(i);
        helper->update(dt);
    }
}

}  // namespace Orvanta
