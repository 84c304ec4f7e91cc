/*
 * Checks how the server's configuration is merged into the tables that came with the package. The
 * fixture fills config with a few records, and apply() passes a text, by default the shared
 * sample, through JsonParser::parseNetworkConfigData. The tests then read config and the managers
 * to see which values were replaced, kept or added, and what empty or mistyped sections do.
 * Several texts applied in a row build on each other's results within one test. A few tests call
 * JsonReader::autoConvert directly to look at a single type.
 */
#include <gmock/gmock.h>

#include "app/start/ModeFlags.h"
#include "config/ConfigTest.h"
#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "config/StageInfoConfigManager.h"
#include "core/text/KeywordStringVerifier.h"
#include "engine/io/FileUtils.h"
#include "features/guild/GuildMgr.h"
#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/json/JsonReader.h"
#include "record/json/JsonTexts.h"
#include "record/json/parsers/OnlineConfigSample.h"
#include "server/downloads/OnlineFileCache.h"

namespace Orvanta {
namespace {

using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;
using testing::Pair;
using testing::SizeIs;
using Texts = std::vector<std::string>;

// The tables of the package with a record or two; then the server's configuration arrives.
class OnlineConfigTest : public ConfigTest {
protected:
    // The records get values that can be told apart from what the sample brings, such as AttackAdd
    // 7 or the skin "rusty", so a test can see whether a member was kept or overwritten.
    OnlineConfigTest() {
        // In debug mode each valid reply is also written to a file, as
        // OnlyTheDebugModeKeepsTheReply shows, so the mode is off unless a test asks for it.
        isDebugMode = false;
        // Clears what earlier tests left in the singletons; the destructor does the same for the
        // tests that follow.
        forget();
        CharacterEntInfo hero;
        hero.Id = "hero";
        hero.Attack = 100;
        hero.AttackAdd = 7;
        hero.aiDataId = "brave";
        hero.SkillList = {"slash"};
        hero.OnDieGenEp = {{3, 1}};
        hero.visual.Title = "Hero";
        config.addCharacterEntInfo("hero", hero);
        NPCEntInfo wolf;
        wolf.Id = "wolf";
        wolf.drops = {{1, 2, 3}};
        config.addNPCEntInfo("wolf", wolf);
        PolicyEntInfo sage;
        sage.Id = "sage";
        sage.Intro = "wise";
        sage.HeadIcon = "sage.png";
        sage.MMstart2 = 2;
        config.addPolicyEntInfo("sage", sage);
        AidEntInfo hawk;
        hawk.Id = "hawk";
        hawk.visual.Title = "Hawk";
        config.addAidEntInfo("hawk", hawk);
        EquipBaseDataInfo axe;
        axe.id = "axe";
        axe.SkinId = "rusty";
        axe.CharacterType = {3};
        axe.Def = 4;
        axe.RequireLevel = 10;
        config.addEquipInfo("axe", axe);
    }
    ~OnlineConfigTest() override {
        forget();
        isDebugMode = true;
    }

