#pragma once

#include "battle/actors/entity/EntityTypes.h"
#include "config/records/EntityRecords.h"

namespace Orvanta {

class SkillObject;

// What skills can hit: fighters, scenery, signs.
class IHitableObj {
public:
    virtual ~IHitableObj() = default;

    virtual bool isCanbeHit() const = 0;
    virtual bool isCanbeCrashed() const = 0;
    // In the space of the world's layer.
    virtual Rect getHitBox() const = 0;
    virtual void onBeHit(SkillObject* skill, HitEffectType type, const Vec2& hitPos, const Vec2& hitDir) = 0;
    virtual void onDie(float dt) = 0;

    // The energy that hits and the death give.
    const std::vector<EntEpDrop>& getBeHitSpDrops() const { return m_beHitSpDrops; }
    void setBeHitSpDrops(const std::vector<EntEpDrop>& value) { m_beHitSpDrops = value; }
    const std::vector<EntEpDrop>& getOnDieSpDrops() const { return m_onDieSpDrops; }
    void setOnDieSpDrops(const std::vector<EntEpDrop>& value) { m_onDieSpDrops = value; }

private:
    std::vector<EntEpDrop> m_beHitSpDrops;
    std::vector<EntEpDrop> m_onDieSpDrops;
};

}  // namespace Orvanta
