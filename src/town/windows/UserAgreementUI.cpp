/*
 * Builds the agreement window; its layout calls the close button "closeBtn".
 */
#include "town/windows/UserAgreementUI.h"

namespace Orvanta {

bool UserAgreementUI::init() {
    return initWithText("UI/BulletinUI/UserAgreementLayer.csb", "closeBtn");
}

}  // namespace Orvanta
