/*
 * Builds the window that lists the sources of a wanted item, and the callback that follows one of
 * its links. The caller chooses the callback, shows the window and must expect null when it could
 * not be created.
 */
#include "features/characters/WhereToGet.h"

#include "app/Navigation.h"
#include "features/items/ItemReverseLinkUI.h"
#include "town/navigation/MainTownSceneRestoreUIStack.h"

namespace Orvanta {

ItemReverseLinkUI* createWhereToGet(const WantedItem& wanted, GuideHelper* guide, LinkCallback follow) {
    ItemReverseLinkUI* window = ItemReverseLinkUI::create();
    if (!window) return nullptr;
    window->setItemInfo(wanted.itemId, -1);
    window->addStageDirectByItemId(wanted.itemId, wanted.count);
    if (wanted.offersGacha) window->addGachaDirect();
    window->addRandomShopDirectByItemId(wanted.itemId);
    window->m_navigationCallback = std::move(follow);
    window->attachToGuideParent(guide);
    return window;
}

// The name is moved into the callback, which therefore stays valid after the caller has returned.
// The shop link returns early, so it neither pops a window nor stores a name.
LinkCallback leaveAndReturnTo(std::string windowName) {
    return [windowName = std::move(windowName)](const std::string& target) {
        if (target == kRandomShopLink) return navigationFromMainTo(target, windowName);
        ModuleUI::popWindowAtOnce();
        navigationFromMainTo(target, windowName);
        MainTownSceneRestoreUIStack::getInstance()->storeUI(windowName);
    };
}

}  // namespace Orvanta
