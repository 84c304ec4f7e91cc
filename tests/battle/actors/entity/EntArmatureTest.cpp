#include "battle/actors/entity/EntityObject.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/armature/Skin.h"
#include "engine/io/FileUtils.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

using namespace Orvanta;

namespace {

class Body : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        const std::string skin = R"(<skin src="UI/Common/ring.png"/>)";
        const std::string moves = R"(<move name="Move" frames="12" loop="1"/><move name="Bow" frames="12"/>)";
        FileUtils::instance().writeFile(
            "figures.csb", "<armatures><armature name='Knight'><bone name='mouth'>" + skin + skin + skin +
                               "</bone><bone name='NotChangeDirSign'>" + skin + "</bone>" + moves +
                               "</armature><armature name='Horse'><bone name='RIDERBone'/>" + moves +
                               "</armature></armatures>");
        ArmatureDataManager::instance().addFile("figures.csb");
    }

    EntityObject& show(const std::string& vehicle = "") {
        const RefPtr entity = EntityObject::create("Knight", vehicle);
        runScene()->addChild(entity);
        return *entity;
    }
};

}  // namespace

TEST_F(Body, AnUnknownArmatureMakesNoFighter) {
    EXPECT_EQ(EntityObject::create("Nobody", ""), nullptr);
    EXPECT_EQ(EntityObject::create("Knight", "Dragon"), nullptr);
}

TEST_F(Body, ALockedBodyOnlyStops) {
    EntityObject& knight = show();
    EntArmature& body = *knight.getMainRender();
    knight.playAnimInStartLoopMode("Bow", "Move");
    run(0.3f);
    body.setIsCanPlayAct(false);
    body.playAct("Bow");
    EXPECT_TRUE(body.isOnAct("Move") && body.getAnimation()->isPlaying());
    body.stop();
    EXPECT_FALSE(body.getAnimation()->isPlaying());
}

TEST_F(Body, TheMouthMovesInItsSteps) {
    EntArmature& body = *show().getMainRender();
    const Bone& mouth = *body.getBone("mouth");
    body.setMouseTalkParam({{2, 0.1f}, {1, 0.2f}}, "mouth");
    body.enableMouseTalkAnim(true);
    for (const auto& [seconds, display] :
         std::vector<std::pair<float, int>>{{0.25f, 2}, {0.1f, 1}, {0.1f, 2}}) {
        run(seconds);
        EXPECT_EQ(mouth.getShownDisplayIndex(), display);
    }
    body.enableMouseTalkAnim(false);
    EXPECT_EQ(mouth.getShownDisplayIndex(), 0);
}

TEST_F(Body, SignsStayReadableWhenItTurns) {
    EntityObject& knight = show();
    knight.setFaceDir(LogicDir::Left);
    knight.update(kFrame);
    EXPECT_EQ(knight.getScaleX(), -1);
    EXPECT_EQ(knight.getMainRender()->getBone("NotChangeDirSign")->getDisplay(0)->getScaleX(), -1);
    EXPECT_EQ(knight.getHeadTopNode()->getScaleX(), -1);
}

TEST_F(Body, ARiderPlaysWhatItsMountPlays) {
    EntityObject& knight = show("Horse");
    knight.playAnimation("Bow", true);
    run(0.3f);
    EXPECT_TRUE(knight.getRiderRender()->isOnAct("Bow"));
    EXPECT_FALSE(knight.getRiderRender()->getAnimation()->isPlaying());
    knight.getMainRender()->playActWithSpeed("Move", -1, 1, 1);
    EXPECT_TRUE(knight.getRiderRender()->isOnAct("Move"));
}
