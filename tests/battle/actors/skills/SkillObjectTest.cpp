/*
 * Casts skill objects straight from hand-made descriptions and follows them through flight, hits,
 * children and their end. A cast object first enters the world's list of new objects, takes part
 * in later frames, and leaves when it is marked for deletion. Hits are read from the hero's combo,
 * which therefore also counts what children do. Shared objects have to be registered by name
 * before a parent that refers to them is cast. The later tests cover what a skill does to bodies:
 * moving, pushing, slowing, summoning and breaking them.
 */
#include "battle/actors/skills/SkillObject.h"

#include "battle/support/ArenaTest.h"
#include "config/ConfigDataManager.h"

using namespace Orvanta;

namespace {

class Skill : public ArenaTest {
protected:
    // The target is set before onStart, which may already need it. The returned reference keeps
    // the object readable after the world has let go of it.
    static RefPtr<SkillObject> cast(const SkillObjInfo& info, EntityObject* target = nullptr) {
        SkillObject* skill = SkillObject::createSkillObject(&hero(), &info, nullptr);
        skill->setTargetEntity(target);
        skill->onStart(true);
        return skill;
    }

    // A child that stays where its parent was, and hits all around it.
    static SkillObjInfo blast(const std::string& name) {
        SkillObjInfo info = swing({damage(1)});
        info.name = name;
        info.endType = "";
        info.startAction = {.totalTime = 0.2f};
        info.check.collision.posType = "parent_pos";
        return info;
    }

    // Reads the combo, so time without hits can reset it; tests must look before it runs out.
    static int hits() { return hero().getCurComboNum(); }
};

}  // namespace

TEST_F(Skill, HowOftenEachKindHits) {
    struct Case {
        const char* damageType;
        float delay;
        int hits;
    };
    addEnemy(650);
    addEnemy(660);
    // Two enemies stand in reach, so 2 means one hit each. At an interval of 0.3 seconds, persist
    // hits four times each, making 8; a delay of half a second leaves room for two each. The last
    // two kinds do not hit at all.
    for (const auto& [damageType, delay, expected] : std::vector<Case>{{"once", 0, 2},
                                                                       {"bullet", 0, 2},
                                                                       {"persist", 0, 8},
                                                                       {"persist", 0.5f, 4},
                                                                       {"knock_fly", 0, 0},
                                                                       {"", 0, 0}}) {
        SkillObjInfo area = shot({damage(1)});
        area.check.damageType = damageType;
        area.check.interval = 0.3f;
        area.check.delayTime = delay;
        // Without speed the area stays over both enemies, so the number of hits depends on time
        // alone.
        area.check.speedX = 0;
        area.check.collision.width = 600;
        // Clears the hits of the previous row, which would otherwise be counted again.
        hero()._comboCancel();
        const RefPtr skill = cast(area);
        run(1.5f);
        EXPECT_EQ(hits(), expected) << damageType << " " << delay;
        EXPECT_TRUE(world().getSkillObjects().empty()) << damageType;
    }
}

TEST_F(Skill, ItReachesOnlyItsTargets) {
    const EntityObject& enemy = addEnemy(900);
    AddEntityParam own = enemyAt(700);
    own.campType = 0;
    const EntityObject& ally = add(own);
    // The three flags stand for the enemy, the ally and the caster, in the order of the checks
    // below. A friend includes the caster, and self excludes the ally.
    for (const auto& [target, expected] :
         std::map<std::string, std::array<bool, 3>>{{"enemy", {true, false, false}},
                                                    {"friend", {false, true, true}},
                                                    {"self", {false, false, true}},
                                                    {"no", {}}}) {
        SkillObjInfo info = swing();
        info.check.collision.target = target;
        const RefPtr skill = cast(info);
        EXPECT_EQ((std::array{skill->isCollisionWithEntity(&enemy), skill->isCollisionWithEntity(&ally),
                              skill->isCollisionWithEntity(&hero())}),
                  expected)
            << target;
    }
}

TEST_F(Skill, OnlyABoxThatIsNotAtTheCasterIsMirrored) {
    hero().setFaceDir(LogicDir::Left);
    // An anchor of 0.25 puts a box of 100 from -25 to 75. Facing left mirrors it to -75 to 25,
    // except for self_pos, which keeps the first range.
    for (const auto& [place, left] : {std::pair{"custom_pos", -75.0f}, {"self_pos", -25}}) {
        SkillObjInfo info = swing();
        info.check.collision = {.posType = place, .anchorX = 0.25f, .width = 100};
        const RefPtr skill = cast(info);
        skill->setPosition(0, 0);
        EXPECT_EQ(skill->getHitBox().getMinX(), left);
        EXPECT_EQ(skill->getHitBox().getMaxX(), left + 100);
    }
}

