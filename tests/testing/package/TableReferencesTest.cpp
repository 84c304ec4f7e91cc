#include "testing/package/TableReferences.h"

#include "config/ConfigTest.h"
#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "testing/package/DoubleIds.h"
#include "testing/package/TextFaults.h"

using namespace Orvanta;
using testing::ElementsAre;

class TableReferencesTest : public ConfigTest {
protected:
    ~TableReferencesTest() override { SkillInfoReader::deleteInstance(); }

    static std::vector<std::string> faults(const std::string& file) {
        return describe(findDanglingIds(file));
    }
    static std::vector<std::string> describe(const std::vector<TableFault>& faults) {
        std::vector<std::string> lines;
        for (const TableFault& fault : faults)
            lines.push_back(std::to_string(fault.line) + ": " + fault.text);
        return lines;
    }
};

TEST_F(TableReferencesTest, DanglingIdsAreNamedWithTheirLine) {
    put("data/object/characterInfo.xml",
        "<r>\n<EntInfo Id='a'>\n<SkillParam SkillList='s,t,,s'/></EntInfo></r>");
    put("data/object/aidEntInfo.json", "[\n{\"Id\": \"x\",\n \"RelateId\": \"a\"}, {\"RelateId\": \"b\"}]");
    put("data/other/headIconList", "data/object/aidEntInfo.json\nmissing.png");
    put("data/skill/SkillConfig.xml", R"(<r><Skill SkillName="s"><SkillObj><Responds>
        <Respond type="buff" value="7"/><Respond type="decreaseHP" value="8"/></Responds></SkillObj></Skill></r>)");
    config.loadCharacterEntXML();
    SkillInfoReader::getInstance()->parseSkillInfo();
    EXPECT_THAT(faults("data/object/characterInfo.xml"), ElementsAre("3: SkillList: no skill \"t\""));
    EXPECT_THAT(faults("data/object/aidEntInfo.json"),
                ElementsAre("2: Id: no \"Aid\" before \"x\"", "3: RelateId: no entity \"b\""));
    EXPECT_THAT(faults("data/other/headIconList"), ElementsAre("2: no file \"missing.png\""));
    EXPECT_THAT(faults("data/skill/SkillConfig.xml"), ElementsAre("2: value: no skill effect \"7\""));
}

TEST_F(TableReferencesTest, RewardsAndNamedValues) {
    put("data/common/Item.json", R"([{"ItemID": "ore", "combine": "2:ore,1:wood"}])");
    put("data/reward/PvpReward.json", R"([{"Reward": "ore:2,gold:1,chest"}])");
    put("data/activity/gacha_score_rank_rewards.json", R"([{"Reward1": "ore:2,gold:1"}])");
    put("data/activity/pvp_score_rank_rewards.json", R"([{"Reward": "ore:none"}])");
    put("data/common/commonStringFactor.json",
        R"([{"id": "charIdList", "value": "hero"}, {"id": "waitLoadTips", "value": "any text"}])");
    put("data/other/loadingTips.json", R"([{"tipsId": "id_unknown"}])");
    config.loadItemInfoMap();
    EXPECT_THAT(faults("data/other/loadingTips.json"), ElementsAre("1: tipsId: no text \"id_unknown\""));
    EXPECT_THAT(faults("data/common/Item.json"), ElementsAre("1: combine: no item \"1:wood\""));
    EXPECT_THAT(faults("data/reward/PvpReward.json"),
                ElementsAre("1: Reward: no reward \"gold:1\"", "1: Reward: no reward \"chest\""));
    EXPECT_THAT(faults("data/activity/gacha_score_rank_rewards.json"),
                ElementsAre("1: Reward1: no reward \"gold:1\""));
    EXPECT_THAT(faults("data/activity/pvp_score_rank_rewards.json"),
                ElementsAre("1: Reward: no reward \"ore:none\""));
    EXPECT_THAT(faults("data/common/commonStringFactor.json"),
                ElementsAre("1: value: no character \"hero\""));
}

TEST_F(TableReferencesTest, WordsWithoutTheirChinese) {
    put("data/LocalTextInfo/LocalTextInfo.json",
        R"([{"ID": "Ore, of iron\nand steel", "ch": "铁矿石", "en": "Ore"}])");
    LocaleManager::getInstance()->load();
    put("data/common/Item.json",
        R"([{"ItemName": "Ore, of iron\\nand steel", "Introduction": "Heavy, grey"}])");
    EXPECT_THAT(faults("data/common/Item.json"),
                ElementsAre("1: Introduction: no Chinese text for \"Heavy, grey\""));
}

TEST_F(TableReferencesTest, ASecondRecordOfAnId) {
    put("data/ai/AIDataInfo.xml",
        "<r><AIDataInfo Name='Wolf'/>\n<AIDataInfo Name='Bat'/>\n"
        "<AIDataInfo Name='Wolf'><Other Name='Bat'/></AIDataInfo></r>");
    EXPECT_THAT(describe(findDoubleIds("data/ai/AIDataInfo.xml")), ElementsAre("3: Name: a second \"Wolf\""));
}

TEST_F(TableReferencesTest, TextsThatOneLanguageLacksOrFillsOtherwise) {
    const std::string file = "data/LocalTextInfo/LocalTextInfo.json";
    put(file, R"([{"ID": "a", "ch": "%d%%", "en": "%02d"},
        {"ID": "b", "en": "b"},
        {"ID": "c", "ch": "", "en": "c"},
        {"ID": "d", "ch": "%s", "en": "%d"},
        {"ID": "e", "ch": "e"}])");
    EXPECT_THAT(
        describe(findTextFaults(file)),
        ElementsAre("2: no Chinese text for \"b\"", "3: no Chinese text for \"c\"",
                    "4: the two languages take different values in \"d\"", "5: no English text for \"e\""));
}
