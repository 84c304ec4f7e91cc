#include "battle/world/model/scenery/SpriteEnv.h"

#include "battle/world/files/EnvParam.h"
#include "engine/render/Sprite.h"

namespace Orvanta {

bool SpriteEnv::init(const EnvParam* param) {
    if (!EnvObject::init(param)) return false;
    m_sprite = Sprite::create(param->fileName);
    if (m_sprite) {
        m_sprite->setAnchorPoint({param->anchorX, param->anchorY});
        addLook(*m_sprite, *param);
        setContentRect(m_sprite->getBoundingBox());
    }
    _setGlobalZOrderByParam(param);
    return true;
}

bool SpriteEnv::checkIsContainWorldPoint(const Vec2& point) const {
    return m_sprite &&
           Rect({}, m_sprite->getContentSize()).containsPoint(m_sprite->convertToNodeSpace(point));
}

void SpriteEnv::changeSrc(const std::string& file) {
    if (m_sprite) m_sprite->setPicture(file);
}

void SpriteEnv::setColor(const Color3B& color) {
    if (m_sprite) m_sprite->setColor(color);
}

bool SpriteEnv::showAnswer() {
    changeSrc(getRespondParam());
    fadeAway();
    return true;
}

}  // namespace Orvanta
