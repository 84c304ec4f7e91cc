#include "config/LocaleManager.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "features/characters/collection/CharRecruitInfoUI.h"
#include "features/characters/skills/BuySkillPointNoticeLayer.h"
#include "features/characters/skills/SkillAdvanceLayer.h"
#include "features/characters/skills/SkillPoints.h"
#include "journeys/characters/GrowthJourney.h"
#include "modes/pve/story/RoleHistoryPreFightUI.h"
#include "server/NetWorkTime.h"
#include "server/pending/WaitingUploads.h"

namespace Orvanta {
namespace {

class Skills : public GrowthJourney {
protected:
    void openSkills() {
        tap("skillBtn");
        waitFor("skillPointInfoLabel");
        wait(1);
    }
    int levelOf(const std::string& skill) { return numberOf(skill + "/skillLevelNode"); }
    int points() { return numberOf("skillPointInfoLabel"); }
    bool canRaise(const std::string& skill) {
        return find<Button>(skill + "/levelUpBtn/Button").isTouchEnabled();
    }
    void raise(const std::string& skill) {
        tap(skill + "/levelUpBtn");
        wait(1);
    }
};

TEST_F(Skills, RiseSinglyAndTogetherAndStaySo) {
    enter([](Value& player) { player["curSkillPoint"] = 8; });
    const int copper = record().m_saveCopper;
    openHeroes("3");
    touch("Skill_1/descBtn");
    look("description");
    EXPECT_TRUE(sees("Strikes all around"));
    lift();
    EXPECT_FALSE(sees("Strikes all around"));

    const int before = shownPower();
    tapHastily("Skill_2/levelUpBtn");
    tapHastily("Skill_2/levelUpBtn");
    wait(1);
    EXPECT_EQ(levelOf("Skill_2"), 2);
    EXPECT_EQ(points(), 7);
    EXPECT_EQ(record().m_saveCopper, copper - 501);
    const int single = shownPower();
    EXPECT_GT(single, before);

    tap("one-key-up-bwl");
    wait(1);
    look("raised");
    EXPECT_GT(shownPower(), single);
    const auto expectAllAtThree = [&] {
        for (const char* skill : {"Skill_1", "Skill_2", "Skill_3", "Burst_Blades"})
            EXPECT_EQ(levelOf(skill), 3) << skill;
        EXPECT_EQ(points(), 0);
        EXPECT_EQ(record().m_saveCopper, copper - 4 * (501 + 1001));
    };
    expectAllAtThree();
    logInAgain();
    openSkills();
    expectAllAtThree();
    wait(30);
    EXPECT_EQ(points(), 1);
    raise("Skill_1");
    EXPECT_EQ(levelOf("Skill_1"), 4);
}

TEST_F(Skills, AHeldDescriptionGivesWayToThePopupOfAnotherFinger) {
    enter([](Value& player) { player["curSkillPoint"] = 0; });
    openHeroes("3");
    touch("Skill_1/descBtn", 1);
    EXPECT_TRUE(sees("Strikes all around"));
    tap("Skill_2/levelUpBtn");
    EXPECT_TRUE(topWindow<BuySkillPointNoticeLayer>());
    EXPECT_FALSE(sees("Strikes all around"));
}

TEST_F(Skills, TheListFollowsThePowerAndAllPricesTheCopper) {
    enter([](Value& player) {
        player["curSkillPoint"] = 8;
        player["copper"] = 900;
    });
    openSkills();
    const auto isRed = [&](const std::string& skill) {
        return find<Label>(skill + "/skillCostNode/label").getTextColor().g < 100;
    };
    EXPECT_FALSE(isRed("Skill_3"));
    const int power = numberOf("charListView/bpLabelNode");
    raise("Skill_1");
    EXPECT_GT(numberOf("charListView/bpLabelNode"), power);
    EXPECT_TRUE(isRed("Skill_1"));
    EXPECT_TRUE(isRed("Skill_3"));
}

TEST_F(Skills, WhoWasChosenLeadsAlsoAfterTheNextLogin) {
    enter();
    openSkills();
    tap("Old Wen");
    tap("close-btn");
    logInAgain();
    EXPECT_EQ(record().getCurRoleId(StageType::Normal, 0), 2);
}

TEST_F(Skills, RaisingAllWaitsForALevelBoughtJustBefore) {
    enter([](Value& player) { player["curSkillPoint"] = 8; });
    openSkills();
    failOnServer("skillLevUpOnce", "slow:1");
    tapHastily("Skill_2/levelUpBtn");
    tapAt(Screen::middleOf(find("one-key-up-bwl")));
    wait(4);
    EXPECT_EQ(levelOf("Skill_2"), 2);
    tap("one-key-up-bwl");
    wait(1);
    EXPECT_EQ(levelOf("Skill_2"), 3);
    EXPECT_EQ(points(), 0);
    EXPECT_EQ(copper(), onServer()["copper"].asInt());
}

TEST_F(Skills, NoLevelIsBoughtBeforeTheReplyToTheLastOne) {
    enter([](Value& player) { player["curSkillPoint"] = 8; });
    openSkills();
    failOnServer("skillLevUpOnce", "slow:1");
    tapHastily("Skill_1/levelUpBtn");
    wait(0.6f);
    tapAt(Screen::middleOf(find("Skill_2/levelUpBtn")));
    wait(4);
    EXPECT_EQ(levelOf("Skill_1"), 2);
    EXPECT_EQ(levelOf("Skill_2"), 1);
    EXPECT_EQ(copper(), onServer()["copper"].asInt());
}

TEST_F(Skills, PointsComeBackByTheTimeSinceTheLastOne) {
    enter();
    struct Case {
        int secondsAgo, most, expected;
        std::string text;
    };
    const std::string full = localized("id_sp_timeInfo_%d/%d_max", 5, 5);
    for (const Case& c :
         {Case{95, 5, 5, full}, {95, 10, 5, "00:25"}, {10, 10, 2, "00:20"}, {-500, 10, 2, "00:30"}}) {
        record().setSC_CurSkillPoint(2);
        record().setSC_MaxSkillPoint(c.most);
        record().setLastGetSkillPointTime(static_cast<int>(NetWorkTime::getTime()) - c.secondsAgo);
        SkillPoints::takeDue();
        EXPECT_EQ(record().getSC_CurSkillPoint(), c.expected) << c.secondsAgo;
        EXPECT_THAT(SkillPoints::describe(), testing::HasSubstr(c.text));
    }
}

TEST_F(Skills, PointsOfTheTimeThatThePhoneSleptAreAllGiven) {
    enter([](Value& player) { player["curSkillPoint"] = 2; });
    openSkills();
    const int before = points();
    skipTime(100);
    wait(1);
    EXPECT_EQ(points(), before + 3);
}

// Game and server count alike, whatever was bought when, and also while they can't speak.
TEST_F(Skills, ALevelForAPointThatHasJustComeStays) {
    enter([](Value& player) {
        player["curSkillPoint"] = 4;
        player["vipLev"] = 0;
    });
    openSkills();
    const auto raiseAll = [this] {
        tap("one-key-up-bwl");
        wait(1);
        EXPECT_EQ(points(), 0);
    };
    const auto awaitPoint = [this] { waitUntil([this] { return points() == 1; }, 31); };
    wait(20);
    raiseAll();
    awaitPoint();
    raise("Skill_1");
    wait(20);
    record().setSC_CurSkillPoint(record().getSC_MaxSkillPoint());
    changeOnServer([](Value& player) { player["curSkillPoint"] = 10; });
    failOnServer("uploadCacheWebserversOper", "badRange");
    raiseAll();
    awaitPoint();
    raiseAll();
    failOnServer("uploadCacheWebserversOper", "");
    tap("close-btn");
    wait(1);
    const auto levels = ayla().m_saveSkillMap;
    logInAgain();
    EXPECT_EQ(ayla().m_saveSkillMap, levels);
}

// Another phone has spent two of the four points.
TEST_F(Skills, LevelsThatTheServerRefusesAreGivenBack) {
    enter([](Value& player) { player["curSkillPoint"] = 4; });
    openSkills();
    const int copper = record().m_saveCopper;
    changeOnServer([](Value& player) { player["curSkillPoint"] = 2; });
    tap("one-key-up-bwl");
    waitUntil([&] { return record().m_saveCopper == copper - 2 * 501; });
    logInAgain();
    EXPECT_EQ(record().m_saveCopper, copper - 2 * 501);
    EXPECT_EQ(ayla().getSkillLevelById("Skill_1") + ayla().getSkillLevelById("Skill_2"), 4);
}

TEST_F(Skills, GoldBuysPointsUntilTheDaysLimit) {
    enter([](Value& player) {
        player["vipLev"] = 0;
        player["curSkillPoint"] = 0;
    });
    const int gold = record().m_saveGold;
    openSkills();
    raise("Skill_1");
    look("buy");
    tap("buyBtn");
    wait(1);
    EXPECT_EQ(points(), record().getSC_MaxSkillPoint());
    EXPECT_EQ(record().m_saveGold, gold - 10);

    tap("one-key-up-bwl");
    wait(1);
    tap("one-key-up-bwl");
    tap("buyBtn");
    EXPECT_TRUE(sees("No purchases are left today"));
    EXPECT_EQ(countCalls("buySkillPoint"), 1);
}

TEST_F(Skills, RowsAreLockedByStoryTeamLevelAndUnlockLevel) {
    enter([](Value& player) {
        player["teamLevel"] = 7;
        player["curUnlockSkillIdx"] = 1;
        player["characterEntMap"]["1"]["skillMap"]["Skill_1"] = 7;
    });
    openSkills();
    EXPECT_FALSE(canRaise("Skill_1"));
    EXPECT_TRUE(canRaise("Skill_2"));
    EXPECT_FALSE(canRaise("Skill_3"));
    EXPECT_TRUE(canRaise("Burst_Blades"));

    tap("Old Wen");
    look("locked");
    EXPECT_EQ(record().getCurRoleId(StageType::Normal, 0), 2);
    EXPECT_TRUE(canRaise("Staff_Pot"));
    EXPECT_FALSE(canRaise("Staff_Frost"));
    EXPECT_EQ(numberOf("Staff_Frost/unlockNode"), 10);
}

TEST_F(Skills, AnAdvanceTakesItsMaterialForExactlyOneLevel) {
    enter([](Value& player) {
        player["characterEntMap"]["1"]["skillMap"]["Skill_1"] = 5;
        player["characterEntMap"]["1"]["skillMap"]["Skill_2"] = 5;
        player["materialMap"]["SkillManual"] = 3;
    });
    const int copper = record().m_saveCopper;
    openSkills();
    raise("Skill_1");
    look("advance");
    tap("closeBtn");
    EXPECT_EQ(levelOf("Skill_1"), 5);
    raise("Skill_1");
    failOnServer("skillAdvance", "slow:1");
    tapHastily("advanceBtn");
    tapHastily("advanceBtn");
    tapAt(Screen::middleOf(find("closeBtn")));
    EXPECT_TRUE(topWindow<SkillAdvanceLayer>());
    wait(4);
    EXPECT_EQ(levelOf("Skill_1"), 6);

    logInAgain();
    openSkills();
    EXPECT_EQ(levelOf("Skill_1"), 6);
    EXPECT_EQ(record().m_saveCopper, copper);
    raise("Skill_2");
    EXPECT_EQ(textOf("numLabel"), "1/2");

    tap("SkillManual");
    wait(1);
    look("material");
    EXPECT_TRUE(sees("Won in the hero's story"));
    tap("skipBtn1");
    waitFor("sweep-bwl");
    wait(1);
    look("story stage");
    EXPECT_TRUE(topWindow<RoleHistoryPreFightUI>());
}

TEST_F(Skills, AMissingManualLeadsToAStoryThatIsOpen) {
    bool isFirst = true;
    struct Case {
        const char* hero;
        const char* skill;
        int level;
        const char* story;
    };
    for (const auto& [hero, skill, level, story] :
         std::vector<Case>{{"Ayla", "Skill_1", 15, "An old debt"},
                           {"Ayla", "Skill_1", 30, "An old debt"},
                           {"Old Wen", "Staff_Fire", 30, "The broken staff"},
                           {"Bram", "Sword_Sweep", 15, "The ferry"}}) {
        SCOPED_TRACE(skill + std::to_string(level));
        const auto learn = [&](Value& player) {
            for (const char* id : {"1", "2", "3"})
                if (Value& skills = player["characterEntMap"][id]["skillMap"]; skills.asMap().contains(skill))
                    skills[skill] = level;
        };
        isFirst ? enter(learn) : logInWith(learn);
        isFirst = false;
        openSkills();
        tap(hero);
        wait(1);
        raise(skill);
        tap("SkillManual");
        wait(1);
        EXPECT_TRUE(sees(story));
        tap("skipBtn1");
        waitForWindow<RoleHistoryPreFightUI>();
        EXPECT_TRUE(sees(story));
    }
}

// The first one is done, and nobody has heard of it.
TEST_F(Skills, LookingAtAnAdvanceBuysNothing) {
    enter([](Value& player) {
        player["characterEntMap"]["1"]["skillMap"]["Skill_1"] = 5;
        player["materialMap"]["SkillManual"] = 9;
        player["curSkillPoint"] = 4;
    });
    const int copper = record().m_saveCopper;
    openSkills();
    raise("Skill_1");
    failOnServer("skillAdvance", "cutOff:1");
    failOnServer("getAllRecord", "badRange:1");
    tap("advanceBtn");
    tap("Confirm");
    tap("closeBtn");
    raise("Skill_1");
    wait(2);
    logInAgain();
    wait(2);
    EXPECT_EQ(ayla().getSkillLevelById("Skill_1"), 6);
    EXPECT_EQ(record().m_saveCopper, copper);
}

TEST_F(Skills, AreRaisedTogetherWhileOtherThingsAreUploaded) {
    enter([](Value& player) { player["curSkillPoint"] = 4; });
    openSkills();
    failOnServer("uploadStatisticsData", "slow");
    record().setTmpCacheStatisticsMap("statistics_deadTimes", 7);
    WaitingUploads::getInstance()->send(WaitingUploads::Part::counters, nullptr);
    tapHastily("one-key-up-bwl");
    EXPECT_EQ(points(), 0);
}

TEST_F(Skills, ARecruitLeadsTheTeamAndShowsItsSkills) {
    enter();
    openSkills();
    scrollTo("Mei", "charListView");
    tap("Mei");
    waitForWindow<CharRecruitInfoUI>();
    tap("info-up-bwl");
    tap("ReturnBtn");
    for (int set = 0; set < 2; ++set) {
        wait(1.5f);
        tapAt({20, 20});
    }
    wait(1);
    EXPECT_EQ(record().getCurRoleData(StageType::Normal, 0)->m_infoId, "Girl_by");
    raise("Fist_Rush");
    EXPECT_EQ(record().getCurRoleData(StageType::Normal, 0)->getSkillLevelById("Fist_Rush"), 2);
}

TEST_F(Skills, TheirListOfHeroesStaysWhereItIsOverANap) {
    enter();
    openSkills();
    drag("charListView", {0, 300});
    wait(1);
    const float place = find<ScrollView>("charListView").getPercentVertical();
    EXPECT_GT(place, 0);
    skipTime(400);
    wait(2);
    EXPECT_NEAR(find<ScrollView>("charListView").getPercentVertical(), place, 1);
}

}  // namespace
}  // namespace Orvanta
