#include "core/widgets/ButtonWithLabel.h"
#include "features/characters/popups/TeamLevelUpLayer.h"
#include "features/shop/offers/notices/BuyTeamTicketLayer.h"
#include "journeys/modes/HubJourney.h"
#include "modes/pve/raid/SpecialRaidPreFightUI.h"
#include "modes/pve/raid/TeamFightUI.h"
#include "modes/pve/raid/TeamRaidPreFightUI.h"
#include "testing/server/rules/PlayerRules.h"
#include "town/topbar/TopFrameNode.h"

namespace Orvanta {

namespace {

class Raids : public HubJourney {
protected:
    void openTrial(const std::string& place) {
        MainTownScene::showSpRaidUI();
        tapInWorld(place + "Door");
        ASSERT_TRUE(topWindow<SpecialRaidPreFightUI>());
        look("trial");
    }

    static int countTeammates() {
        int count = 0;
        world().forEachEntity([&](EntityObject& entity) { count += entity.getIsTeamPlayer(); });
        return count;
    }
};

TEST_F(Raids, ThreeOwnCharactersRaidUntilNoEntryIsLeft) {
    enterStrong([](Value& player) {
        player["teamRaidEnterTimes"] = 2;
        eraseMember(player["materialMap"], "ChallengeTicket");
    });
    const int leather = countOf("Leather_1");
    const int gems = record().m_petGemMap.at("Gem_Atk1");
    const int dust = countOf("Relic_dust");
    const int copper = record().m_saveCopper;
    tapInWorld("raidSign");
    tapInWorld("fourDoor");
    EXPECT_TRUE(topWindow() && !topWindow<TeamRaidPreFightUI>()) << "the gate needs level 70";
    ModuleUI::popWindow();

    tapInWorld("oneDoor");
    choose(2, "Old Wen");
    choose(3, "Bram");
    look("team raid");
    EXPECT_TRUE(sees("Left today: 1/3"));
    tap("piPeiBtn");
    waitForBattle();
    EXPECT_EQ(countTeammates(), 2);
    EXPECT_FALSE(isShown("PauseBtn"));
    winUntilHint();
    EXPECT_TRUE(sees("Experience +150"));
    look("spoils");
    leaveResult();

    tapInWorld("oneDoor");
    tap("piPeiBtn");
    EXPECT_TRUE(sees("No entries are left today."));
    EXPECT_GE(countOf("Leather_1"), leather + 2);
    EXPECT_GE(record().m_saveCopper, copper + 1000);
    EXPECT_EQ(record().m_petGemMap.at("Gem_Atk1"), gems + 1);
    tap("closeBtn");
    tap("hubCloseBtn");
    waitFor("stageChooseNode/fightBtn", 30);
    wait(1);
    EXPECT_EQ(TopFrameNode::getInstance()->getParent(), MainTownScene::getSelf());
    expectAgreementWithServer();
    EXPECT_EQ(record().getSC_CurTeamRaidEnterTimes(), 3);
    EXPECT_EQ(record().m_petGemMap.at("Gem_Atk1"), gems + 1);
    EXPECT_EQ(countOf("Relic_dust"), dust + 4);
}

TEST_F(Raids, ATicketBoughtAfterTheLastEntryAdmitsAtOnce) {
    enterStrong([](Value& player) {
        player["teamRaidEnterTimes"] = 3;
        eraseMember(player["materialMap"], "ChallengeTicket");
    });
    showWindow(BuyTeamTicketLayer::create());
    tap("buyBtn");
    ModuleUI::popWindow();
    tapInWorld("raidSign");
    tapInWorld("oneDoor");
    EXPECT_TRUE(sees("Left today: 1/3"));
    tap("piPeiBtn");
    waitForBattle();
    winUntilHint();
    leaveResult();
    tapInWorld("oneDoor");
    EXPECT_TRUE(sees("Left today: 0/3"));
}

TEST_F(Raids, AChosenTeamStandsAndHasNewEntriesTheNextMorning) {
    enterStrong([](Value& player) {
        player["teamRaidEnterTimes"] = 3;
        eraseMember(player["materialMap"], "ChallengeTicket");
    });
    tapInWorld("raidSign");
    tapInWorld("oneDoor");
    choose(2, "Bram");
    const std::vector<int> team = getTeam();
    EXPECT_TRUE(sees("Left today: 0/3"));
    sleepBeforeTheFight<TeamRaidPreFightUI>();
    EXPECT_EQ(getTeam(), team);
    EXPECT_TRUE(sees("Left today: 3/3"));
    tap("piPeiBtn");
    waitForBattle();
}

TEST_F(Raids, WhoIsGoneTheNextMorningLeavesTheTeamToTheOthers) {
    enterStrong();
    tapInWorld("raidSign");
    tapInWorld("oneDoor");
    choose(1, "Bram");
    const int bram = getTeam().front();
    changeOnServer([bram](Value& player) {
        ValueMap heroes = player["characterEntMap"].asMap();
        heroes.erase(std::to_string(bram));
        player["characterEntMap"] = heroes;
    });
    sleepBeforeTheFight<TeamRaidPreFightUI>();
    tap("piPeiBtn");
    waitForBattle();
    EXPECT_EQ(hero().getCharInstanceId(), 1);
}

TEST_F(Raids, ATrialHasNewEntriesTheNextMorning) {
    enterStrong([](Value& player) { player["coinRaidEnterTimes"] = 9; });
    openTrial("coin1");
    const std::string before = textOf("leftTimesInfoLabel");
    EXPECT_EQ(before, "Left today: 0/3");
    sleepBeforeTheFight<SpecialRaidPreFightUI>();
    EXPECT_NE(textOf("leftTimesInfoLabel"), before);
    tap("fightBtn");
    waitForBattle();
}

TEST_F(Raids, ALostTeamRaidLeadsBackToItsHubAndCostsNoEntry) {
    enterStrong();
    MainTownScene::showRaidUI();
    tapInWorld("twoDoor");
    tap("piPeiBtn");
    waitForBattle();
    loseAndLeave();
    tapInWorld("twoDoor");
    EXPECT_TRUE(sees("Left today: 3/3"));
    tap("piPeiBtn");
    waitForBattle();
}

TEST_F(Raids, TheTrialOfExperienceRaisesTheLevelWithTheVipExtra) {
    // Only the extra reaches the next level, which takes 24000.
    enterStrong([](Value& player) {
        player["teamLevel"] = 20;
        player["teamExp"] = 23890;
    });
    openTrial("exp1");
    tap("fightBtn");
    EXPECT_EQ(winUntilHint(), 1);
    EXPECT_TRUE(sees("VIP 3 extra experience +25"));
    leaveResult();
    waitFor("tab-2-checkbox");
    EXPECT_EQ(std::pair(record().m_teamLevel, record().m_teamExp), std::pair(21, 15));
    expectAgreementWithServer();
    EXPECT_EQ(record().getSC_CurExpRaidEnterTimes(), 1);
}

TEST_F(Raids, WhoseTrialIsRefusedForGoodStaysAtTheOldLevel) {
    enterStrong([](Value& player) {
        player["teamLevel"] = 20;
        player["teamExp"] = 23990;
    });
    openTrial("exp1");
    tap("fightBtn");
    failOnServer("stage/success", "1001");
    waitForBattle();
    fightToTheEnd();
    const auto isRefused = [this] {
        if (topWindow<TeamLevelUpLayer>()) tapAt({20, 320});
        return static_cast<bool>(sees("Give up"));
    };
    waitUntil(isRefused, 30);
    tap("Confirm");
    tap("Give up");
    waitFor(textWith("Touch anywhere"));
    leaveResult();
    waitFor("tab-2-checkbox");
    EXPECT_EQ(std::pair(record().m_teamLevel, record().m_teamExp), std::pair(20, 23990));
}

TEST_F(Raids, TheTrialOfCopperPaysWhatItShows) {
    enterStrong();
    const int copper = record().m_saveCopper;
    openTrial("coin1");
    tap("fightBtn");
    winUntilHint();
    const int shown = numberOf("coinNode/label");
    const int extra = numberOf(textWith(" copper"));
    EXPECT_EQ(extra, (shown - extra) / 4);
    leaveResult();
    waitFor("tab-1-checkbox");
    EXPECT_GE(record().m_saveCopper, copper + shown) << "the thieves drop some more";
    expectAgreementWithServer();
}

TEST_F(Raids, ARestingTrialIsFinishedForGoldAndFoughtAfterwards) {
    enterStrong();
    const int gold = record().m_saveGold;
    MainTownScene::showSpRaidUI();
    tapInWorld("coin4Door");
    EXPECT_TRUE(sees("too low"));
    tapInWorld("coin2Door");

    failOnServer("oneKeyDoneCoinRaid", "1001:1");
    tap("completeBtn");
    wait(3);
    EXPECT_EQ(record().m_saveGold, gold);
    tap("Btn2");
    tap("completeBtn");
    tapTwiceOnASlowServer("completeBtn", "oneKeyDoneCoinRaid");
    EXPECT_TRUE(sees("Left today: 1/3"));
    EXPECT_EQ(record().m_saveGold, gold - 2 * 20);
    look("resting");
    tap("fightBtn");
    EXPECT_TRUE(sees("needs a rest"));

    // As after a minute in the background.
    skipTime(60);
    waitUntil([this] { return !isShown("enterCDNode"); }, 3);
    tap("fightBtn");
    waitForBattle();
}

TEST_F(Raids, TwoOtherPlayersJoinATeamFight) {
    enterAfterStage(11);
    std::vector<RaidTeammateData> candidates = record().getRaidTeammateDataVec();
    ASSERT_EQ(candidates.size(), 3u);
    for (RaidTeammateData& candidate : candidates)
        candidate.charData.curTitle = "[picture=x]" + candidate.name;
    record().setRaidTeammateDataVec(candidates);
    openMap();
    tapStage("stage11");
    Node& button = *find("sweep-bwl").getParent()->getChildByName("teamFightBtn");
    button.setVisible(true);
    button.setPosition(button.getPosition() + Vec2(0, 90));
    button.setLocalZOrder(1);
    tap(&button);
    ASSERT_TRUE(topWindow<TeamFightUI>());
    EXPECT_FALSE(isShown("duiyouNode1/readyNode"));
    wait(1.5f);
    EXPECT_TRUE(isShown("duiyouNode1/readyNode"));
    EXPECT_FALSE(isShown("duiyouNode2/readyNode"));
    wait(1.5f);
    look("team fight");
    EXPECT_NE(textOf("duiyouNode1/nameLabel"), textOf("duiyouNode2/nameLabel"));
    EXPECT_THAT(textOf("duiyouNode2/titleLabel"), testing::HasSubstr("[picture=x]"));

    tap("zuduiLayer/fightBtn");
    waitForBattle();
    EXPECT_EQ(countTeammates(), 2);
    for (const auto& [name, teammate] : stageSession().getRaidTmDataMap())
        EXPECT_EQ(npc(name).getHostName(), teammate.name);
    fightToTheEnd();
    EXPECT_TRUE(stageSession().getIsStageSuccess());
}

}  // namespace

}  // namespace Orvanta
