#include "support/EngineTest.h"
#include "town/notices/MainSceneNoticeManager.h"
#include "town/notices/NoticeRegistry.h"

namespace Orvanta {
namespace {

class NoticeRegistryTest : public EngineTest {
protected:
    static RefPtr<Node> createButton() {
        const RefPtr<Node> button = adopt(new Node);
        button->setContentSize({80, 40});
        return button;
    }

    static bool hasDot(const Node* node, const char* name = "_TopRightNoticeSpr") {
        const Node* dot = node->getChildByName(name);
        return dot && dot->isVisible();
    }

    NoticeRegistry dots;
};

TEST_F(NoticeRegistryTest, AKeyKeepsItsStateWithoutANode) {
    dots.hidenNotice("unknown");
    EXPECT_EQ(dots.getNoticeLevel("unknown"), nullptr);

    dots.showNotice("mail");
    const RefPtr<Node> button = createButton();
    button->setScale(2);
    dots.registerNode("mail", button, {1, 1}, {-10, 5});
    ASSERT_TRUE(hasDot(button));
    EXPECT_EQ(button->getChildren().at(0)->getPosition(), Vec2(70, 45));
    EXPECT_FLOAT_EQ(button->getChildren().at(0)->getScale(), 0.45f);

    dots.unregisterNode("mail");
    EXPECT_FALSE(hasDot(button));
    EXPECT_TRUE(dots.isShowNotice("mail"));
    step();
    EXPECT_EQ(button->getReferenceCount(), 1u);
}

TEST_F(NoticeRegistryTest, ANodeHasOneKeyAndAKeyOneNode) {
    const RefPtr<Node> first = createButton();
    const RefPtr<Node> second = createButton();
    dots.showNotice("on");
    dots.registerNode("on", first);
    dots.registerNode("on", second);
    EXPECT_FALSE(hasDot(first));
    EXPECT_TRUE(hasDot(second));
    step();
    EXPECT_EQ(first->getReferenceCount(), 1u);

    dots.registerNode("off", second);
    dots.showNotice("on");
    EXPECT_FALSE(hasDot(second));
    step();
    EXPECT_EQ(second->getReferenceCount(), 2u);
}

TEST_F(NoticeRegistryTest, AnAbandonedNodeIsLetGo) {
    dots.registerNode("mail", createButton());
    dots.showNotice("mail");
    EXPECT_FALSE(dots.getNoticeLevel("mail")->node);
}

TEST_F(NoticeRegistryTest, ACountedDotShowsUntilItsLastNoticeIsTaken) {
    constexpr char kDot[] = "TopRightNoticeSpr";
    MainSceneNoticeManager counts;
    const RefPtr<Node> button = createButton();
    counts.addNotice("forge");
    counts.addNotice("forge");
    counts.attach("forge", button);
    for (const bool isShown : {true, true, false, false}) {
        EXPECT_EQ(hasDot(button, kDot), isShown);
        counts.minusNotice("forge");
    }
    counts.addNotice("forge");
    EXPECT_TRUE(hasDot(button, kDot));

    counts.detach("forge");
    const RefPtr<Node> next = createButton();
    counts.attach("forge", next);
    EXPECT_FALSE(hasDot(next, kDot) || counts.getHasNotice("forge"));
}

}  // namespace
}  // namespace Orvanta
