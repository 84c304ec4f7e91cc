/*
 * Loads skins, bones and head icons from small files and checks the lists built from them. A skin
 * keeps its pictures as parallel lists, one entry per child element whatever its name, so index 3
 * in each list belongs to the fourth picture.
 */
#include "config/tables/AppearanceTables.h"

#include "config/ConfigTest.h"

using namespace Orvanta;
using testing::Each;
using testing::ElementsAre;

class AppearanceTablesTest : public ConfigTest {};

TEST_F(AppearanceTablesTest, SkinsPlaceEachPicture) {
    put("data/skin/skinInfo.xml", R"(<root>
        <ItemInfo Name="hat" ApartType="Hat" IsHideHair="true" IsChangeHair="yes">
            <a Src="a.png" BonePositionX="3"/>
            <b SkinPositionX="x" AnchorPointX="x"/>
            <c/>
            <d SkinPositionX="1" BonePositionX="2" ZOrder="7" SkinScaleY="2"/>
        </ItemInfo>
        <ItemInfo Name="hat"/>
    </root>)");
    config.loadSkinXML();
    ASSERT_EQ(config.m_skinInfoMap.size(), 1u);
    const SkinInfo& skin = config.m_skinInfoMap.at("hat");
    // Only "yes" switches a flag on, "true" does not.
    EXPECT_FALSE(skin.IsHideHair);
    EXPECT_TRUE(skin.IsChangeHair);
    // Placement depends on which position attributes are present, not on their values: the second
    // picture has an unreadable SkinPositionX, which reads as 0 but still makes it "onlySkin".
    EXPECT_THAT(skin.placement, ElementsAre("onlyBone", "onlySkin", "onlyPic", "both"));
    EXPECT_THAT(skin.Src, ElementsAre("a.png", "", "", ""));
    EXPECT_THAT(skin.AnchorPointX, Each(0.5f));
    EXPECT_THAT(skin.SkinPositionX, ElementsAre(0, 0, 0, 1));
    EXPECT_THAT(skin.BonePositionX, ElementsAre(3, 0, 0, 2));
    EXPECT_THAT(skin.SkinScaleY, ElementsAre(1, 1, 1, 2));
    EXPECT_THAT(skin.ZOrder, ElementsAre(0, 0, 0, 7));
}

TEST_F(AppearanceTablesTest, BonesOfAPart) {
    put("data/bone/apartInfo.xml",
        "<r><ApartInfo Name='arm' JobType='Fist'><BoneInfo Name='l'/><Other "
        "Name='x'/><BoneInfo/></ApartInfo></r>");
    config.loadBoneXML();
    // A bone without a name still takes its place in the list.
    EXPECT_THAT(config.m_boneInfoMap.at("arm").bones, ElementsAre("l", ""));
    EXPECT_EQ(config.m_boneInfoMap.at("arm").JobType, "Fist");
}

TEST_F(AppearanceTablesTest, HeadIconsEndAtAnEmptyLine) {
    // A line of blanks is kept as it is and does not end the list. The truly empty line does, so
    // "c.png" is not read.
    put("data/other/headIconList", "  x.png\t\n   \nb.png\n\nc.png");
    config.loadHeadIconVec();
    EXPECT_THAT(config.getHeadIconVec(), ElementsAre("x.png", "   ", "b.png"));
}
