/*
 * Turns laid-out letters into coloured quads and draws them in runs that share a material. One
 * vertex array holds the outline quads before the letter quads, and each run records where it
 * starts in it. Drawing recolours the stored vertices only when a colour differs, then hands over
 * run after run.
 */
#include "engine/text/TextMesh.h"

namespace engine {

void TextMesh::build(const TextLayout& layout, Font& font, int outline) {
    m_vertices.clear();
    m_runs.clear();
    if (outline > 0) add(layout, font, outline);
    // Vertices below this index are outlines. paint relies on that split, so it is taken between
    // the two passes.
    m_outlineVertices = m_vertices.size();
    add(layout, font, 0);
    // The new vertices have no text colour yet, and draw repaints only on a change, so the last
    // colours go on here.
    paint(m_letterColor, m_outlineColor);
}

void TextMesh::add(const TextLayout& layout, Font& font, int outline) {
    for (const TextLayout::Letter& letter : layout.getLetters())
        if (letter.glyph->box.size.width > 0)
            addQuad(font.getPicture(*letter.glyph, outline), letter.pen, outline == 0);
}

void TextMesh::addQuad(const GlyphPicture& picture, const Vec2& pen, bool tinted) {
    if (picture.box.size.width <= 0) return;
    if (m_runs.empty() || m_runs.back().material.texture != picture.texture ||
        m_runs.back().material.tinted != tinted)
        m_runs.push_back({Material{.texture = picture.texture, .tinted = tinted}, m_vertices.size(), 0});
    ++m_runs.back().quadCount;
    const Vec2 low = pen + picture.box.origin;
    const Vec2 high = low + Vec2(picture.box.size.width, picture.box.size.height);
    const Vec2 &from = picture.uvTopLeft, &to = picture.uvBottomRight;
    // Corners run round from the lower left. The low edge takes the v of uvBottomRight, as y grows
    // upwards here.
    m_vertices.insert(m_vertices.end(), {{low, {from.x, to.y}, {}},
                                         {{high.x, low.y}, to, {}},
                                         {high, {to.x, from.y}, {}},
                                         {{low.x, high.y}, from, {}}});
}

void TextMesh::paint(const Color4B& letters, const Color4B& outline) {
    m_letterColor = letters;
    m_outlineColor = outline;
    for (std::size_t i = 0; i < m_vertices.size(); ++i)
        m_vertices[i].color = i < m_outlineVertices ? outline : letters;
}

void TextMesh::draw(Renderer& renderer, const Node& node, const Color4B& letters, const Color4B& outline) {
    if (letters != m_letterColor || outline != m_outlineColor) paint(letters, outline);
    for (const Run& run : m_runs)
        renderer.drawQuads(node, run.material, &m_vertices[run.firstVertex], run.quadCount);
}

}  // namespace engine
