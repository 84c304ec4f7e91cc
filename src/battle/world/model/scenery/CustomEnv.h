#pragma once

#include "battle/world/model/scenery/EnvObject.h"

namespace Orvanta {

// Scenery made of other scenery, which a parts file lists. The map may move and scale single parts.
class CustomEnv : public EnvObject {
public:
    using EnvObject::checkIsContainWorldPoint;
    using EnvObject::init;
    bool init(const EnvParam* param) override;
    void update(float dt) override;
    void setUpdateTimeScale(float scale) override;
    bool checkIsContainWorldPoint(const Vec2& point) const override;

private:
    void addParts(const EnvParam& whole);
    void addEnv(const EnvParam& whole, EnvParam part);
    void _updateContentSize();

    RefVector<EnvObject> m_parts;
};

}  // namespace Orvanta
