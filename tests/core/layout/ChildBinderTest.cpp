#include "core/layout/ChildBinder.h"

#include "core/layout/ArmatureHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/armature/Armature.h"
#include "engine/base/Missing.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "engine/ui/Widget.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class ChildBinderTest : public EngineTest {
protected:
    bool m_hasEnded = false;
};

TEST_F(ChildBinderTest, ReportsWhatALayoutLacks) {
    Node* root = Node::create();
    root->addChild(Widget::create(), 0, "button");
    root->addChild(Node::create(), 0, "plain");

    Widget* widget = nullptr;
    // "plain" is there but is no Widget, so it is reported like an absent child.
    const std::vector<std::pair<ChildBinding, int>> cases{
        {bind("button", widget), 0},         {bind("absent", widget), 1}, {bind("plain", widget), 1},
        {bindOptional("absent", widget), 0}, {onTap("absent", [] {}), 1}, {onTap("button", [] {}), 0}};
    for (const auto& [binding, expected] : cases) {
        int reports = 0;
        setMissingListener([&reports](const std::string&) { ++reports; });
        bindChildren(root, {binding});
        // The listener refers to the local reports, so it has to go before this round ends.
        setMissingListener(nullptr);
        EXPECT_EQ(reports, expected);
    }
}

TEST_F(ChildBinderTest, StandsInForWhatIsMissing) {
    Scene* scene = runScene();
    Node* root = Node::create();
    scene->addChild(root);
    root->addChild(Node::create(), 0, "place");

    Label* label = nullptr;
    ButtonWithLabel* button = nullptr;
    bindChildren(root, {bind("place/label", label), bind("button", button), showText("text", "Hello")});
    label->setString("A price");
    button->setBtnLabelString("Buy");
    EXPECT_FALSE(label->isShown());
    EXPECT_FALSE(button->isShown());

    const ChildBinder children(root);
    EXPECT_EQ(children.g<Label*>("place/label"), label);
    EXPECT_EQ(children.optional<Label*>("place/label"), nullptr);
}

// Windows go on when an animation has ended.
TEST_F(ChildBinderTest, AMissingAnimationEnds) {
    Scene* scene = runScene();
    Node* root = Node::create();
    scene->addChild(root);
    playToEnd(*ChildBinder(root).g<Armature*>("arm"), "Open", [this] { m_hasEnded = true; });
    step(3);
    EXPECT_TRUE(m_hasEnded);
}

}  // namespace
}  // namespace Orvanta
