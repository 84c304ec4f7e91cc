#include "battle/actors/EntityProperty.h"

#include <algorithm>

namespace Orvanta {

void EntityProperty::PropertyValue::setValue(int part, float value) {
    if (part == Add) baseAddValue = value;
    if (part == Percent) percentValue = std::max(value, 0.0f);
    if (part == FinalAdd) finalAddValue = value;
}

void EntityProperty::PropertyValue::addValue(int part, float value) {
    if (part == Add) baseAddValue += value;
    if (part == Percent) percentValue = std::max(percentValue + value, 0.0f);
    if (part == FinalAdd) finalAddValue += value;
}

float EntityProperty::getProperty() const {
    return ((originValue + addValue + baseValue) * percentValue + finalAddValue) * decayFactor;
}

void EntityProperty::setProperty(int part, float value) {
    if (part == Origin) originValue = value;
    if (part == Percent || part == SetPercent) percentValue = value;
    if (part == Base) baseValue = value;
}

}  // namespace Orvanta
