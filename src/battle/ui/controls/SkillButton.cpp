/*
 * Runs one skill button: it shows the skill that the fighter's character lists for it, locks or
 * opens it, displays its cool-down and casts it on a touch. showSkillOf() sets the skill id that
 * cast() uses later, so it has to be called again when the fighter changes. The enabled flag
 * belongs to the layer: showCoolDown() writes it through a reference and cast() reads it. cast()
 * asks the layer for the fighter at the moment of the touch.
 */
#include "battle/ui/controls/SkillButton.h"

#include "app/start/ModeFlags.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/ControlsLayout.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/controls/OperatedFighter.h"
#include "config/SkillInfoReader.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/render/ProgressTimer.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "player/rules/DemoStage.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

constexpr float kIconSide = 80;
constexpr char kIconName[] = "sicon";
constexpr char kLockName[] = "slockIcon";
constexpr Color3B kGray{166, 166, 166};

ProgressTimer* createCoolDownShade() {
    Sprite* disc = createSprite("UI/FightUI/skillCircle.png");
    ProgressTimer* shade = ProgressTimer::create(disc);
    // Fits the longer side to the icon: a disc of 160 by 120 is scaled by 80 / 160 = 0.5. The 1.0f
    // prevents a division by zero for an empty picture.
    shade->setScale(kIconSide /
                    std::max({disc->getContentSize().width, disc->getContentSize().height, 1.0f}));
    shade->setColor(Color3B(0, 0, 0));
    shade->setOpacity(200);
    return shade;
}

}  // namespace

SkillButton::SkillButton(OperateLayer& layer, const ControlsLayout& layout, int index, bool& isEnabled)
    : m_layer(layer),
      m_index(index),
      m_isEnabled(isEnabled),
      m_cdTimer(createCoolDownShade()),
      m_cdLabel(createOutlinedLabel("", 28)) {
    // Node names count from 1, so index 0 finds SkillBtn_1 and registers guide_skill1.
    const std::string number = std::to_string(index + 1);
    const std::string name = "SkillBtn_" + number;
    m_group = layout.find("OperateNode/" + name);
    m_iconNode = layout.find("OperateNode/" + name + "/iconNode");
    m_button = layout.find<Widget>("OperateNode/" + name + "/btn");
    m_button->addTouchEventListener([this](Ref*, Widget::TouchEventType type) { onTouch(type); });
    for (Node* overlay : std::initializer_list<Node*>{m_cdTimer, m_cdLabel}) {
        overlay->setPosition(m_button->getContentSize().width / 2, m_button->getContentSize().height / 2);
        m_button->addChild(overlay);
    }
    layer.registerNodeToGuideMap(m_group, "guide_skill" + number, name);
}

void SkillButton::showSkillOf(const EntityObject& fighter) {
    const std::string* skillId = getListedSkill(fighter, m_index + 1);
    const SkillCompositeInfo* skill = skillId ? findSkill(*skillId) : nullptr;
    m_skillId = skill ? *skillId : "";
    m_iconNode->removeChildByName(kIconName);
    if (skill && !skill->iconFileName.empty()) placeIcon(skill->iconFileName);
    showCoolDown(0, 0);
    // Takes away an old lock first, so that lock() below does not add a second one. Where
    // getOperatedCharacter() is read below it is not null: a skill was found, and getListedSkill()
    // finds none without a character.
    unlock();
    if (!skill || (!getStageSetPlayerInfo("") && isLocked(getOperatedCharacter(fighter)->Id, *skill))) lock();
}

void SkillButton::placeIcon(const std::string& file) {
    m_iconNode->addChild(createIcon(file, kIconSide), 0, kIconName);
}

// The first heroine learns her skills in the story, all others with the team's level.
bool SkillButton::isLocked(const std::string& characterId, const SkillCompositeInfo& skill) const {
    if (isInDemoStage()) return false;
    // With 0 on record, button 0 is open and buttons 1 and 2 are locked.
    if (characterId == "ASSA_1" && !isDebugMode)
        return m_index > GameRecord::getInstance()->getCurSkillUnlockIdx();
    // Level 5 opens a skill with unlockLevel 5; level 4 does not.
    return GameRecord::getUserLevel() < skill.unlockLevel;
}

void SkillButton::lock() {
    m_button->setTouchEnabled(false);
    if (Node* icon = m_iconNode->getChildByName(kIconName)) icon->setColor(kGray);
    m_iconNode->addChild(createSprite("UI/Common/Suo.png"), 0, kLockName);
}

void SkillButton::unlock() {
    m_button->setTouchEnabled(true);
    if (Node* icon = m_iconNode->getChildByName(kIconName)) icon->setColor(Color3B());
    m_iconNode->removeChildByName(kLockName);
}

// With 0.04 seconds left the label already reads 0.0, but the button stays off until the time is 0
// or less.
void SkillButton::showCoolDown(float percent, float secondsLeft) {
    m_isEnabled = secondsLeft <= 0;
    m_cdTimer->setPercentage(percent);
    m_cdLabel->setString(m_isEnabled ? "" : createStringFromFormat("%.1f", secondsLeft));
}

void SkillButton::onTouch(Widget::TouchEventType type) {
    if (type == Widget::TouchEventType::moved) return;
    // An ended and a cancelled touch both bring the icon back to its size; only the ended one
    // casts.
    m_iconNode->setScale(type == Widget::TouchEventType::began ? 1.1f : 1);
    if (type == Widget::TouchEventType::ended) cast();
}

void SkillButton::cast() {
    EntityObject* fighter = m_layer.getCurOperateObj();
    // A demo stage skips both cool-down tests, the layer's flag here and the fighter's own timer
    // below. The tests of the fighter's state still hold.
    const bool ignoresCoolDown = isInDemoStage();
    if (!fighter || !(m_isEnabled || ignoresCoolDown) || !m_layer.getEnableAllBtnClick()) return;
    if (fighter->isDeadOrDying() || isStunned(*fighter) || fighter->getIsInBreaking() || fighter->isInAir())
        return;
    // First, so that a tutorial lets the world go on.
    m_layer.finishGuideStep();
    // The timer is asked as well, because the flag is only as fresh as the last showCoolDown().
    if (m_skillId.empty() || (fighter->getSkillCDTime(m_skillId) > 0 && !ignoresCoolDown)) return;
    fighter->tryAttackBehavior(m_skillId, nullptr);
    m_layer.finishGuideStep();
}

}  // namespace Orvanta
