/*
 * Holds a reference to each effect added to it and passes updates, pauses and ends on to it.
 * Clearing by parent only ends the matching effects: they stay in the list, and in getEffectCount,
 * until the next update that is not paused drops them. A parent pointer is compared and never
 * followed, so it serves purely as a key.
 */
#include "battle/actors/visuals/VisualEffectManager.h"

#include "config/tables/EffectTables.h"

namespace Orvanta {

VisualEffectManager* VisualEffectManager::getGlobalManager() {
    static auto* const manager = new VisualEffectManager;
    return manager;
}

VisualEffectManager::~VisualEffectManager() {
    clearAllEffect();
}

void VisualEffectManager::addEffectToParent(VisualEffect* effect, const Ref* parent) {
    if (effect) m_effects.push_back({effect, parent});
}

void VisualEffectManager::update(float dt) {
    if (m_isPaused) return;
    // Freed when the list is whole again: the last fighter may go with an effect, and clear its own.
    const auto hasEnded = [](const Entry& entry) { return entry.effect->getIsEnd(); };
    std::vector<Entry> ended;
    std::ranges::copy_if(m_effects, std::back_inserter(ended), hasEnded);
    // Ended effects leave before the rest are updated, so one that ends in its own update stays
    // listed until the next.
    std::erase_if(m_effects, hasEnded);
    for (const Entry& entry : m_effects) entry.effect->update(dt);
}

void VisualEffectManager::pause() {
    if (std::exchange(m_isPaused, true)) return;
    for (const Entry& entry : m_effects) entry.effect->pause();
}

void VisualEffectManager::resume() {
    if (!std::exchange(m_isPaused, false)) return;
    for (const Entry& entry : m_effects) entry.effect->resume();
}

void VisualEffectManager::clearAllEffect() {
    // The list is emptied before the first end, so the count is 0 at once.
    for (const Entry& entry : std::exchange(m_effects, {})) entry.effect->end();
}

void VisualEffectManager::clearEffectByParent(const Ref* parent) {
    for (const Entry& entry : m_effects)
        if (entry.parent == parent) entry.effect->end();
}

void VisualEffectManager::clearEffectByIDAndParent(const std::string& id, const Ref* parent) {
    for (const Entry& entry : m_effects)
        if (entry.parent == parent && entry.effect->getPosDesc().Name == id) entry.effect->end();
}

}  // namespace Orvanta
