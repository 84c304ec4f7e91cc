#include "core/layout/ChildBinder.h"

#include "engine/base/Missing.h"
#include "engine/ui/Widget.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

using ChildBinderTest = EngineTest;

TEST_F(ChildBinderTest, ReportsWhatALayoutLacks) {
    Node* root = Node::create();
    root->addChild(Widget::create(), 0, "button");
    root->addChild(Node::create(), 0, "plain");

    Widget* widget = nullptr;
    const std::vector<std::pair<ChildBinding, int>> cases{
        {bind("button", widget), 0},         {bind("absent", widget), 1}, {bind("plain", widget), 1},
        {bindOptional("absent", widget), 0}, {onTap("absent", [] {}), 1}, {onTap("button", [] {}), 0}};
    for (const auto& [binding, expected] : cases) {
        int reports = 0;
        setMissingListener([&reports](const std::string&) { ++reports; });
        bindChildren(root, {binding});
        setMissingListener(nullptr);
        EXPECT_EQ(reports, expected);
    }
}

}  // namespace
}  // namespace Orvanta
