#include "engine/ui/WidgetPicture.h"

#include "engine/base/Missing.h"
#include "engine/render/SpriteFrameCache.h"
#include "engine/render/TextureCache.h"

namespace engine {

namespace {

SpriteFrame* findFrame(const std::string& name) {
    if (name.empty()) return nullptr;
    if (SpriteFrame* frame = SpriteFrameCache::instance().getFrame(name)) return frame;
    if (Texture* texture = TextureCache::instance().addImage(name))
        return SpriteFrame::create(texture, {{0, 0}, texture->getContentSize()});
    reportMissing("missing picture: " + name);
    return nullptr;
}

}  // namespace

void WidgetPicture::load(const std::string& name) {
    show(findFrame(name));
}

void WidgetPicture::show(SpriteFrame* frame) {
    m_whole = frame;
    showPart(m_share);
}

void WidgetPicture::setMiddle(const Rect& middle) {
    m_middle = middle;
    showPart(m_share);
}

void WidgetPicture::fill(const Size& area, float share) {
    if (share != m_share) showPart(share);
    setAnchorPoint({0, 0});
    setContentSize({area.width * share, area.height});
}

void WidgetPicture::showPart(float share) {
    m_share = share;
    if (!m_whole || share <= 0) return setFrame(nullptr);
    const Rect& whole = m_whole->getRect();
    const Size size(whole.size.width * share, whole.size.height);
    const Rect stretched = m_middle.size == Size() ? Rect({0, 0}, size) : m_middle;
    if (share == 1) return setFrame(m_whole, stretched);
    setFrame(SpriteFrame::create(m_whole->getTexture(), {whole.origin, size}), stretched);
}

}  // namespace engine
