#include "features/policy/PolicyAtomNode.h"

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "features/policy/PolicyColors.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyEntData.h"

namespace Orvanta {

namespace {

constexpr int kDecorationTag = 996;
constexpr char kHoldTimer[] = "hold";
constexpr float kHoldTick = 0.5f;
constexpr float kLongPress = 1.5f;
constexpr Color3B kBlack{0, 0, 0};

std::string nameOfSide(int side) {
    return "colorBg" + std::to_string(side);
}

}  // namespace

void PolicyAtomNode::initAfterCSBLoaded() {
    if (std::exchange(m_isCsbInited, true)) return;
    bindChildren(this, {bind("charBtn", m_charButton), bind("lock-node", m_lockNode)});
    m_charButton->addTouchEventListener([this](Ref*, Widget::TouchEventType type) { onButtonTouched(type); });
    clearCharInfo();
}

void PolicyAtomNode::clearCharInfo() {
    m_charButton->removeAllChildren();
    for (int side = 1; side <= kSides; ++side) setColor(side, LogicColorType::None);
    m_instanceId = kEmpty;
}

void PolicyAtomNode::refreshByInstanceId(int instanceId, RoleType type, int slot) {
    m_roleType = slot == 0 ? RoleType::Character : type;
    m_instanceId = instanceId;
    bool isKnown = true;
    if (m_roleType == RoleType::Character) isKnown = showCharacter(instanceId);
    if (m_roleType == RoleType::Aid) isKnown = showAid(instanceId);
    if (m_roleType == RoleType::Policy) isKnown = showPiece(instanceId);
    if (!isKnown) clearCharInfo();
}

bool PolicyAtomNode::showPiece(int instanceId) {
    GameRecord& record = *GameRecord::getInstance();
    const PolicyEntData* piece = record.getPolicyEntDataByInstanceId(instanceId);
    const PolicyEntInfo* info = record.getPolicyEntInfoByInstanceId(instanceId);
    if (!piece || !info) return false;
    if (piece->m_saveRelatedInstanceId != -1) return showCharacter(piece->m_saveRelatedInstanceId);
    for (int side = 1; side <= kSides; ++side) {
        const int* color = findRecordAt(info->colors, side - 1);
        setColor(side, static_cast<LogicColorType>(color ? *color : 0));
    }
    setCharIcon(info->HeadIcon);
    return true;
}

bool PolicyAtomNode::showCharacter(int instanceId) {
    const CharacterData* character = findRecord(GameRecord::getInstance()->m_characterDataMap, instanceId);
    const CharacterEntInfo* info =
        character ? ConfigDataManager::getInstance()->getCharacterEntInfoById(character->m_infoId) : nullptr;
    if (!info) return false;
    for (int side = 1; side <= kSides; ++side) {
        const LogicColorType* color = findRecord(character->m_saveColorMap, side - 1);
        setColor(side, color ? *color : LogicColorType::None);
    }
    setCharIcon(info->visual.HeadIcon);
    return true;
}

bool PolicyAtomNode::showAid(int instanceId) {
    const AidEntData* aid = findRecord(GameRecord::getInstance()->m_aidEntDataMap, instanceId);
    const AidEntInfo* info =
        aid ? ConfigDataManager::getInstance()->getAidEntInfoById(aid->m_infoId) : nullptr;
    if (info) setCharIcon(info->visual.HeadIcon);
    return info != nullptr;
}

void PolicyAtomNode::setCharIcon(const std::string& picture) {
    m_charButton->removeAllChildren();
    Sprite* icon = Sprite::create(picture);
    if (!icon) return;
    const Size button = m_charButton->getContentSize();
    icon->setPosition(button.width / 2, button.height / 2);
    scaleToFit(icon, icon->getContentSize(), {button.width + 4, button.height + 4});
    m_charButton->addChild(icon);
}

Sprite* PolicyAtomNode::getColorBgByIndex(int side) const {
    return getChild<Sprite>(nameOfSide(side));
}

Sprite* PolicyAtomNode::findGlow(int side) const {
    return getChild<Sprite>(nameOfSide(side) + "_0");
}

LogicColorType PolicyAtomNode::getSideColor(int side) const {
    const Sprite* ground = getColorBgByIndex(side);
    return ground ? static_cast<LogicColorType>(ground->getTag()) : LogicColorType::None;
}

// A blink would tint the side back to its former colour.
void PolicyAtomNode::setColor(int side, LogicColorType color) {
    Sprite* ground = getColorBgByIndex(side);
    if (!ground) return;
    if (color != getSideColor(side)) disableBlink(side);
    ground->setColor(getPolicyTint(color, {255, 255, 255}));
    ground->setTag(static_cast<int>(color));
}

bool PolicyAtomNode::isBlinking(int side) const {
    const Sprite* ground = getColorBgByIndex(side);
    return ground && ground->getNumberOfRunningActions() > 0;
}

void PolicyAtomNode::setBlink(int side) {
    if (getSideColor(side) == LogicColorType::None || isBlinking(side)) return;
    const Color3B tint = getPolicyTint(getSideColor(side), kBlack);
    startPolicyBlink(*getColorBgByIndex(side), tint);
    Sprite* glow = findGlow(side);
    if (!glow) return;
    glow->setVisible(true);
    glow->setBlend(Blend::additive);
    startPolicyBlink(*glow, tint);
}

void PolicyAtomNode::disableBlink(int side) {
    if (Sprite* ground = getColorBgByIndex(side)) {
        ground->stopAllActions();
        ground->setColor(getPolicyTint(getSideColor(side), kBlack));
    }
    if (Sprite* glow = findGlow(side)) {
        glow->stopAllActions();
        glow->setVisible(false);
    }
}

void PolicyAtomNode::setIsLocked(bool isLocked) {
    m_lockNode->setVisible(isLocked);
    m_charButton->setVisible(true);
    for (Node* child : getChildren()) {
        if (child->getTag() != kDecorationTag) break;
        child->setVisible(!isLocked);
    }
}

void PolicyAtomNode::setIsChecked(bool isChecked) {
    for (const char* name : {"arm_bg", "arm_here"})
        if (Node* mark = getChildByName(name)) mark->setVisible(isChecked);
}

void PolicyAtomNode::enableCharBtnTouch(bool isEnabled) {
    m_charButton->setTouchEnabled(isEnabled);
}

void PolicyAtomNode::onButtonTouched(Widget::TouchEventType type) {
    if (type == Widget::TouchEventType::moved) return;
    unschedule(kHoldTimer);
    if (type == Widget::TouchEventType::began) {
        m_pressTime = 0;
        const auto tick = [this](float) {
            m_pressTime += kHoldTick;
            if (m_pressTime >= kLongPress) unschedule(kHoldTimer);
        };
        if (m_instanceId != kEmpty) schedule(tick, kHoldTick, kHoldTimer);
    }
    if (type != Widget::TouchEventType::ended || m_pressTime >= kLongPress) return;
    if (const auto callback = m_tapCallback) callback(m_instanceId);
}

}  // namespace Orvanta
