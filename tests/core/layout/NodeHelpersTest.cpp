/*
 * Turns the pictures below a node gray and back, and creates a label at the place of a named
 * child. The gray test nests a sprite, a figure and a bone's displays to show that the change
 * passes through each of these levels.
 */
#include "core/layout/NodeHelpers.h"

#include "engine/armature/Armature.h"
#include "engine/armature/Bone.h"
#include "engine/render/GLProgramCache.h"
#include "engine/render/Sprite.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

using NodeHelpersTest = EngineTest;

TEST_F(NodeHelpersTest, GrayReachesEveryPictureAndIsTakenBack) {
    // The cache must know the gray program under this name before pictures can switch to it.
    GLProgramCache::instance().addGrayScale("ov_ui_gray");
    const RefPtr<Node> root = Node::create();
    Sprite* picture = Sprite::create();
    Armature* figure = createObject<Armature>();
    Bone* bone = Bone::create("arm");
    Sprite* shown = Sprite::create();
    Sprite* hidden = Sprite::create();
    bone->addDisplay(shown, 0);
    // A bone's second display must turn gray too, or its colours would return when the bone
    // switches to it.
    bone->addDisplay(hidden, 1);
    figure->addBone(bone, "");
    picture->addChild(figure);
    root->addChild(picture);
    for (const bool gray : {true, false}) {
        setNodeGray(root, gray);
        for (const Sprite* sprite : {picture, shown, hidden})
            EXPECT_EQ(sprite->getGLProgramState()->getName(), gray ? "ov_ui_gray" : GLProgramCache::kNormal);
    }
}

TEST_F(NodeHelpersTest, ALabelStandsWhereTheChildDoes) {
    const RefPtr<Node> parent = Node::create();
    Node* child = Node::create();
    child->setPosition(10, 20);
    parent->addChild(child, 0, "price");
    const Label* label = createLabelAtChild(parent, "price", 20, 0);
    EXPECT_EQ(label->getPosition(), Vec2(10, 20));
    // The label stands beside the child, not in it, so the child's position holds for it
    // unchanged.
    EXPECT_EQ(label->getParent(), parent);
    EXPECT_EQ(createLabelAtChild(parent, "absent", 20, 0), nullptr);
}

}  // namespace
}  // namespace Orvanta
