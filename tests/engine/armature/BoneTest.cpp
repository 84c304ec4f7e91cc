/*
 * Checks where the bones of an armature stand, which displays they show and how these are tinted
 * and ordered. The tests take an armature with the bones BODY and HAND from addFigure, play its
 * movements Idle or Hit, and let turns pass with step. Positions and display indexes are read from
 * the bones at once, but what is drawn is read from the renderer after a turn. Several expected
 * numbers rest on Hit carrying the body from x 100 to x 200 in ten steps.
 */
#include "engine/armature/Bone.h"

#include "ArmatureTest.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scene.h"

using namespace engine;

class BoneTest : public ArmatureTest {
protected:
    // Names of the drawn nodes, from back to front.
    std::vector<std::string> drawn() {
        // The renderer lists what it drew last, so changes made by a test show up only after
        // another turn.
        step();
        std::vector<std::string> names;
        for (const auto& item : director().renderer().lastItems()) names.push_back(item.nodeName);
        return names;
    }
};

using Names = std::vector<std::string>;

TEST_F(BoneTest, ANewArmatureStandsInItsRestPoseAndShowsForcedDisplaysOnly) {
    Armature* figure = addFigure();
    EXPECT_EQ(figure->getBone("HAND")->getArmaturePosition(), Vec2(10, 40));
    EXPECT_EQ(figure->getBoundingBox(), Rect(-10, 35, 35, 10));
    EXPECT_EQ(figure->getContentSize(), Size(35, 10));
    // The drawn items are told apart by node name, so the displays need names before anything is
    // compared.
    for (const char* name : {"BODY", "HAND"}) figure->getBone(name)->getDisplay(0)->setName(name);
    EXPECT_EQ(drawn(), Names{});
    // A forced change shows the display although no movement plays; before it nothing was drawn.
    figure->getBone("HAND")->changeDisplayByIndex(0, true);
    EXPECT_EQ(drawn(), Names{"HAND"});
    figure->getAnimation()->play("Idle");
    EXPECT_EQ(drawn(), (Names{"HAND", "BODY"}));
}

TEST_F(BoneTest, HidingABoneLeavesItsChildBones) {
    Armature* figure = addFigure();
    figure->getAnimation()->play("Idle");
    figure->getBone("HAND")->getDisplay(0)->setName("HAND");
    // Only the body's own display goes; the hand, which hangs on the body, is still drawn.
    figure->getBone("BODY")->setVisible(false);
    EXPECT_EQ(drawn(), Names{"HAND"});
}

TEST_F(BoneTest, ChangedRestTransformHoldsWhileAMovementPlays) {
    Armature* figure = addFigure();
    Bone* body = figure->getBone("BODY");
    figure->getAnimation()->play("Hit");
    // This is a copy, so the new x counts only once it is handed back through setBoneData.
    BoneData data = body->getBoneData();
    data.x = 7;
    body->setBoneData(data);
    // The movement's first x of 100 and the rest x of 7 add up to 107; ten steps later it is 200 +
    // 7. A position set on the bone comes on top, so y goes from 40 to 45.
    EXPECT_EQ(body->getArmaturePosition(), Vec2(107, 40));
    step(10);
    EXPECT_EQ(body->getArmaturePosition(), Vec2(207, 40));
    body->setPosition(0, 5);
    EXPECT_EQ(body->getArmaturePosition(), Vec2(207, 45));
}

TEST_F(BoneTest, MovementsTurnTintAndSwitch) {
    Armature* figure = addFigure();
    Bone* body = figure->getBone("BODY");
    figure->getAnimation()->play("Hit");
    EXPECT_EQ(body->getShownAlpha(), 100);
    EXPECT_EQ(body->getShownDisplayIndex(), 0);
    EXPECT_EQ(body->getLocalZOrder(), 2);
    // Half of the way from x 100 to x 200, so the body is at 150 when the hand is measured.
    step(5);
    EXPECT_EQ(body->getShownDisplayIndex(), 1);
    EXPECT_EQ(body->getLocalZOrder(), 5);
    // The hand stands to the right of the body, a quarter turn clockwise below it.
    EXPECT_TRUE(figure->getBone("HAND")->getArmaturePosition().near(Vec2(150, 30), 0.01f));
    body->setOpacity(51);
    // Opacity scales the movement's alpha instead of replacing it: 100 * 51 / 255 = 20.
    EXPECT_EQ(body->getShownAlpha(), 20);
}

