/*
 * Checks how the parts of a property combine into one number. The parts add up first, a factor
 * multiplies the sum, a final amount is added, and a decay factor scales the result. setProperty
 * and change treat the same part differently, and the talent values are stored apart without
 * entering the result.
 */
#include "battle/actors/entity/EntityProperty.h"

namespace Orvanta {
namespace {

TEST(EntityPropertyTest, itsLayersMakeOneValue) {
    EntityProperty property;
    EXPECT_EQ(property.getProperty(), 0);
    property.setProperty(EntityProperty::Origin, 100);
    property.setProperty(EntityProperty::Base, 20);
    // Setting Add has no effect on the value here: 100 + 20 remains 120.
    property.setProperty(EntityProperty::Add, 1000);
    EXPECT_EQ(property.getProperty(), 120);
    property.setProperty(EntityProperty::Percent, 2);
    property.finalAddValue = 10;
    property.decayFactor = 0.5f;
    // Percent was set as the factor itself: 120 * 2 + 10 is 250, and the decay halves it.
    EXPECT_EQ(property.getProperty(), 125);
}

TEST(EntityPropertyTest, buffsSetSomePartsAndAddToOthers) {
    using enum EntityProperty::Part;
    EntityProperty property;
    // The rows build on each other. After Add the value is (100 + 50) * 1.2 + 5 = 185, and Base
    // changes nothing. A factor below zero counts as zero, leaving 5, but the sum is kept, so the
    // opposite change restores 185. SetPercent replaces the factor: 150 * 1 + 5.
    for (const auto& [part, value, result] :
         std::vector<std::tuple<EntityProperty::Part, float, float>>{{Origin, 100, 100},
                                                                     {Percent, 0.2f, 120},
                                                                     {FinalAdd, 5, 125},
                                                                     {Add, 50, 185},
                                                                     {Base, 900, 185},
                                                                     {Percent, -1.5f, 5},
                                                                     {Percent, 1.5f, 185},
                                                                     {SetPercent, 1, 155}}) {
        property.change(part, value);
        EXPECT_FLOAT_EQ(property.getProperty(), result) << part << " " << value;
    }
}

TEST(EntityPropertyTest, sourcesAreKeptBesideTheValue) {
    EntityProperty property;
    property.setTalentProperty(EntityProperty::Add, 5);
    property.addTalentProperty(EntityProperty::Add, 3);
    property.setTalentProperty(EntityProperty::Percent, -1);
    EXPECT_EQ(property.talent.baseAddValue, 8);
    // A negative talent percentage is held at zero when set.
    EXPECT_EQ(property.talent.percentValue, 0);
    EXPECT_EQ(property.getProperty(), 0);
}

}  // namespace
}  // namespace Orvanta
