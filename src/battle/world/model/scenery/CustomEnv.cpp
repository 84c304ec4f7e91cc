/*
 * Builds one scenery object out of several, from the part list that the world config keeps under
 * the object's file name. Each part is created like any other scenery, so it may itself consist of
 * parts. What the map changes about single parts is worked into a copy of the part's record before
 * creation. Afterwards the object hands updates and time scales on to its parts and takes their
 * joint bounds as its own.
 */
#include "battle/world/model/scenery/CustomEnv.h"

#include "battle/world/files/WorldConfigInfo.h"
#include "core/base/FindRecord.h"

namespace Orvanta {
namespace {

// Scales multiply, turns and z-orders add up, but position and anchor are replaced. A part with
// scale 0.5 and z-order 3, adjusted by 2 and 2, gets scale 1 and z-order 5.
void adjust(EnvParam& part, const EnvParam& by) {
    part.scaleX *= by.scaleX;
    part.scaleY *= by.scaleY;
    part.posX = by.posX;
    part.posY = by.posY;
    part.anchorX = by.anchorX;
    part.anchorY = by.anchorY;
    part.zOrder += by.zOrder;
    part.rotate += by.rotate;
}

}  // namespace

bool CustomEnv::init(const EnvParam* param) {
    if (!EnvObject::init(param)) return false;
    addParts(*param);
    // The object is its own look, so the child setters and setScaleBySize act on the whole.
    setLook(this);
    setAnchorPoint({0, 0});
    setRotation(param->rotate);
    setScale(param->scaleX, param->scaleY);
    setSkew(param->skewX, param->skewY);
    // Needed before setScaleBySize, which divides by the content size. Parts that span 200 by 100
    // with a wanted size of 100 by 100 give scales of 0.5 and 1, in place of the record's.
    _updateContentSize();
    setScaleBySize(param->width, param->height);
    _setGlobalZOrderByParam(param);
    return true;
}

void CustomEnv::addParts(const EnvParam& whole) {
    if (!whole.worldConfigInfo) return;
    if (const auto* parts = findRecord(whole.worldConfigInfo->customParts, whole.fileName))
        for (const EnvParam& part : *parts) addEnv(whole, part);
}

// The key "door" adjusts the part of that name, "door/handle" a part of that part.
void CustomEnv::addEnv(const EnvParam& whole, EnvParam part) {
    // A part made of parts looks up its own list in the same config. The record is a copy, so the
    // shared list stays as it was.
    part.worldConfigInfo = whole.worldConfigInfo;
    const std::string prefix = part.logicName + "/";
    for (const auto& [key, adjustment] : whole.childParams) {
        if (key == part.logicName) adjust(part, adjustment);
        if (!key.starts_with(prefix)) continue;
        const auto [inner, isNew] = part.childParams.emplace(key.substr(prefix.size()), adjustment);
        // The part's record already adjusts this inner part, so the map's change goes on top of
        // it.
        if (!isNew) adjust(inner->second, adjustment);
    }
    if (EnvObject* object = EnvObject::create(&part)) {
        addChild(object);
        m_parts.pushBack(object);
    }
}

void CustomEnv::_updateContentSize() {
    if (m_parts.empty()) return;
    // Starting from a part and not from an empty rect keeps the point 0, 0 out of the bounds.
    Rect all = m_parts.front()->getBoundingBox();
    for (const auto& part : m_parts) all = all.unionWithRect(part->getBoundingBox());
    setContentRect(all);
}

void CustomEnv::update(float dt) {
    EnvObject::update(dt);
    for (const auto& part : m_parts) part->update(dt);
}

void CustomEnv::setUpdateTimeScale(float scale) {
    EnvObject::setUpdateTimeScale(scale);
    for (const auto& part : m_parts) part->setUpdateTimeScale(scale);
}

bool CustomEnv::checkIsContainWorldPoint(const Vec2& point) const {
    // Gaps between the parts count as hits too, since this tests the joint rect.
    return getContentRect().containsPoint(convertToNodeSpace(point));
}

}  // namespace Orvanta
