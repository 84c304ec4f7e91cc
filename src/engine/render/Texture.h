#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

namespace engine {

class Image;

// A picture on the graphics side; its pixels count as points.
class Texture : public Ref {
public:
    static Texture* create(const Image& image);
    // Without a view they only have a size.
    static bool areDrawn();
    // An empty one to render into; its rows run from the bottom.
    static Texture* createTarget(int width, int height);
    ~Texture() override;
    // Replaces the pixels of a part; x and y count from the top left.
    void update(int x, int y, const Image& part);

    Size getContentSize() const { return {static_cast<float>(m_width), static_cast<float>(m_height)}; }
    bool isRenderTarget() const { return m_renderTarget; }
    // The graphics library's name of it; 0 without one.
    unsigned getName() const { return m_name; }

private:
    Texture(int width, int height, bool renderTarget, const unsigned char* rgba);

    int m_width;
    int m_height;
    unsigned m_name = 0;
    bool m_renderTarget;
};

}  // namespace engine
