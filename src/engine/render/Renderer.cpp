/*
 * Walks a node tree and records what the nodes draw in a list, which is sorted and handed to the
 * painter. While a node is visited, its draw and beforeDraw call back into drawQuads,
 * drawTriangles, clip and transform; these work on the current list and Place, so they have no
 * meaning outside a visit. A frame is collected first and presented afterwards, whereas renderInto
 * does both at once with a second list. Without a painter, lists are still collected, and reads
 * give plain pictures.
 */
#include "engine/render/Renderer.h"

#include "engine/base/Log.h"
#include "engine/director/Director.h"
#include "engine/platform/View.h"
#include "engine/render/DrawList.h"
#include "engine/render/GLPainter.h"
#include "engine/render/Image.h"
#include "engine/scene/Node.h"

namespace engine {
namespace {

// The product is an int and cannot overflow; 255 is neutral, and 128 by 128 gives 64.
std::uint8_t scaled(std::uint8_t value, std::uint8_t by) {
    return static_cast<std::uint8_t>(value * by / 255);
}

constexpr Color4B kWhite;

Color4B multiplied(const Color4B& a, const Color4B& b) {
    // Shortcuts only: multiplying by 255 and dividing by 255 would give the same bytes.
    if (a == kWhite) return b;
    if (b == kWhite) return a;
    return {scaled(a.r, b.r), scaled(a.g, b.g), scaled(a.b, b.b), scaled(a.a, b.a)};
}

Color4B premultiplied(const Color4B& c) {
    return {scaled(c.r, c.a), scaled(c.g, c.a), scaled(c.b, c.a), c.a};
}

// What was rendered onto a clear ground has its colours multiplied by alpha already.
void makeStraight(std::vector<unsigned char>& rgba) {
    for (std::size_t i = 0; i < rgba.size(); i += 4) {
        const unsigned alpha = rgba[i + 3];
        // Alpha 0 would divide by zero, and 255 changes nothing. In between, 64 at alpha 128
        // becomes 127; the limit of 255 catches colours brighter than their alpha.
        if (alpha == 0 || alpha == 255) continue;
        for (std::size_t c = i; c < i + 3; ++c)
            rgba[c] = static_cast<unsigned char>(std::min(255u, rgba[c] * 255 / alpha));
    }
}

Image* makeImage(const GLPainter::Pixels& pixels) {
    std::vector<unsigned char> rgba(pixels.rowsFromBottom.size());
    const std::size_t rowSize = std::size_t{4} * static_cast<std::size_t>(pixels.width);
    // The first row read lands at the end of the image, the last at its start. The buffer must
    // hold whole rows, or `to` would miss 0.
    for (std::size_t from = 0, to = rgba.size(); to > 0; from += rowSize)
        std::copy_n(&pixels.rowsFromBottom[from], rowSize, &rgba[to -= rowSize]);
    Image* image = Image::create();
    image->setPixels(pixels.width, pixels.height, std::move(rgba));
    return image;
}

// Serves the null back end: opaque white in the size asked for.
Image* makePlainImage(const Size& size) {
    log("Nothing is drawn here: the picture stays plain");
    Image* image = Image::create();
    const auto width = static_cast<int>(size.width), height = static_cast<int>(size.height);
    image->setPixels(width, height, std::vector<unsigned char>(std::size_t{4} * width * height, 255));
    return image;
}

}  // namespace

// What a node hands on to the nodes in it.
struct Renderer::Place {
    AffineTransform world;
    Color4B color;
    // A clip set on a node replaces this in its own Place, so it reaches the nodes inside but not
    // its siblings.
    int clip = DrawList::kNoClip;
};

struct Renderer::Impl {
    std::unique_ptr<GLPainter> painter;  // null with the null back end
    DrawList frame;
    DrawList offscreen;
    DrawList* list = &frame;  // being filled
    Place* place = nullptr;   // of the node that is being visited
};

Renderer::Renderer(Backend backend) : m_impl(std::make_unique<Impl>()) {
    if (backend == Backend::gl) m_impl->painter = std::make_unique<GLPainter>();
}

Renderer::~Renderer() = default;

Renderer::Backend Renderer::backend() const {
    return m_impl->painter ? Backend::gl : Backend::null;
}

void Renderer::renewContext() {
    // The new painter is made before the old one is destroyed. GraphicsContext::lose must come
    // first, or the old programs would delete names in the new context.
    if (m_impl->painter) m_impl->painter = std::make_unique<GLPainter>();
}

void Renderer::visit(Node& node, const Place& parent) {
    // Leaves out the nodes inside as well.
    if (!node.isVisible() || node.isOutOfSight()) return;
    Place place{parent.world * node.getNodeToParentTransform(), node.getDisplayedColor(parent.color),
                parent.clip};
    m_impl->place = &place;
    // Comes before any part is visited, so a clip set here holds for the node and everything in
    // it.
    node.beforeDraw(*this);
    node.visitInDrawingOrder([&](Node& part) { visit(part, place); },
                             [&] {
                                 // Visits to parts leave the pointer at their own Place, so it is
                                 // set back before the node draws.
                                 m_impl->place = &place;
                                 node.draw(*this);
                             });
}

void Renderer::add(const Node& node, const Material& material, const Vertex* vertices, std::size_t count,
                   bool quads) {
    DrawList& list = *m_impl->list;
    const Place& place = *m_impl->place;
    // Fully transparent nodes are dropped, except in a stencil, where they are still recorded.
    if (count == 0 || (place.color.a == 0 && !list.isInStencil())) return;

    // An untinted material still follows the node's opacity.
    const Color4B tint = material.tinted ? place.color : Color4B(255, 255, 255, place.color.a);
    const Color4B added = material.added.toBytes();
    // A render target's colours are multiplied by alpha already, so the vertex colour must be too:
    // white at alpha 128 becomes 128 in all four channels.
    const bool premultiplies = material.texture && material.texture->isRenderTarget();
    auto* out = list.addItem(node, list.addSurface(material), place.clip, count,
                             quads ? DrawList::Shape::quads : DrawList::Shape::triangles);
    for (const Vertex* in = vertices; in != vertices + count; ++in, ++out) {
        const Color4B color = multiplied(in->color, tint);
        *out = {place.world.apply(in->position), in->uv, premultiplies ? premultiplied(color) : color, added};
    }
}

void Renderer::drawQuads(const Node& node, const Material& material, const Vertex* vertices,
                         std::size_t quadCount) {
    add(node, material, vertices, quadCount * 4, true);
}

void Renderer::drawTriangles(const Node& node, const Material& material, const Vertex* vertices,
                             std::size_t vertexCount) {
    add(node, material, vertices, vertexCount, false);
}

const AffineTransform& Renderer::transform() const {
    return m_impl->place->world;
}

void Renderer::clip(const Rect& area) {
    // Inside a stencil, clips are ignored.
    if (m_impl->list->isInStencil()) return;
    Place& place = *m_impl->place;
    const Vec2 corners[] = {{area.getMinX(), area.getMinY()},
                            {area.getMaxX(), area.getMinY()},
                            {area.getMaxX(), area.getMaxY()},
                            {area.getMinX(), area.getMaxY()}};
    DrawList::Clip clip{};
    // Nested clips form a chain through their parents.
    clip.parent = place.clip;
    // Four corners instead of a rectangle, because a rotated node makes the area slanted.
    std::transform(std::begin(corners), std::end(corners), clip.corners,
                   [&](const Vec2& corner) { return place.world.apply(corner); });
    place.clip = m_impl->list->addClip(clip);
}

void Renderer::clip(Node* stencil, bool inverted, float alphaThreshold) {
    DrawList& list = *m_impl->list;
    if (list.isInStencil()) return;
    Place& place = *m_impl->place;
    DrawList::Clip clip{
        .parent = place.clip, .isStencil = true, .inverted = inverted, .alphaThreshold = alphaThreshold};
    list.beginStencil(clip);
    // The stencil is placed like a child of this node. Its shapes carry the outer clip, as
    // place.clip changes only at the end.
    if (stencil) visit(*stencil, place);
    list.endStencil(clip);
    // The visit left the pointer at a Place that no longer exists.
    m_impl->place = &place;
    place.clip = list.addClip(clip);
}

// The sorted list stays until the next call, for present, lastItems and lastDrawCalls.
void Renderer::collect(Node& root) {
    m_impl->frame.clear();
    visit(root, Place());
    m_impl->frame.sort();
}

void Renderer::present(const Color4B& cover) {
    const Director& director = Director::instance();
    if (m_impl->painter)
        m_impl->painter->drawOnScreen(m_impl->frame, director.getWinSize(),
                                      director.getView()->getPictureRect(), cover);
}

Image* Renderer::readFrame() const {
    const Director& director = Director::instance();
    if (!m_impl->painter) return makePlainImage(director.getWinSize());
    // Covers the picture's rectangle only, without the bars around it.
    return makeImage(m_impl->painter->readScreen(director.getView()->getPictureRect()));
}

void Renderer::clear(Texture& target, const Color4F& color) {
    if (m_impl->painter) m_impl->painter->clear(target, color);
}

void Renderer::renderInto(Texture& target, Node& root) {
    // May be asked for while a frame is being collected.
    const auto outer = std::pair(m_impl->list, m_impl->place);
    m_impl->offscreen.clear();
    m_impl->list = &m_impl->offscreen;
    // Starts from a fresh Place: the transforms, colours and clips of the root's parents do not
    // count.
    visit(root, Place());
    std::tie(m_impl->list, m_impl->place) = outer;
    m_impl->offscreen.sort();
    if (m_impl->painter) m_impl->painter->drawInto(target, m_impl->offscreen);
    // The caller may free the nodes on return, so their items do not stay.
    m_impl->offscreen.clear();
}

Image* Renderer::read(const Texture& target) const {
    if (!m_impl->painter) return makePlainImage(target.getContentSize());
    GLPainter::Pixels pixels = m_impl->painter->read(target);
    // Needed for targets only; readFrame takes the screen's colours as they are.
    makeStraight(pixels.rowsFromBottom);
    return makeImage(pixels);
}

// Items come in sorted order, with names copied, so the result outlasts the next collect.
std::vector<Renderer::Item> Renderer::lastItems() const {
    const DrawList& list = m_impl->frame;
    std::vector<Item> items;
    for (std::size_t i = 0; i < list.size(); ++i) {
        const DrawList::Item& item = list.itemAt(i);
        const DrawList::Surface& surface = list.surface(item.surface);
        items.push_back({std::string(list.nodeName(item)), item.globalZOrder, surface.program->getName(),
                         surface.blend, list.countClips(item.clip)});
    }
    return items;
}

// Counts the batches of the collected frame, even without a painter; offscreen drawing is not
// included.
std::size_t Renderer::lastDrawCalls() const {
    std::vector<DrawList::Batch> batches;
    m_impl->frame.findBatches(batches);
    return batches.size();
}

}  // namespace engine
