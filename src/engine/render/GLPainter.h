/*
 * Renderer fills and sorts a draw list, then hands it here to be turned into GL calls; pixels
 * travel the other way for screenshots and saved textures. After a lost context Renderer replaces
 * the painter as a whole, so the GL names held here go out of use together.
 */
#pragma once

#include <unordered_map>
#include <vector>

#include "engine/render/DrawList.h"
#include "engine/render/GLProgram.h"
#include "engine/render/GraphicsContext.h"

namespace engine {

// Draws lists with OpenGL ES 2, on the screen or into textures.
class GLPainter {
public:
    // GL delivers the bottom row first; Renderer's makeImage turns the rows over, because an Image
    // starts at the top.
    struct Pixels {
        int width, height;
        std::vector<unsigned char> rowsFromBottom;  // RGBA
    };

    GLPainter();
    ~GLPainter();

    // The area fills this part of the screen, between black bars.
    void drawOnScreen(const DrawList& list, const Size& area, const Rect& picture, const Color4B& cover);
    Pixels readScreen(const Rect& picture);

    void clear(const Texture& target, const Color4F& color);
    void drawInto(const Texture& target, const DrawList& list);
    Pixels read(const Texture& target);

private:
    struct Viewport {
        int x, y, width, height;
    };
    struct PixelBox {
        int left, bottom, right, top;
    };

    static Viewport toPixels(const Rect& picture);
    void bindTarget(const Texture& target);
    void setArea(const Size& area, const Viewport& viewport);

    void draw(const DrawList& list);
    void drawBatch(const DrawList& list, const DrawList::Batch& batch);
    void drawVertices(const DrawList::WorldVertex* vertices, std::size_t count, DrawList::Shape shape);
    void drawPlain(const Vec2* corners, const Color4B& color);
    void useSurface(const DrawList::Surface& surface);
    // A GLProgramState holds just a name and a source, so it outlives a lost context; the compiled
    // counterpart belongs to this painter.
    const GLProgram& programOf(GLProgramState& state);

    // Limits what follows to the clip's area and those of all its ancestors.
    void setClip(const DrawList& list, int clip);
    bool isUpright(const DrawList::Clip& clip) const;
    void narrow(PixelBox& box, const DrawList::Clip& clip) const;
    void markStencil(const DrawList& list, const DrawList::Clip& clip, int level);
    void drawStencilShape(const DrawList& list, const DrawList::Clip& clip);

    GraphicsContext m_context;
    // The key holds a reference, so no other state can turn up at the same address while its
    // program is kept.
    std::unordered_map<RefPtr<GLProgramState>, std::unique_ptr<GLProgram>> m_programs;
    std::unique_ptr<GLProgram> m_stencilProgram;
    // Sixteen bits reach 65536 vertices, hence at most 16384 quads of four corners in one indexed
    // call.
    std::vector<std::uint16_t> m_quadIndices;
    std::vector<DrawList::WorldVertex> m_gathered;
    std::vector<DrawList::Batch> m_batches;
    std::vector<int> m_clipChain;
    Size m_area;
    Viewport m_viewport{};
    unsigned m_white = 0;  // the texture of plain colours
    unsigned m_framebuffer = 0;
    unsigned m_depthStencil = 0;
    Size m_depthStencilSize;
};

}  // namespace engine
