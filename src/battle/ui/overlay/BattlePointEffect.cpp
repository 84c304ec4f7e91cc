#include "battle/ui/overlay/BattlePointEffect.h"

#include "core/audio/AudioManager.h"
#include "core/audio/SoundID.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"

namespace Orvanta {
namespace {

constexpr float kZOrder = 1603;

}  // namespace

BattlePointEffect::BattlePointEffect() = default;

BattlePointEffect::~BattlePointEffect() {
    if (m_armature) m_armature->removeFromParent();
}

bool BattlePointEffect::build() {
    m_armature = loadArmature("UI/Common/BP_eff/Zhandouli.csb", "Zhandouli");
    if (!m_armature) return false;
    m_label = createNumberLabel("0", 0.25f, {0.5f, 0.5f});
    m_label->setPosition(0, -6);
    if (!showOnBone(*m_armature, "Layer1", m_label)) m_armature->addChild(m_label);
    setAllCOE(m_armature);
    m_armature->setAllGlobalZOrder(kZOrder);
    m_armature->setPosition(phoneSize.width / 2, phoneSize.height - 150);
    return true;
}

void BattlePointEffect::show(int from, int to) {
    Scene* scene = Director::instance().runningScene();
    if (from >= to || !scene || (!m_armature && !build())) return;
    m_armature->stopAllActions();
    m_armature->removeFromParent();
    m_shown = from;
    m_target = to;
    m_speed = m_target - m_shown;
    m_label->setString(std::to_string(from));
    m_armature->setOpacity(255);
    scene->addChild(m_armature);
    playToEnd(*m_armature, "move", [armature = m_armature.get()] {
        armature->runAction(
            actions::sequence({actions::delay(3), actions::fadeOut(1), actions::removeSelf()}));
    });
    AudioManager::getInstance()->playSoundEffectOnce(SoundID::SD_EFFECT_POWER_UP, true);
}

void BattlePointEffect::update(float dt) {
    if (!m_armature || !m_armature->isRunning()) return;
    m_label->setString(std::to_string(static_cast<int>(m_shown)));
    m_shown = std::min(m_shown + m_speed * dt, m_target);
}

}  // namespace Orvanta
