#include "town/navigation/RedeemCodeUI.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "engine/ui/TextField.h"
#include "server/functions/WebServersRewards.h"

namespace Orvanta {
bool RedeemCodeUI::init() {
    ButtonWithLabel* ok = nullptr;
    const bool isBuilt =
        initWithLayout("UI/SetUI/setChangeLayer.csb", {
                                                          bind("okBtn", ok),
                                                          bind("code-textfield", m_codeField),
                                                          onTap("okBtn", [this] { claim(); }),
                                                          onTap("close-btn", [this] { closeIfOnTop(); }),
                                                      });
    if (!isBuilt) return false;
    ok->setColorType(ButtonWithLabel::ColorType::gold);
    ok->setBtnLabelString(localized("Ok"));
    return true;
}

void RedeemCodeUI::claim() {
    if (m_codeField->getString().empty()) {
        showNotice(localized("too short"));
        return;
    }
    WebServersRewards::claimRedeemCodeReward(
        "set", m_codeField->getString(), true,
        [window = RefPtr(this)](bool isOk, const auto&) { window->onClaimed(isOk); });
}

void RedeemCodeUI::onClaimed(bool isOk) {
    m_codeField->setString("");
    isOk ? closeIfOnTop() : audio_utils::playUISound("duihuancuowu");
}

}  // namespace Orvanta
