// The game's requests against the stand-in's rules. No window is needed for these, so the record is asked.
#include "journeys/support/Journey.h"
#include "record/RecordHelper.h"
#include "record/StageRecordManager.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/PvpResultData.h"
#include "record/types/TowerFloorReward.h"
#include "record/types/TowerParam.h"
#include "server/WebServers.h"
#include "server/transport/callCloudCode.h"
#include "testing/server/JsonText.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {
namespace {

class FeatureFunctions : public Veteran {
protected:
    void SetUp() override {
        Veteran::SetUp();
        askWithoutWindows();
    }
    // Sends a request and waits for its outcome.
    template <class Outcome = bool, class Send>
    Outcome outcomeOf(const Send& send) {
        const auto outcome = std::make_shared<std::optional<Outcome>>();
        send([outcome](const Outcome& result, const auto&...) { *outcome = result; });
        waitUntil([&] { return outcome->has_value(); });
        return **outcome;
    }
    // For refusals that the game's own request would show instead of telling.
    std::string codeOf(const std::string& function, const std::string& body = "") {
        const std::string url = WebServers::getInstance()->getHttpsURL(function);
        return outcomeOf<ServerReply>([&](auto done) { callCloudCode(done, url, body, function); }).code;
    }
    void prepare(const char* key, const std::string& json) {
        changeOnServer([&](Value& player) { player[key] = valueOfJson(json); });
    }
};

}  // namespace

TEST_F(FeatureFunctions, AWinThatFailsOnceArrivesWithItsMoney) {
    const int gold = record().m_saveGold, copper = record().m_saveCopper;
    RecordHelper::getInstance()->changeGold(7);
    RecordHelper::getInstance()->changeSilver(90);
    failOnServer("stage/success", "0002:1");
    WebServers::reportStageWin(3, nullptr);
    tap("Confirm");
    waitUntil([&] { return countCalls("stage/success") == 2; });
    logInAgain();
    EXPECT_EQ(record().m_saveGold, gold + 7);
    EXPECT_EQ(record().m_saveCopper, copper + 90);
}

TEST_F(FeatureFunctions, MoneyThatNoReportHasCarriedIsGoneAfterALogin) {
    const int copper = record().m_saveCopper;
    RecordHelper::getInstance()->changeSilver(90);
    logInAgain();
    EXPECT_EQ(record().m_saveCopper, copper);
}

TEST_F(FeatureFunctions, APillageReportThatComesAgainIsAcceptedAndPaysNothing) {
    ASSERT_EQ(codeOf("soulOpen"), "1000");
    const Value materials = onServer()["materialMap"];
    EXPECT_EQ(codeOf("soulPillageReport", R"({"soul_id": 0, "result": 1})"), "1000");
    EXPECT_EQ(onServer()["materialMap"], materials);
}

TEST_F(FeatureFunctions, AWinWhoseAnswerCantBeReadCountsOnce) {
    failOnServer("stage/success", "wrongCipher:1");
    WebServers::reportStageWin(3, nullptr);
    waitUntil([&] { return countCalls("getAllRecord") == 1; });
    wait(3);
    EXPECT_EQ(countCalls("stage/success"), 1);
}

TEST_F(FeatureFunctions, EnergyGrowsDearerUpToADailyLimit) {
    const int gold = record().m_saveGold, energy = record().getEnergyNum();
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(outcomeOf(WebServers::buyEnergy));
    logInAgain();
    EXPECT_EQ(record().m_saveGold, gold - 20 - 40);
    EXPECT_EQ(record().getEnergyNum(), energy + 120);
    EXPECT_EQ(record().getSC_CurEnergyBuyTimes(), 2);

    prepare("vipLev", "1");
    EXPECT_EQ(codeOf("buyEnergy"), "1100");
    skipDays(1);
    prepare("gold", "19");
    EXPECT_EQ(codeOf("buyEnergy"), "1025");
    prepare("gold", "20");
    EXPECT_EQ(codeOf("buyEnergy"), "1000");
}

TEST_F(FeatureFunctions, CopperIsSoldWhileThePacketsFit) {
    prepare("rolls", "[0, 0]");
    prepare("vipLev", "0");
    const int gold = record().m_saveGold, copper = record().m_saveCopper;
    EXPECT_EQ(codeOf("buyCopper", R"({"number":10})"), "1103");
    EXPECT_EQ(codeOf("buyCopper", R"({"number":2})"), "1000");
    EXPECT_EQ(codeOf("buyCopper", R"({"number":1})"), "1100");
    EXPECT_EQ(onServer()["gold"].asInt(), gold - 20);
    EXPECT_EQ(onServer()["copper"].asInt(), copper + 10000);
}

