/*
 * Writes small skill files, parses them and checks the resulting tables, mostly for what happens
 * when elements or attributes are missing, repeated or oddly written. The helpers build on each
 * other: one response is wrapped in an object, the object in a skill, and the skill in the file,
 * which is then parsed afresh. They return copies, so a result stays valid when a later call loads
 * the next file.
 */
#include "config/SkillInfoReader.h"

#include <gmock/gmock.h>

#include "support/FilesTest.h"

using namespace Orvanta;
using testing::ElementsAre;
using testing::FloatEq;

class SkillInfoReaderTest : public FilesTest {
protected:
    void load(const std::string& content) {
        put("data/skill/SkillConfig.xml", "<root>" + content + "</root>");
        skills.parseSkillInfo();
    }
    // The object of a skill that holds only this element.
    SkillObjInfo object(const std::string& element) {
        // The name must match the lookup below; at() throws and so fails the test if the parser
        // made no skill or no object of the element.
        load("<Skill SkillName='s'>" + element + "</Skill>");
        return skills.m_skillCompositeInfoMap.at("s").skillObjs.at(0);
    }
    Respond respond(const std::string& attributes) {
        return object("<SkillObj><Responds><Respond " + attributes + "/></Responds></SkillObj>")
            .responds.at(0);
    }

    SkillInfoReader skills;
};

TEST_F(SkillInfoReaderTest, SkillsAndSharedObjects) {
    load(
        R"(<ChildSkillObjLists><SkillObj name="shared" entityType="x"/><SkillObj name="shared"/><Other/></ChildSkillObjLists>
        <Skill SkillName="s" unlockLevel="3.9" visualDamageFactor="80" isDash="1" autoCombo="0" isCanMove="2">
            <SkillObj name="o"><Responds><Respond type="buff" value="3,4"/><x type="buff" value="5"/></Responds></SkillObj>
        </Skill>
        <Odd SkillName="t"/><Skill SkillName="s" title="second"/>)");
    // The first of two equal names stays, for shared objects as for skills, hence the empty title
    // of "s" below. Element names under the root do not matter: Odd is read as the skill "t".
    EXPECT_EQ(skills.m_childSkillObjInfoMap.at("shared").entityType, "x");
    EXPECT_EQ(skills.m_skillCompositeInfoMap.size(), 2u);
    const SkillCompositeInfo& skill = skills.m_skillCompositeInfoMap.at("s");
    EXPECT_EQ(skill.title, "");
    EXPECT_EQ(skill.unlockLevel, 3);
    EXPECT_EQ(skill.visualDamageFactor, 80);
    // Flags differ in what they accept: "1" does not switch isDash on, while isCanMove is on for
    // "2".
    EXPECT_FALSE(skill.isDash);
    EXPECT_FALSE(skill.autoCombo);
    EXPECT_TRUE(skill.isCanMove);
    EXPECT_EQ(skill.isCanBreak, "no");
    EXPECT_EQ(skill.levelUpCostType, 1);
    // Collected from the buff responses of the skill's objects; the response element may have any
    // name, as the 5 comes from one called x.
    EXPECT_THAT(skill.buffIds, ElementsAre(3, 4, 5));
    EXPECT_EQ(skill.skillObjs.at(0).ownerSkillName, "s");
}

TEST_F(SkillInfoReaderTest, ReloadStartsFromEmptyTables) {
    load("<Skill SkillName='s'/>");
    put("data/skill/SkillConfig.xml", "");
    // When a path is given, a failed parse leaves the tables as they were. The call without a path
    // clears them first, so the same empty file then leaves nothing.
    EXPECT_FALSE(skills.parseSkillInfo("data/skill/SkillConfig.xml"));
    EXPECT_EQ(skills.m_skillCompositeInfoMap.size(), 1u);
    skills.parseSkillInfo();
    EXPECT_TRUE(skills.m_skillCompositeInfoMap.empty());
}

