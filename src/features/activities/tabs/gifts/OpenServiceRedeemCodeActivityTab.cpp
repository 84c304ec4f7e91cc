/*
 * Sends the code typed by the player to the server. An empty field gets a local notice and no
 * request, and a refused code gets an error sound.
 */
#include "features/activities/tabs/gifts/OpenServiceRedeemCodeActivityTab.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/windows/CommonAlerts.h"
#include "engine/ui/TextField.h"
#include "server/functions/WebServersRewards.h"

namespace Orvanta {

bool OpenServiceRedeemCodeActivityTab::init(const ActivityInfo* activity) {
    if (!initWithLayout(activity, "UI/ActivityUI/ActDuiHuanNode.csb",
                        {bind("jihuotext", m_codeField), onTap("duihuanButton", [this] { onBtnClicked(); })}))
        return false;
    m_codeField->setPlaceHolder(localized("id_input_redeem_code"));
    m_codeField->setPlaceHolderColor({255, 255, 255, 255});
    return true;
}

void OpenServiceRedeemCodeActivityTab::onBtnClicked() {
    // Copied first, because the next line empties the field whether or not the code is any good.
    const std::string code = m_codeField->getString();
    m_codeField->setString("");
    if (code.empty()) return showNotice(localized("can't find the redeem code"));
    // The callback captures nothing of the tab, so it may run after the tab is gone.
    WebServersRewards::claimRedeemCodeReward("set", code, true, [](bool isOk, const auto&) {
        if (!isOk) audio_utils::playUISound("duihuancuowu");
    });
}

}  // namespace Orvanta
