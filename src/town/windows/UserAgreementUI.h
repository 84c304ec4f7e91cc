#pragma once

#include <string>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The publisher's agreement, to be read.
class UserAgreementUI : public ModuleUI {
public:
    static UserAgreementUI* showUserAgreement(const std::string& text);
};

}  // namespace Orvanta
