/*
 * Draws the manuals' icon boxes from DhammaManager and passes taps on with the index of the
 * manual. A lock consists of two named child nodes and a gray box, put on in bind and taken off in
 * unlockReached. Whether a manual counts as locked here depends on those nodes, so bind must run
 * before the other members that use the boxes.
 */
#include "features/equipment/dhamma/DhammaIcons.h"

#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "features/equipment/ItemBoxLooks.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

constexpr char kLockGround[] = "__lock_bg__";
constexpr char kLockLabel[] = "__lock_lb__";

// Both nodes get names, because isLocked and unlockReached find them by name later. The label
// shows the level that the team needs.
void addLock(ItemBoxWithText& box, int unlockLevel) {
    setNodeGray(&box, true);
    Sprite* ground = Sprite::create();
    ground->setPicture("UI/Common/unlock_bg.png");
    box.addChild(ground, 0, kLockGround);
    Label* label = TTFLabelHelper::create(std::to_string(unlockLevel) + localized("id_lvlstudy"), 20,
                                          TextAlign::center, 0);
    label->setAdditionalKerning(-1);
    label->enableOutline({0, 0, 0}, 2);
    box.addChild(label, 0, kLockLabel);
}

}  // namespace

void DhammaIcons::bind(Node* root, const std::function<void(int kind)>& tapped) {
    m_root = root;
    for (int kind = 0; kind < kDhammaKindCount; ++kind) {
        // Names in the layout, the texts and the notices count from 1, the arrays from 0: kind 0
        // is "d-1-ib" and "dh_1".
        const std::string number = std::to_string(kind + 1);
        ChildBinder{root}(&m_boxes[kind], "d-" + number + "-ib");
        ItemBoxWithText& box = *m_boxes[kind];
        refresh(kind);
        if (DhammaManager::getInstance()->isLockByTeamLevel(kind))
            addLock(box, DhammaManager::getUnlockLevel(kind));
        NoticeManager::getInstance()->registerNode("dh_" + number, &box, {2.5f, 2.5f});
        onBoxClick(box, [tapped, kind] { tapped(kind); });
    }
}

void DhammaIcons::refresh(int kind) const {
    const Dhamma& manual = DhammaManager::getInstance()->m_kinds[kind];
    showManual(*m_boxes[kind], kind, manual.curForge < 1 ? NamePadding::spaces : NamePadding::none);
    m_boxes[kind]->setInnerNum(manual.curLevel);
}

void DhammaIcons::select(int kind) const {
    m_boxes[kind]->setBagNodeIsChecked(true);
}

void DhammaIcons::showManual(ItemBoxWithText& box, int kind, NamePadding padding) {
    const Dhamma& manual = DhammaManager::getInstance()->m_kinds[kind];
    const std::string number = std::to_string(kind + 1);
    const std::string name = localized("Dhamma" + number);
    box.setIconWithFile("UI/DhammaUI/Xinfa" + number + ".png");
    // A rarity above 100 gets the frame of 100.
    box.setColorLevelByRarity(std::min(manual.rarity, 100));
    box.setItemName(padding == NamePadding::spaces ? "  " + name + "   " : name, manual.curForge);
}

bool DhammaIcons::isLocked(int kind) const {
    // Asks for the lock node, not for the team's level. A manual whose level has just been reached
    // therefore stays locked until unlockReached has removed the node.
    return m_boxes[kind]->getChildByName(kLockGround);
}

void DhammaIcons::unlockReached() {
    for (int kind = 0; kind < kDhammaKindCount; ++kind) {
        // Skips what has no lock and what is still below its level, so a second call changes
        // nothing.
        if (!isLocked(kind) || DhammaManager::getInstance()->isLockByTeamLevel(kind)) continue;
        m_boxes[kind]->removeChildByName(kLockGround);
        m_boxes[kind]->removeChildByName(kLockLabel);
        setNodeGray(m_boxes[kind], false);
        m_wasUnlockedHere[kind] = true;
    }
}

void DhammaIcons::playRaiseAll() const {
    for (int kind = 0; kind < kDhammaKindCount; ++kind) {
        if (isLocked(kind)) continue;
        auto* light = ChildBinder(m_root).g<Armature*>("d-" + std::to_string(kind + 1) + "-arm");
        light->getAnimation()->play("Yijiansj");
    }
}

}  // namespace Orvanta
