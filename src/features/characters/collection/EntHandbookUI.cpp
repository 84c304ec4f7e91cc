#include "features/characters/collection/EntHandbookUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

EntHandbookUI::EntHandbookUI() {
    NOT_BUILT_WINDOW("EntHandbookUI");
}

BaseAdds EntHandbookUI::calTotalHaveAdd() {
    return NOT_BUILT("EntHandbookUI::calTotalHaveAdd");
}

void EntHandbookUI::showAsync(const std::function<void(EntHandbookUI*)>& ready, int, const std::string&) {
    preLoadAsync([this, ready] { ready(this); });
}

}  // namespace Orvanta
