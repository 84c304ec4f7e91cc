/*
 * Checks the signed gap between two fighters and how their camps relate. Fighter supplies a
 * position and a hit box of chosen width, which is what the distance is worked out from.
 */
#include "player/rules/FightRules.h"

#include "battle/actors/entity/LogicObject.h"

using namespace Orvanta;

namespace {

class Fighter : public LogicObject {
public:
    Fighter(float x, float width) : m_width(width) { setPositionX(x); }
    Rect getHitBox() const override { return Rect(0, 0, m_width, 100); }

private:
    float m_width;
};

}  // namespace

TEST(FightRules, GapBetweenFighters) {
    Fighter left(0, 20), right(100, 40), near(25, 40);
    // Half of each width comes off the distance: 100 - 10 - 20 = 70, negative when the first
    // fighter stands to the left.
    EXPECT_EQ(getTwoLogicObjDistance(&left, &right), -70);
    EXPECT_EQ(getTwoLogicObjDistance(&right, &left), 70);
    // The hit boxes overlap, as 25 - 10 - 20 is below 0, so the gap is 0.
    EXPECT_EQ(getTwoLogicObjDistance(&left, &near), 0);
    EXPECT_EQ(getTwoLogicObjDistance(&left, nullptr), 0);
}

TEST(FightRules, Camps) {
    using enum CampType;
    EXPECT_EQ(getRalationTypeByCampType(Enemy, Player), CampRelation::Hostile);
    EXPECT_EQ(getRalationTypeByCampType(Enemy, Enemy), CampRelation::Same);
    // The same camp is tested before neutrality, so two neutrals are Same.
    EXPECT_EQ(getRalationTypeByCampType(Neutral, Neutral), CampRelation::Same);
    EXPECT_EQ(getRalationTypeByCampType(Neutral, Player), CampRelation::Neutral);
    EXPECT_EQ(getRalationTypeByCampType(Player, Neutral), CampRelation::Neutral);
}
