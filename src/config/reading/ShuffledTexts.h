#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// Texts dealt in random order: each once before any comes again.
class ShuffledTexts {
public:
    ShuffledTexts() = default;
    explicit ShuffledTexts(std::vector<std::string> texts) : m_texts(std::move(texts)) { shuffle(); }

    // Empty without texts. Valid until the list is shuffled again.
    const std::string& deal();
    const std::vector<std::string>& texts() const { return m_texts; }

private:
    void shuffle();

    std::vector<std::string> m_texts;
    std::size_t m_cursor = 0;
};

}  // namespace Orvanta
