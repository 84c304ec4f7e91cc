#include "engine/render/DrawNode.h"

namespace engine {
namespace {

constexpr float kPi = 3.14159265359f;
constexpr int kRoundSteps = 24;  // of a full circle

}  // namespace

void DrawNode::addTriangle(const Vec2& a, const Vec2& b, const Vec2& c, const Color4B& color) {
    for (const Vec2& point : {a, b, c}) m_vertices.push_back({point, {}, color});
}

void DrawNode::addStripe(const Vec2& from, const Vec2& to, float radius, const Color4B& color) {
    const Vec2 along = (to - from).normalized() * radius, side(-along.y, along.x);
    addTriangle(from - side, to - side, to + side, color);
    addTriangle(from - side, to + side, from + side, color);
}

void DrawNode::addSector(const Vec2& center, float radius, float start, int steps, const Color4B& color) {
    const auto point = [&](int step) {
        const float angle = start + 2 * kPi * static_cast<float>(step) / kRoundSteps;
        return center + Vec2(std::cos(angle), std::sin(angle)) * radius;
    };
    for (int step = 0; step < steps; ++step) addTriangle(center, point(step), point(step + 1), color);
}

void DrawNode::drawSegment(const Vec2& from, const Vec2& to, float radius, const Color4F& color) {
    const float angle = (to - from).angle();
    addStripe(from, to, radius, color.toBytes());
    addSector(from, radius, angle + kPi / 2, kRoundSteps / 2, color.toBytes());
    addSector(to, radius, angle - kPi / 2, kRoundSteps / 2, color.toBytes());
}

void DrawNode::drawPolygon(const Vec2* points, int count, const Color4F& fill, float borderWidth,
                           const Color4F& border) {
    for (int i = 2; i < count; ++i) addTriangle(points[0], points[i - 1], points[i], fill.toBytes());
    if (borderWidth <= 0) return;
    for (int i = 0; i < count; ++i) drawSegment(points[i], points[(i + 1) % count], borderWidth / 2, border);
}

void DrawNode::drawRect(const Rect& rect, const Color4F& color) {
    const Vec2 corners[] = {{rect.getMinX(), rect.getMinY()},
                            {rect.getMaxX(), rect.getMinY()},
                            {rect.getMaxX(), rect.getMaxY()},
                            {rect.getMinX(), rect.getMaxY()}};
    drawPolygon(corners, 4, color, 0, color);
}

void DrawNode::drawDot(const Vec2& center, float radius, const Color4F& color) {
    addSector(center, radius, 0, kRoundSteps, color.toBytes());
}

void DrawNode::draw(Renderer& renderer) {
    renderer.drawTriangles(*this, m_material, m_vertices.data(), m_vertices.size());
}

}  // namespace engine
