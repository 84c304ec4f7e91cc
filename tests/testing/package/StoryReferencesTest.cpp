#include "testing/package/StoryReferences.h"

#include "config/ConfigTest.h"

using namespace Orvanta;
using testing::ElementsAre;

class StoryReferencesTest : public ConfigTest {
protected:
    std::vector<std::string> faultsOf(const std::string& script) {
        put("data/trigger/a.lua", script);
        std::vector<std::string> lines;
        for (const TableFault& fault : findScriptFaults("data/trigger/a.lua"))
            lines.push_back(std::to_string(fault.line) + ": " + fault.text);
        return lines;
    }
};

TEST_F(StoryReferencesTest, ScriptsCallWhatThereIs) {
    put("data/entityGroup/entityGroup.xml",
        "<r><group name='wave1'><param id='WOLF_1' name='grey'/></group></r>");
    config.loadEntityParamGroup();
    EXPECT_THAT(faultsOf(R"(local count = 0
local function callWave(number) addEntityByGroupId("wave" .. number) end
-- addEntityByGroupId("wave2") of old
function OnHpChange(self, old, new)
    count = count + 1
    if (new < self:getMaxHP() / 2) then callWave(string.len("a")) end
    addEntityByGroupId("wave1")
    setActivate("grey")
end)"),
                ElementsAre());
    EXPECT_THAT(
        faultsOf(R"(function OnWorldEntered()
    addEntityByGroupId("wave2")
    setActivate("gray")
    showNotice("a")
    math.floor(1)
end
function OnDie(self) self:dropItems("ore:1") end)"),
        ElementsAre("2: addEntityByGroupId: no group \"wave2\"", "3: setActivate: no fighter \"gray\"",
                    "4: no function showNotice", "5: no function floor", "7: no function dropItems",
                    "1: nobody calls OnWorldEntered"));
}
