#include "battle/ui/hints/TipsContainer.h"

#include "battle/world/render/BattleArmatures.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"

namespace Orvanta {
namespace {

constexpr int kMoveTag = 99113;
constexpr float kMoveTime = 0.2f;
constexpr float kSettleTime = kMoveTime + 0.1f;

}  // namespace

void TipsContainer::addTipsNode(Node* node, float height, bool animated) {
    if (!node) return;
    m_tipSpacing = height;
    node->setPositionY(placeOf(m_shownTips.size()));
    m_shownTips.pushBack(node);
    addChild(node);
    node->setAllGlobalZOrder(kBattleUiZOrder);
    if (animated) playArrival(*node);
    resetPosByAction();
}

void TipsContainer::playArrival(Node& node) {
    setAllCOE(&node);
    node.setOpacity(0);
    node.runAction(actions::sequence({actions::delay(0.3f), actions::fadeIn(0.15f)}));

    Armature* flash = createBattleArmature("UI/FightUI/Animation/Buff_Huode.csb", "Buff_Huode");
    if (!flash) return;
    flash->setPositionY(node.getPositionY());
    flash->setAllGlobalZOrder(kBattleUiZOrder);
    addChild(flash);
    playOnceAndRemove(*flash);
}

void TipsContainer::resetPosByAction() {
    for (std::size_t i = 0; i < m_shownTips.size(); ++i) {
        Node* tip = m_shownTips.at(i);
        tip->stopActionByTag(kMoveTag);
        tip->runAction(actions::moveTo(kMoveTime, {tip->getPositionX(), placeOf(i)}))->setTag(kMoveTag);
    }
}

void TipsContainer::resetPosImmediately() {
    for (std::size_t i = 0; i < m_shownTips.size(); ++i) {
        Node* tip = m_shownTips.at(i);
        tip->stopAllActions();
        // One that was still fading in would never show.
        tip->setOpacity(255);
        tip->setPositionY(placeOf(i));
    }
}

void TipsContainer::removeTipsNode(Node* node) {
    if (node && m_shownTips.contains(node) && !m_removeQueue.contains(node)) m_removeQueue.pushBack(node);
    while (!m_isRemoving && !m_removeQueue.empty()) {
        const RefPtr<Node> next = m_removeQueue.front();
        m_removeQueue.erase(0);
        if (m_shownTips.contains(next)) removeAction(next);
    }
}

void TipsContainer::removeAction(Node* node) {
    m_isRemoving = true;
    node->runAction(actions::moveBy(kMoveTime, {-100, 0}));
    const auto closeGap = [this, held = RefPtr<Node>(node)] {
        resetPosByAction();
        held->removeFromParent();
    };
    const auto goOn = [this] {
        m_isRemoving = false;
        removeTipsNode(nullptr);
    };
    m_shownTips.eraseObject(node);
    runAction(actions::sequence({actions::delay(kMoveTime), actions::call(closeGap),
                                 actions::delay(kSettleTime), actions::call(goOn)}));
}

void TipsContainer::removeTipsNodeImmediately(Node* node) {
    if (!m_shownTips.contains(node)) return;
    node->removeFromParent();
    m_shownTips.eraseObject(node);
    resetPosImmediately();
}

void TipsContainer::removeAll() {
    for (Node* tip : m_shownTips) tip->removeFromParent();
    m_shownTips.clear();
}

void TipsContainer::update(float dt) {
    for (Node* tip : m_shownTips) tip->update(dt);
}

}  // namespace Orvanta
