#include "features/items/bag/BagLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

BagLayer::BagLayer() {
    NOT_BUILT_WINDOW("BagLayer");
}

bool BagLayer::init() {
    return NOT_BUILT("BagLayer::init");
}

void BagLayer::onEnter() {
    ModuleUI::onEnter();
}

void BagLayer::onExit() {
    ModuleUI::onExit();
}

void BagLayer::refreshCurTab() {
    NOT_BUILT("BagLayer::refreshCurTab");
}

void BagLayer::registerNeedToGuideNode() {
    NOT_BUILT("BagLayer::registerNeedToGuideNode");
}

void BagLayer::navToReinforce() {
    NOT_BUILT("BagLayer::navToReinforce");
}

}  // namespace Orvanta