TEST_F(Skill, AThrownPotLandsOnTheGroundAndBursts) {
    addSharedObject(blast("Shards"));
    SkillObjInfo pot = shot();
    pot.check.sendObj.sendType = "throw";
    pot.check.pathType = "curve";
    pot.check.speedY = 900;
    // The negative time sets no end to the flight, so the ground has to end it.
    pot.check.flyTime = -1;
    pot.children = {{.type = "hitGround", .objName = "Shards"}};
    const RefPtr skill = cast(pot);
    // 900 upwards with a ratio of 1.5 means 600 forwards. Throws differ in strength, but by the
    // same factor in both directions, so the ratio holds while the two speeds differ.
    EXPECT_FLOAT_EQ(skill->getSpeed().y / skill->getSpeed().x, 1.5f);
    EXPECT_NE(skill->getSpeed().x, cast(pot)->getSpeed().x);
    // The second pot served the comparison only. It is removed at once, so that its shards cannot
    // be mistaken for those of the first.
    world().getNewSkillObjects().back()->setNeedDeleteOnDestruct();

    // Landing switches the flying effect off, which marks the moment to look for the child among
    // the new objects, before the next step.
    ASSERT_TRUE(runUntil([&] { return !skill->hasFlyEffectShow(); }));
    EXPECT_EQ(skill->getPositionY(), kLand);
    EXPECT_GT(skill->getPositionX(), 550);
    const RefPtr child = world().getNewSkillObjects().at(0);
    step();
    // The shards take the place of their parent in their first frame.
    EXPECT_EQ(child->getPosition(), skill->getPosition());
}

TEST_F(Skill, AHomingShotFindsTheTargetOfItsAttack) {
    SkillObjInfo arrow = shot({damage(1)});
    arrow.check.pathType = "trance_line";
    arrow.check.speedY = 400;
    arrow.check.flyTime = 2;
    addSkill("Arrow", {arrow});
    EntityObject& enemy = addEnemy(1200);
    // Without a target the arrow misses; with one it must hit exactly once. Each round outlasts
    // the two seconds of flight, so no arrow is left over for the next.
    for (EntityObject* target : {static_cast<EntityObject*>(nullptr), &enemy}) {
        hero().tryAttackBehavior("Arrow", target);
        run(2.5f);
        EXPECT_EQ(hits(), target ? 1 : 0);
    }
}

TEST_F(Skill, ChildrenComeOnceEachAndMayOutliveTheirParent) {
    addSharedObject(blast("Splinters"));
    SkillObjInfo pillar = blast("Pillar");
    // The pillar strikes only two seconds after its start, long after the arrow that brought it
    // has hit.
    pillar.startAction = {.totalTime = 3, .castTriggerTime = 2};
    pillar.check.collision.posType = "absEntBase_pos";
    pillar.check.collision.posX = 900;
    addSharedObject(pillar);
    SkillObjInfo arrow = shot();
    arrow.check.damageType = "bullet";
    // The Unknown child has no registered object and must be passed over without disturbing the
    // others.
    arrow.children = {
        {"actTime", 0.05f, "Pillar"}, {"hitEntity", 0, "Splinters"}, {"durationTime", 0.5f, "Unknown"}};
    addEnemy(700);
    addEnemy(1000);
    addEnemy(1400);
    cast(arrow);
    run(1.5f);
    // One hit so far, from the splinters, which came once. The second comes from the pillar at
    // about two seconds, even though the caster has moved away meanwhile.
    EXPECT_EQ(hits(), 1);
    hero().setPosition(200, 0);
    run(1);
    EXPECT_EQ(hits(), 2);
}

TEST_F(Skill, ChildrenOfEachKindBelongToTheSkillThatIsCast) {
    addSharedObject(blast("Splinters"));
    addEnemy(650);
    // The splinters are one shared object used by two skills in turn. Each time they must carry
    // the name of the skill just cast, not that of the first one that used them.
    for (const char* trigger : {"actTime", "durationTime", "hitEntity", "hitGround"})
        for (const char* name : {"Pot", "Coals"}) {
            SkillObjInfo pot = shot();
            pot.children = {{.type = trigger, .objName = "Splinters"}};
            const RefPtr skill = cast(addSkill(name, {pot}).skillObjs.front());
            const auto isSplinter = [](const auto& object) {
                return object->getObjInfo().name == "Splinters";
            };
            // This trigger is called by hand; the other three come from flight time or from the
            // enemy at 650.
            if (trigger == std::string("hitGround")) skill->onHitGround();
            ASSERT_TRUE(runUntil([&] { return std::ranges::any_of(world().getSkillObjects(), isSplinter); }));
            EXPECT_EQ((*std::ranges::find_if(world().getSkillObjects(), isSplinter))->getCompositeInfoId(),
                      name)
                << trigger;
            // Lets the splinters of this round vanish, since the search above would otherwise find
            // them in the next one.
            run(1.5f);
        }
}

TEST_F(Skill, AListStandsForOneOfItsEntries) {
    addSharedObject(blast("First"));
    // With no entries, or with a random entry that is not registered, the object falls back to its
    // own description. The sequence begins with its first entry.
    for (const auto& [type, entries, expected] :
         std::vector<std::tuple<std::string, std::vector<std::string>, std::string>>{
             {"randomInList", {"First"}, "First"},
             {"randomInList", {}, "List"},
             {"randomInList", {"Unknown"}, "List"},
             {"seqInList", {"First", "Unknown"}, "First"},
             {"seqInList", {}, "List"}})
        EXPECT_EQ(cast({.name = "List", .type = type, .skillLists = entries})->getObjInfo().name, expected)
            << type;
}

