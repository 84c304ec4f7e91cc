#include "town/windows/UserAgreementUI.h"

namespace Orvanta {

UserAgreementUI* UserAgreementUI::showUserAgreement(const std::string&) {
    return NOT_BUILT("UserAgreementUI::showUserAgreement");
}

}  // namespace Orvanta
