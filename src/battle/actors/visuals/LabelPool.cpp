/*
 * Labels move between a free list and a list of those in use, and the pool holds a reference to
 * them in both. An empty pool makes a single label on demand, so fill() only moves that work
 * ahead.
 */
#include "battle/actors/visuals/LabelPool.h"

#include "engine/text/Label.h"

namespace Orvanta {
namespace {

constexpr std::size_t kBatch = 220;

}  // namespace

LabelPool::LabelPool(std::string font) : m_font(std::move(font)) {}

LabelPool::~LabelPool() = default;

void LabelPool::fill() {
    // With 220 free labels another batch is still made, which gives 440; with 221 none is.
    if (m_free.size() > kBatch) return;
    for (std::size_t made = 0; made < kBatch; ++made) m_free.push_back(createLabel());
}

Label* LabelPool::get() {
    if (m_free.empty()) m_free.push_back(createLabel());
    m_inUse.push_back(std::move(m_free.back()));
    m_free.pop_back();
    m_inUse.back()->setOpacity(255);
    return m_inUse.back();
}

void LabelPool::putBack(Label* label) {
    const auto used = std::ranges::find(m_inUse, label, &RefPtr<Label>::get);
    if (used == m_inUse.end()) return;
    m_free.push_back(std::move(*used));
    m_inUse.erase(used);
    // The free list already holds the label, so leaving the parent can't destroy it.
    label->removeFromParent();
}

void LabelPool::reset() {
    while (!m_inUse.empty()) putBack(m_inUse.back());
}

Label* LabelPool::createLabel() const {
    return Label::createWithBMFont(m_font, "");
}

}  // namespace Orvanta
