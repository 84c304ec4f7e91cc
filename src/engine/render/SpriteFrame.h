#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"
#include "engine/render/Texture.h"

namespace engine {

// A rectangle of a texture, counted from the picture's top left.
class SpriteFrame : public Ref {
public:
    static SpriteFrame* create(Texture* texture, const Rect& rect) {
        return static_cast<SpriteFrame*>((new SpriteFrame(texture, rect))->autorelease());
    }

    Texture* getTexture() const { return m_texture; }
    const Rect& getRect() const { return m_rect; }

private:
    SpriteFrame(Texture* texture, const Rect& rect) : m_texture(texture), m_rect(rect) {}

    RefPtr<Texture> m_texture;
    Rect m_rect;
};

}  // namespace engine
