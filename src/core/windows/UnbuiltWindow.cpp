/*
 * Fills a window with its name and a tap handler, either for a window's own `init` or for a plain
 * one that stands in for a scene.
 */
#include "core/windows/UnbuiltWindow.h"

#include "core/windows/ModuleUI.h"
#include "engine/text/Label.h"

namespace Orvanta {

bool fillUnbuiltWindow(ModuleUI& window, const char* name) {
    NotBuilt{name};
    // Named with its class to skip the virtual call: this function may be the body of the window's
    // own `init`, which would otherwise call itself without end.
    window.ModuleUI::init();
    Label* label = Label::createWithSystemFont(name, "", 40);
    label->setPosition(kDesignSize.width / 2, kDesignSize.height / 2);
    window.addChild(label);
    window.swallowAllTouchEvent([&window] { window.closeIfOnTop(); });
    // Below `kPopupZOrder`, which is 1500.
    window.setAllGlobalZOrder(1000);
    return true;
}

void showUnbuiltScene(const char* name) {
    ModuleUI* window = ModuleUI::createDummy();
    fillUnbuiltWindow(*window, name);
    showWindow(window);
}

}  // namespace Orvanta
