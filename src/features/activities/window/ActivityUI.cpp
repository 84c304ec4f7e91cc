#include "features/activities/window/ActivityUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool ActivityUI::init(int) {
    return NOT_BUILT_WINDOW("ActivityUI");
}

void ActivityUI::createAsync(const std::function<void(ActivityUI*)>& ready, int tab) {
    ActivityUI* window = create(tab);
    window->preLoadAsync([window, ready] { ready(window); });
}

}  // namespace Orvanta