TEST_F(FeatureFunctions, CodesAndFirstClearsPayOnce) {
    const auto redeem = [](const char* code) {
        return [code](auto done) { WebServers::claimRedeemCodeReward("set", code, true, done); };
    };
    const auto claim = [](const char* stage) {
        return [stage](auto done) { WebServers::claimFirstBloodReward(stage, "normal", true, done); };
    };
    changeOnServer([](Value& player) { player["recordInfos"]["stage4"]["extra_reward"] = 0; });
    const int before = gold();
    EXPECT_TRUE(outcomeOf(redeem("WELCOME")));
    EXPECT_EQ(gold(), before + 100);
    waitFor(textWith("5000"));
    EXPECT_TRUE(outcomeOf(claim("stage4")));
    const int after = gold();
    EXPECT_GT(after, before + 100);

    logInAgain();
    EXPECT_FALSE(outcomeOf(redeem("WELCOME")));
    EXPECT_TRUE(sees("You have this reward already."));
    EXPECT_FALSE(outcomeOf(redeem("GUESS")));
    EXPECT_FALSE(outcomeOf(claim("stage4")));
    EXPECT_EQ(codeOf("stage/extraReward", R"({"stageName":"stage99"})"), "1152");
    EXPECT_EQ(gold(), after);
}

TEST_F(FeatureFunctions, TrialsRestBetweenFightsButNotBetweenSweeps) {
    const int gold = record().m_saveGold, copper = record().m_saveCopper;
    EXPECT_TRUE(outcomeOf(WebServers::getRaidStageNameMap));
    EXPECT_EQ(record().m_raidStageNameMap["coin4"], "coinTrial4");
    EXPECT_EQ(codeOf("stage/success", R"({"stageName":"coinTrial","stageType":"coinRaid"})"), "1000");
    EXPECT_EQ(codeOf("enterCoinRaid"), "1153");
    EXPECT_EQ(codeOf("enterExpRaid"), "1000");
    for (int i = 0; i < 2; ++i)
        EXPECT_TRUE(outcomeOf([](auto done) { WebServers::oneKeyDoneCoinRaid("coinTrial", 1, done); }));
    EXPECT_EQ(codeOf("oneKeyDoneCoinRaid"), "1100");

    logInAgain();
    EXPECT_EQ(record().getSC_CurCoinRaidEnterTimes(), record().getSC_MaxCoinRaidEnterTimes());
    EXPECT_EQ(record().m_saveGold, gold - 2 * 20);
    EXPECT_EQ(record().m_saveCopper, copper + 2 * 3750);
    skipDays(1);
    EXPECT_EQ(codeOf("enterCoinRaid"), "1000");
}

TEST_F(FeatureFunctions, ARefusedSweepCreditsNothing) {
    prepare("itemMap", R"({"Consumables_sweep":0})");
    const int copper = record().m_saveCopper;
    const ValueMap sweep{{"stageType", ""}, {"stageName", "stage1"}, {"sweepTimes", 1}};
    EXPECT_FALSE(outcomeOf([&](auto done) { WebServers::sendCustomMsg("stage/sweep", sweep, done); }));
    EXPECT_EQ(record().m_saveCopper, copper);
}

TEST_F(FeatureFunctions, TheTowerIsClimbedAndSweptForTheSameRewards) {
    const std::string firstFloor =
        R"([{"tpFloorIdx":0,"tpRoleIdx":0,"tpRoleParam":[{"trpRoleIdx":0},{"trpRoleIdx":5}]}])";
    prepare("rcTowerParam", firstFloor);
    prepare("rcTowerMaxPassedFloorIdx", "0");
    const int copper = record().m_saveCopper;
    for (int i = 0; i < 3; ++i)
        EXPECT_TRUE(outcomeOf([](auto done) { WebServers::towerFightSuccess(0.5f, done); }));
    const int gain = record().m_saveCopper - copper;
    EXPECT_EQ(gain, 200 + 400 + 600);
    EXPECT_EQ(outcomeOf<std::string>(WebServers::towerFightFailed), "1000");
    EXPECT_EQ(record().getCurTowerParam()->getCurRole(), 5);

    prepare("rcTowerParam", firstFloor);
    EXPECT_TRUE(outcomeOf(WebServers::towerSweepStart));
    EXPECT_FALSE(outcomeOf(WebServers::towerSweepEnd));
    skipTime(20);
    EXPECT_TRUE(outcomeOf(WebServers::towerSweepEnd));
    EXPECT_FALSE(outcomeOf(WebServers::towerSweepImmed));
    // Of a fought floor, its window adds the rest.
    EXPECT_EQ(record().m_saveCopper, copper + 2 * gain + 50 + 100 + 150);
    EXPECT_EQ(record().getCurTowerParam()->curFloorIdx, 3);

    prepare("rcTowerParam", firstFloor);
    EXPECT_TRUE(outcomeOf(WebServers::towerSweepStart));
    EXPECT_TRUE(outcomeOf(WebServers::towerSweepImmed));
    EXPECT_EQ(onServer()["gold"].asInt(), gold() - 20);
}

