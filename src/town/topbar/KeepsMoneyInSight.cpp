#include "town/topbar/KeepsMoneyInSight.h"

#include "town/topbar/TopFrameNode.h"

namespace Orvanta {

void KeepsMoneyInSight::onEnter() {
    ModuleUI::onEnter();
    TopFrameNode::getInstance()->liftFor(*this, m_moneyZOrder);
}

void KeepsMoneyInSight::onExit() {
    TopFrameNode::lowerFor(*this);
    ModuleUI::onExit();
}

void KeepsMoneyInSight::onReShow() {
    TopFrameNode::getInstance()->liftFor(*this, m_moneyZOrder);
}

void KeepsMoneyInSight::onPushBack() {
    TopFrameNode::lowerFor(*this);
}

}  // namespace Orvanta
