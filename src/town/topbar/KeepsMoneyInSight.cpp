/*
 * Ties the bar's lift to the window's life: entering or showing again lifts it, being covered,
 * closing or leaving lowers it.
 */
#include "town/topbar/KeepsMoneyInSight.h"

#include "town/topbar/TopFrameNode.h"

namespace Orvanta {

void KeepsMoneyInSight::onEnter() {
    ModuleUI::onEnter();
    TopFrameNode::getInstance()->liftFor(*this, m_moneyZOrder);
}

void KeepsMoneyInSight::onExit() {
    // Done before the base leaves, while the window that keys the lift is whole.
    TopFrameNode::lowerFor(*this);
    ModuleUI::onExit();
}

void KeepsMoneyInSight::onReShow() {
    TopFrameNode::getInstance()->liftFor(*this, m_moneyZOrder);
}

// Not only once it has gone.
void KeepsMoneyInSight::onActionRemovea() {
    TopFrameNode::lowerFor(*this);
    ModuleUI::onActionRemovea();
}

void KeepsMoneyInSight::onPushBack() {
    TopFrameNode::lowerFor(*this);
}

}  // namespace Orvanta