    // May be called repeatedly; nothing is reset in between, so a second text meets the state that
    // the first one left.
    void apply(const std::string& text = kOnlineConfigSample) { JsonParser::parseNetworkConfigData(text); }

private:
    // Lists the singletons that these tests fill or read besides config, which comes from the base
    // class. A manager that a new test changes through apply() belongs here too, or its state
    // would leak into other tests.
    static void forget() {
        GameRecord::deleteInstance();
        GuildMgr::deleteInstance();
        KeywordStringVerifier::deleteInstance();
        LocaleManager::deleteInstance();
        OnlineFileCache::deleteInstance();
        SkillInfoReader::deleteInstance();
        StageInfoConfigManager::deleteInstance();
    }
};

TEST_F(OnlineConfigTest, KnownCharactersKeepWhatIsNotNamed) {
    apply();
    const CharacterEntInfo& hero = *config.getCharacterEntInfoById("hero");
    // Attack goes from 100 to 500, while AttackAdd and aiDataId still have the constructor's
    // values: a known character is merged member by member, not replaced.
    EXPECT_EQ(std::tuple(hero.Attack, hero.AttackAdd, hero.Hp, hero.aiDataId, hero.visual.Rarity),
              std::tuple(500, 7, 100, "brave", 4));
    // Lists follow the same rule, so one that the reply leaves out must not come back empty.
    EXPECT_EQ(hero.SkillList, Texts{"slash"});
    EXPECT_THAT(hero.OnDieGenEp, SizeIs(1));
    EXPECT_THAT(config.getNPCEntInfoById("wolf")->drops, SizeIs(1));
    // The constructor gives the wolf no Hp, so this value shows that the reply did reach the wolf
    // whose drops were kept.
    EXPECT_EQ(config.getNPCEntInfoById("wolf")->Hp, 9);
}

TEST_F(OnlineConfigTest, NewCharactersHaveOnlyWhatIsNamed) {
    apply();
    const CharacterEntInfo& newcomer = *config.getCharacterEntInfoById("newcomer");
    // The zeros show that a new character starts blank and borrows nothing from the hero that is
    // already known.
    EXPECT_EQ(std::tuple(newcomer.Attack, newcomer.Hp, newcomer.BaseStarLevel), std::tuple(5, 0, 0));
    EXPECT_EQ(newcomer.SkillList, (Texts{"slash", "kick"}));
    EXPECT_THAT(newcomer.BeHitGenEp, SizeIs(2));
    // The fixture has no bear, so it must have been added; at() also fails the test if its drops
    // are empty.
    EXPECT_EQ(config.getNPCEntInfoById("bear")->drops.at(0).DropTable, 7);
}

TEST_F(OnlineConfigTest, FormationEntitiesAndAidsAreChangedOrAdded) {
    apply();
    const PolicyEntInfo& sage = *config.getPolicyEntInfoById("sage");
    // Intro goes from "wise" to empty, while HeadIcon and MMstart2 keep the constructor's values,
    // so not all members of a known entry are treated alike.
    EXPECT_EQ(std::tuple(sage.Title, sage.Intro, sage.HeadIcon, sage.MMstart2),
              std::tuple("Sage", "", "sage.png", 2));
    EXPECT_THAT(sage.colors, ElementsAre(0, 3, 0, 0));
    EXPECT_THAT(sage.stats, ElementsAre(9, 0, 0, 0));
    const PolicyEntInfo& monk = *config.getPolicyEntInfoById("monk");
    // The monk is new and ends with 1 for MMstart2, where the known sage keeps its 2.
    EXPECT_EQ(std::tuple(monk.HeadIcon, monk.MMstart2, monk.BaseStarLevel), std::tuple("monk.png", 1, 1));

    const AidEntInfo& hawk = *config.getAidEntInfoById("hawk");
    EXPECT_EQ(std::tuple(hawk.power, hawk.isCanBeAttack, hawk.visual.Title), std::tuple(8, true, "Hawk"));
    const AidEntInfo& owl = *config.getAidEntInfoById("owl");
    // The owl is not in the fixture, and its title is the hero's: a new aid takes its looks from a
    // relative. The known hawk above keeps its own title.
    EXPECT_EQ(std::tuple(owl.visual.Title, owl.visual.ScaleX, owl.visual.ScaleY), std::tuple("Hero", 2, 1));
}

TEST_F(OnlineConfigTest, EquipmentKeepsItsLooksAndWhatIsNeverSent) {
    apply();
    const EquipBaseDataInfo& axe = *config.getEquipDataInfoById("axe");
    // Def falls from 4 to 0 while SkinId and RequireLevel stay as the constructor set them, so the
    // numbers of known equipment are not protected the way its looks are.
    EXPECT_EQ(std::tuple(axe.Atk, axe.Def, axe.SkinId, axe.RequireLevel), std::tuple(12, 0, "rusty", 10));
    EXPECT_THAT(axe.CharacterType, ElementsAre(3));
    EXPECT_THAT(axe.BuffProbs, ElementsAre(50, 60));
    const EquipBaseDataInfo& hat = *config.getEquipDataInfoById("hat");
    // Both sides must be the same item object, so a later change to the item is seen through the
    // equipment as well.
    EXPECT_EQ(hat.itemData, config.getItemDataByName("hat"));
    EXPECT_THAT(hat.CharacterType, ElementsAre(1, 2));
    EXPECT_THAT(hat.BuffProbs, IsEmpty());
    // An entry without an id must not end up in the table under the empty key.
    EXPECT_FALSE(config.getEquipDataInfoById(""));

    const EquipSetInfo& set = config.m_equipSetInfoMap.at("knight");
    EXPECT_THAT(set.addTypes, ElementsAre(1, 2));
    EXPECT_THAT(set.addParams, ElementsAre(10, 5));
}

TEST_F(OnlineConfigTest, EquipmentFindsTheItemThatCameWithIt) {
    // The fixture gives the axe no item, so the Rarity of 3 can come only from the item in this
    // very text. The link between the two must therefore work within a single reply.
    apply(R"({"itemList":[{"ItemID":"axe","Rarity":3}],"equipInfo":[{"Id":"axe"}]})");
    EXPECT_EQ(config.getEquipDataInfoById("axe")->itemData->Rarity, 3);
}

TEST_F(OnlineConfigTest, ASkillObjectChangesInEverySkillThatHasIt) {
    SkillObjInfo blade;
    // One object with three kinds of responds is placed in two skills. The third respond has a
    // time of 3 that has to come through the change untouched.
    blade.name = "blade";
    blade.responds.resize(3);
    blade.responds[0].type = "decreaseHP";
    blade.responds[1].type = "break";
    blade.responds[2].type = "shake";
    blade.responds[2].time = 3;
    SkillCompositeInfo skill;
    skill.levelUpCost = 5;
    skill.skillObjs = {blade};
    // Each skill gets its own copy of the blade, so a change to the object has to be carried into
    // both of them.
    SkillInfoReader::getInstance()->setSkillCompositeInfoMap({{"slash", skill}, {"kick", skill}});
    apply();

    // This is a copy, so it must be made after apply() to show the changes.
    const auto skills = SkillInfoReader::getInstance()->getSkillCompositeInfoMap();
    // The loop below would pass without checking anything if the map were empty, so its size is
    // asserted first.
    ASSERT_THAT(skills, SizeIs(2));
    const SkillCompositeInfo& slash = skills.at("slash");
    EXPECT_EQ(std::tuple(slash.skillPerLevAdd, slash.cdTime, slash.attackRange, slash.levelUpCost),
              std::tuple(2, 4.5f, 90, 5));
    // The slash ends with a range of 90 and the kick with 100: values of a skill stay with that
    // skill, unlike those of the shared object.
    EXPECT_EQ(skills.at("kick").attackRange, 100);
    for (const auto& [name, changed] : skills) {
        const std::vector<Respond>& responds = changed.skillObjs[0].responds;
        // The decreaseHP respond takes the value and the critical factor, the break respond takes
        // the knock distances, and both skills must show the same numbers.
        EXPECT_EQ(std::tuple(responds[0].value, responds[0].criFactor), std::tuple(70, 1.5f)) << name;
        EXPECT_EQ(std::tuple(responds[1].knockBackDis, responds[1].knockFlyHeight), std::tuple(5, 350))
            << name;
        EXPECT_TRUE(responds[1].isIgnoreResist) << name;
        EXPECT_EQ(responds[2].time, 3) << name;
    }
}

TEST_F(OnlineConfigTest, StagesBringTheirRewardsWithWeights) {
    apply();
    const NetworkStageInfo& stage =
        *StageInfoConfigManager::getInstance()->getNetworkStageInfoByStageName("stage1");
    // Rewards and weights are separate lists matched by position: r1 has 30, "a#b" has 5 and r2
    // has 1. The # stays a part of its entry and does not split it.
    EXPECT_EQ(stage.winRewards1, (Texts{"r1", "a#b", "r2"}));
    EXPECT_THAT(stage.winRewardProbs1, ElementsAre(30, 5, 1));
    EXPECT_THAT(stage.winRewardProbs2, IsEmpty());
    EXPECT_EQ(std::tuple(stage.coinGetMin, stage.coinGetMax, stage.firstCoinGetMin), std::tuple(10, 20, 0));
    EXPECT_EQ(std::tuple(stage.isCanUseFriend, stage.enemyLevelFixFactor), std::tuple(true, 1));
    EXPECT_EQ(stage.totalTask.at(1).m_type, 5);
    const TaskRandomParam& task = stage.taskConfig.at(1);
    EXPECT_EQ(std::tuple(task.hasTask, task.isMain), std::tuple(false, true));
    EXPECT_THAT(task.randomList, ElementsAre(1, 2));
}

TEST_F(OnlineConfigTest, SectionsGoWhenTheServerHasNone) {
    // The package names section 0 Port and section 1 Wood. The file has to exist before
    // loadSectionInfo() reads it.
    put("data/stage/sectionInfo.xml", R"(<r><info idx="0" uiName="Port"/><info idx="1" uiName="Wood"/></r>)");
    StageInfoConfigManager& stages = *StageInfoConfigManager::getInstance();
    stages.loadSectionInfo();
    apply();
    EXPECT_EQ(stages.getSectionInfoBySectionIdx(0)->uiName, "Harbour");
    apply(R"({"sectionInfo": {"1": {"uiName": "Forest"}}})");
    // A text without sections brings back the package's names: section 1 went from Wood to Forest
    // with the text before, and is Wood again after this one.
    apply("{}");
    EXPECT_EQ(stages.getSectionInfoBySectionIdx(1)->uiName, "Wood");
}

TEST_F(OnlineConfigTest, ItemsAndWhatBelongsToThemAreChangedOrAdded) {
    // The package's potion has buff 9 and its hero fragment needs 10 pieces. After the sample
    // these are the buffs 1 and 2, and 30 pieces, so both known entries were changed.
    put("data/magicItem/magicItem.xml", R"(<r><i ID="potion" buffIds="9"/></r>)");
    put("data/fragment/fragment.json",
        R"([{"id": "Fragment_hero", "requiredCount": 10, "type": "PlayRole"}])");
    config.loadConsumablesInfo();
    config.loadFragmentInfo();
    apply();
    EXPECT_EQ(config.getItemDataByName("potion")->getSellPrice(-1), 7);
    EXPECT_THAT(config.getItemDataByName("ore")->combine,
                ElementsAre(Field(&MaterialCombineParam::materialId, "abc")));
    EXPECT_TRUE(config.getTreasureBoxInfoByName("chest"));
    EXPECT_THAT(config.getConsumablesInfoByName("potion")->buffIds, ElementsAre(1, 2));
    EXPECT_EQ(config.getFragmentInfoByName("Fragment_hero")->requiredCount, 30);
    // The package's file lists just Fragment_hero, so this one was added by the reply.
    const FragmentDataInfo& ore = *config.getFragmentInfoByName("Fragment_ore");
    EXPECT_EQ(std::tuple(ore.id, ore.relateId, ore.type),
              std::tuple("Fragment_ore", "ore", ItemType::Material));
}

TEST_F(OnlineConfigTest, DropTablesChangeAllOrNotAtAll) {
    // An empty table 1 marks the old state: it is there as long as no list has been accepted.
    config.setNwDropInfo(1, {});
    // None of these texts may change a table: the list is absent, empty, an object, or has one bad
    // row. In the last two the first row is good, yet table 7 must not appear, because a single
    // bad row refuses the whole list.
    for (const char* kept : {"{}", R"({"dropTableList": []})", R"({"dropTableList": {"id": 1}})",
                             R"({"dropTableList": [{"id": 7, "drop": "a"}, {"id": 7, "drop": ""}]})",
                             R"({"dropTableList": [{"id": 7, "drop": "a"}, null]})"}) {
        apply(kept);
        EXPECT_TRUE(config.getDropTableByID(1)) << kept;
        EXPECT_FALSE(config.getDropTableByID(7)) << kept;
    }
    apply();
    // An accepted list replaces all the tables and is not merged, so table 1 is gone although the
    // reply said nothing of it.
    EXPECT_FALSE(config.getDropTableByID(1));
    // Table 7 holds two drops, so rows that share an id are collected in one table.
    EXPECT_THAT(*config.getDropTableByID(7),
                ElementsAre(Field(&DropInfo::drop, "ore:1"), Field(&DropInfo::drop, "potion:1")));
}

TEST_F(OnlineConfigTest, LevelsParametersAndTextsAreOverwritten) {
    config.setNwTeamExpInfo(1, 100);
    config.m_commonFormulaParam.addParamByKey("EnergyMaxEnergy", 120);
    apply();
    // Level 1 keeps the 100 that was set before and level 2 is added with 200.
    EXPECT_EQ(std::tuple(config.getTeamGrowExpByLevel(1), config.getTeamGrowExpByLevel(2)),
              std::tuple(100, 200));
    EXPECT_EQ(config.getVipGrowExpByLevel(1), 50);
    EXPECT_EQ(getFormulaParam("EnergyMaxEnergy", 0), 150.5f);
    EXPECT_EQ(getStringParam("greeting"), "hello");
    EXPECT_EQ(localized("id_harbour"), "Hafen\n");
    EXPECT_EQ(config.getSkillAdvancePerAddRatio("slash", 10), 0.5f);

    // Each value here has the wrong kind or lacks its key: a word for a number, null for a factor,
    // a number for a text, and a text without an id. The values from the first reply must survive,
    // and nothing may be stored under the empty id.
    apply(R"({"teamExpConfig": {"2": "none"}, "commonFloatFactor": {"EnergyMaxEnergy": null},)"
          R"("commonStringFactor": {"greeting": 1}, "LocalTextInfo": [{"ch": "nothing"}]})");
    EXPECT_EQ(config.getTeamGrowExpByLevel(2), 200);
    EXPECT_EQ(getFormulaParam("EnergyMaxEnergy", 0), 150.5f);
    EXPECT_EQ(getStringParam("greeting"), "hello");
    EXPECT_EQ(localized(""), "");
}

TEST_F(OnlineConfigTest, RewardsOfRanksAreReplacedUnlessThereAreNone) {
    // Joins the rewards of six lists in the order of the add calls, which the expected rows have
    // to follow. It reads the lists anew at each call, so it can be used before and after a second
    // reply.
    const auto rewardsOf = [this] {
        std::vector<Texts> rewards;
        const auto add = [&](const auto& list) {
            for (const RankRewardData& row : list) rewards.push_back(row.rewards);
        };
        add(config.m_gachaScoreRewardList);
        add(config.m_gachaLimitCharRewardList);
        add(config.m_pvpRankActivityRewardList);
        add(config.m_guildBossRewardList);
        add(config.m_worldBossRewardList);
        add(config.m_pvpRewardList);
        return rewards;
    };
    // Three blank rows stand for an old list. If the reply were appended to it or written over it
    // row by row, empty rewards would show up in the result.
    config.m_pvpRewardList.resize(3);
    apply();
    const std::vector<Texts> expected{{"a", "b"}, {"a"}, {"a"}, {"b"}, {"c"}, {"d", "e"}};
    EXPECT_EQ(rewardsOf(), expected);
    EXPECT_EQ(std::tuple(config.m_gachaScoreRewardList[0].MinRank, config.m_gachaScoreRewardList[0].MaxRank),
              std::tuple(7, 9));
    // An empty list, a list with nothing but null, and an object in place of a list all count as
    // no rewards, so the earlier rows stay.
    apply(R"({"PvpRewardList": [], "gachaScoreRewardList": [null], "worldBossRewardList": {}})");
    EXPECT_EQ(rewardsOf(), expected);
    EXPECT_EQ(config.m_worldMatchRewardMap.at(3).rewards, Texts{"a"});
    EXPECT_THAT(config.m_towerRewardConfigMap.at(6).weights, ElementsAre(0.5f, 0.5f));
}

TEST_F(OnlineConfigTest, GuildsHaveLevelsRolesAndBuildings) {
    apply();
    const GuildMgr& guild = *GuildMgr::getInstance();
    const GuildLevelNodeConfig& level = guild.m_levelConfigs.at(0);
    EXPECT_EQ(level.total_exp, 999999);
    EXPECT_THAT(level.role_limit, ElementsAre(Pair("r1", 2)));
    // The empty permission keeps its place in the list and is not dropped.
    EXPECT_THAT(level.permissions, ElementsAre("", "kick"));
    EXPECT_THAT(level.all_build, ElementsAre("b1", "b2"));
    EXPECT_EQ(guild.m_roleConfigs.at("r1").role_name, "Master");
    EXPECT_THAT(guild.m_buildingConfigs.at("b1"), ElementsAre(Field(&GuildBuildLevelNodeConfig::cost, 5),
                                                              Field(&GuildBuildLevelNodeConfig::atk, 3)));
    EXPECT_THAT(guild.m_buildingConfigs.at("b2"),
                ElementsAre(Field(&GuildBuildLevelNodeConfig::cost, 999999)));
    // The number of a role must be sent as a number: r2 has the text "3" and gets 0, but its key
    // is still added.
    EXPECT_THAT(readNew<GuildLevelNodeConfig>(R"({"role_limit": {"r1": 2, "r2": "3"}})").role_limit,
                ElementsAre(Pair("r1", 2), Pair("r2", 0)));
}

TEST_F(OnlineConfigTest, ShopsVipLevelsAndGiftsAreChanged) {
    // The first charge starts with 10 and 30 and ends with 20 and 60, so it was overwritten; the
    // second one is new.
    config.addEnergyChargeInfo(1, {1, 10, 30});
    apply();
    EXPECT_EQ(config.m_giftInfoMap.at("g").title, "first");
    EXPECT_EQ(config.getRewardInfoMapByName("r1").ItemIcon, "ore.png");
    EXPECT_EQ(*config.getSignDaysRewardIdsByDayIndex(5), (Texts{"a", "b"}));
    EXPECT_EQ(config.getSignInVipLevel(2), 3);
    EXPECT_EQ(config.m_vipInfoMap.at(1).vitalityBuyNumber, 4);
    EXPECT_TRUE(config.m_vipInfoMap.contains(0));
    EXPECT_EQ(config.getFuncUnlockMap().at(static_cast<FuncUIType>(4)).unlockLevel, 0);
    EXPECT_EQ(config.m_goldGetWayDataVec.at(0).Gold, 5);
    EXPECT_EQ(config.m_fortDataVec.at(0).holdNowRewardMap.at("ore"), "5");
    EXPECT_EQ(config.m_shopSellDataVec.at(0).offPrice, -1);
    EXPECT_EQ(config.m_shopChannelInfoMap.at("12").at("gem").productId, "p");
    const EnergyChargeInfo& first = *config.getEnergyChargeInfoByTimes(1);
    EXPECT_EQ(std::tuple(first.vitalityTime, first.vitalityPay, first.vitalityQuantity),
              std::tuple(1, 20, 60));
    EXPECT_EQ(config.getEnergyChargeInfoByTimes(2)->vitalityPay, 40);
}

TEST_F(OnlineConfigTest, FilesAndForbiddenWordsComeFromTheServer) {
    apply();
    const OnlineFileCache& files = *OnlineFileCache::getInstance();
    EXPECT_EQ(files.getFileData("data/gacha/gachaExplain.txt", false), "explained");
    EXPECT_EQ(files.getFileData("data/x.txt", false), "new");
    // Empty lists clear nothing: the text is still refused and data/x.txt keeps its contents.
    apply(R"({"keywords": [], "fixedFiles": []})");
    EXPECT_FALSE(KeywordStringVerifier::getInstance()->isStringOk("a villain"));
    EXPECT_EQ(files.getFileData("data/x.txt", false), "new");
}

TEST_F(OnlineConfigTest, TheRecordTakesTheOfferThatPaysBack) {
    // Reads the record at each call, so the same lambda serves after every reply.
    const auto offer = [] {
        const GameRecord& record = *GameRecord::getInstance();
        return std::tuple(record.getCashBackChargeNum(), record.getCashBackReturnNum(),
                          record.getCashBackTimeStr());
    };
    apply();
    EXPECT_EQ(offer(), std::tuple(5, 2, "May"));
    // A text where an object is expected leaves the whole offer as it was.
    apply(R"({"cashBack": "7"})");
    EXPECT_EQ(offer(), std::tuple(5, 2, "May"));
    // Only the charge is named, so it goes from 5 to 7 while the return and the time stay.
    apply(R"({"cashBack": {"charge": 7}})");
    EXPECT_EQ(offer(), std::tuple(7, 2, "May"));
}

TEST_F(OnlineConfigTest, OnlyTheDebugModeKeepsTheReply) {
    const auto saved = [] { return FileUtils::instance().readFile("networkLog/online_cfg.txt"); };
    // With the directory in place, the empty result of the first check comes from the mode and not
    // from a path that cannot be written.
    FileUtils::instance().createDirectory("networkLog");
    apply("{}");
    EXPECT_EQ(saved(), "");
    isDebugMode = true;
    // Two valid replies and a broken one follow. The file ends with the second: each valid reply
    // replaces the one before, and a text that does not parse is not saved.
    apply(R"({"keywords": ["first"]})");
    apply(R"({"keywords": []})");
    apply("{broken");
    EXPECT_EQ(saved(), R"({"keywords": []})");
}

// While the configuration is read, texts are found in any case of their key.
TEST_F(OnlineConfigTest, KeysOfTextsMayBeInAnotherCase) {
    JsonReader::shouldParseStrUpperLowerCheck = true;
    apply(R"({"giftInfo": [{"ID": "g", "TITLE": "loud"}]})");
    // The switch is shared by all readers, so it is set back at once; left on, it would let later
    // tests find keys that they should miss.
    JsonReader::shouldParseStrUpperLowerCheck = false;
    EXPECT_EQ(config.m_giftInfoMap.at("g").title, "loud");
}

TEST_F(OnlineConfigTest, AListOfDropsComesInOneObject) {
    std::vector<DropInfo> drops;
    // Names and probabilities are split at the commas and matched by position: a has 0.5, b has
    // 0.25, and c, for which no number is left, becomes a drop with 0.
    JsonReader::autoConvert(parsed(R"({"name": "a,b,c", "probability": "0.5,0.25"})"), drops);
    EXPECT_THAT(drops, ElementsAre(Field(&DropInfo::probability, 0.5f), Field(&DropInfo::probability, 0.25f),
                                   Field(&DropInfo::probability, 0.0f)));
    EXPECT_EQ(drops[2].drop, "c");
}

TEST_F(OnlineConfigTest, aKnownAidKeepsItsLooksAndANewOneTakesItsRelatives) {
    // Both aids name the hero as their relative. The known hawk takes the numbers but keeps its
    // title, while the new owl gets the title "Hero".
    apply(
        R"({"aidEntInfoList": [{"Id": "hawk", "RelateId": "hero", "power": 5, "ScaleX": 2}, {"Id": "owl", "RelateId": "hero"}]})");
    const AidEntInfo& hawk = *config.getAidEntInfoById("hawk");
    EXPECT_EQ(hawk.visual.Title, "Hawk");
    EXPECT_EQ(hawk.RelateId, "hero");
    EXPECT_EQ(hawk.power, 5);
    EXPECT_EQ(hawk.visual.ScaleX, 2);
    EXPECT_EQ(config.getAidEntInfoById("owl")->visual.Title, "Hero");
}

TEST_F(OnlineConfigTest, idsAreFoundInLowerOrUpperCase) {
    JsonDocument reply;
    // One text serves both types: the item finds its id under "itemid", the aid under "ID" and its
    // relative under "relateid".
    parseJson(R"({"itemid": "ore", "ID": "owl", "relateid": "hero"})", reply);
    ItemDataInfo item;
    AidEntInfo aid;
    JsonReader::shouldParseStrUpperLowerCheck = true;
    JsonReader::autoConvert(reply, item);
    JsonReader::autoConvert(reply, aid);
    JsonReader::shouldParseStrUpperLowerCheck = false;
    // The title comes from the fixture's hero, so a relative's looks are copied by the conversion
    // itself, without a whole configuration being applied.
    EXPECT_EQ(item.ItemID + " " + aid.Id + " " + aid.visual.Title, "ore owl Hero");
}

TEST_F(OnlineConfigTest, aScoresSecondNameForItsRewardsWinsAlsoWhenEmpty) {
    // The presence of Reward1 decides, not its contents: "a" with "c" gives c, and "a" with an
    // empty text gives no rewards at all.
    for (const auto& [text, expected] :
         std::vector<std::pair<const char*, Texts>>{{R"({"reward": "a,b"})", {"a", "b"}},
                                                    {R"({"reward": "a", "Reward1": "c"})", {"c"}},
                                                    {R"({"reward": "a", "Reward1": ""})", {}}}) {
        JsonDocument reply;
        parseJson(text, reply);
        GachaScoreRewardData row;
        JsonReader::autoConvert(reply, row);
        EXPECT_EQ(row.rewards, expected) << text;
    }
}

}  // namespace
}  // namespace Orvanta
