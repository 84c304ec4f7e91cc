#pragma once

#include <map>
#include <vector>
#include "battle/actors/effects/LogicEffect.h"
#include "core/base/Singleton.h"

namespace Orvanta {

// Numeric modifiers of one entity and of the battle as a whole, which can all be taken back at once.
class LogicEffectGenerator : public Singleton<LogicEffectGenerator> {
public:
    LogicEffectGenerator();

    // Takes all back and turns to this entity, which must outlive the next `clearAll` or `reset`.
    void generateEffect(EntityObject* entity);
    void addLogicEffect(LogicEffectType type, const LogicEffectParam& param);
    void removeLogicEffect(LogicEffectType type, const LogicEffectParam& param);
    void clearAll();
    // Forgets without taking anything back from the entity.
    void reset();

    void changeExpRatio(float delta) { m_values[LogicEffectType::ExpRatio] += delta; }
    void changeGoldRatio(float delta) { m_values[LogicEffectType::GoldRatio] += delta; }
    // Of a type that the generator keeps itself; 0 for the others.
    float getValue(LogicEffectType type, const std::string& key = {}) const;

private:
    EntityObject* m_bindEntity = nullptr;
    std::vector<LogicEffectDesc> m_effectDescs;
    std::map<LogicEffectType, float> m_values;
    std::map<std::pair<LogicEffectType, std::string>, float> m_keyedValues;
};

}  // namespace Orvanta