TEST_F(FeatureFunctions, ALostDuelKeepsItsWoundsAndAnArenaFightCounts) {
    prepare(
        "duelData",
        R"({"curDuelLevel":1,"pveDuelStageDataMap":{"1":{"duelLevel":1,"bossDataList":[{"infoId":"WOLF_1"}]}}})");
    logInAgain();
    record().getCurLevPveDuelStageData()->bossDataList.back().bossLeftHp = 123;
    record().m_pveDuelCharDataMap[4].charInstanceId = 4;
    record().m_pveDuelCharDataMap[4].leftHp = 9;
    EXPECT_TRUE(outcomeOf(WebServers::reportPveDuelLose));
    EXPECT_TRUE(outcomeOf([](auto done) { WebServers::commitPvpEndResult({"rival", 2, 1}, done); }));

    logInAgain();
    EXPECT_EQ(record().getPveDuelBossDataByLevel(1).bossLeftHp, 123);
    EXPECT_EQ(record().m_pveDuelCharDataMap.at(4).charInstanceId, 4);
    EXPECT_EQ(record().m_pveDuelCharDataMap.at(4).leftHp, 9);
    EXPECT_EQ(record().getSC_CurPvpEnterTimes(), 1);
}

TEST_F(FeatureFunctions, WinsCountForTheTitlesThatAskForThem) {
    prepare(
        "duelData",
        R"({"curDuelLevel":1,"pveDuelStageDataMap":{"1":{"duelLevel":1,"bossDataList":[{"infoId":"WOLF_1"}]}}})");
    EXPECT_EQ(codeOf("successDuel"), "1000");
    EXPECT_EQ(codeOf("startHitPubBoss", R"({"type":0})"), "1000");
    EXPECT_EQ(codeOf("hitPubBoss", R"({"type":0,"hit":99999})"), "1000");
    logInAgain();
    EXPECT_EQ(record().statistics_duelPassedTimes, 1);
    EXPECT_EQ(record().statistics_worldBossKillTimes, 1);
}

TEST_F(FeatureFunctions, ARaidTicketAdmitsOnceWhenTheDaysEntriesAreUsedUp) {
    const char* raid =
        R"({"stageName":"teamRaid1","stageType":"teamRaid","roleId":[1,-1,-1],"roleIdType":"0"})";
    changeOnServer([](Value& player) {
        player["teamRaidEnterTimes"] = player["maxTeamRaidTimes"];
        player["materialMap"]["ChallengeTicket"] = 1;
    });
    const auto entriesLeft = [] {
        return record().getSC_MaxTeamRaidEnterTimes() - record().getSC_CurTeamRaidEnterTimes();
    };
    logInAgain();
    EXPECT_EQ(entriesLeft(), 1);
    EXPECT_EQ(codeOf("stage/enter", raid), "1000");
    EXPECT_EQ(codeOf("stage/success", raid), "1000");
    EXPECT_EQ(onServer()["materialMap"]["ChallengeTicket"].asInt(), 0);
    EXPECT_EQ(codeOf("stage/enter", raid), "1100");
    logInAgain();
    EXPECT_EQ(entriesLeft(), 0);
}

TEST_F(FeatureFunctions, ATreasureThatWasFoundStaysFound) {
    const int found = record().statistics_findTreasureTimes + 1;
    const std::string win = R"({"stageName":"stage3","stageType":"normal","stars":3)";
    const std::string treasure = R"("statisMap":{"statistics_findTreasureTimes":)" + std::to_string(found);
    const auto treasuresOf = [](const char* stage) {
        return StageRecordManager::getInstance()
            ->getStageRecodeInfoByStageIdWithDif(stage, SectionDifficulty::Normal)
            ->getTreasureIds;
    };
    EXPECT_EQ(codeOf("stage/success", win + "}"), "1000");
    logInAgain();
    EXPECT_TRUE(treasuresOf("stage3").empty());
    EXPECT_EQ(codeOf("stage/success", win + "," + treasure + "}}"), "1000");
    logInAgain();
    EXPECT_EQ(treasuresOf("stage3"), std::vector{1});
    EXPECT_EQ(record().statistics_findTreasureTimes, found);
}

