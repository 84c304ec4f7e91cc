/*
 * Shifts children against the container's own movement, so that they seem to travel at a different
 * speed. A child added with ratio and offset gets an entry; others move with the container as
 * usual. Position setters re-place the entries at once, and `beforeDraw` checks again before
 * drawing.
 */
#include "engine/scene/ParallaxContainer.h"

#include <algorithm>

namespace engine {

void ParallaxContainer::addChild(Node* child, int localZOrder, const Vec2& ratio, const Vec2& offset) {
    Node::addChild(child, localZOrder);
    // The add may have been refused, or a callback may have moved the child; then it gets no
    // entry.
    if (!child || child->getParent() != this) return;
    m_entries.push_back({child, ratio, offset});
    place(m_entries.back());
}

ParallaxContainer::Entry* ParallaxContainer::find(const Node* child) {
    const auto found = std::find_if(m_entries.begin(), m_entries.end(),
                                    [=](const Entry& entry) { return entry.child == child; });
    return found == m_entries.end() ? nullptr : &*found;
}

void ParallaxContainer::setRatio(Node* child, const Vec2& ratio) {
    if (Entry* entry = find(child)) {
        entry->ratio = ratio;
        place(*entry);
    }
}

void ParallaxContainer::setOffset(Node* child, const Vec2& offset) {
    if (Entry* entry = find(child)) {
        entry->offset = offset;
        place(*entry);
    }
}

Vec2 ParallaxContainer::getRatio(Node* child) const {
    const Entry* entry = const_cast<ParallaxContainer*>(this)->find(child);
    return entry ? entry->ratio : Vec2();
}

Vec2 ParallaxContainer::getOffset(Node* child) const {
    const Entry* entry = const_cast<ParallaxContainer*>(this)->find(child);
    return entry ? entry->offset : Vec2();
}

void ParallaxContainer::setPosition(float x, float y) {
    Node::setPosition(x, y);
    placeAll();
}

void ParallaxContainer::setPositionX(float x) {
    setPosition(x, getStoredPosition().y);
}
void ParallaxContainer::setPositionY(float y) {
    setPosition(getStoredPosition().x, y);
}

void ParallaxContainer::beforeDraw(Renderer&) {
    placeAll();
}

void ParallaxContainer::onChildRemoved(Node& child) {
    // Entries hold plain pointers, so they must go when the child leaves.
    std::erase_if(m_entries, [&](const Entry& entry) { return entry.child == &child; });
}

void ParallaxContainer::place(const Entry& entry) {
    const Vec2& p = getStoredPosition();
    // Cancels the container's position, then its scale. Position 100, ratio 0.5, offset 10 and
    // scale 2 give (10 + 50 - 100) / 2 = -20, seen at 100 - 40 = 60.
    entry.child->setPosition((entry.offset.x + p.x * entry.ratio.x - p.x) / getScaleX(),
                             (entry.offset.y + p.y * entry.ratio.y - p.y) / getScaleY());
}

void ParallaxContainer::placeAll() {
    if (m_placedFor == getStoredPosition()) return;
    m_placedFor = getStoredPosition();
    for (std::size_t i = 0; i < m_entries.size(); ++i) place(m_entries[i]);
}

}  // namespace engine
