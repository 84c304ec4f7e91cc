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

class Image;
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
    // Draws in a new graphics context, as the former one was lost. The last picture can be drawn again there.
    void renewContext();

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
    // The frame just drawn, as it shows; plain with the null back end.
    Image* readFrame() const;

    // --- Off-screen pictures, at once.
    void clear(Texture& target, const Color4F& color);
    // By the root's own transform: its parent's origin is the target's lower left corner.
    void renderInto(Texture& target, Node& root);
    // Upright; plain with the null back end.
    Image* read(const Texture& target) const;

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
    struct Place;
    void visit(Node& node, const Place& parent);
    void add(const Node& node, const Material& material, const Vertex* vertices, std::size_t count,
             bool quads);

    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
