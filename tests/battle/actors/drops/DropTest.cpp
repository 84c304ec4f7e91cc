#include "battle/actors/drops/DropObj.h"
#include "battle/support/ArenaTest.h"
#include "config/ConfigDataManager.h"
#include "record/StageRecordManager.h"
#include "stages/session/CurrentStage.h"

using namespace Orvanta;

namespace {

class Drop : public ArenaTest {
protected:
    using Rewards = std::map<std::string, int>;

    static constexpr int kTable = 9000;

    static ConfigDataManager& tables() { return *ConfigDataManager::getInstance(); }
    static void addTable(int id, const std::vector<std::string>& rewards) {
        for (const std::string& reward : rewards)
            tables().setNwDropInfo(id, {.drop = reward, .probability = 1.1f});
        dummyRecord().drops = {{.LowLevel = 5, .HighLevel = 9, .DropTable = 1}, {1, 4, kTable}};
    }
    static std::size_t flying() { return battle().getDropObjs().size(); }
    Rewards collect() {
        EXPECT_TRUE(runUntil([] { return flying() == 0; }, 10));
        return stageSession().getDropItemIdMap();
    }
};

}  // namespace

TEST_F(Drop, ACorpseDropsItsLevelsTableAndThePlayerGetsEachRewardOnce) {
    addTable(kTable, {"Copper_Coin:30", "Ore_2:2", "no such reward"});
    EntityObject& enemy = addEnemy(900);
    strike(hero(), enemy, {damage(5000)});
    ASSERT_TRUE(runUntil([] { return flying() > 0; }));
    // Three more coins are only for show.
    EXPECT_EQ(flying(), 5u);
    EXPECT_EQ(collect(), (Rewards{{"Copper_Coin:30", 1}, {"Ore_2:2", 1}}));
    EXPECT_EQ(enemy.getStartDropItemNum(), 2);
    EXPECT_EQ(enemy.getGetDropItemNum(), 2);
}

TEST_F(Drop, AFirstClearHasItsOwnTable) {
    addTable(kTable, {"Ore_2:1"});
    addTable(kTable + 100000, {"Ore_2:9"});
    for (const bool isFirst : {true, false}) {
        stageSession().setIsFirstPass(isFirst);
        addEnemy(900).dropItems(true, nullptr);
        EXPECT_EQ(collect().size(), isFirst ? 1u : 2u);
        EXPECT_EQ(collect()["Ore_2:9"], 1);
    }
}

TEST_F(Drop, AMapMayNameTheTable) {
    addTable(kTable, {"Ore_2:1"});
    addTable(kTable + 1, {"Ore_2:9"});
    AddEntityParam param = enemyAt(900);
    param.dropId = kTable + 1;
    add(param).dropItems(true, nullptr);
    EXPECT_EQ(collect(), (Rewards{{"Ore_2:9", 1}}));
}

TEST_F(Drop, HitsShakeDropsLooseAsTheMapSays) {
    addTable(kTable, {"Ore_2:1"});
    int total = 0;
    for (const auto& [rule, drops] :
         std::vector<std::pair<EntityMapAIParam, int>>{{{}, 0},
                                                       {{.perHitDrop = true}, 6},
                                                       {{.sufferHpPerDrop = 0.25f}, 2},
                                                       {{.sufferHpValDrop = 150}, 3}}) {
        EntityObject& thief = addEnemy(900);
        thief.setMapAiParam(rule);
        for (int blow = 0; blow < 6; ++blow) strike(hero(), thief, {damage(100)});
        run(0.1f);
        EXPECT_EQ(collect()["Ore_2:1"], total += drops);
    }
}

TEST_F(Drop, TheLastOfAllLetsAWaitingVictoryGoOn) {
    EntityObject &chief = addEnemy(900), &other = addEnemy(900);
    for (EntityObject* first : {&chief, &other}) {
        const int before = chief.getGetDropItemNum();
        first->dropItem("Ore_2:1", DropItemEffect::Plain, true);
        run(0.5f);
        chief.dropItem("Ore_2:1", DropItemEffect::Plain, true);
        battle().setIsWaitDropDoneWin(true);
        ASSERT_TRUE(runUntil([] { return battle().getIsProtectDeadDropWin(); }));
        EXPECT_FALSE(battle().getIsUpdateWinListener());
        ASSERT_TRUE(runUntil([] { return battle().getIsUpdateWinListener(); }));
        EXPECT_EQ(chief.getGetDropItemNum(), before + (first == &chief ? 2 : 1));
        battle().setIsProtectDeadDropWin(false);
        battle().setIsUpdateWinListener(false);
    }
}

TEST_F(Drop, ItStaysOnTheRoad) {
    EntityObject& enemy = addEnemy(0);
    enemy.setPosition(0, 0);
    for (int i = 0; i < 8; ++i) enemy.dropItem("Ore_2:1", DropItemEffect::Plain, false);
    run(1);
    for (const auto& drop : battle().getDropObjs()) {
        EXPECT_GE(drop->getPositionX(), world().getWorldMinLogicPos());
        EXPECT_EQ(drop->getPositionY(), kLand);
    }
}

TEST_F(Drop, AChestOpensAndGivesItsItem) {
    addEnemy(900).dropItem("Ore_2:3", DropItemEffect::Chest, false);
    EXPECT_TRUE(runUntil([] { return flying() == 2; }));
    EXPECT_EQ(collect(), (Rewards{{"Ore_2:3", 1}}));
}

TEST_F(Drop, ABuffItemActsAtOnceAndIsNotKept) {
    tables().m_skillEffectInfoMap[9001] = {
        .className = "BounceBuff", .id = 9001, .params = {{"existTime", {.value = 99}}}};
    tables().addRewardInfo("tonic",
                           {.ItemId = "Consumables_charm", .RewardNum = 1, .Type = ItemType::BuffItem});
    ConsumablesDataInfo& charm = *tables().getConsumablesInfoByName("Consumables_charm");
    charm.buffIds = {9001};
    charm.buffUse = "all";
    addEnemy(900).dropItem("tonic", DropItemEffect::Plain, false);
    EXPECT_EQ(collect(), Rewards{});
    EXPECT_TRUE(hero().checkIdIsInBuffGroup(9001));
}

TEST_F(Drop, EnergyComesOnlyOnceItIsUnlockedAndOnlyToThePlayer) {
    dummyRecord().BeHitGenEp = {{.genEp = 2, .prob = 1}};
    dummyRecord().OnDieGenEp = {{.genEp = 0, .prob = 1}};
    EntityObject& enemy = addEnemy(900);
    strike(hero(), enemy, {damage(1)});
    StageRecordManager::getInstance()->setMaxUnlockStageIdx(99);
    strike(addEnemy(1000), enemy, {damage(1)});
    EXPECT_EQ(flying(), 0u);

    strike(hero(), enemy, {damage(5000)});
    strike(hero(), enemy, {damage(1)});
    collect();
    EXPECT_EQ(hero().getCurSp(), 3 * 3 + 1);
    hero().addSp(500);
    enemy.addSp(10);
    EXPECT_EQ(hero().getCurSp(), 100);
    EXPECT_EQ(enemy.getCurSp(), 0);
}
