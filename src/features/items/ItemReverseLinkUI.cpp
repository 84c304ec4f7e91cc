#include "features/items/ItemReverseLinkUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool ItemReverseLinkUI::init() {
    return NOT_BUILT_WINDOW("ItemReverseLinkUI");
}

void ItemReverseLinkUI::setItemInfo(const std::string&, int) {
    NOT_BUILT("ItemReverseLinkUI::setItemInfo");
}

void ItemReverseLinkUI::registerNeedToGuideNode() {
    NOT_BUILT("ItemReverseLinkUI::registerNeedToGuideNode");
}

void ItemReverseLinkUI::addStageDirectByItemId(const std::string&, int) {
    NOT_BUILT("ItemReverseLinkUI::addStageDirectByItemId");
}

void ItemReverseLinkUI::addGachaDirect() {
    NOT_BUILT("ItemReverseLinkUI::addGachaDirect");
}

void ItemReverseLinkUI::addRandomShopDirectByItemId(const std::string&) {
    NOT_BUILT("ItemReverseLinkUI::addRandomShopDirectByItemId");
}

void ItemReverseLinkUI::addEnthandbookDirect() {
    NOT_BUILT("ItemReverseLinkUI::addEnthandbookDirect");
}

}  // namespace Orvanta
