#include "engine/platform/View.h"
#include "engine/render/ClippingNode.h"
#include "engine/render/DrawNode.h"
#include "engine/render/GLProgramCache.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scene.h"
#include "engine/ui/LayoutPanel.h"
#include "support/EngineTest.h"

using namespace engine;

namespace {

class DrawingOrderTest : public EngineTest {
protected:
    // A square that shows up in the drawn list under its name.
    Node* add(Node* parent, const std::string& name, float globalZ = 0, int localZ = 0) {
        DrawNode* node = DrawNode::create();
        node->drawRect(Rect(0, 0, 10, 10), Color4F());
        node->setName(name);
        node->setGlobalZOrder(globalZ);
        parent->addChild(node, localZ);
        return node;
    }

    std::string drawn() {
        step();
        std::string names;
        for (const Renderer::Item& item : director().renderer().lastItems()) names += item.nodeName;
        return names;
    }

    int clipCount(const std::string& name) {
        for (const Renderer::Item& item : director().renderer().lastItems())
            if (item.nodeName == name) return item.clipCount;
        return -1;
    }
};

TEST_F(DrawingOrderTest, GoesByGlobalZThenByPlaceInTheTree) {
    Scene* scene = runScene();
    Node* a = add(scene, "a");
    add(a, "b", 0, -1);  // below its parent
    add(a, "c", 1000);
    add(scene, "d", 1000);
    add(scene, "e", -2000);
    add(scene, "f", 0.5f);
    add(scene, "g");
    EXPECT_EQ(drawn(), "ebagfcd");
    a->setVisible(false);
    EXPECT_EQ(drawn(), "egfd");
}

TEST_F(DrawingOrderTest, ClipsHoldForNodesWithTheirOwnGlobalZ) {
    Scene* scene = runScene();
    LayoutPanel* list = LayoutPanel::create();
    list->setClippingEnabled(true);
    scene->addChild(list);
    ClippingNode* window = ClippingNode::create(DrawNode::create());
    list->addChild(window);
    add(list, "row", 1000);
    add(window, "inner", 1000);
    add(scene, "free");
    EXPECT_EQ(drawn(), "freeinnerrow");
    EXPECT_EQ(clipCount("row"), 1);
    EXPECT_EQ(clipCount("inner"), 2);
    EXPECT_EQ(clipCount("free"), 0);
}

TEST_F(DrawingOrderTest, NeighboursOfOneLookAreOneDrawCall) {
    Scene* scene = runScene();
    for (int i = 0; i < 20; ++i) add(scene, "x");
    step();
    EXPECT_EQ(director().renderer().lastDrawCalls(), 1u);
}

TEST_F(DrawingOrderTest, UnknownProgramsLookNormal) {
    EXPECT_EQ(GLProgramState::getOrCreate("nothing"), GLProgramCache::instance().getNormal());
    GLProgramCache::instance().addGrayScale("gray");
    EXPECT_EQ(GLProgramState::getOrCreate("gray")->getName(), "gray");
}

}  // namespace