TEST_F(Skill, TriggersAndASelfSentObjectMoveTheCaster) {
    SkillObjInfo steps = swing();
    // There are three time windows but only two distances, so the third moves nothing: facing
    // left, 500 - 50 - 30 is 420.
    steps.startAction.moveTriggerStartTime = {0.1f, 0.3f, 0.4f};
    steps.startAction.moveTriggerEndTime = {0.2f, 0.4f, 0.5f};
    steps.startAction.inActMoveDis = {50, 30};
    hero().setFaceDir(LogicDir::Left);
    cast(steps);
    run(1);
    EXPECT_NEAR(hero().getPositionX(), 420, 0.1f);

    SkillObjInfo leap = shot();
    // The caster itself is the missile here: it is carried about 600 from 420 to the right and
    // must be back on the land at the end.
    leap.check.sendObj.sendType = "self";
    hero().setFaceDir(LogicDir::Right);
    cast(leap);
    run(1.5f);
    EXPECT_NEAR(hero().getPositionX(), 1020, 12);
    EXPECT_EQ(hero().getPositionY(), kLand);
}

TEST_F(Skill, WhoIsFrozenInASomersaultStandsUpright) {
    SkillObjInfo somersault = shot();
    somersault.check.sendObj.sendType = "self";
    somersault.check.damageType = "knock_fly";
    somersault.check.pathType = "curve";
    somersault.check.speedY = 900;
    const Node& body = *hero().getMainRender();
    // Remembered because the spin may turn the body around another point, which has to be put back
    // along with the rotation.
    const Vec2 anchor = body.getAnchorPoint();
    cast(somersault)->setRotateSped(360);
    run(0.2f);
    EXPECT_NE(body.getRotation(), 0);
    // Ice ends the skill in the middle of the turn, so the usual end of the somersault does not
    // get to straighten the body.
    hero().setFrozen(true);
    step();
    EXPECT_EQ(body.getRotation(), 0);
    EXPECT_EQ(body.getAnchorPoint(), anchor);
}

TEST_F(Skill, IceEndsItsCastersObjects) {
    const RefPtr skill = cast(shot());
    run(0.2f);
    hero().setFrozen(true);
    step();
    // The object is still held by the reference here, so its mark can be read after the world has
    // dealt with it.
    EXPECT_TRUE(skill->getNeedDelete());
}

TEST_F(Skill, APushCarriesToTheFarEdgeAndASlowMotionHoldsBoth) {
    EntityObject& enemy = addEnemy(610);
    // The slow motion on hit holds for both sides at 0.5 and wins over the 0.9 on cast, although
    // that one comes later in the list and lasts longer.
    cast(swing({{.type = "involveMove", .time = 0.1f},
                {.type = "localScaleTime", .scaleWhen = "onHit", .time = 0.3f, .scale = 0.5f},
                {.type = "localScaleTime", .scaleWhen = "onCast", .time = 9, .scale = 0.9f}}));
    run(0.25f);
    EXPECT_EQ(enemy.getUpdateTimeScale(), 0.5f);
    EXPECT_EQ(hero().getUpdateTimeScale(), 0.5f);
    run(0.5f);
    // The push ends at 650, and the enemy's pace is back at exactly 1, not at 0.9.
    EXPECT_EQ(enemy.getPositionX(), 650);
    EXPECT_EQ(enemy.getUpdateTimeScale(), 1);
}

TEST_F(Skill, ASummonBringsTenAtMostAndAFullCasterSkipsWhatFollows) {
    ConfigDataManager::getInstance()->m_entityParamsMap["Pack"].entities.assign(12, enemyAt(0));
    // The limit of 5 does not cut the first batch, but it makes the caster count as full in the
    // second round.
    SkillObjInfo call = swing({{.type = "summon", .summon = "Pack", .maxNum = 5}, damage(100)});
    call.check.damageType = "summon";
    for (int round = 0; round < 2; ++round) {
        cast(call);
        run(1);
        // The hero plus ten: two of the twelve are left out, and the second round adds nobody.
        EXPECT_EQ(world().getSelfObjSet().size(), 11u);
        // The damage after the summon reaches the hero in the first round only. In the second the
        // full caster skips it, so its health stays near 900 instead of falling to 800.
        EXPECT_NEAR(hero().getCurHp(), 900, 10);
    }
}

TEST_F(Skill, ABreakWithoutChancesIsABosssAgainstWhoDoesNotAttack) {
    EntityObject& enemy = addEnemy(900);
    for (const bool isBoss : {false, true}) {
        enemy.setIsBoss(isBoss);
        // The respond names no kind of break and no chances. A common enemy then breaks nobody,
        // while a boss breaks the hero, who stands idle.
        strike(enemy, hero(), {breaks(HitEffectType::None)});
        EXPECT_EQ(hero().getIsInBreaking(), isBoss);
    }
}
