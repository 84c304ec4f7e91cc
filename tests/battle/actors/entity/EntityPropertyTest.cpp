#include "battle/actors/entity/EntityProperty.h"

namespace Orvanta {
namespace {

TEST(EntityPropertyTest, itsLayersMakeOneValue) {
    EntityProperty property;
    EXPECT_EQ(property.getProperty(), 0);
    property.setProperty(EntityProperty::Origin, 100);
    property.setProperty(EntityProperty::Base, 20);
    property.setProperty(EntityProperty::Add, 1000);
    EXPECT_EQ(property.getProperty(), 120);
    property.setProperty(EntityProperty::Percent, 2);
    property.finalAddValue = 10;
    property.decayFactor = 0.5f;
    EXPECT_EQ(property.getProperty(), 125);
}

TEST(EntityPropertyTest, sourcesAreKeptBesideTheValue) {
    EntityProperty property;
    property.setTalentProperty(EntityProperty::Add, 5);
    property.addTalentProperty(EntityProperty::Add, 3);
    property.setTalentProperty(EntityProperty::Percent, -1);
    EXPECT_EQ(property.talent.baseAddValue, 8);
    EXPECT_EQ(property.talent.percentValue, 0);
    EXPECT_EQ(property.getProperty(), 0);
}

}  // namespace
}  // namespace Orvanta
