/*
 * Hands Renderer one quad in the node's own coordinates, anticlockwise from the lower left; the
 * colour travels in the corners, so all calls can share one static material.
 */
#include "engine/render/PlainPanel.h"

#include "engine/render/Renderer.h"
#include "engine/scene/Node.h"

namespace engine {

void drawPlainPanel(Renderer& renderer, const Node& node, const Color4B& color) {
    static const Material plain;
    const auto [width, height] = node.getContentSize();
    const Vertex corners[] = {
        {{0, 0}, {}, color}, {{width, 0}, {}, color}, {{width, height}, {}, color}, {{0, height}, {}, color}};
    renderer.drawQuads(node, plain, corners, 1);
}

}  // namespace engine
