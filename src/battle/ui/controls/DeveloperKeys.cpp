/*
 * Turns key presses into cheats and trials while a battle runs in debug mode. `onKeyPressed`
 * translates the key three times, into a function key number, a digit and a letter, and offers
 * each result to its own handler. A key outside a handler's range arrives there as a value without
 * a case, so at most one handler acts on a press. Between presses the object remembers just the
 * number of test enemies made and whether its own pause is on.
 */
#include "battle/ui/controls/DeveloperKeys.h"

#include "app/start/ModeFlags.h"
#include "battle/actors/effects/SkillEffect.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/hints/TipsContainer.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/scene/GameFrame.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/NodeHelpers.h"
#include "core/widgets/HpStrip.h"
#include "engine/render/Sprite.h"
#include "player/rules/FightRules.h"

namespace Orvanta {
namespace {

// From 0; -1 outside the range.
int placeAmong(KeyCode key, KeyCode first, KeyCode last) {
    // This rests on the key codes of a range being consecutive. F5 among F1 to F12 gives 4.
    return key >= first && key <= last ? static_cast<int>(key) - static_cast<int>(first) : -1;
}

void playTestDrama(GuideHelper& guide) {
    DramaManager& dramas = *DramaManager::getGlobalDramaManager();
    // The helper is set before the drama starts, so that the drama finds it from its first step.
    // The manager holds a bare pointer, so the helper must outlive its use there.
    dramas.m_curGuideHelper = &guide;
    dramas.startPlayWorldDrama("data/drama/drama_Test.txt");
}

// Logic and rendering get the same scale, or the picture would run at another pace than the fight.
// Digit 9 slows both to a tenth and digit 0 brings them back to 1.
void setTimeScale(GameWorld& world, float scale) {
    world.setLogicUpdateTimeScale(scale);
    world.setRenderUpdateTimeScale(scale);
}

void showTestTip(GameFrame& battle) {
    Node* tip = Node::create();
    tip->addChild(createSprite("UI/Common/Fg_Ing2.png"));
    tip->addChild(createOutlinedRichLabel(localized("id_tipTest"), 25, 300));
    battle.getTipsContainer()->addTipsNode(tip, 60, false);
}

void castTestSkill(GameFrame& battle, const std::string& skillId) {
    // The skill is cast by an entity named "testSkill", not by the player's fighter. Without one
    // in the battle the key does nothing.
    if (EntityObject* caster = battle.getNPCByName("testSkill")) caster->tryAttackBehavior(skillId, nullptr);
}

}  // namespace

char letterOf(KeyCode key) {
    // Key `d` has place 3, and 'a' + 3 is 'd'. Other keys give the zero character, which
    // `onLetter` ignores.
    const int place = placeAmong(key, KeyCode::a, KeyCode::z);
    return place < 0 ? '\0' : static_cast<char>('a' + place);
}

void DeveloperKeys::onKeyPressed(KeyCode key, EntityObject& fighter) {
    // The handlers use the frame and its world without a check of their own, so this line must
    // stay ahead of them.
    if (!isDebugMode || !GameFrame::currentWorld()) return;
    GameFrame& battle = *GameFrame::s_pCurFrame;
    // Adding 1 makes the place match the key's name: F1 has place 0 and becomes 1. A key that is
    // no function key has -1 and becomes 0, which has no case.
    onFunctionKey(placeAmong(key, KeyCode::f1, KeyCode::f12) + 1, fighter, battle);
    onDigit(placeAmong(key, KeyCode::digit0, KeyCode::digit9), fighter, battle);
    onLetter(letterOf(key), fighter, battle);
}

void DeveloperKeys::onFunctionKey(int number, EntityObject& fighter, GameFrame& battle) {
    GameWorld& world = *battle.getWorld();
    // Each case returns the result of a void call, which also ends the case, so no `break` is
    // needed.
    switch (number) {
        case 1:
            return fighter.tryDieBehavior();
        case 2:
            // With the fighter at x 800, F2 puts an enemy at 1300 and F3 one at 300.
            return addTestEnemy(battle, fighter.getPositionX() + 500);
        case 3:
            return addTestEnemy(battle, fighter.getPositionX() - 500);
        case 4:
            return world.shakeScreen(5, 40, 40, 1800);
        case 5:
            return world.enterSlowMotionState(2, 2, 1.5f, 0.3f, fighter.getPositionX(), 200);
        case 6:
            return fighter.castSpBurstSkill();
        case 7:
            return showInterface(battle, false);
        case 8:
            return showInterface(battle, true);
        case 9:
            return battle.win("");
        case 10:
            return world.getRender()->setDrawBox();
        case 11:
            return playTestDrama(m_layer);
        default:
            return;
    }
}

void DeveloperKeys::onDigit(int digit, EntityObject& fighter, GameFrame& battle) {
    switch (digit) {
        case 0:
            return setTimeScale(*battle.getWorld(), 1);
        case 9:
            return setTimeScale(*battle.getWorld(), 0.1f);
        case 1:
            // Creating the effect may yield null, and then nothing is attached.
            if (SkillEffect* effect = SkillEffect::createSkillEffectById(17)) fighter.attachAEffect(effect);
            return;
        case 2:
            return useMagicItem("Consumables1");
        case 3:
            // The teammate is optional, while the fighter's own health drops to 10 in either case.
            if (EntityObject* teammate = battle.getNPCByName("teamRaidEntity")) teammate->setCurHp(10);
            return fighter.setCurHp(10);
        case 4:
            return fighter.setCurHp(fighter.getHpProperty().getProperty());
        case 5:
            return fighter.setCurSp(100);
        case 6:
            return battle.hideNoticeBoard();
        case 7:
            return battle.getWorld()->moveCameraWithDis(-500, 0);
        case 8:
            return fighter.changePartSkin("Master_Hat", "MasterHat2", false);
        default:
            return;
    }
}

void DeveloperKeys::onLetter(char letter, EntityObject& fighter, GameFrame& battle) {
    switch (letter) {
        case 'b':
            return showTestTip(battle);
        case 'm':
            return castTestSkill(battle, "testSkill4");
        case 'v':
            return castTestSkill(battle, "testSkill1");
        case 'n':
            return battle.showRoundTips(4, 5);
        case 'p':
            return togglePause(battle);
        case 'y':
            return fighter.onHitSuccess(nullptr, 100, nullptr);
        default:
            return;
    }
}

void DeveloperKeys::addTestEnemy(GameFrame& battle, float x) {
    // The counter goes up after use, so the names run testEnt0, testEnt1 and so on, and enemies
    // made through this object don't share a name.
    battle.createANpcForTest(x, 118, "testEnt" + std::to_string(m_testEntCount++), -1, 0, -1);
}

// The health strips have a switch of their own besides the layer's visibility, and the boss's
// strip belongs to the battle, so each is set separately. A battle may have no boss strip.
void DeveloperKeys::showInterface(GameFrame& battle, bool isShown) {
    m_layer.setVisible(isShown);
    m_layer.setIsShowHpStrip(isShown);
    if (HpStrip* strip = battle.getBossHpStrip()) strip->setVisible(isShown);
}

void DeveloperKeys::togglePause(GameFrame& battle) {
    // The flag follows this key alone. A pause or resume called from elsewhere does not change it,
    // and the next press still flips from the flag's own state.
    m_isDebugPaused = !m_isDebugPaused;
    if (m_isDebugPaused)
        battle.pause();
    else
        battle.resume();
    battle.getWorld()->setAllUpdateTimeScaleWithTime(-1, m_isDebugPaused ? 0 : 1);
}

}  // namespace Orvanta
