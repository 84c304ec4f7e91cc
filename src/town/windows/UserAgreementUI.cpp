#include "town/windows/UserAgreementUI.h"

namespace Orvanta {

bool UserAgreementUI::init() {
    swallowAllTouchEvent(nullptr);
    return initWithText("UI/BulletinUI/UserAgreementLayer.csb", "closeBtn");
}

}  // namespace Orvanta
