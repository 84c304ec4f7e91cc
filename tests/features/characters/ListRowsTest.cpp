#include "engine/text/Label.h"
#include "features/characters/lists/CharListItemNode.h"
#include "features/characters/lists/RoleItemNode.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

using ListRows = EngineTest;

// A layout that only names its places.
template <class Row>
Row* makeRow(const std::vector<std::string>& places) {
    Row* row = Row::create();
    for (const std::string& name : places) row->addChild(Node::create(), 0, name);
    return row;
}

Label* textIn(const Node& row, const std::string& place) {
    return row.getChildByName(place)->getChild<Label>("label");
}

TEST_F(ListRows, ACharactersTextsStandInThePlacesOfItsRow) {
    auto* row = makeRow<CharListItemNode>({"nameLabelNode", "descLabelNode", "jobLabelNode", "bpLabelNode"});
    row->setNameLabelStr("Ayla");
    row->setIntroLabelStr("A story that is far too long to stand in one line of this small row", false);
    row->setJobLabelStr("Sword");
    row->setBattlePointStr(120);
    EXPECT_EQ(textIn(*row, "nameLabelNode")->getString(), "Ayla");
    EXPECT_LE(textIn(*row, "descLabelNode")->getBoundingBox().size.width, 301);
    EXPECT_EQ(textIn(*row, "jobLabelNode")->getTextColor(), Color4B(255, 180, 0));
    row->setBattlePointStr(130);
    EXPECT_EQ(textIn(*row, "bpLabelNode")->getString(), "130");
}

TEST_F(ListRows, PowerAndSkillShareOnePlace) {
    auto* cell = makeRow<RoleItemNode>({"jobLabel", "power"});
    cell->setJobStr("Ayla");
    cell->setPower(100);
    cell->setSkillStr("Sweep");
    EXPECT_EQ(textIn(*cell, "jobLabel")->getString(), "Ayla");
    EXPECT_EQ(cell->getChildByName("power")->getChildrenCount(), 2u);
}

}  // namespace
}  // namespace Orvanta
