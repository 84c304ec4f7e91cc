#pragma once

#include <functional>
#include <memory>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"
#include "engine/render/GraphicsContext.h"

namespace engine {

class Image;

// A picture on the graphics side; its pixels count as points.
class Texture : public Ref {
public:
    // The same pixels again, for when the graphics context is lost: then they are asked for at the next use.
    // Without any the texture is clear from there on.
    using Source = std::function<std::shared_ptr<const Image>()>;
    static Texture* create(const Image& image, Source source = nullptr);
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
    unsigned getName() const;

private:
    Texture(int width, int height, bool renderTarget);
    void upload(const Image* image) const;

    int m_width;
    int m_height;
    bool m_renderTarget;
    Source m_source;
    mutable unsigned m_name = 0;
    mutable GraphicsContext m_context;
};

}  // namespace engine
