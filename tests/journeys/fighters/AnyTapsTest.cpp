#include "journeys/fighters/Sparring.h"
#include "journeys/support/Chance.h"

namespace Orvanta {
namespace {

// Two thumbs on any control at any moment, in a crowd that strikes back.
class AnyTaps : public Sparring {
protected:
    void drum(int presses) {
        constexpr const char* kControls[] = {
            "leftArrow",      "rightArrow",     "AttackBtn", "JumpBtn",      "SkillBtn_1/btn",
            "SkillBtn_2/btn", "SkillBtn_3/btn", "daZhaoBtn", "autoFightBtn", "PauseBtn"};
        constexpr int kStun = 207, kFrost = 209;
        bool isDown[2] = {};
        for (int press = 0; press < presses; ++press) {
            const int finger = draw(2);
            if (std::exchange(isDown[finger], false)) lift(finger);
            const char* control =
                isShown("Button_resume") ? "Button_resume" : kControls[draw(std::size(kControls))];
            isDown[finger] = isShown(control);
            if (isDown[finger]) touchAt(Screen::middleOf(find(control)), finger);
            if (draw(40) == 0) give(hero(), draw(2) ? kStun : kFrost);
            wait(kJourneyFrame * static_cast<float>(draw(10)));
        }
        for (const int finger : {0, 1})
            if (isDown[finger]) lift(finger);
    }

    void calmDown() {
        if (isShown("Button_resume")) tap("Button_resume");
        waitUntil([] { return !world().isInBurstMode(); });
        if (isShown("autoFightLabel")) tap("autoFightBtn");
        world().forEachEnemy(
            [](EntityObject& enemy) { enemy.disappearFromWorld(EntityDisappearType::Fade, 0.1f); });
    }
};

TEST_F(AnyTaps, LeaveTheHeroStandingInSight) {
    for (int round = 0; round < 40; ++round) {
        hero().setPositionXAutoFixY(kHeroX);
        toughen(hero());
        hero().setCurSp(100);
        hero().resetAllSkillCDTime();
        toughen(spawn("CHIEF_1", kHeroX + 250, "ChiefAI"));
        toughen(spawn("RIDER_1", kHeroX - 300, "RiderAI"));
        spawn("BANDIT_1", kHeroX + 150, "BanditAI");
        drum(40);
        calmDown();
        wait(5);
        const EntArmature& body = *hero().getMainRender();
        ASSERT_TRUE(hero().isInStandByState() && !hero().isInAir() && hero().isVisible() &&
                    hero().getIsCanBeAttack() && body.getAnimation()->isPlaying() && isShown("AttackBtn"))
            << "round " << round << " ends in " << body.getAnimation()->getCurrentMovementName();
    }
}

}  // namespace
}  // namespace Orvanta
