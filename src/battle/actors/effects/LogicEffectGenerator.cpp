#include "battle/actors/effects/LogicEffectGenerator.h"

#include "core/base/FindRecord.h"

namespace Orvanta {
namespace {

using Values = std::map<LogicEffectType, float>;

Values byType(std::initializer_list<std::pair<int, float>> starts) {
    Values values;
    for (const auto& [type, start] : starts) values[static_cast<LogicEffectType>(type)] = start;
    return values;
}

// The generator's own types with the values that they start at. Only a new generator resets the first.
const Values kLasting = byType({{23, 1}});
const Values kPlain = byType({{24, 1}, {27, 1}, {28, 1}, {29, 1}, {30, 1}, {31, 0}, {32, 0}, {33, 1}});
const Values kKeyed = byType({{21, 0}, {22, 0}, {25, 1}});

}  // namespace

LogicEffectGenerator::LogicEffectGenerator() : m_values(kLasting) {
    reset();
}

void LogicEffectGenerator::generateEffect(EntityObject* entity) {
    clearAll();
    m_bindEntity = entity;
}

void LogicEffectGenerator::addLogicEffect(LogicEffectType type, const LogicEffectParam& param) {
    if (const float* start = findRecord(kKeyed, type))
        m_keyedValues.emplace(std::pair(type, param.key), *start);
    removeLogicEffect(type, {-param.value, param.key});
    m_effectDescs.push_back({type, param});
}

void LogicEffectGenerator::removeLogicEffect(LogicEffectType type, const LogicEffectParam& param) {
    if (float* value =
            kKeyed.contains(type) ? findRecord(m_keyedValues, {type, param.key}) : findRecord(m_values, type))
        *value -= param.value;
    else if (m_bindEntity)
        applyLogicEffect(*m_bindEntity, type, -param.value);
}

void LogicEffectGenerator::clearAll() {
    for (const LogicEffectDesc& desc : m_effectDescs) removeLogicEffect(desc.type, desc.param);
    reset();
}

void LogicEffectGenerator::reset() {
    m_bindEntity = nullptr;
    m_effectDescs.clear();
    m_keyedValues.clear();
    for (const auto& [type, start] : kPlain) m_values[type] = start;
}

float LogicEffectGenerator::getValue(LogicEffectType type, const std::string& key) const {
    for (const float* value :
         {findRecord(m_keyedValues, {type, key}), findRecord(kKeyed, type), findRecord(m_values, type)})
        if (value) return *value;
    return 0;
}

}  // namespace Orvanta
