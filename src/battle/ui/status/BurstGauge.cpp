/*
 * Follows the operated fighter's energy and turns a full bar into a button that casts the burst.
 * `_updateSpBar` drives it: it moves the bar and calls `open` or `close` when the state has to
 * change, with `m_isBurstReady` recording which of the two came last. A touch leads through
 * `onTouch` to `cast`, which closes the button before the skill starts. While the burst is locked
 * there is no bar, so the button never opens.
 */
#include "battle/ui/status/BurstGauge.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/states/StandByState.h"
#include "battle/ui/controls/AutoFightSwitch.h"
#include "battle/ui/controls/ControlsLayout.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/controls/OperatedFighter.h"
#include "battle/ui/controls/SkillButton.h"
#include "battle/ui/status/FighterBars.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/SkillInfoReader.h"
#include "config/records/SkillRecords.h"
#include "core/audio/AudioManager.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Sprite.h"
#include "player/rules/DemoStage.h"
#include "player/rules/GuideStatus.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

// Without a world there is no burst mode to wait for, so only a watched fight forbids it then.
bool mayBurstNow() {
    const GameWorld* world = GameFrame::currentWorld();
    return !currentMode().isOnlyWatched && !(world && world->isInBurstMode());
}

// The fighter must be on its feet and idle enough to start: not attacking, dashing, in the air,
// lying down or dying. A dead one passes only while a guide drama is playing.
bool isFreeToBurst(const EntityObject& fighter) {
    if (fighter.isInAttackState() || fighter.getShouldUpdateDashPhysical() || fighter.isInAir()) return false;
    if (fighter.getIsLayOnGround() || fighter.getIsDying()) return false;
    return !fighter.getIsDie() || DramaManager::getGlobalDramaManager()->isPlayingGuideDrama();
}

}  // namespace

BurstGauge::BurstGauge(OperateLayer& layer, const ControlsLayout& layout)
    : m_layer(layer),
      m_burstNode(layout.find("daZhaoNode")),
      m_burstArmature(layout.find<Armature>("daZhaoNode/arm")),
      m_burstParticle(ParticleSystem::create("UI/FightUI/Particle/spBurst.plist")) {
    // Both pointers are set together. `_updateSpBar` returns on a null bar, and without it
    // `m_isBurstReady` stays false, so `close` is not reached with a null `m_fullGlow`.
    if (isBurstUnlocked()) {
        m_spBar = addSpBar(*layout.find("StatusNode/SpBarNode"));
        m_fullGlow = layout.find("StatusNode/daZhaoArm");
    }
    m_burstNode->setVisible(false);
    // The automatic fight shows the node again when it ends, full bar or not.
    m_burstArmature->setVisible(false);
    m_burstParticle->setVisible(false);
    m_burstParticle->pause();
    layout.find("daZhaoNode/parNode")->addChild(m_burstParticle);
    layout.find<Widget>("daZhaoNode/daZhaoBtn")
        ->addTouchEventListener([this](Ref*, Widget::TouchEventType type) { onTouch(type); });
    layer.registerNodeToGuideMap(m_burstNode, "guide_useBigSkill", "bigSkill");
}

void BurstGauge::showSkillOf(const EntityObject& fighter) {
    const CharacterEntInfo* character = getOperatedCharacter(fighter);
    const SkillCompositeInfo* skill = character ? findSkill(character->burst.SkillId) : nullptr;
    // Without a skill or an icon name, the picture already on the bone stays.
    if (!skill || skill->iconFileName.empty()) return;
    showOnBone(*m_burstArmature, "Icon", createIcon(skill->iconFileName, 80));
    m_burstArmature->setAllGlobalZOrder(kBattleUiZOrder);
}

void BurstGauge::_updateSpBar(const EntityObject& fighter) {
    if (!m_spBar) return;
    const bool isFull = fighter.getCurSp() >= kFull;
    // While the button is open and the energy full there is nothing to redraw; this also keeps the
    // opening movement and sound from starting again on each update.
    if (m_isBurstReady && isFull) return;
    // The automatic fight has spent it, or another fighter has come.
    if (m_isBurstReady) close();
    moveBar(*m_spBar, fighter.getCurSp());
    // When the bar is full during burst mode, nothing opens and the flag stays false, so later
    // updates try again until the mode has ended.
    const bool isDue = isFull && mayBurstNow();
    m_fullGlow->setVisible(isDue);
    // In the automatic fight the glow still appears, but the button does not.
    if (isDue && !m_layer.getIsInAutoFight()) open();
}

void BurstGauge::open() {
    m_isBurstReady = true;
    AudioManager::getInstance()->playSoundEffectOnce("Angerenough", true);
    m_burstNode->setVisible(true);
    m_burstArmature->setVisible(true);
    // The idle loop and the particles wait for the opening movement to end.
    playToEnd(*m_burstArmature, "Open", [this] {
        m_burstArmature->getAnimation()->play("Idel", -1, 1);
        m_burstParticle->setVisible(true);
        m_burstParticle->resume();
    });
}

void BurstGauge::close() {
    // Cleared at once, while the node stays visible until the closing movement ends, so a tap in
    // between casts nothing.
    m_isBurstReady = false;
    m_fullGlow->setVisible(false);
    playToEnd(*m_burstArmature, "Close", [this] { m_burstNode->setVisible(false); });
    m_burstParticle->setVisible(false);
    m_burstParticle->pause();
}

void BurstGauge::onTouch(Widget::TouchEventType type) {
    m_burstArmature->setScale(type == Widget::TouchEventType::began ? 1.05f : 1);
    // Only a release over the button counts as a tap. If the fighter is busy at that moment, the
    // button stays open for another try.
    if (type != Widget::TouchEventType::ended) return;
    setInnerLogicGuideStatus("guide_dazhao");
    m_layer.finishGuideStep();
    EntityObject* fighter = m_layer.getCurOperateObj();
    if (m_isBurstReady && fighter && isFreeToBurst(*fighter)) cast(*fighter);
}

// The fighter is put into its standing state first, and the skill starts from there.
void BurstGauge::cast(EntityObject& fighter) {
    fighter.changeNewState(createState<StandByState>(fighter, EntityIdleType::Fight));
    close();
    ++stageSession().m_ultimateUses;
    fighter.castSpBurstSkill();
    // Refilled after the cast, so the demo's next update finds a full bar; as `close` has cleared
    // the flag, the button can open again once burst mode allows it.
    if (isInDemoStage()) fighter.setCurSp(kFull);
}

}  // namespace Orvanta
