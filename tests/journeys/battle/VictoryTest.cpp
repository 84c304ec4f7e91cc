#include "core/text/TextHelpers.h"
#include "engine/io/FileUtils.h"
#include "journeys/battle/DrillJourney.h"
#include "server/record/RecordWatch.h"
#include "stages/session/CurrentStage.h"
#include "testing/server/memberOf.h"

namespace Orvanta {
namespace {

constexpr Vec2 kAnywhere{100, 320};

class Victory : public DrillJourney {
protected:
    static int owned(const std::string& itemId) { return countOf(itemId); }

    // What a win may change.
    static auto belongings() {
        return std::tuple(gold(), copper(), record().m_teamLevel, record().m_teamExp,
                          record().firstAttr_ownMaterialMap, record().firstAttr_ownItemMap);
    }

    void expectTheSameAfterALogin() {
        const auto before = belongings();
        logInAgain();
        EXPECT_EQ(belongings(), before);
    }

    void win() {
        fightToTheEnd();
        waitFor("starArm");
    }

    void tapUntilTheLevelBarComes() {
        for (int frames = 0; frames < 300 && !isShown("levelNode"); ++frames) {
            touchAt(kAnywhere);
            lift();
        }
    }

    void closeLevelUp() {
        waitFor("infoLabel");
        wait(0.4f);
        look("level-up");
        EXPECT_GT(numberOf("infoNode/afterLabel"), numberOf("infoNode/beforeLabel"));
        tapAt(kAnywhere);
    }
};

TEST_F(Victory, TheFirstBringsItsBoxesTwoLevelsAndASkill) {
    begin("drill", kNeverWon, [](Value& player) {
        player["teamLevel"] = 3;
        player["teamExp"] = 530;
    });
    const int gold = record().m_saveGold, copper = record().m_saveCopper;
    const int teeth = owned("Tooth"), tickets = record().getSweepCount(), tea = owned("Consumables_tea");
    win();
    waitFor("10 gold");
    wait(1);
    look("boxes");

    tapUntilTheLevelBarComes();
    closeLevelUp();
    closeLevelUp();
    waitFor("Poisoned daggers");
    wait(1);
    look("skill");
    tapAt(kAnywhere);
    waitFor("toMainBtn");
    EXPECT_EQ(numberOf("levelLabel"), 5);
    EXPECT_EQ(numberOf("killEnemyLabel"), 500);
    wait(0.5f);
    look("exits");
    tap("toMainBtn");
    waitUntil(isInTown);

    EXPECT_EQ(record().m_saveGold, gold + 10);
    EXPECT_GE(record().m_saveCopper, copper + 500 + 7);
    EXPECT_GE(owned("Tooth"), teeth + 2);
    EXPECT_EQ(record().getSweepCount(), tickets + 5);
    EXPECT_EQ(owned("Consumables_tea"), tea + 1);
    EXPECT_EQ(record().m_teamExp, 530 + 1000 - 540 - 960);
    expectTheSameAfterALogin();
}

TEST_F(Victory, ALaterOneOpensABoxForEachStar) {
    beginWithTasks("drill", 2);
    // One of the tasks is to stay healthy.
    hero().setCurHp(hero().getHpProperty().getProperty() / 4);
    const int ore = owned("Ore_1"), leather = owned("Leather_1"), steel = owned("Ore_2");
    win();
    waitFor(textWith("first three stars"));
    wait(1.5f);
    EXPECT_TRUE(isShown("crook3") && isShown("IconUp_2"));
    EXPECT_FALSE(isShown("IconUp_3"));
    look("boxes");

    tapAt(kAnywhere);
    tap("toMapBtn");
    waitUntil(isOnMap);
    EXPECT_EQ(owned("Ore_1"), ore + 3);
    EXPECT_GE(owned("Leather_1"), leather + 2);
    EXPECT_EQ(owned("Ore_2"), steel);
    expectTheSameAfterALogin();
    EXPECT_EQ(onServer()["recordInfos"]["drill"]["passLevel"].asInt(), 2);
}

TEST_F(Victory, TheFirstThreeStarsAreCelebratedBeforeATouchGoesOn) {
    beginWithTasks("drill", 1);
    win();
    wait(3.6f);
    tapAt(kAnywhere);
    EXPECT_FALSE(isShown("levelNode"));
    waitFor("Touch anywhere to go on");
    tapAt(kAnywhere);
    EXPECT_TRUE(isShown("levelNode"));
}

TEST_F(Victory, AHastyPlayerGetsEverythingOnce) {
    begin("drill");
    const int gold = record().m_saveGold;
    win();
    failOnServer("stage/success", "slow:1");
    tapUntilTheLevelBarComes();
    waitFor("toMainBtn");
    const Vec2 town = Screen::middleOf(find("toMainBtn")), map = Screen::middleOf(find("toMapBtn"));
    for (const Vec2& exit : {town, map, town}) {
        touchAt(exit);
        lift();
    }
    waitUntil(isInTown, 30);
    EXPECT_EQ(countCalls("stage/success"), 1);
    EXPECT_EQ(record().m_saveGold, gold + 10);
    expectTheSameAfterALogin();
}

TEST_F(Victory, ARecordThatComesBeforeTheAnswerDoublesNothing) {
    begin("drill");
    win();
    failOnServer("stage/success", "slow:1");
    tapUntilTheLevelBarComes();
    waitUntil([this] { return countCalls("stage/success") == 1; });
    RecordWatch::getInstance()->ask([](const RecordWatch::Answer&) {});
    tap("toMapBtn");
    waitUntil(isOnMap);
    wait(1);
    expectTheSameAfterALogin();
}

// The record that tells of it comes while the player reads that nobody answers.
TEST_F(Victory, CountsOnceThoughThePlayerGivesUpWhatHasArrived) {
    begin("drill");
    win();
    failOnServer("stage/success", "cutOff:1");
    failOnServer("getAllRecord", "badRange:1");
    tapUntilTheLevelBarComes();
    waitFor("Give up");
    RecordWatch::getInstance()->ask([](const RecordWatch::Answer&) {});
    wait(1);
    failOnServer("getAllRecord", "badRange:1");
    tap("Confirm");
    tap("Give up");
    tap("toMapBtn");
    waitUntil(isOnMap);
    expectTheSameAfterALogin();
    EXPECT_EQ(countCalls("stage/success"), 1);
}

TEST_F(Victory, AReportThatFailsIsSentAgainAndLosesNothing) {
    begin("drill");
    const int copper = record().m_saveCopper;
    win();
    failOnServer("stage/success", "1001:1");
    tapUntilTheLevelBarComes();
    tap("Confirm");
    tap("toMapBtn");
    waitUntil(isOnMap);
    EXPECT_EQ(countCalls("stage/success"), 2);
    EXPECT_GE(record().m_saveCopper, copper + 500);
    expectTheSameAfterALogin();
}

TEST_F(Victory, WhoseReportIsRefusedForGoodLeavesWithoutTheYield) {
    begin("drill", kNeverWon, [](Value& player) { player["teamLevel"] = 3; });
    const auto before = belongings();
    win();
    failOnServer("stage/success", "1001");
    tapUntilTheLevelBarComes();
    closeLevelUp();
    tap("Confirm");
    wait(1);
    waitFor("Give up");
    look("refused");
    tap("Give up");
    tap("toMapBtn");
    waitUntil(isOnMap);
    EXPECT_EQ(countCalls("stage/success"), 2);
    EXPECT_EQ(belongings(), before);
    logInAgain();
    EXPECT_EQ(belongings(), before);
}

TEST_F(Victory, EnergyAndRareCoinsThatHaveDroppedStay) {
    constexpr char kItems[] = "data/common/Item.json", kDrops[] = "data/dropTable/dropTable.json";
    const std::string items = replaceAllStr(FileUtils::instance().readFile(kItems), R"("Energy", "Type": 1,)",
                                            R"("Energy", "Type": 12,)");
    put(kItems, R"([{"ItemID": "Duel_Coin", "ItemName": "Gold", "Type": 1, "SubType": "c6",
                     "SrcName": "UI/item/gold.png"},)" +
                    items.substr(1));
    put(kDrops,
        replaceAllStr(FileUtils::instance().readFile(kDrops), R"("Copper_Coin:20", "probability": 0.8)",
                      R"("Energy:7", "probability": 1}, {"id": 1, "drop": "Duel_Coin:3", "probability": 1)"));
    begin("drill", 3);
    const int before = record().getEnergyNum(), coins = record().getPveDuelCoin();
    win();
    tapUntilTheLevelBarComes();
    tap("toMapBtn");
    waitUntil(isOnMap);
    const int after = record().getEnergyNum();
    const int coinsAfter = record().getPveDuelCoin();
    EXPECT_GE(after, before + 7);
    EXPECT_GE(coinsAfter, coins + 3);
    logInAgain();
    EXPECT_NEAR(record().getEnergyNum(), after, 1);
    EXPECT_EQ(record().getPveDuelCoin(), coinsAfter);
}