TEST_F(SkillInfoReaderTest, MissingElementsKeepTheirPresets) {
    const SkillObjInfo bare = object("<SkillObj isFreeObj='no' actEndTime='5' isCanThrough='Yes'/>");
    // The 5 in the file is not taken for an object whose isFreeObj is "no". Flags are
    // case-sensitive too: "Yes" does not count as yes.
    EXPECT_EQ(bare.actEndTime, -1);
    EXPECT_FALSE(bare.isCanThrough);
    EXPECT_TRUE(bare.isUpdateToAniPos);
    EXPECT_TRUE(bare.isRandomSpeed);
    EXPECT_EQ(bare.entityType, "sourceEntity");
    EXPECT_TRUE(bare.check.isCanTriggerBuff);
    // There are two sets of defaults: without a CheckType element interval and speed stay 0, with
    // one its missing attributes become 1 and 400.
    EXPECT_EQ(bare.check.interval, 0);
    EXPECT_EQ(bare.check.speed, 0);
    const SkillObjInfo checked =
        object("<SkillObj><CheckType><Path type='line' speedX='3'/></CheckType></SkillObj>");
    EXPECT_EQ(checked.check.interval, 1);
    EXPECT_EQ(checked.check.speed, 400);
    EXPECT_EQ(checked.check.pathType, "line");
    EXPECT_EQ(checked.check.speedX, 3);
    EXPECT_FALSE(checked.check.sendObj.isAutoScaleScaleByEntity);
}

TEST_F(SkillInfoReaderTest, ListObjectsOnlyNameOthers) {
    const SkillObjInfo list = object("<SkillObj type='seqInList' skillLists='a,b'><CheckType/></SkillObj>");
    EXPECT_THAT(list.skillLists, ElementsAre("a", "b"));
    // The CheckType element is ignored for a list object; otherwise the interval would be 1.
    EXPECT_EQ(list.check.interval, 0);
}

TEST_F(SkillInfoReaderTest, ResponsesReadTheirOwnParameters) {
    const Respond damage = respond("type='decreaseHP' value='7.9'");
    EXPECT_EQ(std::tuple(damage.value, damage.fixFactor, damage.balanceFactor, damage.criFactor),
              std::tuple(7, 1, 1, 1.5f));
    const Respond shake = respond("type='shake' speed='9'");
    EXPECT_EQ(std::tuple(shake.time, shake.amplitudeX, shake.amplitudeY, shake.speed),
              std::tuple(0.5f, 3, 2, 9));
    // The type decides which attributes are read, so a value given to "none" is dropped.
    EXPECT_EQ(respond("type='none' value='9'").value, 0);
    EXPECT_EQ(respond("type='scriptRespond' scriptParam='20160301'").scriptParam, 20160301);
    EXPECT_EQ(respond("type='break'").knockFlyHeight, 350);
    EXPECT_EQ(respond("type='break'").actionPriorityVal, 4);
    EXPECT_EQ(respond("type='summon' value='m1'").maxNum, 5);
    EXPECT_EQ(respond("type='grab' value='g'").maxGrabCount, 5);
}

// Percentages become fractions, and the rest up to 1 is appended as the chance of no buff: 30 and
// 50 give 0.3, 0.5 and 0.2. A single buff without triggerPro gets 1 and leaves 0; without buffs
// only the 1 for none remains.
TEST_F(SkillInfoReaderTest, LastBuffProbabilityIsThatOfNone) {
    EXPECT_THAT(respond("type='buff' value='7,9' triggerPro='30,50'").buffProbs,
                ElementsAre(FloatEq(0.3f), FloatEq(0.5f), FloatEq(0.2f)));
    EXPECT_THAT(respond("type='buff' value='7'").buffProbs, ElementsAre(1, 0));
    EXPECT_THAT(respond("type='buff'").buffProbs, ElementsAre(1));
}
