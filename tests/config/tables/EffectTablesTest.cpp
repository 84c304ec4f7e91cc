/*
 * Loads the effect tables from small files and checks which entry wins when a name occurs twice.
 * The rule differs by table: visual effects, equipment effects and effect parameters keep the
 * first, while skill effects, head frames and their bones take the last. A maintainer who unifies
 * the loaders would change what existing data means.
 */
#include "config/tables/EffectTables.h"

#include "config/ConfigTest.h"

using namespace Orvanta;
using testing::ElementsAre;

class EffectTablesTest : public ConfigTest {};

TEST_F(EffectTablesTest, FirstDescriptionOfTwoFilesStays) {
    put("data/visualEffect/visualEffect.xml", R"(<root>
        <Effectdata><Effect Name="a" OffsetX="1" autoScaleX="true" isAutoScaleScaleByEntity="true"/></Effectdata>
        <Effectresource><Desc name="s" filename="x.plist,,y" isLoop="yes"/></Effectresource>
    </root>)");
    put("data/visualEffect/visualEffect_equip.xml",
        "<root><Effectdata><Effect Name='a' OffsetX='2'/><Effect Name='b'/></Effectdata></root>");
    // Left over from an earlier load; loading has to clear the table before it reads the two
    // files.
    config.m_visualEffectPosDescMap["stale"] = {};
    config.loadVisualEffectDesc("");

    ASSERT_EQ(config.m_visualEffectPosDescMap.size(), 2u);
    const VisualEffectPosDesc& a = config.m_visualEffectPosDescMap.at("a");
    // Both files describe "a" and the first one read stays. "b" comes from the second file, which
    // makes two entries.
    EXPECT_EQ(a.OffsetX, 1);
    EXPECT_EQ(a.ScaleX, 0);
    EXPECT_FALSE(a.autoScaleX);
    EXPECT_FALSE(a.isAutoScaleScaleByEntity);
    // On when the attribute is missing, unlike the flag above it, which is off because "true" is
    // not "yes".
    EXPECT_TRUE(a.isAutoScaleOffsetByEntity);
    const VisualEffectSrcDesc& source = config.m_visualEffectSrcDescMap.at("s");
    // An empty name between commas is kept here, while the list of equipment effects ends at one.
    EXPECT_THAT(source.filename, ElementsAre("x.plist", "", "y"));
    EXPECT_EQ(source.defaultX, 1);
    EXPECT_TRUE(source.isLoop);
}

TEST_F(EffectTablesTest, LaterSkillEffectAndFirstParameterWin) {
    put("data/skill/skillEffect.xml", R"(<root>
        <e id="7" className="Old"/>
        <e id="7" className="New" group="1" effDx="4">
            <existTime value="5"/><existTime value="6"/><power type="1" strVal="x"/>
        </e>
    </root>)");
    config.loadSkillEffectInfo();
    const SkillEffectInfo& info = config.m_skillEffectInfoMap.at(7);
    EXPECT_EQ(info.className, "New");
    // The group is not stored as written: 1 in the file becomes 3.
    EXPECT_EQ(info.group, 3);
    EXPECT_EQ(info.type, -1);
    // Within one effect the first of two equal parameters counts, though among effects with the
    // same id the last one does.
    EXPECT_EQ(info.params.at("existTime").value, 5);
    EXPECT_EQ(info.params.at("power").value, 2);
}

TEST_F(EffectTablesTest, EquipmentEffectsEndAtAnEmptyName) {
    put("data/visualEffect/EquipVisualEffectId.xml",
        "<r><e id='1' effects='a,,b'/><e id='1' effects='c'/></r>");
    config.loadEquipVisualEffectIds();
    // "b" is lost behind the empty name, and the second element with id 1 does not add "c".
    EXPECT_THAT(config.m_equipVisualEffectIdMap.at("1"), ElementsAre("a"));
}

TEST_F(EffectTablesTest, HeadFrames) {
    put("data/animationHead/animationHeadConfig.xml", R"(<root><headInfo animation="hero">
        <f typeName="fightUI" posX="1"/>
        <f typeName="fightUI" posX="2" clip="c.png"><b name="head" isRecursion="yes"/><b name="head" isOut="yes"/></f>
    </headInfo><other animation="x"/></root>)");
    config.loadAnimationHeadIconInfo();
    ASSERT_EQ(config.m_animationHeadInfoMap.size(), 1u);
    const AnimationFrameInfo& frame = config.m_animationHeadInfoMap.at("hero").frames.at("fightUI");
    EXPECT_EQ(frame.posX, 2);
    EXPECT_EQ(frame.scaleX, 1);
    // The later bone replaces the earlier one as a whole: isRecursion was set only on the first
    // and is gone.
    EXPECT_TRUE(frame.bones.at("head").isOut);
    EXPECT_FALSE(frame.bones.at("head").isRecursion);
}
