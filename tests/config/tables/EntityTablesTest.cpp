/*
 * Loads characters and NPCs from small files and checks what ends up in their records. The two
 * kinds share the visual part but are read from separate files, with their own defaults and even
 * their own spelling of one attribute. The helpers write a file with a single element, load it and
 * return the record from the table. Several values depend on whether an element is missing or
 * merely incomplete, which is why bare and full records are both tested.
 */
#include "config/tables/EntityTables.h"

#include "config/ConfigTest.h"

using namespace Orvanta;
using testing::ElementsAre;
using testing::Pair;
using testing::UnorderedElementsAre;

class EntityTablesTest : public ConfigTest {
protected:
    // The character or NPC of a file that holds only this element.
    CharacterEntInfo& character(const std::string& element) {
        // The element must have the Id "a". The result refers into the table, so it is only good
        // until the next load of characters.
        put("data/object/characterInfo.xml", "<root>" + element + "</root>");
        config.loadCharacterEntXML();
        return config.m_characterEntInfoMap.at("a");
    }
    NPCEntInfo& npc(const std::string& element) {
        // Leaves the character table alone, so a character and an NPC can be held side by side in
        // one test.
        put("data/object/npcInfo.xml", "<root>" + element + "</root>");
        config.loadNpcEntXML();
        return config.m_npcEntInfoMap.at("a");
    }
};

TEST_F(EntityTablesTest, FileDefaultsDifferFromThoseOfAFreshRecord) {
    const CharacterEntInfo& hero = character("<EntInfo Id='a'/>");
    // A record made in code starts with 100, but the loader writes 0 when the file has no Hp.
    EXPECT_EQ(CharacterEntInfo().Hp, 100);
    EXPECT_EQ(hero.Hp, 0);
    EXPECT_TRUE(hero.isCanbeThrough);
    EXPECT_EQ(hero.visual.ScaleX, 1);
    EXPECT_EQ(hero.BaseStarLevel, 1);
    EXPECT_EQ(hero.dyingBuffId, -1);
    EXPECT_EQ(hero.personalRarityRatio, 1);
    EXPECT_EQ(hero.visual.actions.dashType, "Normal");
    EXPECT_EQ(hero.visual.actions.backFrontEnd, "BreakFront_End");
    EXPECT_EQ(hero.visual.actions.rebornCastSkillId, "Common_Float");
    EXPECT_EQ(hero.visual.actions.disappearType, 0);
    EXPECT_EQ(hero.visual.perHpOne, 800);

    const NPCEntInfo& monster = npc("<EntInfo Id='a'/>");
    // These three differ from the character defaults above: an empty skill, 1 and 1600 where a
    // character has "Common_Float", 0 and 800.
    EXPECT_EQ(monster.visual.actions.rebornCastSkillId, "");
    EXPECT_EQ(monster.visual.actions.disappearType, 1);
    EXPECT_EQ(monster.visual.perHpOne, 1600);
    EXPECT_FALSE(monster.hasTrap);
    // Without a trapInfo element the trap keeps its presets. With one, as in the last test,
    // missing attributes give false and -1 instead.
    EXPECT_TRUE(monster.trap.isCanbeThrough);
    EXPECT_EQ(monster.trap.buffId, 0);
}

TEST_F(EntityTablesTest, EachFileHasItsSpellingOfTheDisappearType) {
    // Characters read "disapperType" and NPCs "disappearType"; each ignores the other. A spelling
    // can only be changed together with the data files.
    const char* both = "<EntInfo Id='a'><ActionNameParam disapperType='5' disappearType='6'/></EntInfo>";
    EXPECT_EQ(character(both).visual.actions.disappearType, 5);
    EXPECT_EQ(npc(both).visual.actions.disappearType, 6);
}

