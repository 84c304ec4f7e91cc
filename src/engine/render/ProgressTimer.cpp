/*
 * Shows part of a sprite by building new vertices from its corners and drawing them with its
 * material; the sprite is held but not added as a child. Shares from 0 to 1 across the sprite are
 * the common measure: drawBar and drawSector choose points in them, and vertexAt turns these into
 * positions and texture coordinates.
 */
#include "engine/render/ProgressTimer.h"

namespace engine {
namespace {

constexpr float kFullTurn = 6.28318530718f;

// The border point that a hand from the midpoint, turned clockwise from the top, meets; all in shares of the
// area.
Vec2 borderPoint(const Vec2& midpoint, float angle) {
    const Vec2 hand(std::sin(angle), std::cos(angle));
    const auto reach = [](float from, float direction) {
        return direction > 0 ? (1 - from) / direction : direction < 0 ? -from / direction : HUGE_VALF;
    };
    return midpoint + hand * std::min(reach(midpoint.x, hand.x), reach(midpoint.y, hand.y));
}

}  // namespace

ProgressTimer* ProgressTimer::create(Sprite* sprite) {
    if (!sprite) return nullptr;
    auto* timer = createObject<ProgressTimer>();
    timer->setSprite(sprite);
    return timer;
}

ProgressTimer::ProgressTimer() {
    setAnchorPoint({0.5f, 0.5f});
}

void ProgressTimer::setPercentage(float percentage) {
    m_percentage = percentage > 0 ? std::min(percentage, 100.f) : 0;  // not-a-number is 0 too
}

void ProgressTimer::setSprite(Sprite* sprite) {
    m_sprite = sprite;
    // Copied once: if the sprite's size changes later, set the sprite again.
    if (sprite) setContentSize(sprite->getContentSize());
}

void ProgressTimer::draw(Renderer& renderer) {
    if (!m_sprite || !m_sprite->getFrame() || m_percentage == 0) return;
    // A full turn covers the whole rectangle, so the bar's single quad does for it too.
    if (m_type == Type::bar || m_percentage == 100)
        drawBar(renderer);
    else
        drawSector(renderer);
}

Vertex ProgressTimer::vertexAt(const Vec2& share) const {
    // Corners 0 and 2 serve as shares (0, 0) and (1, 1). The sprite's colour goes into the vertex
    // because Renderer tints with this node's colour.
    const Vertex &low = m_sprite->getCorners()[0], &high = m_sprite->getCorners()[2];
    const auto between = [&](const Vec2& from, const Vec2& to) {
        return Vec2(from.x + (to.x - from.x) * share.x, from.y + (to.y - from.y) * share.y);
    };
    return {between(low.position, high.position), between(low.uv, high.uv), Color4B(m_sprite->getColor())};
}

void ProgressTimer::drawBar(Renderer& renderer) {
    const float end = m_percentage / 100;
    const Vertex corners[] = {vertexAt({0, 0}), vertexAt({end, 0}), vertexAt({end, 1}), vertexAt({0, 1})};
    renderer.drawQuads(*this, m_sprite->getMaterial(), corners, 1);
}

void ProgressTimer::drawSector(Renderer& renderer) {
    const float end = m_percentage / 100 * kFullTurn;
    const Vertex center = vertexAt(m_midpoint);
    // Four corners and the end point make five triangles at most.
    Vertex vertices[5 * 3], *next = vertices;
    Vec2 from(m_midpoint.x, 1);
    const auto addTriangle = [&](const Vec2& to) {
        for (const Vertex& vertex : {center, vertexAt(from), vertexAt(to)}) *next++ = vertex;
        from = to;
    };
    // Clockwise from the top. At 30 percent with a central midpoint the hand stands at 108
    // degrees: the corner at 45 is passed, the one at 135 ends the loop, and the last triangle
    // reaches about (1, 0.34).
    for (const Vec2& corner : {Vec2(1, 1), Vec2(1, 0), Vec2(0, 0), Vec2(0, 1)}) {
        const Vec2 hand = corner - m_midpoint;
        // With x before y the angle is 0 at the top and grows clockwise; the left half comes out
        // negative and gets a full turn added.
        const float angle = std::atan2(hand.x, hand.y);
        if ((angle < 0 ? angle + kFullTurn : angle) >= end) break;
        addTriangle(corner);
    }
    addTriangle(borderPoint(m_midpoint, end));
    renderer.drawTriangles(*this, m_sprite->getMaterial(), vertices,
                           static_cast<std::size_t>(next - vertices));
}

}  // namespace engine
