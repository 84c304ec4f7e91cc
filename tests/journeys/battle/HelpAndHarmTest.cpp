/*
 * Checks what skills, items, summoned helpers and the automatic fight do, both in the world's
 * state and on the screen. The skill tests put a sturdy target before the hero with addTarget and
 * let castUntil press a button until the wanted state shows. castUntil finds that target by its
 * name, so addTarget has to come first. The other tests go through the doors between maps or log
 * in again to see what lasts.
 */
#include "battle/ui/controls/OperateLayer.h"
#include "journeys/battle/FirstVisit.h"

using namespace Orvanta;

namespace {

constexpr int kStrong = 102, kQuick = 106, kPoisoned = 201, kBurning = 202;

// Builds on FirstVisit for the way into a stage and adds a target that outlasts the skills tried
// on it.
class HelpAndHarm : public FirstVisit {
protected:
    static OperateLayer& controls() { return *battle().getOperateLayer(); }

    // Stands still ahead of the hero and bears any blow.
    static EntityObject& addTarget(float distance) {
        // The name is what castUntil looks up, and level 90 lets the target live through many
        // casts. With the hero at 300 and a distance of 260 it stands at 560.
        return *world().addEntityByEntityParam({.id = "BANDIT_1",
                                                .name = "target",
                                                .posX = hero().getPositionX() + distance,
                                                .level = 90,
                                                .campType = 1,
                                                .hasHpStrip = true,
                                                .faceDir = 1});
    }

