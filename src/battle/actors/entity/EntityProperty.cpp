#include "battle/actors/entity/EntityProperty.h"

#include <algorithm>

namespace Orvanta {

void EntityProperty::PropertyValue::setValue(Part part, float value) {
    if (part == Add) baseAddValue = value;
    if (part == Percent) percentValue = std::max(value, 0.0f);
    if (part == FinalAdd) finalAddValue = value;
}

void EntityProperty::PropertyValue::addValue(Part part, float value) {
    if (part == Add) baseAddValue += value;
    if (part == Percent) percentValue = std::max(percentValue + value, 0.0f);
    if (part == FinalAdd) finalAddValue += value;
}

float EntityProperty::getProperty() const {
    const auto add = static_cast<float>(addValue), finalAdd = static_cast<float>(finalAddValue);
    const float percent = std::max(static_cast<float>(percentValue), 0.0f);
    return ((originValue + add + baseValue) * percent + finalAdd) * decayFactor;
}

void EntityProperty::setProperty(Part part, float value) {
    if (part == Origin) originValue = value;
    if (part == Percent || part == SetPercent) percentValue = value;
    if (part == Base) baseValue = value;
}

void EntityProperty::addProperty(Part part, float value) {
    if (part == Add) addValue += value;
    if (part == Percent) percentValue += value;
    if (part == FinalAdd) finalAddValue += value;
}

void EntityProperty::change(Part part, float value) {
    if (part == Origin || part == SetPercent) return setProperty(part, value);
    addProperty(part, value);
}

EntityProperty::PropertyValue& EntityProperty::getPropertyValue(PropertyValueEnums source) {
    static PropertyValue scratch;
    const auto index = static_cast<std::size_t>(source);
    return index < extraValues.size() ? extraValues[index] : scratch;
}

EntityProperty::PropertyValue EntityProperty::accumulateExtraPropertyValues() const {
    PropertyValue sum;
    for (const PropertyValue& extra : extraValues) {
        sum.baseAddValue += extra.baseAddValue;
        sum.percentValue += extra.percentValue;
        sum.finalAddValue += extra.finalAddValue;
    }
    return sum;
}

void EntityProperty::addPowerFixPercentValue(float value) const {
    powerFixPercentValue = std::max(powerFixPercentValue + value, 0.0f);
}

}  // namespace Orvanta
