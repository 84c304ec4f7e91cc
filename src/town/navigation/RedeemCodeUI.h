#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class TextField;
}  // namespace engine

namespace Orvanta {

// Takes a gift code and claims its rewards.
class RedeemCodeUI : public ModuleUI {
public:
    static RedeemCodeUI* create() { return createObject<RedeemCodeUI>(); }
    bool init() override;

private:
    void claim();
    void onClaimed(bool isOk);

    TextField* m_codeField = nullptr;
};

}  // namespace Orvanta
