#pragma once

#include "town/windows/LongTextWindow.h"

namespace Orvanta {

// The publisher's agreement, to be read.
class UserAgreementUI : public LongTextWindow {
public:
    static UserAgreementUI* showUserAgreement(const std::string& text) { return show<UserAgreementUI>(text); }
    static UserAgreementUI* create() { return createObject<UserAgreementUI>(); }
    bool init() override;
};

}  // namespace Orvanta
