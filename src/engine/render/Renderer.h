#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/AffineTransform.h"
#include "engine/base/Color.h"
#include "engine/base/RefPtr.h"
#include "engine/render/GLProgramState.h"
#include "engine/render/Texture.h"

namespace engine {

class Node;

enum class Blend { normal, additive };

struct Vertex {
    Vec2 position;  // node space; the renderer applies the node's world transform
    Vec2 uv;        // 0 to 1, from the picture's top left
    Color4B color;  // the renderer multiplies it with the node's displayed colour
};

// How a run of quads is drawn. Nodes keep theirs as a member: the renderer copies what it hasn't yet.
struct Material {
    RefPtr<Texture> texture;         // null: plain colour
    RefPtr<GLProgramState> program;  // null: the normal look
    Blend blend = Blend::normal;
    bool tinted = true;                   // false: of the node's displayed colour only the opacity counts
    Color4F added = Color4F(0, 0, 0, 0);  // added to the pixel after tinting
};

// Walks the visible tree, collects what the nodes draw, sorts it by global z and hands it to the back end.
// The collected list holds no nodes: a fade draws it again when they are gone.
class Renderer {
public:
    enum class Backend { null, gl };

    explicit Renderer(Backend backend = Backend::null);
    ~Renderer();
    Backend backend() const;

    // --- For nodes, inside `draw`. Four vertices for each quad, counter-clockwise from the
    // lower left.
    void drawQuads(const Node& node, const Material& material, const Vertex* vertices, std::size_t quadCount);
    void drawTriangles(const Node& node, const Material& material, const Vertex* vertices,
                       std::size_t vertexCount);
    // For nodes, inside `beforeDraw`: the node's whole tree is clipped to the rectangle, or to the pixels of
    // a stencil, both in the node's space.
    void clip(const Rect& area);
    void clip(Node* stencil, bool inverted, float alphaThreshold);
    // World transform of the node that is being drawn.
    const AffineTransform& transform() const;

    // --- For the director.
    void collect(Node& root);
    // Draws the collected list, under a cover of the given colour when its alpha is not 0.
    void present(const Color4B& cover = Color4B(0, 0, 0, 0));
    // Renders a tree at once into a texture of the given size.
    void renderNow(Node& root, const AffineTransform& rootToTexture, Texture& target);
    // The frame just drawn, as RGBA rows from the top; empty with the null back end.
    std::vector<unsigned char> readFrame(int& width, int& height) const;

    // --- What the last frame drew, for tests.
    struct Item {
        std::string nodeName;
        float globalZOrder;
        std::string program;
        Blend blend;
        int clipCount;
    };
    std::vector<Item> lastItems() const;
    std::size_t lastDrawCalls() const;

private:
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
