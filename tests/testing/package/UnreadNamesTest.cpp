#include "testing/package/UnreadNames.h"

#include "battle/world/files/WorldConfigInfo.h"
#include "battle/world/files/WorldIO.h"
#include "config/ConfigTest.h"

using namespace Orvanta;
using testing::ElementsAre;

class UnreadNamesTest : public ConfigTest {
protected:
    std::vector<std::string> faults(const std::string& file) {
        std::vector<std::string> lines;
        for (const TableFault& fault : names.findIn(file))
            lines.push_back(std::to_string(fault.line) + ": " + fault.text);
        return lines;
    }

    UnreadNames names;
};

TEST_F(UnreadNamesTest, NumbersAndFlagsThatAreNone) {
    put("data/map/gate.xml",
        "<logic><entity>\n<param id='WOLF_1' posX='3oo' posY='-1.5' isLimitDoor='Yes' hasHpStrip='no'/>"
        "</entity></logic>");
    put("data/common/Item.json", "[{\"Rarity\": \"rare\",\n\"Price\": \"20\", \"Type\": true}]");
    WorldConfigInfo map;
    WorldIO::parseWorldLogicInfoFromXMLFile("data/map/gate.xml", map);
    config.loadItemInfoMap();
    EXPECT_THAT(faults("data/map/gate.xml"),
                ElementsAre("2: posX: no number \"3oo\"", "2: isLimitDoor: neither yes nor no \"Yes\""));
    EXPECT_THAT(faults("data/common/Item.json"),
                ElementsAre("1: Rarity: no number \"rare\"", "2: Type: no number \"true\""));
}

TEST_F(UnreadNamesTest, MisspeltNamesInMapsAndTables) {
    put("data/map/gate.xml",
        "<logic>\n<entity>\n<param id='WOLF_1' posx='300'>\n<enterparam appearType='1'/></param>"
        "\n<param id='BAT_1' posX='300'/></entity></logic>");
    put("data/common/Item.json", "[{\"ItemID\": \"ore\",\n\"ItemNane\": \"Ore\"}]");
    put("data/common/Other.json", R"([{"anything": 1}])");
    WorldConfigInfo map;
    WorldIO::parseWorldLogicInfoFromXMLFile("data/map/gate.xml", map);
    config.loadItemInfoMap();
    EXPECT_THAT(faults("data/map/gate.xml"),
                ElementsAre("3: param has no attribute posx", "4: nothing reads this enterparam"));
    EXPECT_THAT(faults("data/common/Item.json"), ElementsAre("2: a record has no member ItemNane"));
    EXPECT_THAT(faults("data/common/Other.json"), ElementsAre());
}