TEST_F(EntityTablesTest, CharacterFromAllItsElements) {
    const CharacterEntInfo& hero = character(R"(
        <EntInfo Id="a" CharacterType="6" isForgeMan="yes" isNpcControl="true" EquipList="x,,y"
                 swapEquipSkillList="s1" SpecialDesc="special" Rarity="4">
            <BaseParam Hp="120" AttackSpeed="1.5" starHpAdd="9" isCanbeThrough="Yes" flyHeight="30"/>
            <ResistParam poisonResistVal="0.5"/>
            <SkillParam SkillList="s1,s2,"/>
            <BurstParam SkillId="burst" scale="1.2" burstSkillMode="2"/>
            <CollisionDesc width="60" dy="-4"/>
            <EmotionParam isChange="yes" eyeDir="left"/>
            <BeHitGenEp><one genEp="2" prob="0.5"/><other genEp="3"/></BeHitGenEp>
            <talkMouth mouthBoneName="mouth"><info idx="1" time="0.2"/><skip/><info idx="2"/></talkMouth>
            <mainBones bones="head,body"/>
            <ActionNameParam idle="Stand" canChangeFaceDir="true"/>
        </EntInfo>)");
    // The file holds the job as a number, here 6.
    EXPECT_EQ(hero.CharacterType, JobType::Archer);
    EXPECT_TRUE(hero.isForgeMan);
    // Only a lower-case "yes" counts: "true" fails here, and "Yes" fails for isCanbeThrough, which
    // would have been true had it been left out.
    EXPECT_FALSE(hero.isNpcControl);
    EXPECT_FALSE(hero.isCanbeThrough);
    EXPECT_EQ(hero.Hp, 120);
    EXPECT_EQ(hero.AttackSpeed, 1.5f);
    EXPECT_EQ(hero.starHpAdd, 9);
    EXPECT_EQ(hero.poisonResistVal, 0.5f);
    // The comma at the end adds an empty skill.
    EXPECT_THAT(hero.SkillList, ElementsAre("s1", "s2", ""));
    EXPECT_THAT(hero.swapEquipSkillList, ElementsAre("s1"));
    EXPECT_EQ(hero.burst.SkillId, "burst");
    EXPECT_EQ(hero.burst.burstSkillMode, 2);
    EXPECT_EQ(hero.width, 60);
    EXPECT_EQ(hero.dy, -4);
    EXPECT_TRUE(hero.isChange);
    // Each child counts here, whatever its name, and a missing probability becomes 0. The
    // talkMouth element is stricter and passes over the child called skip.
    ASSERT_EQ(hero.BeHitGenEp.size(), 2u);
    EXPECT_EQ(hero.BeHitGenEp[1].genEp, 3);
    EXPECT_EQ(hero.BeHitGenEp[1].prob, 0);
    ASSERT_EQ(hero.visual.mouthTalks.size(), 2u);
    EXPECT_EQ(hero.visual.mouthTalks[1].idx, 2);
    EXPECT_THAT(hero.visual.mainBones, ElementsAre("head", "body"));
    // The empty entry is kept, so later pieces do not move up.
    EXPECT_THAT(hero.visual.EquipList, ElementsAre("x", "", "y"));
    EXPECT_EQ(hero.visual.SpecialDesc, "special");
    EXPECT_EQ(hero.visual.actions.idle, "Stand");
    EXPECT_FALSE(hero.visual.actions.canChangeFaceDir);
}

TEST_F(EntityTablesTest, FirstRecordOfAnIdStays) {
    // Carriage returns between and after the elements must not disturb the reading. Other is no
    // EntInfo, so "b" is not found.
    put("data/object/characterInfo.xml",
        "<r><EntInfo Id='a' Title='first'/>\r\n<Other Id='b'/><EntInfo Id='a' Title='second'/></r>\r");
    config.loadCharacterEntXML();
    EXPECT_EQ(config.m_characterEntInfoMap.size(), 1u);
    EXPECT_EQ(config.getCharacterEntInfoById("a")->visual.Title, "first");
    EXPECT_EQ(config.getCharacterEntInfoById("b"), nullptr);
}

TEST_F(EntityTablesTest, MissingFileEmptiesTheTable) {
    // Fills both tables by hand first. No file is written, so the entries can only go because
    // loading clears the tables before it reads.
    config.addCharacterEntInfo("a", {});
    config.addNPCEntInfo("a", {});
    config.loadCharacterEntXML();
    config.loadNpcEntXML();
    EXPECT_TRUE(config.m_characterEntInfoMap.empty());
    EXPECT_TRUE(config.m_npcEntInfoMap.empty());
}

TEST_F(EntityTablesTest, NpcWithTrapSummonsAndDrops) {
    const NPCEntInfo& monster = npc(R"(
        <EntInfo Id="a" MountSourceFile="horse">
            <BaseParam MoveSpeed="200"/>
            <ApartParam MountApartList="saddle"/>
            <BoneZorder><b bone="arm" zorder="3"/><b bone="arm" zorder="4"/><b bone="leg"/></BoneZorder>
            <trapInfo trapType="2" touchCDTime="2">
                <timers><info interval="1"/><foo delay="2"/><info/></timers>
            </trapInfo>
            <SummonInfo totalObjNum="6"><one id="m1" prob="0.5" level="3"/><two id="m2"/></SummonInfo>
            <Drop>
                <Obj><x LowLevel="1" HighLevel="9" DropTable="7"/><y/></Obj>
                <Other><x/></Other>
            </Drop>
        </EntInfo>)");
    EXPECT_THAT(monster.MountApartList, ElementsAre("saddle"));
    // The first order given for a bone stays, so "arm" is 3 and not 4; a missing zorder is 0.
    EXPECT_THAT(monster.boneZorders, UnorderedElementsAre(Pair("arm", 3), Pair("leg", 0)));
    EXPECT_TRUE(monster.hasTrap);
    // The trap has no speed of its own in the file; it takes the MoveSpeed of BaseParam.
    EXPECT_EQ(monster.trap.moveSpeed, 200);
    // The 2 in the file is not taken for this trap, whose trapType is 2.
    EXPECT_EQ(monster.trap.touchCDTime, 0);
    EXPECT_FALSE(monster.trap.isCanbeThrough);
    EXPECT_EQ(monster.trap.buffId, -1);
    // Timers are counted whatever their element is called, and an empty one still makes an entry.
    ASSERT_EQ(monster.trap.timers.size(), 3u);
    EXPECT_EQ(monster.trap.timers[1].delay, 2);
    ASSERT_EQ(monster.summonObjs.size(), 2u);
    EXPECT_EQ(monster.summonObjs[0].level, 3);
    EXPECT_EQ(monster.totalObjNum, 6);
    // Only the children of Obj are drops. The one below Other would have made three.
    ASSERT_EQ(monster.drops.size(), 2u);
    EXPECT_EQ(monster.drops[0].DropTable, 7);
}
