#include "town/topbar/TopFrameNode.h"

namespace Orvanta {

TopFrameNode::TopFrameNode() = default;

bool TopFrameNode::init() {
    return NOT_BUILT("TopFrameNode::init");
}

void TopFrameNode::onEnter() {
    Node::onEnter();
}

void TopFrameNode::refreshCoinNum() {
    NOT_BUILT("TopFrameNode::refreshCoinNum");
}

void TopFrameNode::refreshEnergyNum() {
    NOT_BUILT("TopFrameNode::refreshEnergyNum");
}

void TopFrameNode::refreshVisualBattlePoint() {
    NOT_BUILT("TopFrameNode::refreshVisualBattlePoint");
}

void TopFrameNode::refreshGoldNum() {
    NOT_BUILT("TopFrameNode::refreshGoldNum");
}

void TopFrameNode::refreshCopperNum() {
    NOT_BUILT("TopFrameNode::refreshCopperNum");
}

void TopFrameNode::refreshVipLev() {
    NOT_BUILT("TopFrameNode::refreshVipLev");
}

void TopFrameNode::refreshCharInfo(bool) {
    NOT_BUILT("TopFrameNode::refreshCharInfo");
}

}  // namespace Orvanta
