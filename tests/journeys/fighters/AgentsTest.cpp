/*
 * Puts fighters with an AI profile near the hero in a running battle and lets frames pass until
 * their behaviour shows: the skills they use, the way they walk, whom they pick as a target. Some
 * tests watch for a fixed time, others wait for a condition, and a few ask the choosing and
 * targeting functions directly. Where a test changes a profile that the config singleton hands
 * out, it does so before it spawns the fighter that uses it.
 */
#include <gmock/gmock.h>

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/ai/AISkillChoice.h"
#include "battle/actors/ai/AITargets.h"
#include "battle/actors/ai/CommonFightAI.h"
#include "battle/actors/ai/ThiefAI.h"
#include "config/ConfigDataManager.h"
#include "config/SkillInfoReader.h"
#include "config/records/SkillRecords.h"
#include "journeys/fighters/Sparring.h"
#include "player/rules/FightRules.h"

namespace Orvanta {

using testing::Contains;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

class Agents : public Sparring {};

TEST_F(Agents, EveryMonsterComesAndUsesItsSkills) {
    struct Case {
        const char *npc, *profile;
        std::vector<std::string> skills;
    };
    for (const auto& [npc, profile, skills] :
         std::vector<Case>{{"WOLF_1", "WolfAI", {"Wolf_Bite"}},
                           {"BAT_1", "BatAI", {"Bat_Bite"}},
                           {"BANDIT_1", "BanditAI", {"Bandit_Slash"}},
                           {"ARCHER_1", "ArcherAI", {"Archer_Shot"}},
                           {"RIDER_1", "RiderAI", {"Rider_Charge", "Rider_Thrust"}},
                           {"RIVAL_1", "PvpOppAI", {"Normal_Attack", "Skill_1"}},
                           {"SHAMAN_1", "ShamanAI", {"Shaman_Curse", "Shaman_Ward", "Shaman_Call"}},
                           {"CHIEF_1", "ChiefAI", {"Chief_Axe", "Chief_Slam", "Chief_Call", "Chief_Rage"}}}) {
        // The hero goes back to his place in each round, so that the next monster again starts 600
        // away from him, wherever the last fight has left him.
        hero().setPositionXAutoFixY(kHeroX);
        toughen(hero());
        EntityObject& monster = spawn(npc, kHeroX + 600, profile);
        toughen(monster);
        // Each listed skill has to turn up within 45 seconds; others may turn up too.
        EXPECT_THAT(watchSkills(monster, 45), testing::IsSupersetOf(skills)) << npc;
        EXPECT_GT(lostHp(hero()), 0) << npc;
        look(npc);
        // All enemies go, not just the one spawned here, so nobody who has joined it lives on into
        // the next case. The wait outlasts the fade of a tenth of a second.
        world().forEachEnemy(
            [](EntityObject& enemy) { enemy.disappearFromWorld(EntityDisappearType::Fade, 0.1f); });
        wait(2);
    }
}

TEST_F(Agents, ABoutHasItsNumberOfAttacksAndNoneBeforeATenthOfASecond) {
    AIDataInfo& profile = *ConfigDataManager::getInstance()->getAIDataInfoByName("NormalAI");
    // Equal least and greatest values leave nothing to chance: a bout has exactly three attacks.
    // The long wait after it keeps a second bout out of the frames counted below.
    profile.MinFightAtkTimes = profile.MaxFightAtkTimes = 3;
    profile.MinWaitInterval = profile.MaxWaitInterval = 60;
    hero().setBreakResistVal(1);
    EntityObject& sentry = spawn("SENTRY_1", kHeroX + 150, "NormalAI");
    EXPECT_THAT(watchSkills(sentry, 0.06f), IsEmpty());
    int attacks = 0;
    // Counts the frames in which an attack begins, not those it lasts: the exchange yields the
    // state of the frame before. States of 0, 1, 1, 0, 1 make two attacks. One that is already
    // under way in the first frame counts as well, since the former state starts as false.
    for (int frame = 0, was = false; frame < 600; ++frame) {
        nextFrame();
        attacks += !std::exchange(was, sentry.isInAttackState()) && sentry.isInAttackState();
    }
    EXPECT_EQ(attacks, 3);
}

// Who walks up to another stops at a round distance, and so may both.
TEST_F(Agents, WhoStandsExactlyAtTheEndOfItsRangeStrikes) {
    for (const auto& [npc, profile] : {std::pair{"SENTRY_1", "NormalAI"}, {"RIVAL_1", "PvpOppAI"}}) {
        // Without a profile at first, so that it stands still while its distance is measured.
        EntityObject& fighter = spawn(npc, kHeroX + 300);
        // All its skills now reach exactly as far as the hero is away, so a comparison that leaves
        // out the end of the range would make it take a step or never strike.
        for (const std::string& skillId : fighter.getSkillNameList())
            SkillInfoReader::getInstance()->m_skillCompositeInfoMap.at(skillId).attackRange =
                std::abs(getTwoLogicObjDistance(&fighter, &hero()));
        fighter.excuteNpcAI(profile);
        const float x = fighter.getPositionX();
        waitUntil([&] { return fighter.isInAttackState(); });
        EXPECT_EQ(fighter.getPositionX(), x) << npc;
        // Without an AI it keeps out of the way of the next fighter, which stands in the same
        // place.
        fighter.setAI(nullptr);
    }
}

TEST_F(Agents, AtTheEdgeOfTheScreenAMonsterPrefersItsBoundarySkill) {
    EntityMapAIParam orders;
    orders.BoundarySkillIds = {"Archer_Shot"};
    // The same bandit with the same orders: 140 away it uses its own slash, 370 away the boundary
    // skill. The short watch sees just the first choice, and the match allows no second skill.
    for (const auto& [distance, skill] : {std::pair{140.0f, "Bandit_Slash"}, {370, "Archer_Shot"}}) {
        EntityObject& bandit = spawn("BANDIT_1", hero().getPositionX() + distance, "NormalAI");
        bandit.setMapAiParam(orders);
        EXPECT_THAT(watchSkills(bandit, 0.4f), UnorderedElementsAre(skill));
        bandit.setAI(nullptr);
    }
}

TEST_F(Agents, AMonsterThatIsStunnedOrFrozenOnItsWayStaysWhereItIs) {
    constexpr int kStun = 207, kFrost = 209;
    for (const int ailment : {kStun, kFrost}) {
        EntityObject& wolf = spawn("WOLF_1", kHeroX + 550, "WolfAI");
        // The ailment has to strike in mid-walk; a wolf that hasn't set out yet would stay in its
        // place anyway.
        waitUntil([&] { return wolf.isInMoveState(); });
        give(wolf, ailment);
        const float x = wolf.getPositionX();
        EXPECT_THAT(watchSkills(wolf, 1), IsEmpty()) << ailment;
        EXPECT_EQ(wolf.getPositionX(), x) << ailment;
        // The wolf comes from the right, so a smaller x means that it walks on once the ailment is
        // over.
        waitUntil([&] { return wolf.getPositionX() < x - 50; });
    }
}

TEST_F(Agents, AHurtBatFleesAndAGuardFightsOnlyWhenStruck) {
    // Certain instead of likely, so the bat's flight doesn't hang on a draw.
    ConfigDataManager::getInstance()->getAIDataInfoByName("BatAI")->FleeProbability = 1;
    EntityObject& bat = spawn("BAT_1", kHeroX + 100, "BatAI");
    bat.setCurHp(10);
    waitUntil([&] { return bat.getPositionX() > kHeroX + 350; });
    bat.disappearFromWorld(EntityDisappearType::Fade, 0.1f);

    // Five quiet seconds with the hero only 150 away show that nearness alone doesn't rouse it;
    // the blow does.
    EntityObject& sentry = spawn("SENTRY_1", kHeroX + 150, "SentryAI");
    EXPECT_THAT(watchSkills(sentry, 5), IsEmpty());
    sentry.hurtByDamange(100, true);
    EXPECT_TRUE(sees("Halt!"));
    EXPECT_THAT(watchSkills(sentry, 2), Contains("Spear_Thrust"));
}

TEST_F(Agents, AShamanFollowsHisLeaderAndHealsHimWhenHeIsHurt) {
    EntityObject& leader = spawnDummy(1900);
    leader.setName("leader");
    EntityObject& shaman = spawn("SHAMAN_1", 1300, "ShamanAI");
    shaman.setSeekRange(10);
    waitUntil([&] { return shaman.getPositionX() > 1900; });

    // An unhurt leader needs no healing, and an id that no skill has is passed over; with nothing
    // left the choice is an empty string.
    EXPECT_EQ(ChooseSkill(&shaman, {"Shaman_Heal", "unknown"}), "");
    leader.setCurHp(1000);
    // The heal stands last in the list and still wins, so the leader's need counts for more than
    // the order.
    EXPECT_EQ(ChooseSkill(&shaman, {"Shaman_Curse", "Shaman_Heal"}), "Shaman_Heal");
    shaman.setAI(nullptr);
    shaman.attackWithSkill("Shaman_Heal");
    wait(1);
    EXPECT_GT(leader.getCurHp(), 20'000);
    EXPECT_EQ(ChooseSkill(&shaman, {"Shaman_Heal"}), "") << "it cools down";

    EXPECT_EQ(ChooseSkill(&shaman, {"Shaman_Ward"}), "Shaman_Ward");
    give(leader, 105);
    nextFrame();
    // The ward is no longer chosen once the leader bears effect 105.
    EXPECT_EQ(ChooseSkill(&shaman, {"Shaman_Ward"}), "");
    // A queued skill comes out in place of the ward, which was refused a moment ago. Asking with
    // nothing but the cooling heal gives an empty string and leaves the queue as it is, or the
    // next call couldn't return "first".
    shaman.setCurExcuteSkillIdQueue(std::queue<std::string>({"first"}));
    EXPECT_EQ(ChooseSkill(&shaman, {"Shaman_Heal"}), "");
    EXPECT_EQ(ChooseSkill(&shaman, {"Shaman_Ward"}), "first");
    EXPECT_TRUE(shaman.getCurExcuteSkillIdQueue().empty());
}

TEST_F(Agents, ACharacterDrawsNoLockedSkillAndNoneForTheAir) {
    hero().setCurLev(5);
    std::set<std::string> drawn;
    // The choice is random. Two hundred draws give each allowed skill ample chance to appear, and
    // a locked one to betray itself.
    for (int draw = 0; draw < 200; ++draw) drawn.insert(ChooseCharSkill(&hero(), hero().getSkillNameList()));
    EXPECT_THAT(drawn, UnorderedElementsAre("Normal_Attack", "Skill_1", "Skill_2"));
}

TEST_F(Agents, TargetsAreHostileAliveVisibleAndAllowedByTheMap) {
    EXPECT_EQ(getNearestTarget(&hero()), nullptr);
    EXPECT_FALSE(isDetectEnemyByScreenRange(&hero()));
    // Three decoys, all nearer than the real targets at 200 and 300: one is neutral, one
    // invisible, one can't be attacked. If one of these conditions were dropped, the nearest
    // target would be another.
    spawn("WOLF_1", kHeroX + 110, "", CampType::Neutral);
    spawn("WOLF_1", kHeroX + 120).setVisible(false);
    spawn("WOLF_1", kHeroX + 130).setIsCanBeAttack(false);
    EntityObject &near = spawn("BANDIT_1", kHeroX - 200), &far = spawn("ARCHER_1", kHeroX + 300);
    LogicDir dir = LogicDir::None;
    EXPECT_EQ(getNearestTarget(&hero()), &near);
    // Less than the 200 between the two positions: 35 and 38 come off, which leaves 127.
    EXPECT_NEAR(getNearestTargetDistance(&hero(), dir), 200 - 35 - 38, 1);
    EXPECT_EQ(dir, LogicDir::Left);
    // The counts are added to what the variables hold, hence the 10: one target on each side makes
    // 1 and 11. Whoever wants plain numbers has to pass zeros.
    int left = 0, right = 10;
    getAroundTargetNum(&hero(), left, right);
    EXPECT_EQ(std::pair(left, right), std::pair(1, 11));

    EntityMapAIParam filter;
    filter.targetTypes = {"ARCHER_1"};
    hero().setMapAiParam(filter);
    EXPECT_EQ(getNearestTarget(&hero()), &far);
    // Type and name must both fit. The near bandit has the name but not the type, the far archer
    // the type but not the name, so nobody is left.
    filter.targetNames = {near.getName()};
    hero().setMapAiParam(filter);
    EXPECT_EQ(getNearestTarget(&hero()), nullptr);
}

TEST_F(Agents, ScriptedActionsRunAndFaultyOnesAreSkipped) {
    EntityObject& bandit = spawnDummy(1200);
    AIDataInfo profile;
    // The third threshold has an action but no parameter.
    profile.hpBehavior = {true, {0.5f, 0.25f, 0.1f}, {"talk", "moveAndTalk", "talk"}, {"One", "-100|Two"}};
    profile.randomBehavior.actionTypes = {"talk"};
    CommonFightAI agent(&bandit, profile);
    // Each of these lacks something: the first is no known action, the second has no text after a
    // bar, and the random one has no parameter.
    EXPECT_FALSE(agent.doCustomAIAction("dance", "", 0));
    EXPECT_FALSE(agent.doCustomAIAction("moveAndTalk", "100", 0));
    EXPECT_FALSE(agent.doRandomCustomAIAction());
    agent.onHPChange(50'000, 30'000);
    EXPECT_EQ(bandit.getTalkNode(), nullptr) << "no threshold was crossed";

    // One blow crosses all three thresholds. The second action still runs: it says its text and
    // moves the bandit by -100, from 1200 to 1100.
    agent.onHPChange(30'000, 1);
    EXPECT_TRUE(sees("Two"));
    wait(1);
    EXPECT_NEAR(bandit.getPositionX(), 1100, 10);
}

TEST_F(Agents, TheThiefKeepsAwayAndTheVillagerKeepsUp) {
    EntityObject& villager = spawn("VILLAGER_1", kHeroX - 150, "VillagerAI", CampType::Player);
    wait(2);
    EXPECT_EQ(villager.getPositionX(), kHeroX - 150);
    walkTo(kHeroX + 500);
    waitUntil([&] { return hero().getPositionX() - villager.getPositionX() < 200; });

    EntityObject& thief = spawn("THIEF_1", hero().getPositionX() + 150, "ThiefAI");
    // It starts 150 away and has four seconds to get beyond 500.
    waitUntil([&] { return thief.getPositionX() > hero().getPositionX() + 500; }, 4);
    waitUntil([&] { return villager.getMainRender()->isOnAct("Cower"); });
    look("thief");
}

TEST_F(Agents, NobodyStandsStillForGoodAfterARandomAction) {
    for (const auto& [npc, profileName, camp] : {std::tuple("RIVAL_1", "PvpOppAI", CampType::Enemy),
                                                 {"ALLY_1", "RaidTeamerAI", CampType::Player},
                                                 {"VILLAGER_1", "VillagerAI", CampType::Player}})
        for (const auto& [action, parameter] :
             {std::pair("talk", "Well"), {"playAnim", "Talk"}, {"fight", "1"}}) {
            // A reference into the shared profile, so what is set here holds for the fighter
            // spawned below.
            AIActionList& actions =
                ConfigDataManager::getInstance()->getAIDataInfoByName(profileName)->randomBehavior;
            actions.actionTypes = {action};
            actions.actionParams = {parameter};
            actions.actIntervals = {0};
            hero().setPositionXAutoFixY(kHeroX);
            // The references keep both objects alive even if the world lets go of them during the
            // waits, since they are used again afterwards.
            const RefPtr fighter(&spawn(npc, kHeroX + 100, profileName, camp));
            const RefPtr target(&spawnDummy(kHeroX + 250));
            wait(6);
            target->disappearFromWorld(EntityDisappearType::Fade, 0.1f);
            // The fighter began at an offset of 100, so the hero is now about 1000 away. One who
            // is stuck in his action stays there; he has to come within 500.
            hero().setPositionXAutoFixY(kHeroX + 1100);
            SCOPED_TRACE(npc + std::string(" ") + action);
            waitUntil([&] { return std::abs(hero().getPositionX() - fighter->getPositionX()) < 500; }, 20);
            fighter->disappearFromWorld(EntityDisappearType::Fade, 0.1f);
            wait(0.5f);
        }
}

TEST(ThiefAITest, OnlyAWeakPlayerHurriesHim) {
    EXPECT_EQ(ThiefAI::weakFactorOf(1000, 1000), 0);
    EXPECT_EQ(ThiefAI::weakFactorOf(0, 1000), 0);
    // The three parts add up to -780, which over 10000 makes -0.078.
    EXPECT_NEAR(ThiefAI::weakFactorOf(1000, 1100), (-710 - 20 - 50) / 10000.0, 1e-5);
}

TEST_F(Agents, TheDrummerPlaysHisLoopOverAndOver) {
    EntityObject& drummer = spawn("DRUMMER_1", 1100, "DrummerAI");
    // One round would also pass if he stopped after it. The waits follow the order of his loop:
    // drum, go right, come back.
    for (int round = 0; round < 2; ++round) {
        waitUntil([&] { return drummer.getMainRender()->isOnAct("Drum"); });
        waitUntil([&] { return drummer.getPositionX() > 1170; });
        waitUntil([&] { return drummer.getPositionX() < 1110; });
    }
    look("drummer");
}

TEST_F(Agents, ATeammateComesAlongAndFights) {
    EntityObject& ally = spawn("ALLY_1", kHeroX + 900, "RaidTeamerAI", CampType::Player);
    waitUntil([&] { return std::abs(getDisWithPlayer(&ally)) < 50; });
    // Spawned only once the ally has arrived, and without a profile. The hero does nothing here,
    // so it is the ally who has to kill it.
    EntityObject& wolf = spawn("WOLF_1", kHeroX + 350);
    waitUntil([&] { return wolf.getIsDying(); }, 20);
}

TEST_F(Agents, EachCharacterWinsRoundAfterRoundWithoutGettingStuck) {
    // The hero only looks on, so the enemies have to deal with the character under test.
    hero().setIsCanBeAttack(false);
    for (const char* id : {"MASTER_1", "ASSA_Initial", "ASSA_1"}) {
        const RefPtr character = EntityCreateHelper::createSetInfoIdPlayer(id, id, 10);
        world().addEntity(character);
        character->excuteNpcAI("AutoFightAI");
        for (int round = 0; round < 4; ++round) {
            character->setPositionXAutoFixY(kHeroX);
            character->setCurSp(100);
            toughen(*character);
            spawn("RIDER_1", 1200, "RiderAI");
            spawn("ARCHER_1", 300, "ArcherAI");
            spawn("BAT_1", 1000, "BatAI");
            spawn("SHAMAN_1", 1500, "ShamanAI");
            waitUntil([] { return world().getEnemyObjSet().empty(); }, 90);
            // An empty field isn't enough: a character that hangs in the air or stays hidden after
            // a skill would be stuck. The next round starts only when he walks again.
            waitUntil([&] {
                return character->isInMoveState() && !character->isInAir() && character->isVisible();
            });
        }
        character->disappearFromWorld(EntityDisappearType::Fade, 0.1f);
    }
}

TEST_F(Agents, TheAutomaticFightBeatsABandWithABurstAndWalksOn) {
    hero().excuteNpcAI("AutoFightAI");
    hero().setCurSp(100);
    for (const auto& [npc, profile] : {std::pair("CHIEF_1", "ChiefAI"),
                                       {"RIDER_1", "RiderAI"},
                                       {"ARCHER_1", "ArcherAI"},
                                       {"BAT_1", "BatAI"},
                                       {"SHAMAN_1", "ShamanAI"}})
        spawn(npc, 1100 + 100 * static_cast<float>(world().getEnemyObjSet().size()), profile).setCurHp(3000);
    // Nobody taps a button, so the automatic fight has to begin the burst by itself.
    waitUntil([] { return world().isInBurstMode(); }, 60);
    wait(1.4f);
    look("burst");
    wait(4);
    look("brawl");
    waitUntil([] { return world().getEnemyObjSet().empty(); }, 240);
    // The last enemy was spawned at 1500 or before, so this is a walk onwards with nobody left to
    // chase.
    waitUntil([] { return hero().getPositionX() > 2050; });
}

}  // namespace Orvanta
