#pragma once

#include <vector>

#include "engine/render/Renderer.h"
#include "engine/scene/Node.h"

namespace engine {

// Lines and filled shapes in plain colours; they add up until `clear`.
class DrawNode : public Node {
public:
    static DrawNode* create() { return createObject<DrawNode>(); }

    void drawSegment(const Vec2& from, const Vec2& to, float radius, const Color4F& color);
    // Convex.
    void drawPolygon(const Vec2* points, int count, const Color4F& fill, float borderWidth,
                     const Color4F& border);
    void drawRect(const Rect& rect, const Color4F& color);
    void drawDot(const Vec2& center, float radius, const Color4F& color);
    void clear() { m_vertices.clear(); }

    void draw(Renderer& renderer) override;

private:
    void addTriangle(const Vec2& a, const Vec2& b, const Vec2& c, const Color4B& color);
    void addStripe(const Vec2& from, const Vec2& to, float radius, const Color4B& color);
    void addSector(const Vec2& center, float radius, float start, int steps, const Color4B& color);

    Material m_material;
    std::vector<Vertex> m_vertices;
};

}  // namespace engine
