#include "engine/render/GLPainter.h"

#include <GLES2/gl2.h>
#include <GLES2/gl2ext.h>

#include "engine/render/GLProgramCache.h"

namespace engine {
namespace {

constexpr std::size_t kQuadsPerCall = 16384;  // 16-bit indices reach no further

constexpr const char* kStencilSource = R"(
uniform float u_alphaThreshold;
void main() {
    if (texture2D(u_texture, v_uv).a * v_color.a <= u_alphaThreshold) discard;
    gl_FragColor = vec4(1.0);
}
)";

void bindVertices(const DrawList::WorldVertex* vertices) {
    constexpr int stride = sizeof(DrawList::WorldVertex);
    glVertexAttribPointer(GLProgram::position, 2, GL_FLOAT, GL_FALSE, stride, &vertices->position);
    glVertexAttribPointer(GLProgram::uv, 2, GL_FLOAT, GL_FALSE, stride, &vertices->uv);
    glVertexAttribPointer(GLProgram::color, 4, GL_UNSIGNED_BYTE, GL_TRUE, stride, &vertices->color);
    glVertexAttribPointer(GLProgram::added, 4, GL_UNSIGNED_BYTE, GL_TRUE, stride, &vertices->added);
}

// The alpha of the target stays what covers it, so that an off-screen picture can be shown and saved.
void setBlend(Blend blend, bool premultiplied) {
    const unsigned source = premultiplied ? GL_ONE : GL_SRC_ALPHA;
    if (blend == Blend::additive)
        glBlendFuncSeparate(source, GL_ONE, GL_ZERO, GL_ONE);
    else
        glBlendFuncSeparate(source, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

GLPainter::Pixels readPixels(int x, int y, int width, int height) {
    GLPainter::Pixels pixels{width, height, {}};
    pixels.rowsFromBottom.resize(std::size_t{4} * static_cast<std::size_t>(width) *
                                 static_cast<std::size_t>(height));
    glReadPixels(x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.rowsFromBottom.data());
    return pixels;
}

}  // namespace

GLPainter::GLPainter() : m_stencilProgram(std::make_unique<GLProgram>(kStencilSource)) {
    for (std::size_t quad = 0; quad < kQuadsPerCall; ++quad)
        for (const int corner : {0, 1, 2, 0, 2, 3})
            m_quadIndices.push_back(static_cast<std::uint16_t>(quad * 4 + static_cast<std::size_t>(corner)));

    const unsigned char white[] = {255, 255, 255, 255};
    glGenTextures(1, &m_white);
    glBindTexture(GL_TEXTURE_2D, m_white);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, white);

    for (const unsigned attribute : {GLProgram::position, GLProgram::uv, GLProgram::color, GLProgram::added})
        glEnableVertexAttribArray(attribute);
    glEnable(GL_BLEND);
}

GLPainter::~GLPainter() {
    if (m_context.isLost()) return;
    glDeleteTextures(1, &m_white);
    glDeleteFramebuffers(1, &m_framebuffer);
    glDeleteRenderbuffers(1, &m_depthStencil);
}

GLPainter::Viewport GLPainter::toPixels(const Rect& picture) {
    const auto pixel = [](float length) { return static_cast<int>(std::lround(length)); };
    return {pixel(picture.origin.x), pixel(picture.origin.y), pixel(picture.size.width),
            pixel(picture.size.height)};
}

void GLPainter::setArea(const Size& area, const Viewport& viewport) {
    m_area = area;
    m_viewport = viewport;
    glViewport(viewport.x, viewport.y, viewport.width, viewport.height);
}

void GLPainter::drawOnScreen(const DrawList& list, const Size& area, const Rect& picture,
                             const Color4B& cover) {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    setArea(area, toPixels(picture));
    draw(list);
    const Vec2 corners[] = {{0, 0}, {area.width, 0}, {area.width, area.height}, {0, area.height}};
    if (cover.a > 0) drawPlain(corners, cover);
}

GLPainter::Pixels GLPainter::readScreen(const Rect& picture) {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    const Viewport viewport = toPixels(picture);
    return readPixels(viewport.x, viewport.y, viewport.width, viewport.height);
}

void GLPainter::bindTarget(const Texture& target) {
    const Size size = target.getContentSize();
    const auto width = static_cast<int>(size.width), height = static_cast<int>(size.height);
    if (!m_framebuffer) {
        glGenFramebuffers(1, &m_framebuffer);
        glGenRenderbuffers(1, &m_depthStencil);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, m_framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, target.getName(), 0);
    if (size != m_depthStencilSize) {
        glBindRenderbuffer(GL_RENDERBUFFER, m_depthStencil);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8_OES, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, m_depthStencil);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, m_depthStencil);
        m_depthStencilSize = size;
    }
    setArea(size, {0, 0, width, height});
}

