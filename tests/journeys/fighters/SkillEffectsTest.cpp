#include "battle/actors/effects/EntityEffects.h"
#include "battle/actors/effects/LogicEffectGenerator.h"
#include "battle/actors/effects/RecoverBuff.h"
#include "config/ConfigDataManager.h"
#include "journeys/fighters/Sparring.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

class SkillEffects : public Sparring {
protected:
    using Params = std::unordered_map<std::string, EffectProperty>;

    static SkillEffectInfo& define(const std::string& className, float seconds, Params params = {}) {
        auto& table = ConfigDataManager::getInstance()->m_skillEffectInfoMap;
        const int id = table.rbegin()->first + 1;
        params["existTime"].value = seconds;
        return table[id] = {.className = className, .id = id, .params = params, .desc = "Blessed"};
    }
};

TEST_F(SkillEffects, EveryClassHasARecordAndLeavesNothingOnTheBody) {
    EntityObject& dummy = spawnDummy(kHeroX + 300);
    const std::size_t children = dummy.getChildrenCount();
    std::set<std::string> classes;
    for (const auto& [id, info] : ConfigDataManager::getInstance()->m_skillEffectInfoMap) {
        const RefPtr effect = give(dummy, id);
        ASSERT_TRUE(effect) << id;
        classes.insert(effect->getTypeName());
        EXPECT_EQ(effect->getIsBuff(), !info.className.ends_with("Debuff")) << id;
        wait(0.6f);
        if (id < 300 && dummy.getChildrenCount() > children) look("effect" + std::to_string(id));
        dummy.detachAEffect(effect);
        EXPECT_EQ(dummy.getChildrenCount(), children) << id;
        EXPECT_EQ(dummy.getMainRender()->getSkinColor(), Color3B(255, 255, 255)) << id;
    }
    EXPECT_EQ(classes.size(), 46u);
}

TEST_F(SkillEffects, ChangesLastAsLongAsTheEffect) {
    using E = EntityObject;
    const auto attack = [](E& e) { return e.getAttackProperty().percentValue; };
    struct Case {
        const char* className;
        Params params;
        std::function<float(E&)> read;
        float during, after;
    };
    for (const auto& [className, params, read, during, after] : std::vector<Case>{
             {"PowerBuff", {{"attack", {2, 0.25f}}}, attack, 1.25f, 1},
             {"PowerBuff", {{"attack", {4, 1.5f}}}, attack, 1.5f, 1},
             {"PowerBuff", {}, attack, 1, 1},
             {"RageBuff", {{"attack", {4, 1.5f}}}, attack, 1.5f, 1},
             {"WeakDebuff",
              {{"attack", {0, 9}}},
              [](E& e) { return e.getAttackProperty().getProperty(); },
              9,
              26},
             {"DragMoveSpeedDebuff", {{"speed", {0, 100}}}, &E::getMoveSpd, 100, 240},
             {"WeakDebuff", {{"attack", {2, -0.5f}}}, attack, 0.5f, 1},
             {"PoisoningDebuff", {{"defence", {2, -0.5f}}}, attack, 0.5f, 1},
             {"IronBuff",
              {{"defence", {1, 50}}},
              [](E& e) { return e.getDefenceProperty().addValue; },
              50,
              0},
             {"SunderDebuff",
              {{"defence", {1, -5}}},
              [](E& e) { return e.getDefenceProperty().addValue; },
              -5,
              0},
             {"GaleBuff", {{"speed", {2, 1}}}, &E::getMoveSpd, 480, 240},
             {"DragMoveSpeedDebuff", {{"speed", {2, -0.5f}}}, &E::getMoveSpd, 120, 240},
             {"SkillCDBuff", {{"cd", {2, -0.5f}}}, &E::getSkillCDRatio, 0.5f, 1},
             {"SkillSuckBuff", {{"suck", {2, 0.5f}}}, &E::getSkillSuckRatio, 0.5f, 0},
             {"SkillSuckBuff", {{"suck", {1, 9}}}, &E::getSkillSuckValue, 9, 0},
             {"ReflectBuff", {{"percent", {2, 0.25f}}}, &E::getDamageBouncePercent, 0.25f, 0.25f},
             {"FinalDamageDebuff", {{"finalDamage", {2, -0.5f}}}, &E::getFinalDamagePercent, 0.5f, 0.5f},
             {"SuperArmorBuff", {{"superArmor", {2, 7}}}, &E::getCurSuperArmor, 7, 7},
             {"HpBuff", {{"hp", {2, 7.9f}}}, &E::getCurHp, 307, 307},
             {"EndlessSpBuff", {}, &E::getIsEndlessSp, 1, 0},
             {"DizzyDebuff", {}, &E::getIsDizzy, 1, 0},
             {"FrozenDebuff", {}, &E::getIsFrozen, 1, 0},
             {"DashDebuff", {}, &E::getIsCanDash, 0, 1},
             {"JumpDebuff", {}, &E::getIsCanJump, 0, 1},
             {"CharmDebuff", {}, [](E& e) { return e.getCurCampType() == CampType::Player; }, 1, 0},
             {"GreedyBuff",
              {{"greedyGoldValue", {2, 0.5f}}},
              [](E&) { return LogicEffectGenerator::getInstance()->getValue(LogicEffectType::GoldRatio); },
              1.5f,
              1}}) {
        EntityObject& bandit = spawn("BANDIT_1", 1500);
        give(bandit, define(className, 0.5f, params).id);
        wait(0.4f);
        EXPECT_EQ(read(bandit), during) << className;
        wait(0.25f);
        EXPECT_EQ(read(bandit), after) << className;
    }
}

