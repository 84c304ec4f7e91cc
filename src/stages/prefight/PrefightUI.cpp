#include "stages/prefight/PrefightUI.h"

namespace Orvanta {

PrefightUI* PrefightUI::create(int, const std::string&) {
    return NOT_BUILT("PrefightUI::create");
}

void PrefightUI::setIsChangeRoleIdUI(bool) {
    NOT_BUILT("PrefightUI::setIsChangeRoleIdUI");
}

}  // namespace Orvanta
