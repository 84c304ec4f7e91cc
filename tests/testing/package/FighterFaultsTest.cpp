#include "testing/package/FighterFaults.h"

#include <gmock/gmock.h>

#include "config/SkillInfoReader.h"
#include "config/records/EntityRecords.h"
#include "support/FilesTest.h"

namespace Orvanta {

class FighterFaultsTest : public FilesTest {
protected:
    ~FighterFaultsTest() override { SkillInfoReader::deleteInstance(); }
};

TEST_F(FighterFaultsTest, MissingAndLoopingMovementsAreNamed) {
    put("Trap.csb", R"(<armatures><armature name="Trap"><bone name="MAINBone"/>
        <move name="Idle" loop="1"/><move name="Open" loop="1"/></armature></armatures>)");
    put("data/skill/SkillConfig.xml", R"(<r>
        <ChildSkillObjLists><SkillObj name="stab"><StartAction name="Stab"/></SkillObj></ChildSkillObjLists>
        <Skill SkillName="s"><SkillObj type="randomInList" skillLists="stab"/></Skill></r>)");
    SkillInfoReader::getInstance()->parseSkillInfo();
    NPCEntInfo npc;
    npc.Id = "T";
    npc.ArmaturePath = "Trap.csb";
    npc.visual.SourceFile = "Trap";
    npc.hasTrap = true;
    npc.trap = {.skillId = "s", .openAct = "Open", .openIdle = "Idle"};
    EXPECT_THAT(findFighterFaults(npc),
                testing::ElementsAre("T: Trap loops Open, whose end the game waits for",
                                     "T: Trap lacks the movement Stab"));
}

}  // namespace Orvanta