// Chance picks one of them: none may leave the player with nothing for his charm.
TEST_F(SkillEffects, EachBlessingOfTheLuckyCharmHelps) {
    const std::vector<int>& blessings =
        ConfigDataManager::getInstance()->getConsumablesInfoByName("Consumables_charm")->buffIds;
    EXPECT_EQ(blessings.size(), 5u);
    for (const int id : blessings) {
        const auto read = [] {
            return std::tuple(hero().getCurHp(), hero().getCurSp(), hero().getMoveSpd());
        };
        hero().setCurHp(50'000);
        hero().setCurSp(0);
        const auto before = read();
        const RefPtr effect = give(hero(), id);
        wait(1.5f);
        EXPECT_GT(read(), before) << id;
        hero().detachAEffect(effect);
    }
}

TEST_F(SkillEffects, WhicheverEndsFirstTheOthersStayAsTheyAre) {
    struct Case {
        const char* className;
        EffectProperty first, second;
        float both, secondAlone;
    };
    for (const auto& [className, first, second, both, secondAlone] :
         std::vector<Case>{{"WeakDebuff", {2, -0.6f}, {2, -0.6f}, 0, 0.4f},
                           {"WeakDebuff", {2, -0.6f}, {1, 26}, 0.8f, 2},
                           {"PowerBuff", {4, 2}, {2, 0.25f}, 2.25f, 1.25f},
                           {"PowerBuff", {4, 1.5f}, {4, 1.5f}, 1.5f, 1.5f},
                           {"RageBuff", {0, 52}, {0, 13}, 0.5f, 0.5f}}) {
        EntityObject& bandit = spawn("BANDIT_1", 1500);
        const auto share = [&, whole = bandit.getAttackProperty().getProperty()] {
            return bandit.getAttackProperty().getProperty() / whole;
        };
        give(bandit, define(className, 0.5f, {{"attack", first}}).id);
        wait(0.3f);
        give(bandit, define(className, 0.5f, {{"attack", second}}).id);
        EXPECT_FLOAT_EQ(share(), both) << className;
        wait(0.3f);
        EXPECT_FLOAT_EQ(share(), secondAlone) << className;
        wait(0.3f);
        EXPECT_EQ(share(), 1) << className;
    }
}

TEST_F(SkillEffects, TicksComeAtOnceAndThenAfterEachInterval) {
    const EffectProperty half{2, 0.5f};
    struct Case {
        const char* className;
        Params params;
        float change;
    };
    for (const auto& [className, params, change] :
         std::vector<Case>{{"PoisoningDebuff", {{"defence", {-1, 30}}, {"interval", half}}, -90},
                           {"PoisoningDebuff", {{"defence", {-2, 0.01f}}, {"interval", half}}, -3003},
                           {"PoisoningDebuff", {{"defence", {-1, 30}}}, 0},
                           {"SearingDebuff", {{"damage", {2, 7}}, {"interval", half}}, -21},
                           {"RecoverBuff", {{"recover", {1, 5}}, {"interval", half}}, 15},
                           {"RecoverBuff", {{"recover", {2, 0.01f}}, {"interval", half}}, 3000},
                           {"RecoverBuff", {{"recover", {3, 5}}}, 5},
                           {"RecoverBuff", {{"recover", {4, 0.01f}}}, 1000},
                           {"RecoverBuff", {{"recover", {5, 0.5f}}}, 0}}) {
        EntityObject& dummy = spawnDummy(1500);
        dummy.setCurHp(50'000);
        give(dummy, define(className, 1.3f, params).id);
        wait(2);
        EXPECT_NEAR(dummy.getCurHp() - 50'000, change, 0.1) << className;
    }
    hero().setCurSp(0);
    give(hero(), define("SpBuff", 1.3f, {{"sp", {2, 4}}, {"interval", half}}).id);
    wait(2);
    EXPECT_EQ(hero().getCurSp(), 12);
}

TEST_F(SkillEffects, FaultyRecordsGiveNone) {
    SkillEffectInfo& timeless = define("PowerBuff", 1);
    timeless.params.clear();
    for (const int id : {-5, define("FeverDebuff", 1).id, timeless.id})
        EXPECT_EQ(give(hero(), id), nullptr) << id;
}

TEST_F(SkillEffects, GroupsReplaceHideAndOutlastDeath) {
    EntityObject& dummy = spawnDummy(1000);
    SkillEffectInfo &exclusive = define("PowerBuff", -1, {{"attack", {2, 0.25f}}}),
                    &lasting = define("HideBuff", -1);
    exclusive.group = 0;
    give(dummy, exclusive.id);
    give(dummy, exclusive.id);
    EXPECT_EQ(dummy.getAttackProperty().percentValue, 1.25f);

    const std::size_t bare = dummy.getChildrenCount();
    give(dummy, 101);
    const RefPtr newer = give(dummy, lasting.id);
    EXPECT_EQ(dummy.getChildrenCount(), bare) << "only the newest shows";
    dummy.detachAEffect(newer);
    nextFrame();
    ASSERT_TRUE(dummy.checkIdIsInBuffGroup(lasting.id)) << "an effect of this frame is missed";
    dummy.detachAEffect(newer);
    EXPECT_EQ(dummy.getChildrenCount(), bare + 1);

    lasting.isNotClearOnDie = true;
    give(dummy, lasting.id);
    nextFrame();
    dummy.tryDieBehavior();
    EXPECT_FALSE(dummy.checkIdIsInBuffGroup(exclusive.id));
    EXPECT_TRUE(dummy.checkIdIsInBuffGroup(101));
    EXPECT_EQ(give(dummy, 102)->getEntity(), nullptr);
}

TEST_F(SkillEffects, OneEffectForAWholeTeamIsGivenAndTakenOnceOnEach) {
    const RefPtr banner = SkillEffect::createSkillEffectById(102);
    const std::vector<EntityObject*> team{&spawnDummy(1000), &spawnDummy(1200)};
    for (int time = 0; time < 2; ++time)
        for (EntityObject* member : team) member->attachAEffect(banner);
    nextFrame();
    for (EntityObject* member : team) {
        EXPECT_EQ(member->getAttackProperty().percentValue, 1.25f);
        member->detachAEffect(banner);
        EXPECT_EQ(member->getAttackProperty().percentValue, 1);
    }
}

TEST_F(SkillEffects, WhoIsCharmedComesBackToHisOwnSide) {
    constexpr int kCharm = 212;
    EntityObject& wolf = spawn("WOLF_1", kHeroX + 500);
    give(wolf, kCharm);
    give(hero(), kCharm);
    EXPECT_EQ(wolf.getCurCampType(), CampType::Player);
    wait(7);
    EXPECT_EQ(wolf.getCurCampType(), CampType::Enemy);
    EXPECT_EQ(hero().getCurCampType(), CampType::Player);
}

TEST_F(SkillEffects, ACharmHoldsUntilTheLastOneEnds) {
    for (const auto& [first, second] : {std::pair(0.3f, 1.0f), {1.0f, 0.3f}}) {
        EntityObject& wolf = spawn("WOLF_1", kHeroX + 500);
        give(wolf, define("CharmDebuff", first).id);
        give(wolf, define("CharmDebuff", second).id);
        wait(0.6f);
        EXPECT_EQ(wolf.getCurCampType(), CampType::Player);
        wait(0.6f);
        EXPECT_EQ(wolf.getCurCampType(), CampType::Enemy);
    }
}

TEST_F(SkillEffects, FrostHoldsUntilTheLastOneEndsUnlessItIsResisted) {
    EntityObject& dummy = spawnDummy(1000);
    give(dummy, define("FrozenDebuff", 0.3f).id);
    give(dummy, define("FrozenDebuff", 1).id);
    wait(0.6f);
    EXPECT_TRUE(dummy.getIsFrozen());
    wait(0.6f);
    EXPECT_FALSE(dummy.getIsFrozen());
    dummy.setFreezeResistVal(1);
    give(dummy, define("SunderDebuff", 9).id);
    const std::size_t children = dummy.getChildrenCount();
    EXPECT_EQ(give(dummy, 209)->getEntity(), nullptr);
    EXPECT_FALSE(dummy.getIsFrozen());
    EXPECT_EQ(dummy.getChildrenCount(), children) << "the sign of the other effect stays";
}

TEST_F(SkillEffects, APoisonThatANewerEffectHidesStillTakesItsColourAlong) {
    EntityObject& dummy = spawnDummy(1000);
    give(dummy, 201);
    give(dummy, 102);
    wait(5);
    EXPECT_EQ(dummy.getMainRender()->getSkinColor(), Color3B(255, 255, 255));
}

TEST_F(SkillEffects, ThePlayerSeesBadgesCountsDebuffsAndLosesNoTimeInABurst) {
    const RefPtr effect = SkillEffect::createSkillEffectById(define("SilenceDebuff", 3).id);
    effect->setIsFromItem(true);
    hero().attachAEffect(effect);
    wait(1);
    EXPECT_TRUE(sees("Blessed"));
    EXPECT_EQ(stageSession().m_debuffsTaken, 1);
    const float left = effect->getExistTime();
    world().setCurBurstSkillMode(static_cast<BurstSkillMode>(0));
    wait(1);
    EXPECT_EQ(effect->getExistTime(), left);
    world().setCurBurstSkillMode(BurstSkillMode::None);
    wait(4);
    EXPECT_FALSE(sees("Blessed"));
}

TEST_F(SkillEffects, TheGeneratorTakesBackAllThatItGave) {
    EntityObject& bandit = spawn("BANDIT_1", 1500);
    const auto keyed = static_cast<LogicEffectType>(25);
    LogicEffectGenerator generator;
    generator.generateEffect(&bandit);
    generator.addLogicEffect(LogicEffectType::HpPercent, {1});
    generator.addLogicEffect(LogicEffectType::BreakDownResist, {5});
    generator.addLogicEffect(keyed, {0.5f, "fire"});
    EXPECT_EQ(
        std::tuple(bandit.getMaxHp(), bandit.getBreakDownResistVal(), generator.getValue(keyed, "fire")),
        std::tuple(600, 5, 1.5f));
    generator.clearAll();
    EXPECT_EQ(
        std::tuple(bandit.getMaxHp(), bandit.getBreakDownResistVal(), generator.getValue(keyed, "fire")),
        std::tuple(300, 0, 1));
}

}  // namespace Orvanta
