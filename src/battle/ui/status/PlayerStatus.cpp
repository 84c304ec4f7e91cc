#include "battle/ui/status/PlayerStatus.h"

#include "battle/actors/effects/EntityEffects.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/AutoFightSwitch.h"
#include "battle/ui/controls/ControlsLayout.h"
#include "battle/ui/controls/OperatedFighter.h"
#include "battle/ui/status/FighterBars.h"
#include "battle/ui/status/HeadIconWithAnimation.h"
#include "config/ConfigDataManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/OutlinedLabels.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ScreenHelpers.h"
#include "core/windows/ModuleUI.h"
#include "engine/armature/Armature.h"
#include "engine/text/Label.h"
#include "player/rules/DemoStage.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

constexpr float kLowPercent = 20;

}  // namespace

PlayerStatus::PlayerStatus(const ControlsLayout& layout)
    : m_hpPercentLabel(layout.find<Label>("hpPerLabel")),
      m_dyingArmatures{layout.find<Armature>("dyingArm1"), layout.find<Armature>("dyingArm2")},
      m_isDramatic(currentMode().isPrologue) {
    if (isBurstUnlocked())
        m_hpBar = addHpBar(*layout.find("StatusNode/HpBarNode"));
    else
        useFormWithoutSp(layout);
    m_headPlace = layout.find("StatusNode/HeadImage");
    m_coinArmature = layout.find<Armature>("StatusNode/copperInfoArm");
    for (Armature* warning : m_dyingArmatures) warning->setVisible(false);
    m_dyingArmatures[1]->setScale(phoneSize.width / kDesignSize.width, phoneSize.height / kDesignSize.height);
    if (currentMode().showsCopper)
        addCoinLabel();
    else
        m_coinArmature->setVisible(false);
}

PlayerStatus::~PlayerStatus() = default;

void PlayerStatus::useFormWithoutSp(const ControlsLayout& layout) {
    layout.find("StatusNode")->removeFromParent();
    Node* form = layout.find("StatusNode_NoEp");
    form->setName("StatusNode");
    form->setVisible(true);
    m_hpBar = addBar(*layout.find("StatusNode/HpBarNode"), "UI_TiaoB3_b", "UI_TiaoB3");
    m_hpPercentLabel->setPositionY(m_hpPercentLabel->getPositionY() - 8);
}

void PlayerStatus::addCoinLabel() {
    m_coinLabel = createOutlinedRichLabel("0", 20, 0);
    m_coinLabel->setScale(0.8f);
    m_coinLabel->setPosition(m_coinArmature->getPosition() + Vec2(10, 2));
    m_coinArmature->getParent()->addChild(m_coinLabel, 1, "coinLabel");
}

void PlayerStatus::setCoinGetNum(int count) {
    if (!m_coinLabel) return;
    TTFLabelHelper::setShrinkString(m_coinLabel, std::to_string(count), 60);
    m_coinArmature->getAnimation()->play("Flicker", -1, 0);
}

void PlayerStatus::setHeadIcon(const EntityObject& fighter) {
    const CharacterEntInfo* preset = getStageSetPlayerInfo("");
    m_headIcon = preset ? HeadIconWithAnimation::createByNpcInfoId(preset->Id, kHeadUsage) : nullptr;
    if (!m_headIcon) m_headIcon = HeadIconWithAnimation::create(fighter.getCharInstanceId(), kHeadUsage);
    // The fighter of a live match has no record.
    if (!m_headIcon) m_headIcon = HeadIconWithAnimation::createByNpcInfoId(fighter.getEntId(), kHeadUsage);
    replaceHead(*m_headPlace, m_headIcon);
}

void PlayerStatus::_updateHpBar(EntityObject& fighter) {
    const float share = getHpShare(fighter);
    const float percent = (m_isDramatic ? std::pow(share, 5.0f) : share) * 100;
    if (percent < kLowPercent)
        beginLowHpWarning(fighter);
    else
        endLowHpWarning(fighter);
    moveBar(*m_hpBar, percent);
    showPercent(*m_hpPercentLabel, percent);
}

void PlayerStatus::beginLowHpWarning(EntityObject& fighter) {
    if (std::exchange(m_isLowHpWarning, true)) return;
    if (m_headIcon) m_headIcon->playAnimation("Idle9", 1);
    for (Armature* warning : m_dyingArmatures) {
        warning->setVisible(true);
        warning->getAnimation()->playWithIndex(0);
    }
    const CharacterEntInfo* character =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(fighter.getEntId());
    if (!character || character->dyingBuffId == -1 || getStageSetPlayerInfo("")) return;
    m_lowHpEffect = SkillEffect::createSkillEffectById(character->dyingBuffId);
    if (!m_lowHpEffect) return;
    m_lowHpEffect->setIsFromItem(true);
    fighter.attachAEffect(m_lowHpEffect);
}

void PlayerStatus::endLowHpWarning(EntityObject& fighter) {
    if (!std::exchange(m_isLowHpWarning, false)) return;
    if (m_headIcon) m_headIcon->playAnimation("Idle1", 1);
    for (Armature* warning : m_dyingArmatures) {
        warning->setVisible(false);
        warning->getAnimation()->stop();
    }
    // It lasts for ever, so it must not be missed when it came in this very frame.
    if (m_lowHpEffect) fighter.effects().detachAtOnce(std::exchange(m_lowHpEffect, nullptr));
}

}  // namespace Orvanta