    // Casts whenever the button has cooled down: most states take hold only by chance.
    void castUntil(const std::string& button, const std::function<bool()>& isSo,
                   Place place = Place::current()) {
        // The state is asked for before every cast, so one that already holds ends the loop
        // without a touch. After 120 seconds the test gives up and names the button.
        for (const double end = now() + 120; !isSo(); nextFrame()) {
            if (now() > end) giveUp(button + " never has its effect", place);
            // A hero in the middle of an attack is left to finish, but the deadline runs on.
            if (!hero().isInStandByState()) continue;
            // Skills can push the target away, so it is put back in reach before each cast.
            npc("target").setPositionXAutoFixY(hero().getPositionX() + 260);
            touchAt(Screen::middleOf(find(button + "/btn")));
            lift();
        }
        wait(0.3f);
        look(button);
    }
};

TEST_F(HelpAndHarm, AylaPoisonsAndHerBuffsShowAsBadgesThatCountDown) {
    enterAfterStage(9, [](Value& player) { player["itemMap"]["Consumables_wine"] = 1; });
    openMap();
    tapStage("stage2");
    takeAlong("Consumables_wine");
    tap("fightBtn");
    waitForBattle();
    sitThroughDramas();
    const EntityObject& target = addTarget(260);
    castUntil("SkillBtn_2", [&] { return target.checkIdIsInBuffGroup(kPoisoned); });
    // Read only after the poison has taken hold, so the harm done by the casts before is not
    // counted.
    const float hp = target.getCurHp();
    wait(2);
    EXPECT_LT(target.getCurHp(), hp);
    EXPECT_NE(target.getMainRender()->getSkinColor(), Color3B());

    castUntil("SkillBtn_3", [] { return hero().checkIdIsInBuffGroup(kQuick); });
    // Each number gets 1.1 seconds to appear, slightly more than the second between two counts, so
    // a badge that stalls is noticed.
    for (const char* left : {"9s", "8s", "7s"}) waitFor(beside("Stronger attacks", left), 1.1f);
    look("badges");
    waitUntil([&] { return !sees("Stronger attacks"); });
    EXPECT_FALSE(hero().checkIdIsInBuffGroup(kStrong));

    tap("ItemBtn");
    waitFor("Quicker skills");
    wait(1);
    look("wine");
    // The player was given a single wine, so its button has to go once it is drunk.
    EXPECT_FALSE(isShown("ItemBtn"));
}

TEST_F(HelpAndHarm, OldWenBurnsStunsFreezesAndCharms) {
    enterAfterStage(11);
    enterStage("stage12");
    // The stage's own wolves lose their will and are moved far off, so that they cannot disturb
    // the casts. This runs before addTarget, which keeps the target out of the loop.
    for (EntityObject* wolf : world().getEnemyObjSet()) {
        wolf->setAI(nullptr);
        wolf->setPositionXAutoFixY(2600);
    }
    const EntityObject& target = addTarget(260);
    castUntil("SkillBtn_1", [&] { return target.checkIdIsInBuffGroup(kBurning); });
    castUntil("SkillBtn_2", [&] { return target.getIsDizzy(); });
    castUntil("SkillBtn_3", [&] { return target.getIsFrozen(); });
    wait(0.8f);
    look("frozen");
    // castUntil had put the target 260 ahead of the hero, so more than 300 means a push of over
    // 40.
    EXPECT_GT(target.getPositionX(), hero().getPositionX() + 300) << "the wind pushes";

    // The great skill needs a hero who is free to act, and the freeze must be over so that the
    // states do not mix.
    waitUntil([&] { return hero().isInStandByState() && !target.getIsFrozen(); });
    hero().setCurSp(100);
    tap("daZhaoBtn");
    wait(0.5f);
    // The button alone is not enough: the second tap picks the target to be charmed.
    tapAt(onScreen(target.getCenter()));
    waitUntil([&] { return target.getCurCampType() != CampType::Enemy; });
    waitUntil([] { return !world().isInBurstMode(); });
    wait(0.5f);
    look("charmed");
    // The charm is only lent, and the target has to return to its own side.
    waitUntil([&] { return target.getCurCampType() == CampType::Enemy; });
}

TEST_F(HelpAndHarm, AnAidKeepsTheDoorShutUntilItHasFaded) {
    arriveAt(10, [](Value& player) {
        player["aidEntMap"]["900"] =
            ValueMap{{"infoId", "aid_MASTER_1"}, {"id", 900}, {"skillId", "Staff_Fire"}, {"skillLevel", 1}};
        // The 900 here must match the key and the id of the entry above, or the aid would not be
        // found.
        player["curAidId"] = ValueList{Value(900), Value(-1), Value(-1)};
    });
    fightUntil([] { return stageSession().getKillEnemyNameCount("gateSentry") > 0; });
    walkTo(2500);
    waitUntil([] { return world().getIsDoorLimitCleared(); });

    tapHastily("HelpBtn1");
    // The arrow stays held until lift, so the hero keeps pressing against the door all the time
    // the aid is there.
    touch("rightArrow");
    waitUntil([] { return hero().getPositionX() > 2600; });
    EXPECT_TRUE(controls().isAssistInField());
    // The door is already cleared and the hero stands at it, so only the aid can be what keeps him
    // on this map.
    EXPECT_TRUE(isInBattle());
    // A second may have ticked away since the call, hence the two numbers.
    EXPECT_TRUE(sees("29") || sees("30"));
    waitUntil([] { return !controls().isAssistInField(); });
    lift();
    waitUntil([] { return isInBattle() && battle().getCurMapId() == "2"; }, 30);
    EXPECT_FALSE(std::ranges::any_of(world().getSelfObjSet(),
                                     [](const auto& entity) { return entity->getIsAssistEnt(); }));
}

TEST_F(HelpAndHarm, TheAutomaticFightStaysOnUntilItIsSwitchedOff) {
    arriveAt(10);
    sitThroughDramas();
    tap("autoFightBtn");
    EXPECT_FALSE(isShown("AttackBtn") || isShown("rightArrow"));
    // Nobody touches the controls from here on; the automatic fight has to clear the map and pass
    // the door by itself.
    waitUntil([] { return isInBattle() && battle().getCurMapId() == "2"; }, 90);

    // The first round finds the switch still on after a new login and turns it off; the second
    // finds it off.
    for (const bool wasOn : {true, false}) {
        logInAgain();
        enterStage("stage7");
        wait(0.5f);
        EXPECT_EQ(controls().getIsInAutoFight(), wasOn);
        EXPECT_EQ(isShown("AttackBtn"), !wasOn);
        tap("autoFightBtn");
        if (!wasOn) continue;
        wait(0.5f);
        look("by hand again");
        EXPECT_FALSE(find("daZhaoNode").getChildByName("arm")->isVisible());
    }
}

}  // namespace
