/*
 * Deals texts by walking a cursor through a shuffled list, and shuffles again once the cursor
 * reaches the end.
 */
#include "config/reading/ShuffledTexts.h"

#include "core/base/RandomIndex.h"

namespace Orvanta {

const std::string& ShuffledTexts::deal() {
    static const std::string kNothing;
    if (m_cursor >= m_texts.size()) shuffle();
    return m_texts.empty() ? kNothing : m_texts[m_cursor++];
}

void ShuffledTexts::shuffle() {
    std::vector<std::string> shuffled;
    shuffled.reserve(m_texts.size());
    // Each draw erases its slot, so no text is picked twice in a shuffle.
    while (!m_texts.empty()) {
        const auto drawn = m_texts.begin() + static_cast<std::ptrdiff_t>(randomIndex(m_texts.size()));
        shuffled.push_back(std::move(*drawn));
        m_texts.erase(drawn);
    }
    m_texts = std::move(shuffled);
    m_cursor = 0;
}

}  // namespace Orvanta