void GLPainter::clear(const Texture& target, const Color4F& color) {
    bindTarget(target);
    glDisable(GL_SCISSOR_TEST);
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

void GLPainter::drawInto(const Texture& target, const DrawList& list) {
    bindTarget(target);
    draw(list);
}

GLPainter::Pixels GLPainter::read(const Texture& target) {
    bindTarget(target);
    return readPixels(0, 0, m_viewport.width, m_viewport.height);
}

void GLPainter::draw(const DrawList& list) {
    list.findBatches(m_batches);
    setClip(list, DrawList::kNoClip);
    int clip = DrawList::kNoClip;
    for (const DrawList::Batch& batch : m_batches) {
        if (batch.clip != clip) setClip(list, clip = batch.clip);
        useSurface(list.surface(batch.surface));
        drawBatch(list, batch);
    }
    setClip(list, DrawList::kNoClip);
}

void GLPainter::drawBatch(const DrawList& list, const DrawList::Batch& batch) {
    m_gathered.clear();
    for (std::size_t i = 0; i < batch.itemCount; ++i) {
        const DrawList::Item& item = list.itemAt(batch.firstItem + i);
        m_gathered.insert(m_gathered.end(), list.vertices(item), list.vertices(item) + item.vertexCount);
    }
    drawVertices(m_gathered.data(), m_gathered.size(), batch.shape);
}

void GLPainter::drawVertices(const DrawList::WorldVertex* vertices, std::size_t count,
                             DrawList::Shape shape) {
    if (shape == DrawList::Shape::triangles) {
        bindVertices(vertices);
        glDrawArrays(GL_TRIANGLES, 0, static_cast<int>(count));
        return;
    }
    for (std::size_t quads = count / 4; quads > 0;) {
        const std::size_t now = std::min(quads, kQuadsPerCall);
        bindVertices(vertices);
        glDrawElements(GL_TRIANGLES, static_cast<int>(now * 6), GL_UNSIGNED_SHORT, m_quadIndices.data());
        vertices += now * 4;
        quads -= now;
    }
}

void GLPainter::drawPlain(const Vec2* corners, const Color4B& color) {
    DrawList::WorldVertex vertices[4];
    for (int i = 0; i < 4; ++i) vertices[i] = {corners[i], {}, color, {0, 0, 0, 0}};
    useSurface({nullptr, GLProgramCache::instance().getNormal(), Blend::normal});
    drawVertices(vertices, 4, DrawList::Shape::quads);
}

void GLPainter::useSurface(const DrawList::Surface& surface) {
    programOf(*surface.program).use(m_area);
    glBindTexture(GL_TEXTURE_2D, surface.texture ? surface.texture->getName() : m_white);
    setBlend(surface.blend, surface.texture && surface.texture->isRenderTarget());
}

const GLProgram& GLPainter::programOf(GLProgramState& state) {
    std::unique_ptr<GLProgram>& program = m_programs[&state];
    if (!program) program = std::make_unique<GLProgram>(state.getFragmentSource());
    if (program->isUsable()) return *program;
    return programOf(*GLProgramCache::instance().getNormal());
}

void GLPainter::setClip(const DrawList& list, int clip) {
    m_clipChain.clear();
    for (; clip != DrawList::kNoClip; clip = list.clip(clip).parent) m_clipChain.push_back(clip);

    PixelBox box{m_viewport.x, m_viewport.y, m_viewport.x + m_viewport.width,
                 m_viewport.y + m_viewport.height};
    std::erase_if(m_clipChain, [&](int index) {
        const bool upright = isUpright(list.clip(index));
        if (upright) narrow(box, list.clip(index));
        return upright;
    });
    glEnable(GL_SCISSOR_TEST);
    glScissor(box.left, box.bottom, std::max(box.right - box.left, 0), std::max(box.top - box.bottom, 0));

    if (m_clipChain.empty()) {
        glDisable(GL_STENCIL_TEST);
        return;
    }
    glEnable(GL_STENCIL_TEST);
    glClearStencil(0);
    glClear(GL_STENCIL_BUFFER_BIT);
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    int level = 0;
    for (const int index : m_clipChain) markStencil(list, list.clip(index), level++);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glStencilFunc(GL_EQUAL, level, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
}

// Rectangles along the axes need no stencil.
bool GLPainter::isUpright(const DrawList::Clip& clip) const {
    constexpr float tolerance = 0.01f;
    const Vec2 *c = clip.corners, side = c[1] - c[0];
    return !clip.isStencil && (std::fabs(side.x) <= tolerance || std::fabs(side.y) <= tolerance) &&
           std::fabs(side.dot(c[3] - c[0])) <= tolerance * side.length();
}

void GLPainter::narrow(PixelBox& box, const DrawList::Clip& clip) const {
    const Vec2 &a = clip.corners[0], &b = clip.corners[2];
    const auto column = [&](float x) {
        return m_viewport.x +
               static_cast<int>(std::lround(x * static_cast<float>(m_viewport.width) / m_area.width));
    };
    const auto row = [&](float y) {
        return m_viewport.y +
               static_cast<int>(std::lround(y * static_cast<float>(m_viewport.height) / m_area.height));
    };
    box.left = std::max(box.left, column(std::min(a.x, b.x)));
    box.right = std::min(box.right, column(std::max(a.x, b.x)));
    box.bottom = std::max(box.bottom, row(std::min(a.y, b.y)));
    box.top = std::min(box.top, row(std::max(a.y, b.y)));
}

// Raises the pixels that this clip lets through from `level` to the next one.
void GLPainter::markStencil(const DrawList& list, const DrawList::Clip& clip, int level) {
    glStencilFunc(GL_EQUAL, level, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
    if (!clip.inverted) {
        drawStencilShape(list, clip);
        return;
    }
    const Vec2 corners[] = {{0, 0}, {m_area.width, 0}, {m_area.width, m_area.height}, {0, m_area.height}};
    drawPlain(corners, {});
    glStencilFunc(GL_EQUAL, level + 1, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, GL_DECR);
    drawStencilShape(list, clip);
}

void GLPainter::drawStencilShape(const DrawList& list, const DrawList::Clip& clip) {
    if (!clip.isStencil) {
        drawPlain(clip.corners, {});
        return;
    }
    m_stencilProgram->use(m_area);
    // Without a threshold any drawn pixel counts, also a transparent one.
    m_stencilProgram->setAlphaThreshold(clip.alphaThreshold > 0 ? clip.alphaThreshold : -1);
    for (std::uint32_t i = 0; i < clip.itemCount; ++i) {
        const DrawList::Item& item = list.stencilItems()[clip.firstItem + i];
        const RefPtr<Texture>& texture = list.surface(item.surface).texture;
        glBindTexture(GL_TEXTURE_2D, texture ? texture->getName() : m_white);
        drawVertices(list.vertices(item), item.vertexCount, item.shape);
    }
}

}  // namespace engine
