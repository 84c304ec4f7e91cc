#pragma once

#include <vector>

#include "engine/render/DrawList.h"

namespace engine {

// Draws lists with OpenGL ES 2, on the screen or into textures.
class GLPainter {
public:
    GLPainter();
    ~GLPainter();

    // The whole area shows, as large as the frame allows, between black bars.
    void drawOnScreen(const DrawList& list, const Size& area, const Size& frame, const Color4B& cover);
    void clear(const Texture& target, const Color4F& color);
    void drawInto(const Texture& target, const DrawList& list);
    // RGBA rows from the bottom.
    std::vector<unsigned char> readScreen(const Size& area, const Size& frame, int& width, int& height);
    std::vector<unsigned char> read(const Texture& target);

private:
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
