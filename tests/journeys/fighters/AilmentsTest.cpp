/*
 * Taps the hero's skill buttons at an enemy in front of him and checks what it then suffers: lost
 * health, a halt, a push or a change of camp. Enemies that have to stand still get their AI only
 * after the ailment has taken hold, so that their idleness and their later return to action can be
 * told apart.
 */
#include "battle/actors/effects/EntityEffects.h"
#include "battle/ui/hints/TipsContainer.h"
#include "journeys/fighters/Sparring.h"

namespace Orvanta {
namespace {

// What the heroes' buttons do to an enemy beside hurting it.
class Ailments : public Sparring {
protected:
    // Writes a stage whose character is MASTER_1 at level 10 and enters it, so that hero() is then
    // him. Enemies are spawned after this call, into the new stage.
    void leadOldWen() {
        put("data/stage/wen.xml",
            "<stage><simpleInfo enterMapId='0' useNpcCharId='MASTER_1' useNpcCharLevel='10'/>"
            "<mapMapping><info id='0' mapFile='town_gate' logicFile='empty'/></mapMapping></stage>");
        enterStage("wen");
        toughen(hero());
        wait(0.5f);
    }

    // Whether it takes hold is a matter of chance, so the player tries as often as the button lets him.
    void castUntil(const char* button, EntityObject& enemy, const char* ailment) {
        // Up to eight tries, twelve seconds apart, each watched for 60 frames. The enemy is put
        // 280 ahead again each time, since an earlier try may have moved it.
        const auto suffers = [&] { return enemy.effects().containsType(ailment); };
        for (int tries = 0; tries < 8 && !suffers(); ++tries) {
            wait(tries == 0 ? 0 : 12);
            enemy.setPositionXAutoFixY(hero().getPositionX() + 280);
            tapHastily(button);
            for (int frame = 0; frame < 60 && !suffers(); ++frame) nextFrame();
        }
        ASSERT_TRUE(suffers()) << ailment;
        wait(0.3f);
        look(ailment);
    }

    // Two readings 1.1 seconds apart, so the hit of the skill itself, which lies before the first,
    // can't pass for lasting damage.
    void expectToWasteAway(const EntityObject& enemy) {
        wait(1);
        const float lost = lostHp(enemy);
        wait(1.1f);
        EXPECT_GT(lostHp(enemy), lost);
    }
};

TEST_F(Ailments, AylasDaggersPoisonAndHerCryGivesHerABadgeThatCountsDown) {
    EntityObject& bandit = spawnDummy(kHeroX + 280);
    castUntil("SkillBtn_2/btn", bandit, "PoisoningDebuff");
    EXPECT_NE(bandit.getMainRender()->getSkinColor(), Color3B());
    expectToWasteAway(bandit);

    tap("SkillBtn_3/btn");
    wait(1.5f);
    look("badge");
    const auto& tips = battle().getTipsContainer()->getChildren();
    ASSERT_FALSE(tips.empty());
    // The badge gets a name here because the helpers below look it up by name.
    tips.front()->setName("badge");
    const int seconds = numberOf("badge");
    wait(2);
    EXPECT_EQ(numberOf("badge"), seconds - 2);
    waitUntil([this] { return !isShown("badge"); }, 20);
}

TEST_F(Ailments, OldWensPillarBurnsAndHisPotStuns) {
    leadOldWen();
    EntityObject& bandit = spawnDummy(600);
    castUntil("SkillBtn_1/btn", bandit, "SearingDebuff");
    expectToWasteAway(bandit);

    castUntil("SkillBtn_2/btn", bandit, "DizzyDebuff");
    bandit.excuteNpcAI("BanditAI");
    EXPECT_TRUE(watchSkills(bandit, 0.5f).empty());
    EXPECT_FALSE(watchSkills(bandit, 10).empty());
}

TEST_F(Ailments, HisWindPushesAndWhoIsFrozenStaysInItsIce) {
    leadOldWen();
    EntityObject& wolf = spawn("WOLF_1", 600);
    toughen(wolf);
    castUntil("SkillBtn_3/btn", wolf, "FrozenDebuff");
    wait(0.6f);
    const float x = wolf.getPositionX();
    // It stood 280 ahead when the wind struck, so it was pushed by more than 120.
    EXPECT_GT(x, hero().getPositionX() + 400);
    wolf.excuteNpcAI("WolfAI");
    wait(1);
    EXPECT_EQ(wolf.getPositionX(), x);
    waitUntil([&] { return wolf.getPositionX() < x - 100; });
}

TEST_F(Ailments, HisBurstCharmsOnlyWhomThePlayerTaps) {
    leadOldWen();
    EntityObject& tapped = spawnDummy(520);
    EntityObject& other = spawnDummy(700);
    hero().setCurSp(100);
    tap("daZhaoBtn");
    wait(0.4f);
    tapAt(tapped.convertToWorldSpace({0, 80}));
    look("chosen");
    waitUntil([] { return !world().isInBurstMode(); });
    wait(0.5f);
    look("charmed");
    EXPECT_EQ(tapped.getCurCampType(), CampType::Player);
    EXPECT_EQ(other.getCurCampType(), CampType::Enemy);
    // The burst hurts both, so the other one was within its reach and has kept its camp only
    // because nobody tapped it.
    EXPECT_TRUE(lostHp(tapped) > 0 && lostHp(other) > 0);
    waitUntil([&] { return tapped.getCurCampType() == CampType::Enemy; }, 20);
}

}  // namespace
}  // namespace Orvanta
