#include "features/items/pack/PackListItemNode.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/Places.h"
#include "core/layout/showChild.h"
#include "engine/base/StepTimer.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/Touch.h"
#include "engine/events/TouchListener.h"
#include "engine/render/Sprite.h"
#include "features/equipment/growth/EquipFuncMgr.h"
#include "features/equipment/tooltips/EquipInfoTooltipUI.h"
#include "player/rules/GuideStatus.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

std::string powerText(const EquipData* equip) {
    return equip ? "+" + std::to_string(equip->getVisualBattlePoint()) : "";
}

}  // namespace

PackListItemNode* PackListItemNode::createFromCsb(const std::string& file) {
    StepTimer timer("packlistitemnode");
    timer.start("create");
    auto* row = dynamic_cast<PackListItemNode*>(layout_loader::load(file));
    timer.stop();
    if (!row) return nullptr;
    timer.start("init");
    row->initAfterCSBLoaded();
    timer.stop();
    return row;
}

void PackListItemNode::initAfterCSBLoaded() {
    if (std::exchange(m_isCsbInited, true)) return;
    bindChildren(this, {
                           bind("bg", m_background),
                           bind("checkedBg", m_checkedBackground),
                           bind("Icon", m_iconBox),
                           bind("powerLabel", m_powerLabel),
                           bindOptional("att-1-label", m_attributeLabels[0]),
                           bindOptional("att-2-label", m_attributeLabels[1]),
                       });
    m_textLabel = labelIn(this, "Label2",
                          {.fontSize = 16, .anchor = {0, 1}, .maxWidth = 256, .align = TextAlign::start});
    m_iconBox->setTouchEnabled(false);
    if (OrvantaRichLabel* name = m_iconBox->getNameLabelRight()) {
        name->setPositionY(name->getPositionY() + 16);
        name->setDefaultFontSize(28);
    }
    setContentSize(m_background->getBoundingBox().size);
    listenForTaps();
}

void PackListItemNode::listenForTaps() {
    TouchListener* listener = TouchListener::create();
    listener->onTouchBegan = [this](Touch* touch, Event*) {
        m_hasMoved = false;
        return isTouchIn(touch);
    };
    listener->onTouchMoved = [this](Touch* touch, Event*) {
        if (touch->getDelta().length() > 15) m_hasMoved = true;
    };
    listener->onTouchEnded = [this](Touch* touch, Event*) {
        if (m_hasMoved || touch->isScrolling()) return;
        const RefPtr<PackListItemNode> held(this);
        if (const ClickCallback callback = m_clickCallback)
            callback(this, m_iconBox, ItemBoxTouchEventType::clicked);
    };
    events().addListener(listener, this);
}

bool PackListItemNode::isTouchIn(Touch* touch) const {
    return isTouchIn(touch->getLocation());
}

bool PackListItemNode::isTouchIn(const Vec2& world) const {
    return m_canTouch && canReceiveTouchAt(world) &&
           m_background->getBoundingBox().containsPoint(convertToNodeSpace(world));
}

void PackListItemNode::setData(const CellItemDataInfo& cell) {
    m_itemView = cell.kindData ? *cell.kindData : ItemDataInfoBase{cell.itemData, cell.itemData->ItemID};
    m_iconBox->setData(cell);
    showName();
    m_textLabel->setString(localized(m_itemView.itemData->Introduction));

    const EquipData* equip = GameRecord::getInstance()->getEquipDataByInstanceId(cell.equipInstanceId);
    m_powerLabel->setString(powerText(equip));
    if (equip && m_attributeLabels[0] && m_attributeLabels[1]) {
        const auto [first, second] = EquipFuncMgr::getInstance()->makeAttrAddString(equip);
        m_attributeLabels[0]->setString(first);
        m_attributeLabels[1]->setString(second);
    }
}

void PackListItemNode::showName() {
    m_iconBox->setNameLabelToRight();
    if (OrvantaRichLabel* name = m_iconBox->getNameLabelRight())
        TTFLabelHelper::setShrinkString(name, std::string(name->getString()), 200);
}

void PackListItemNode::refreshPowerByInstanceId(int equipInstanceId) {
    if (GameRecord::getInstance()->getEquipDataByInstanceId(equipInstanceId))
        setData(CellItemDataInfo(getCell()));
}

void PackListItemNode::setIsChecked(bool isChecked) {
    m_iconBox->setIsChecked(isChecked && !isInGuide());
    m_checkedBackground->setVisible(isChecked &&
                                    GameRecord::getInstance()->getIsCompletedByGuideId("guide_completed"));
    if (isChecked) audio_utils::playUISound("windowShow");
}

void PackListItemNode::setItemEquiped(bool isWorn) {
    m_isWorn = isWorn;
    showChild(*m_iconBox, "equipedEffect", isWorn && !isInGuide());
    showChild(*this, "stamp", isWorn);
}

void PackListItemNode::setArmBgVisible(bool isVisible) {
    showChild(*this, "arm_bg", isVisible);
}

void PackListItemNode::setSetMarkTouchable(bool isTouchable) {
    Node* mark = getChildByName("tzIcon");
    if (!mark) return;
    events().removeListenersOf(mark);
    mark->setVisible(isTouchable);
    if (!isTouchable) return;
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this, mark](Touch* touch, Event*) {
        const Rect area{{0, 0}, mark->getContentSize()};
        if (!isTouchIn(touch) || !area.containsPoint(mark->convertTouchToNodeSpace(touch))) return false;
        EquipInfoTooltipUI::showTip(touch->getLocation(), getEquipInstanceId(), "");
        return true;
    };
    listener->onTouchEnded = [this](Touch*, Event*) {
        for (const char* name : {"info", "descLabel"})
            if (Node* child = getChildByName(name)) child->removeFromParent();
    };
    events().addListener(listener, mark);
}

}  // namespace Orvanta