// The next answer would tell the properties of the former outfit.
TEST_F(Victory, TheServerHearsOfAWonPieceThatIsPutOn) {
    constexpr char kDrops[] = "data/dropTable/dropTable.json";
    put(kDrops,
        replaceAllStr(FileUtils::instance().readFile(kDrops), R"("Copper_Coin:20", "probability": 0.8)",
                      R"("Dagger_sun:1", "probability": 1)"));
    begin("drill", 3);
    win();
    tapUntilTheLevelBarComes();
    tap("toMainBtn");
    waitUntil(isInTown);
    tap("charBtn");
    tap("EquipItem3");
    tap(itemBox("Dagger_sun"));
    tap("npx-btn");
    tap("CharUILayer/closeBtn");
    wait(3);
    const auto isWorn = [](const auto& piece) {
        return memberOf(piece.second, "infoId").asString() == "Dagger_sun" &&
               memberOf(piece.second, "chId").asInt() >= 0;
    };
    const ValueMap pieces = onServer()["equipMap"].asMap();
    EXPECT_TRUE(std::ranges::any_of(pieces, isWorn));
}

TEST_F(Victory, ACoinStageCountsItsTimeAndItsCopper) {
    begin("drill_coins");
    const int copper = record().m_saveCopper;
    wait(1);
    EXPECT_TRUE(sees("00:3"));
    Node& clock = find("timeHintLabel");
    fightUntil([&] { return clock.getColor() != Color3B(); });
    EXPECT_NEAR(stageSession().getStageUseTime(), 10.3f, 0.3f);
    look("warning");
    fightToTheEnd();

    waitFor("toMapBtn");
    wait(0.5f);
    const int total = numberOf("coinLabelNode");
    EXPECT_GT(total, 0);
    look("total");
    tapHastily("toMapBtn");
    waitUntil(isOnMap);
    EXPECT_EQ(record().m_saveCopper, copper + total);
    expectTheSameAfterALogin();
}

