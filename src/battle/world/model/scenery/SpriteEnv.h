#pragma once

#include "battle/world/model/scenery/EnvObject.h"

namespace engine {
class Sprite;
}

namespace Orvanta {

// Scenery that is one picture.
class SpriteEnv : public EnvObject {
public:
    using EnvObject::checkIsContainWorldPoint;
    using EnvObject::init;
    bool init(const EnvParam* param) override;
    bool checkIsContainWorldPoint(const Vec2& point) const override;
    void changeSrc(const std::string& file) override;
    void setColor(const Color3B& color) override;

protected:
    bool showAnswer() override;

private:
    // Null when the picture is missing.
    Sprite* m_sprite = nullptr;
};

}  // namespace Orvanta
