#include "battle/actors/field/FZObject.h"
#include "battle/actors/field/SpecialRespond.h"
#include "battle/ui/hints/FZHint.h"
#include "battle/ui/hints/TipsContainer.h"
#include "battle/world/files/FZParam.h"
#include "battle/world/files/StageInfo.h"
#include "config/ConfigDataManager.h"
#include "journeys/fighters/Sparring.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

class FieldObjects : public Sparring {
protected:
    static constexpr int kPoolPoison = 204;

    static EnvParam armatureAt(float x, const std::string& folder, const std::string& name) {
        EnvParam param;
        param.type = 1;
        param.armatureConfigFile = folder + name + ".csb";
        param.fileName = name;
        param.logicName = name;
        param.posX = x;
        param.posY = world().getLandHeight(x);
        param.isCanbeHit = true;
        return param;
    }
};

TEST_F(FieldObjects, APoolPoisonsWhoStandsInItUntilItDriesUp) {
    TrapObject& pool = spawnTrap("TRAP_POOL", kHeroX);
    EntityObject& ownCamp = spawn("WOLF_1", kHeroX + 100, "", CampType::Neutral);
    wait(1);
    look("pool");
    EXPECT_GT(lostHp(hero()), 0);
    EXPECT_FALSE(ownCamp.checkIdIsInBuffGroup(kPoolPoison));
    walkTo(kHeroX - 300);
    EXPECT_FALSE(hero().checkIdIsInBuffGroup(kPoolPoison));
    walkTo(kHeroX - 40);
    EXPECT_TRUE(hero().checkIdIsInBuffGroup(kPoolPoison));

    waitUntil([&] { return !pool.getIsEnable(); }, 30);
    const float lost = lostHp(hero());
    wait(2);
    EXPECT_EQ(lostHp(hero()), lost);
    EXPECT_FALSE(pool.getIsOpen());

    pool.setCurHp(-1);
    waitUntil([] { return countOf("TRAP_POOL") == 0; });
}

TEST_F(FieldObjects, SpikesOpenCloseAndStab) {
    TrapObject& spikes = spawnTrap("TRAP_SPIKES", kHeroX + 250);
    EXPECT_TRUE(spikes.getIsOpen());
    waitUntil([&] { return !spikes.getIsOpen(); }, 3);
    walkTo(kHeroX + 240);
    waitUntil([] { return lostHp(hero()) > 0; }, 3);
    look("spikes");
    EXPECT_TRUE(spikes.getIsOpen());
    EXPECT_EQ(stageSession().m_trapHitsTaken, 1);
}

TEST_F(FieldObjects, ATouchRaisesTheBarrierWhichThenBlocks) {
    TrapObject& barrier = spawnTrap("TRAP_BARRIER", kHeroX + 130);
    barrier.setIsCanBeTouch(true);
    EXPECT_TRUE(barrier.getIsCanbeThrough());
    tapAt(barrier.convertToWorldSpace({0, 25}));
    wait(0.5f);
    EXPECT_TRUE(barrier.getIsOpen());
    hold("rightArrow", 2);
    look("barrier");
    EXPECT_LT(hero().getPositionX(), barrier.getPositionX());
}

TEST_F(FieldObjects, ALogRollsOverWhoStandsInItsWayAndEndsWithTheRoad) {
    // Also from where nobody walks.
    for (const float x : {kHeroX - 400, 20.0f}) {
        const float lost = lostHp(hero());
        spawnTrap("TRAP_LOG", x);
        waitUntil([&] { return lostHp(hero()) > lost; });
        look("log");
        waitUntil([] { return countOf("TRAP_LOG") == 0; }, 15);
    }
}

TEST_F(FieldObjects, ALogThatRollsToTheLeftEndsThere) {
    ConfigDataManager::getInstance()->getNPCEntInfoById("TRAP_LOG")->trap.moveSpeed *= -1;
    spawnTrap("TRAP_LOG", kHeroX + 300);
    waitUntil([] { return countOf("TRAP_LOG") == 0; }, 15);
}

TEST_F(FieldObjects, AKegExplodesAndIsGoneWhateverSetsItOff) {
    for (const bool isStruck : {true, false}) {
        hero().setPositionXAutoFixY(kHeroX);
        TrapObject& keg = spawnTrap("TRAP_KEG", kHeroX + 130);
        EntityObject& dummy = spawnDummy(kHeroX + 330);
        isStruck ? tapHastily("AttackBtn") : keg.hurtByDamange(1000, true);
        waitUntil([&] { return lostHp(dummy) > 0; }, 2);
        wait(0.1f);
        look("keg");
        waitUntil([] { return countOf("TRAP_KEG") == 0; });
    }
}

TEST_F(FieldObjects, TheThirdHitBreaksASignAndEndsItsBadgeAndEffect) {
    FZParam param{armatureAt(kHeroX + 130, "Object/fz/", "Sign1"), "buff", "War banner", 102};
    world().addFZObject(&param);
    const RefPtr<FZObject> sign = world().getFZObjects().begin()->second;
    world().attachTeamEffects(hero());
    battle().getTipsContainer()->addTipsNode(sign->getFZHint(), 40, false);
    wait(11);
    EXPECT_TRUE(sees("War banner"));
    EXPECT_TRUE(hero().checkIdIsInBuffGroup(102)) << "a sign's effect has no end";
    for (int hit = 1; hit <= 3; ++hit) {
        EXPECT_FALSE(sign->getIsDying());
        tapHastily("AttackBtn");
        wait(0.3f);
        look("sign");
        wait(1);
    }
    EXPECT_TRUE(world().getFZObjects().empty());
    EXPECT_FALSE(sees("War banner"));
    EXPECT_FALSE(hero().checkIdIsInBuffGroup(102));
    EXPECT_EQ(stageSession().m_signsDestroyed, 1);
}

TEST_F(FieldObjects, ABoxOpensAndDropsOnceThoughHitsAndTouchesBothCount) {
    TreasurePutInfo put{
        1, "1", 6, 0, 100, 100, 1, 2, armatureAt(kHeroX + 130, "Object/treasure/", "Treasurebox")};
    world().addTreasureObj(&put);
    SpecialRespond& box = *world().getTreasureObjs().at(1)->getSpecialRespond();
    box.onBeTouch();
    tapHastily("AttackBtn");
    wait(1);
    EXPECT_EQ(battle().getDropObjs().size(), 0u) << "hits and touches don't add up";
    tapHastily("AttackBtn");
    wait(0.4f);
    look("box");
    box.onBeTouch();
    EXPECT_EQ(battle().getDropObjs().size(), 1u);
    waitUntil([] { return world().getTreasureObjs().empty(); }, 2);
    waitUntil([] { return stageSession().getDropItemIdMap().contains("Copper_Coin:15"); });
}

}  // namespace Orvanta