TEST_F(Victory, AStageWithAPresetCharacterEndsWithItsStory) {
    begin("drill_story");
    wait(1);
    look("preset");
    fightToTheEnd();
    waitFor(textWith("The wolf lay still"));
    wait(3);
    tapAt(kAnywhere);
    waitFor(textWith("Gather his fragments"));
    tapAt(kAnywhere);
    waitFor("Touch anywhere to go on");
    wait(0.5f);
    look("notice");
    tapAt(kAnywhere);
    waitUntil(isOnMap);
    EXPECT_EQ(countCalls("stage/success"), 1);
}

TEST_F(Victory, ASkillChosenInADramaStaysUnlocked) {
    begin("drill_choice", kNeverWon, [](Value& player) { player["curUnlockSkillIdx"] = 0; });
    waitFor("What do you ask of me?");
    look("choice");
    touch("Fight at my side");
    slideTo({568, 400}, 0.2f);
    lift();
    tap("Teach me a skill");
    waitFor("Poisoned daggers");
    wait(0.6f);
    EXPECT_TRUE(isShown("SkillBtn_2/slockIcon"));
    look("unlock");
    sitThroughDramas();
    EXPECT_FALSE(isShown("SkillBtn_2/slockIcon"));
    tap("SkillBtn_2/btn");
    EXPECT_GT(hero().getSkillCDTime("Skill_2"), 0);

    win();
    tapUntilTheLevelBarComes();
    tap("toMainBtn");
    waitUntil(isInTown);
    logInAgain();
    enterStage("stage2");
    EXPECT_FALSE(isShown("SkillBtn_2/slockIcon"));
    EXPECT_TRUE(isShown("SkillBtn_3/slockIcon"));
}

TEST_F(Victory, AnAidChosenInADramaFliesOntoItsButton) {
    begin("drill_choice");
    tap("Fight at my side");
    EXPECT_FALSE(isShown("HelpBtn1"));
    sitThroughDramas();
    tap("HelpBtn1");
    EXPECT_EQ(stageSession().m_assistSkillUses, 1);
}

}  // namespace
}  // namespace Orvanta
