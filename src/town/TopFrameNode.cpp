/*
 * Three of the bar's refreshes, each passing its own name to NOT_BUILT; m_energySecondsLeft is not
 * touched here.
 */
#include "town/TopFrameNode.h"

namespace Orvanta {

void TopFrameNode::refreshCoinNum() {
    NOT_BUILT("TopFrameNode::refreshCoinNum");
}

void TopFrameNode::refreshEnergyNum() {
    NOT_BUILT("TopFrameNode::refreshEnergyNum");
}

void TopFrameNode::refreshVisualBattlePoint() {
    NOT_BUILT("TopFrameNode::refreshVisualBattlePoint");
}

}  // namespace Orvanta
