/*
 * Puts single scenery objects into a small world through XML attributes and checks how they are
 * layered, touched, moved, animated and composed. Most tests build one object named it, then tap,
 * run time or move the camera and read its state back. Some write part files first, since a
 * composite object loads its parts by file name during the build. The last test covers ring
 * worlds, where each object on the road layer also has a copy one length further on.
 */
#include "battle/world/WorldTest.h"
#include "battle/world/files/EnvParam.h"
#include "battle/world/model/scenery/ArmatureEnv.h"
#include "engine/armature/Armature.h"

namespace Orvanta {
namespace {

using testing::ElementsAre;

// Both strings end in a space so that a test can append more attributes directly.
const std::string kCrate = R"(type="0" layerTag="30" fileName="texture/map/crate.png" )";
const std::string kFire =
    R"(type="1" layerTag="30" armatureConfigFile="texture/map/Campfire.csb" fileName="Campfire" )";

class SceneryTest : public WorldTest {
protected:
    // The attributes go inside the info tag, which already carries the name that the lookup
    // afterwards needs. Each call builds a new world.
    EnvObject& buildWith(const std::string& attributes, const std::string& more = kFlatRoad) {
        build(more + R"(<envObj><info logicName="it" )" + attributes + "/></envObj>");
        return *world->getEnvObjectByName("it");
    }
    static const std::string& movementOf(EnvObject& object) {
        // Casting to a reference throws if the object is not an armature, so a wrong kind fails
        // loudly.
        return dynamic_cast<ArmatureEnv&>(object).getArmature()->getAnimation()->getCurrentMovementName();
    }
};

TEST_F(SceneryTest, LayerAndZOrderDecideWhatIsInFront) {
    struct Case {
        int layer, zOrder;
        float global;
    };
    build();
    // Other layers map to one fixed value, but layer 30 is split by z order: below -1000 gives
    // -600, up to -501 gives -596, up to 999 gives -200, and from 1000 on 400.
    for (const Case& c : std::vector<Case>{{0, 0, -1000},
                                           {10, 0, -900},
                                           {20, 0, -800},
                                           {40, 0, 500},
                                           {30, -1001, -600},
                                           {30, -1000, -596},
                                           {30, -501, -596},
                                           {30, -500, -200},
                                           {30, 999, -200},
                                           {30, 1000, 400},
                                           {31, 5, 0}}) {
        const EnvParam param{
            .type = 0, .layerTag = c.layer, .zOrder = c.zOrder, .fileName = "texture/map/crate.png"};
        EXPECT_EQ(world->addEnv(&param, false)->getChildren().front()->getGlobalZOrder(), c.global)
            << c.layer << " " << c.zOrder;
    }
}

TEST_F(SceneryTest, UnknownKindsAndMissingFilesHarmNothing) {
    // The file names itself as a part, so loading has to stop the recursion by itself. The kind 7
    // is unknown and adds nothing, leaving one child.
    put("loop.xml", R"(<parts><p type="3" fileName="loop.xml"/><p type="7"/></parts>)");
    build(R"(<envObj><info logicName="untyped"/>
        <info logicName="picture" type="0" fileName="none.png" width="9" height="9" isCanbeTouch="yes"/>
        <info logicName="figure" type="1" fileName="None" width="9" height="9" interval="0.1" randomArs="a" moveType="1" speed="5" triggerEndX="9"/>
        <info logicName="loop" type="3" fileName="loop.xml" width="9" height="9"/></envObj>)");
    run(1);
    tap(0, 0);
    EXPECT_FALSE(world->getEnvObjectByName("untyped"));
    EXPECT_EQ(world->getEnvObjectByName("picture")->getChildrenCount(), 0u);
    EXPECT_EQ(world->getEnvObjectByName("loop")->getChildrenCount(), 1u);
    // A width and height of 9 are given, but the scale stays at 1.
    EXPECT_EQ(world->getEnvObjectByName("loop")->getScale(), 1);
}

TEST_F(SceneryTest, ATapEndsInsideOrIsCancelledByAFastSlide) {
    EnvObject& crate = buildWith(kCrate + R"(posX="300" posY="200" isCanbeTouch="yes")");
    std::vector<TouchType> told;
    crate.setTouchCallback([&](EnvObject*, TouchType type) { told.push_back(type); });
    // The crate is 84 wide and centred on 300, so it reaches to 342: a tap at 400 misses and one
    // at 310 hits.
    tap(400, 200);
    tap(310, 210);
    press(300, 200);
    // A slide of 20 in one move cancels the touch, and the release after it reports nothing more.
    move(320, 200);
    release(320, 200);
    EXPECT_THAT(told,
                ElementsAre(TouchType::Began, TouchType::Ended, TouchType::Began, TouchType::Cancelled));

    crate.setCustomTouchBox({800, 500, 50, 50});
    tap(300, 200);
    tap(810, 510);
    // The custom box replaces the crate's own area, so the tap at 300 is not counted. The three
    // are the tap at 310, the cancelled press and the tap at 810.
    EXPECT_EQ(crate.getTouchCount(), 3);
}

TEST_F(SceneryTest, ATapWithAnyFingersLeavesTheScaleAsItWas) {
    put("house.xml", "<parts><p " + kCrate + "/></parts>");
    build(R"(<envObj><info type="3" layerTag="30" logicName="it" fileName="house.xml" posX="300" posY="200"
                           scaleX="2" scaleY="0.5" isCanbeTouch="yes"/></envObj>)");
    EnvObject& house = *world->getEnvObjectByName("it");
    const Vec2 scale(house.getScaleX(), house.getScaleY());
    // A second finger lands either at once or 0.1 seconds into the first press, when the scale may
    // be on its way. The uneven scale of 2 and 0.5 must come back in both cases.
    for (const bool isHasty : {true, false}) {
        press(300, 200);
        if (!isHasty) run(0.1f);
        press(300, 200);
        release(300, 200);
        run(0.1f);
        EXPECT_EQ(Vec2(house.getScaleX(), house.getScaleY()), scale);
    }
}

TEST_F(SceneryTest, ACrateBreaksAndFadesButAScriptedOneLeavesItToTheScript) {
    const std::string breakable =
        kCrate + R"(posX="300" posY="200" isCanbeTouch="yes" respondParam="texture/map/crate_broken.png" )";
    EnvObject& crate = buildWith(breakable + R"(scriptFile=" 9912x")");
    // The drop id is the number at the start of the text; the leading space and the trailing
    // letter are ignored.
    EXPECT_EQ(crate.getDropId(), 9912);
    tap(300, 200);
    run(1);
    // One second in, the fade is about half done, 125 of 255, and after 2.1 seconds the crate is
    // hidden.
    EXPECT_NEAR(crate.getChildren().front()->getDisplayedOpacity(), 125, 10);
    run(1.1f);
    EXPECT_FALSE(crate.isVisible());

    put("crate.lua", R"(function OnEnvBeTouch(crate, count) setGlobalVar("taps", count) end)");
    EnvObject& scripted = buildWith(breakable + R"(isUseScript="yes" scriptFile="crate.lua")");
    tap(300, 200);
    tap(300, 200);
    // Longer than the whole fade above, so still being visible means that the scripted crate did
    // not start one.
    run(2.5f);
    EXPECT_EQ(scriptVar("taps"), 2);
    EXPECT_TRUE(scripted.isVisible());
}

TEST_F(SceneryTest, ACloudDriftsWithinItsRangeAndStandsInAPause) {
    EnvObject& cloud = buildWith(kCrate + R"(posX="300" posY="200" speed="200" posVarX="50")");
    float left = 300, right = 300;
    for (int frame = 0; frame < 600; ++frame) {
        step();
        left = std::min(left, cloud.getPositionX());
        right = std::max(right, cloud.getPositionX());
    }
    // A variation of 50 around 300 allows 250 to 350. The inner bounds make sure that it really
    // drifts more than 15 to each side.
    EXPECT_THAT(left, testing::AllOf(testing::Ge(250), testing::Lt(285)));
    EXPECT_THAT(right, testing::AllOf(testing::Le(350), testing::Gt(315)));

    world->pauseGame(true);
    const Vec2 place = cloud.getPosition();
    run(1);
    EXPECT_EQ(cloud.getPosition(), place);
    EXPECT_EQ(place.y, 200);
}

TEST_F(SceneryTest, ABirdWaitsForItsSpanThenCrossesAndComesBackMirrored) {
    EnvObject& bird = buildWith(
        kCrate + R"(moveType="1" speed="1136" idleTime="60" triggerStartX="1500" triggerEndX="1600")");
    // Until the camera moves, the bird stays at its start even for three seconds, far longer than
    // its idle time.
    run(3);
    EXPECT_EQ(bird.getPositionX(), 0);
    world->moveCameraWithDis(-500, 0);
    // The idle time counts frames: after 60 the bird has not moved, and the next one puts it at
    // the left edge, -568.
    step(60);
    EXPECT_EQ(bird.getPositionX(), 0);
    step();
    EXPECT_FLOAT_EQ(screenXOf(bird), -568);
    run(1);
    // At a speed of 1136 the way from -568 to 568 takes exactly one second.
    EXPECT_NEAR(screenXOf(bird), 568, 1);
    run(3);
    EXPECT_NEAR(screenXOf(bird), 568, 60);
    EXPECT_EQ(bird.getScaleX(), -1);
}

TEST_F(SceneryTest, AFireFlaresNowAndThenAndCanBeHeld) {
    EnvObject& fire = buildWith(kFire + R"(specialParam1="Burn" randomArs="Flare" interval="2")");
    // The flare is due after 2 seconds: not yet at 1.9, playing at 2.2, and back to burning by
    // 3.2.
    run(1.9f);
    EXPECT_EQ(movementOf(fire), "Burn");
    run(0.3f);
    EXPECT_EQ(movementOf(fire), "Flare");
    run(1);
    EXPECT_EQ(movementOf(fire), "Burn");

    fire.pauseAnimation();
    // Longer than the interval, so a flare would have come due if the animation were not held.
    run(3);
    EXPECT_EQ(movementOf(fire), "Burn");
    world->animObjPlayAnim("it", "Flare", false);
    run(1);
    EXPECT_EQ(movementOf(fire), "Burn");
}

TEST_F(SceneryTest, AMapAdjustsThePartsOfAComposite) {
    put("house.xml", R"(<parts><p type="3" logicName="door" fileName="door.xml" scaleX="2"/></parts>)");
    put("door.xml", "<parts><p logicName=\"handle\" " + kCrate + "/></parts>");
    // A slash in the child name leads to a part within a part. The map's scale multiplies the one
    // in the part file, 2 * 3 = 6, instead of replacing it.
    build(R"(<envObj><info type="3" layerTag="20" logicName="house" fileName="house.xml">
        <c childName="door" posX="10" scaleX="3"/><c childName="door/handle" posY="100"/></info></envObj>)");
    const EnvObject& house = *world->getEnvObjectByName("house");
    const Node& handle = *house.getChildByName("door")->getChildByName("handle");
    EXPECT_EQ(handle.getPosition(), Vec2(0, 100));
    // The handle takes its order from layer 20 of the outermost object, although its own
    // attributes say 30.
    EXPECT_EQ(handle.getGlobalZOrder(), -800);
    // The crate is 84 square around its centre: 84 * 6 wide starting at 10 - 42 * 6, and 84 high
    // starting at 100 - 42 = 58.
    EXPECT_EQ(house.getHitBox(), Rect(10 - 42 * 6, 58, 84 * 6, 84));
}

TEST_F(SceneryTest, InARingEverythingStandsTwiceAndGoesTogether) {
    buildWith(kCrate + R"(posX="300")", kFlatRoad + std::string(R"(<simpleInfo isLoop="yes"/>
        <layer><info layerTag="30" speedRatio="1" length="4000"/></layer>)"));
    // Reads the layer anew on each call, so every check below sees its current children.
    const auto places = [this] {
        std::vector<float> xs;
        for (const auto& child : render().getLayer(kRoadLayer)->getChildren())
            xs.push_back(child->getPositionX());
        return xs;
    };
    // The same name is added twice and only the first is kept, at 50; nothing appears at 60.
    for (const float x : {50.0f, 60.0f})
        world->addRenderObjToWorld("mark", "texture/map/crate.png", EnvObjectTypes::Sprite, {x, 0}, {1, 1});
    // With a length of 4000 the copies stand at 4300 and 4050.
    EXPECT_THAT(places(), testing::UnorderedElementsAre(300, 4300, 50, 4050));
    // Clears the scenery from the map but not the objects added by name, which need their own
    // removal; that takes the copy along.
    world->clearEnv();
    EXPECT_THAT(places(), ElementsAre(50, 4050));
    world->removeRenderObjFromWorld("mark");
    EXPECT_THAT(places(), ElementsAre());
}

}  // namespace
}  // namespace Orvanta