TEST_F(BoneTest, AForcedDisplaySurvivesTheMovementsSwitch) {
    Armature* figure = addFigure();
    Bone* body = figure->getBone("BODY");
    // Index -1 shows nothing, and as it is forced, Hit's switch to display 1 at step five is
    // passed over.
    body->changeDisplayByIndex(-1, true);
    figure->getAnimation()->play("Hit");
    step(6);
    EXPECT_EQ(body->getShownDisplayIndex(), -1);
    // A change without force also ends the hold, so the next run of Hit switches displays again.
    body->changeDisplayByIndex(0, false);
    EXPECT_EQ(body->getShownDisplayIndex(), 0);
    figure->getAnimation()->play("Hit");
    step(6);
    EXPECT_EQ(body->getShownDisplayIndex(), 1);
}

TEST_F(BoneTest, HoldsAnyNodeAsDisplay) {
    Armature* figure = addFigure();
    Bone* body = figure->getBone("BODY");
    figure->getAnimation()->play("Idle");
    Node* first = Node::create();
    Node* third = Node::create();
    // Index 0 is the display shown now, so its replacement enters the stage right away.
    body->addDisplay(first, 0);
    EXPECT_TRUE(first->isRunning());
    // An index past the end appends: the body has two displays, so 9 becomes 2. The node doesn't
    // run until it is shown.
    body->addDisplay(third, 9);
    EXPECT_EQ(body->getDisplay(2), third);
    EXPECT_FALSE(third->isRunning());
    body->changeDisplayByIndex(2, false);
    EXPECT_FALSE(first->isRunning());
    EXPECT_TRUE(third->isRunning());
    body->removeDisplay(0);
    // Taking away a display that isn't shown leaves the shown one in place.
    EXPECT_EQ(body->getShownDisplay(), third);
    third->removeFromParent();
    EXPECT_EQ(body->getShownDisplay(), nullptr);
    EXPECT_EQ(body->getDisplayCount(), 2);
}

TEST_F(BoneTest, AddedBonesArePosedAtOnceAndOutliveTheirArmature) {
    RefPtr<Bone> bone = Bone::create("EFFECT");
    {
        Armature* figure = addFigure();
        // With the figure paused, the new bone's place can't come from a later update; addBone
        // itself has to pose it.
        figure->pause();
        figure->getAnimation()->play("Hit");
        figure->addBone(bone, "BODY");
        EXPECT_EQ(bone->getArmaturePosition(), Vec2(100, 40));
        EXPECT_EQ(bone->getParentBone(), figure->getBone("BODY"));
        EXPECT_EQ(figure->getBones().back(), bone);
        // The turn after this lets the armature go while the test still holds the bone, whose
        // links back must then be null.
        figure->removeFromParent();
        step();
    }
    EXPECT_EQ(bone->getArmature(), nullptr);
    EXPECT_EQ(bone->getParentBone(), nullptr);
    // A bone without an armature may be asked to leave; nothing happens.
    bone->removeFromParent();
    Armature* other = addFigure();
    other->addBone(bone, "");
    other->removeBone(bone);
    EXPECT_EQ(bone->getArmature(), nullptr);
    EXPECT_EQ(other->getBone("EFFECT"), nullptr);
}

TEST_F(BoneTest, GlobalZOrderReachesEveryDisplay) {
    Armature* figure = addFigure();
    figure->setGlobalZOrder(1000);
    Bone* body = figure->getBone("BODY");
    // The order also reaches a display that isn't shown at the moment.
    EXPECT_EQ(body->getDisplay(1)->getGlobalZOrder(), 1000);
    body->setGlobalZOrder(5);
    Node* label = Node::create();
    body->addDisplay(Skin::create(""), 0);
    body->addDisplay(label, 1);
    // A skin added later takes over the bone's order, while a plain node keeps its own 0 until
    // setAllGlobalZOrder overrides it too.
    EXPECT_EQ(body->getDisplay(0)->getGlobalZOrder(), 5);
    EXPECT_EQ(label->getGlobalZOrder(), 0);
    figure->setAllGlobalZOrder(7);
    EXPECT_EQ(label->getGlobalZOrder(), 7);
}

TEST_F(BoneTest, PicturesChangeForThisArmatureOnly) {
    Bone* body = addFigure()->getBone("BODY");
    EXPECT_EQ(body->getDisplayPictureName(0), "box.png");
    body->setDisplayPictureName(0, "missing.png");
    EXPECT_EQ(body->getDisplayPictureName(0), "missing.png");
    // A second figure still has the first picture, so the change didn't reach data that figures
    // share.
    EXPECT_EQ(addFigure()->getBone("BODY")->getDisplayPictureName(0), "box.png");
    EXPECT_EQ(Skin::create("missing.png"), nullptr);
    EXPECT_NE(Skin::create(""), nullptr);
}