TEST_F(FeatureFunctions, RevivalsCostGoldWhenTheFreeOnesAreUsed) {
    prepare("vipLev", "1");
    const int gold = record().m_saveGold;
    for (int i = 0; i < 2; ++i)
        EXPECT_EQ(outcomeOf<std::string>([](auto done) { WebServers::reborn(1, "stage1", 1, done); }),
                  "1000");
    EXPECT_EQ(record().getSC_CurFreeRebornTimes(), 1);
    logInAgain();
    EXPECT_EQ(record().m_saveGold, gold - 20);
    EXPECT_EQ(record().getSC_CurFreeRebornTimes(), 1);
}

TEST_F(FeatureFunctions, ARoleIsAddedOnceForItsFragmentsWhichAlsoRaiseItsStars) {
    const std::string role = R"({"infoId":"Girl_by"})";
    prepare("fragmentMap", R"({"Fragment_Girl_by":19})");
    EXPECT_EQ(codeOf("role/add", role), "1105");
    prepare("fragmentMap", R"({"Fragment_Girl_by":200})");
    const int id = outcomeOf<int>([](auto done) { WebServers::unlockRole("Girl_by", done); });
    EXPECT_EQ(record().m_characterDataMap.at(id).m_infoId, "Girl_by");
    EXPECT_EQ(codeOf("role/add", role), "1104");

    EXPECT_TRUE(outcomeOf(
        [id](auto done) { WebServers::upgradeEntStarLevelByFragmentId("Fragment_Girl_by", id, done); }));
    logInAgain();
    EXPECT_EQ(record().m_characterDataMap.at(id).m_saveStarLevel, 2);
}

TEST_F(FeatureFunctions, APieceTakesMaterialsAndIsBrokenDownUnlessItIsWorn) {
    prepare("materialMap", R"({"Ore_1":3})");
    changeOnServer([](Value& player) {
        player["equipMap"]["90"] = valueOfJson(R"({"id":90,"infoId":"Spear_sun","chId":-1})");
    });
    const int copper = record().m_saveCopper;
    EXPECT_EQ(outcomeOf<std::string>([](auto done) {
                  WebServers::reinForceEquip({{"Ore_1", 2}}, 90, done);
              }),
              "1000");
    EXPECT_EQ(record().firstAttr_ownMaterialMap.at("Ore_1"), 1);
    EXPECT_LT(record().m_saveCopper, copper);
    EXPECT_GT(onServer()["equipMap"]["90"]["refining_exp"].asInt(), 0);

    const auto breakDown = [this](int id, const char* material = "Ore_1") {
        return outcomeOf([=](auto done) { WebServers::equipBreakdown(id, {material}, done); });
    };
    EXPECT_FALSE(breakDown(0));
    EXPECT_FALSE(breakDown(90, "MoonPearl_1"));
    EXPECT_TRUE(breakDown(90));
    EXPECT_FALSE(breakDown(90));
    EXPECT_EQ(record().firstAttr_ownMaterialMap.at("Ore_1"), 2);
    EXPECT_EQ(onServer()["materialMap"]["Ore_1"].asInt(), 2);
}

TEST_F(FeatureFunctions, TeaAndAReceiptPayOnce) {
    prepare("itemMap", R"({"Consumables_tea":1})");
    prepare("orders", jsonOfValue(ValueMap{{"receipt", readOwnRows("products").front()["itemId"]}}));
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"useSPAddItem", R"({"id":"Consumables_tea","count":1})", "energy"},
        {"payVerify", R"({"payType":1,"data":"receipt"})", "vipExp"}};
    for (const auto& [function, body, gain] : cases) {
        const int before = onServer()[gain].asInt();
        EXPECT_EQ(codeOf(function, body), "1000") << function;
        const int after = onServer()[gain].asInt();
        EXPECT_NE(after, before) << function;
        codeOf(function, body);
        EXPECT_EQ(onServer()[gain].asInt(), after) << function;
    }
}

}  // namespace Orvanta
