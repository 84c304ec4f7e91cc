/*
 * Checks a column of tips: how they stack, leave one by one and close the gaps, and how a timed
 * badge counts down. The removal tests queue tips and run the clock between two departures, while
 * the badge test calls update() itself to control the time exactly.
 */
#include "battle/ui/hints/TipsContainer.h"

#include "battle/ui/hints/FZHint.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class TipsContainerTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        Scene* scene = runScene();
        m_column = TipsContainer::create();
        scene->addChild(m_column);
    }

    // The returned reference keeps the tip alive after the column drops it, so a test can still
    // ask for its parent.
    RefPtr<Node> addTip() {
        Node* tip = Node::create();
        m_column->addTipsNode(tip, 40, false);
        return tip;
    }

    TipsContainer* m_column = nullptr;
};

TEST_F(TipsContainerTest, TipsLeaveOneAfterTheOtherAndTheRestCloseUp) {
    const RefPtr<Node> first = addTip(), second = addTip(), third = addTip();
    run(0.3f);
    // Two tips of height 40 stand above the third.
    EXPECT_FLOAT_EQ(third->getPositionY(), -80);

    // The second is requested twice, which must not cost an extra turn.
    for (Node* tip : {first, second, second}) m_column->removeTipsNode(tip);
    run(0.45f);
    EXPECT_FALSE(first->getParent());
    EXPECT_TRUE(second->getPosition().near({0, 0}, 0.1f));
    run(0.6f);
    EXPECT_FALSE(second->getParent());
    EXPECT_TRUE(third->getPosition().near({0, 0}, 0.1f));
}

TEST_F(TipsContainerTest, ATipThatHasGoneBeforeItsTurnHoldsNoOtherUp) {
    const RefPtr<Node> first = addTip(), second = addTip(), third = addTip();
    for (Node* tip : {first, second, third}) m_column->removeTipsNode(tip);
    // The second is gone while it still waits in the queue, and the third must get its turn all
    // the same.
    m_column->removeTipsNodeImmediately(second);
    run(0.8f);
    EXPECT_EQ(m_column->getChildrenCount(), 0u);
}

TEST_F(TipsContainerTest, ABadgeCountsWholeSecondsDownToTheLast) {
    const auto addBadge = [this](float seconds) {
        FZHint* badge = FZHint::createByParam(true, "Haste", seconds, FZHint::itemIcon);
        m_column->addTipsNode(badge, 50, false);
        // The label has no accessor, so it is reached as the first child at each level.
        const Node* icon = badge->getChildren().front()->getChildren().front();
        return dynamic_cast<Label*>(icon->getChildren().front());
    };
    const Label* timed = addBadge(5);
    const Label* lasting = addBadge(-1);
    // A new badge shows one more than its 5 s. After 1.5 s, 3.5 are left and it shows 3; after 4.1
    // s less than one is left and the text is empty. The negative time never counts down.
    EXPECT_TRUE(timed->getString().starts_with("6"));
    const std::string forEver = lasting->getString();

    m_column->update(1.5f);
    EXPECT_TRUE(timed->getString().starts_with("3"));
    m_column->update(2.6f);
    EXPECT_EQ(timed->getString(), "");
    EXPECT_EQ(lasting->getString(), forEver);
}

}  // namespace
}  // namespace Orvanta
