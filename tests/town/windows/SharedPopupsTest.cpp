#include "support/EngineTest.h"
#include "town/windows/PolicyUnlockHint.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {
namespace {

using SharedPopupsTest = EngineTest;

TEST_F(SharedPopupsTest, ChildrenStandSideBySideAroundTheOrigin) {
    Node* row = Node::create();
    for (const Size size : {Size(100, 10), Size(50, 30), Size(50, 20)}) {
        Node* child = Node::create();
        child->setContentSize(size);
        row->addChild(child);
    }
    applyHorizontalLayout(row);
    std::vector<float> places;
    for (const auto& child : row->getChildren()) places.push_back(child->getBoundingBox().getMinX());
    EXPECT_EQ(places, (std::vector<float>{-100, 0, 50}));
    EXPECT_EQ(row->getContentSize(), Size(200, 30));
}

// Without the text table the keys show.
TEST_F(SharedPopupsTest, AStagesNumberIsSpelledOut) {
    for (auto [name, text] : {std::pair{"stage23", "LC_2LC_10LC_3id_stage_lvl"},
                              {"stage10", "LC_1LC_10id_stage_lvl"},
                              {"stage105", "LC_5id_stage_lvl"},
                              {"stage", ""},
                              {"stage0", ""},
                              {"level12", ""}})
        EXPECT_EQ(getStageNumStrByName(name), text) << name;
}

}  // namespace
}  // namespace Orvanta
