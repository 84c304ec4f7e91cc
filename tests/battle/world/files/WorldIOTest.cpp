#include "battle/world/files/WorldIO.h"

#include <gmock/gmock.h>

#include "battle/world/files/WorldConfigInfo.h"
#include "support/FilesTest.h"

namespace Orvanta {
namespace {

using testing::ElementsAre;
using testing::Field;

class WorldIOTest : public FilesTest {
protected:
    void readMap(const std::string& elements) {
        put("map.xml", "<map>" + elements + "</map>");
        WorldIO::parseWorldConfigInfoFromXMLFile("map.xml", info);
    }
    void readLogic(const std::string& elements) {
        put("logic.xml", "<logic>" + elements + "</logic>");
        WorldIO::parseWorldLogicInfoFromXMLFile("logic.xml", info);
    }

    WorldConfigInfo info;
};

TEST_F(WorldIOTest, AMapTakesTheFilesDefaultsNotThoseOfFreshRecords) {
    readMap(R"(<simpleInfo/><road><info/><point posX="9"/></road><roadOffSet x="12"/>
        <layer><info layerTag="10" speedRatio="0.5" length="7"/><info layerTag="10" speedRatio="0.2"/></layer>
        <envObj><info/><info/><info logicName="oak"/></envObj><weather randWeatherSet="a,b"/>)");
    EXPECT_FLOAT_EQ(info.baseSkillScale, 0.8f);
    ASSERT_EQ(info.road.size(), 1u);
    EXPECT_EQ(std::pair(info.road[0].x, info.road[0].y), std::pair(1, 100.0f));
    EXPECT_EQ(info.roadOffSet, 12);
    EXPECT_EQ(std::pair(info.layer[10].speedRatio, info.layer[10].length), std::pair(0.2f, 1136.0f));
    EXPECT_THAT(info.randWeatherSet, ElementsAre("a", "b"));
    EXPECT_TRUE(info.randWeatherNightSet.empty());

    const std::vector<EnvParam> objects(info.envObj.begin(), info.envObj.end());
    EXPECT_EQ(std::tuple(objects[0].layerTag, objects[0].zOrder, objects[0].sceneMoveSpeedY),
              std::tuple(1, 0, 1.0f));
    EXPECT_THAT(objects[0].logicName, testing::StartsWith("auto_"));
    EXPECT_NE(objects[0].logicName, objects[1].logicName);
    EXPECT_EQ(objects[2].logicName, "oak");
}

TEST_F(WorldIOTest, PartsAreReadOnceAndNeverLeadBackIntoThemselves) {
    put("house.xml", R"(<parts><p type="0" logicName="wall"/><p type="3" fileName="porch.xml"/></parts>)");
    put("porch.xml", R"(<parts><p type="3" fileName="house.xml"/></parts>)");
    readMap(R"(<envObj><info type="3" fileName="house.xml"><c childName="wall" posX="4"/></info>
                       <info type="3" fileName="house.xml"/></envObj>)");
    EXPECT_EQ(info.envObj.front().childParams.at("wall").posX, 4);
    EXPECT_EQ(info.customParts.at("house.xml").size(), 2u);
    EXPECT_FALSE(info.customParts.contains(info.customParts.at("porch.xml").front().fileName));
}

TEST_F(WorldIOTest, ALogicFileHasEntitiesTriggersAndSigns) {
    readLogic(R"(
        <entity><first id="A" zOrder="-2.9"/><other id="B"/>
            <param id="C"><enterParam appearType="2"/><mapAIParam maxDropTimes="3" targetNames="x,y"/></param></entity>
        <trigger worldTriggerFile="room"><first fileName="gate" posX="1" width="3"/><other/><info/></trigger>
        <externSrc entities="W,B" configFiles="a.csb"/><externSrc entities="" configFiles="b.csb"/>
        <fz><info type="buff" buffId="7"><envEle type="1" isCanbeHit="yes" fileName="Own"/></info><info/></fz>)");
    ASSERT_THAT(info.entity, ElementsAre(Field(&AddEntityParam::id, "A"), Field(&AddEntityParam::id, "C")));
    EXPECT_EQ(std::tuple(info.entity[0].zOrder, info.entity[0].level, info.entity[0].campType),
              std::tuple(-2, 1, 1));
    EXPECT_EQ(info.entity[0].enterParam.waitActName, "Idle1");
    EXPECT_TRUE(info.entity[0].enterParam.isShowDingge);
    EXPECT_EQ(info.entity[1].enterParam.appearType, 2);
    EXPECT_EQ(info.entity[1].mapAIParam.maxDropTimes, 3);

    EXPECT_EQ(info.worldTriggerFile, "data/trigger/room.lua");
    EXPECT_THAT(info.trigger, ElementsAre(Field(&TriggerParam::fileName, "data/trigger/gate.lua"),
                                          Field(&TriggerParam::fileName, "")));
    EXPECT_THAT(info.entities, ElementsAre("B", "W"));
    EXPECT_THAT(info.configFiles, ElementsAre("b.csb"));

    ASSERT_EQ(info.fz.size(), 2u);
    EXPECT_EQ(std::tuple(info.fz[0].type, info.fz[0].EnvParam::type, info.fz[0].fileName),
              std::tuple("buff", 1, "Sign1"));
    EXPECT_EQ(info.fz[1].armatureConfigFile, "Object/fz/Sign2.csb");
}

TEST_F(WorldIOTest, TheFirstListOfASpawnPointStays) {
    put("data/entityGroup/one.xml",
        R"(<g><entity><param id="A"/></entity><entity><param id="B"/></entity></g>)");
    put("data/entityGroup/two.xml", R"(<g><entity><param id="C"/></entity></g>)");
    WorldIO::parseWorldSpawnGroupXMLFile("one", 500, info);
    WorldIO::parseWorldSpawnGroupXMLFile("two", 500, info);
    WorldIO::parseWorldSpawnGroupXMLFile("none", 900, info);
    EXPECT_THAT(info.spawnGroup,
                ElementsAre(testing::Pair(500, ElementsAre(Field(&AddEntityParam::id, "A")))));
}

}  // namespace
}  // namespace Orvanta
