#include "battle/world/drama/DramaManager.h"
#include "journeys/support/Battle.h"
#include "journeys/support/Town.h"
#include "testing/server/GameServer.h"

namespace Orvanta {
namespace {

class TownTutorial : public Journey {
protected:
    // With this one of the town's tutorials still to come.
    static Preparation toLearn(const std::string& guide, int wonStages, int level, int copper = 100000) {
        return [=](Value& player) {
            setBack(player, wonStages, level);
            player["talent"]["points"] = 3;
            player["copper"] = copper;
            player["guideStatusMap"] = ValueMap();
            for (const std::string name : {"name", "talent", "2", "policy", "gacha", "dhamma1", "reinforce"})
                if (name != guide) player["guideStatusMap"]["guide_out_" + name] = true;
        };
    }

    void read(const std::string& words) {
        waitFor(textWith(words), 20);
        wait(0.6f);
        look(words);
    }

    void hearOfTalents() {
        read("talents are open");
        tap("talentBtn");
        read("Spend them here");
        tapAt({568, 320});
    }

    // Does what it asks, from the first button on.
    void learn(const std::string& guide, const char* button) {
        waitUntil([] { return MainTownScene::getSelf() && MainTownScene::getSelf()->m_guideFinishCallback; },
                  20);
        tap(button);
        sitThroughDramas();
        closeAll();
        expectLearnt("guide_out_" + guide);
    }

    void expectLearnt(const std::string& guideId) {
        waitUntil([] { return !topWindow() && !DramaManager::getGlobalDramaManager()->isDramaPlaying(); });
        EXPECT_TRUE(record().getIsCompletedByGuideId(guideId));
        logInAgain();
        EXPECT_TRUE(record().getIsCompletedByGuideId(guideId));
    }
};

TEST_F(TownTutorial, ShowsWhereWeaponsAreChangedOnceTheNewButtonsHaveArrived) {
    enterAs("veteran", toLearn("2", 2, 2));
    for (const auto& [words, target] : {std::pair("look at your heroes", "charBtn"),
                                        {"change the weapon", "EquipItem3"},
                                        {"Weapons that you find", "ButtonBack"},
                                        {"on your way", "CharUILayer/closeBtn"}}) {
        read(words);
        tap(target);
    }
    expectLearnt("guide_out_2");
}

TEST_F(TownTutorial, ExplainsTalentsAndLeavesTimeToSpendThePoints) {
    enterAs("veteran", toLearn("talent", 2, 5));
    hearOfTalents();
    for (int points = 3; points > 0; --points) {
        EXPECT_EQ(numberOf("talent-point-node"), points);
        tap("active-bwl");
        wait(3);
    }
    tap("close-btn");
    expectLearnt("guide_out_talent");
}

TEST_F(TownTutorial, PointsOutOfAWindowOnceNothingCoversIt) {
    enterAs("veteran", toLearn("talent", 2, 5, 0));
    hearOfTalents();
    tap("active-bwl");
    wait(31);
    EXPECT_TRUE(sees("Not enough copper"));
    EXPECT_FALSE(sees("Back to town"));
    tap("closeBtn");
    read("Back to town");
    tap("close-btn");
    expectLearnt("guide_out_talent");
}

// Without prices and slots there is little to be shown.
TEST_F(TownTutorial, EndsAlsoWithAServerThatSaysNothingOfGrowthAndFormation) {
    for (const char* table : {"equipForceCfg", "policySlots"})
        put("stand-in/" + std::string(table) + ".json", "[]");
    enterAs("veteran", toLearn("policy", 5, 6));
    learn("policy", "policyDoor");
    logInWith(toLearn("reinforce", 7, 10));
    learn("reinforce", "qianghuaBtn");
}

class BriefServer : public TownTutorial, public testing::WithParamInterface<const char*> {};

TEST_P(BriefServer, LeavesNobodyInALesson) {
    server().leaveOut(GetParam());
    enterAs("veteran", toLearn("policy", 5, 6));
    learn("policy", "policyDoor");
    logInWith(toLearn("dhamma1", 6, 10));
    learn("dhamma1", "dhammaBtn");
    logInWith(toLearn("reinforce", 7, 10));
    learn("reinforce", "qianghuaBtn");
}

INSTANTIATE_TEST_SUITE_P(Without, BriefServer,
                         testing::Values("policyMap", "curUsePolicyId", "policy_slot", "equipForceCfg"),
                         [](const auto& info) { return std::string(info.param); });

}  // namespace
}  // namespace Orvanta
