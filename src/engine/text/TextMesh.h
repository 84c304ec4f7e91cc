#pragma once

#include <vector>

#include "engine/render/GLProgramState.h"
#include "engine/render/Renderer.h"
#include "engine/text/TextLayout.h"

namespace engine {

// The quads of a laid-out text: outlines first, letters over them. The node's colour tints the letters only.
class TextMesh {
public:
    void build(const TextLayout& layout, Font& font, int outline);
    void draw(Renderer& renderer, const Node& node, const Color4B& letters, const Color4B& outline);

private:
    struct Run {
        Material material;
        std::size_t firstVertex;
        std::size_t quadCount;
    };

    void add(const TextLayout& layout, Font& font, int outline);
    void addQuad(const GlyphPicture& picture, const Vec2& pen, bool tinted);
    void paint(const Color4B& letters, const Color4B& outline);

    std::vector<Vertex> m_vertices;
    std::vector<Run> m_runs;
    std::size_t m_outlineVertices = 0;
    Color4B m_letterColor, m_outlineColor;
};

}  // namespace engine
