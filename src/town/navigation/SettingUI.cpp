#include "town/navigation/SettingUI.h"

#include "app/platform/channels/ThirdPlugin.h"
#include "app/platform/java/AppActivity.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/AudioManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/ui/CheckBox.h"
#include "player/notices/RecordViews.h"
#include "record/storage/OnlineLocalStorage.h"
#include "server/ServerSession.h"
#include "town/navigation/RedeemCodeUI.h"

namespace Orvanta {
namespace {

const FollowsRecord<SettingUI> kFollows;

constexpr float kNameWidth = 80;

void logOut() {
    if (restartAppWithCommand("logout"))
        OnlineLocalStorage::getInstance()->Flush();
    else
        showNotice(localized("id_logout_error_manaul_restart_app"));
    ModuleUI::popWindow();
}

}  // namespace

bool SettingUI::init() {
    Label* name = nullptr;
    // The layout's names of the two boxes are crossed.
    const bool isBuilt =
        initWithLayout("UI/SetUI/setLayer.csb", {
                                                    bind("name-label", name),
                                                    bind("sound-checkbox", m_musicBox),
                                                    bind("music-checkbox", m_soundBox),
                                                    onTap("logout-bwl", [this] { onLogoutClicked(); }),
                                                    onTap("redeem-bwl", [this] { onRedeemCodeClicked(); }),
                                                    onTap("close-btn", [this] { close(); }),
                                                });
    if (!isBuilt) return false;
    TTFLabelHelper::setShrinkString(name, serverSession().getAccountName(), kNameWidth);
    showButtons();
    m_soundBox->setSelected(AudioManager::getInstance()->isEfEnable());
    m_soundBox->addEventListener([this](Ref*, CheckBox::EventType) { onSoundClicked(); });
    m_musicBox->setSelected(AudioManager::getInstance()->isBgEnable());
    m_musicBox->addEventListener([this](Ref*, CheckBox::EventType) { onMusicClicked(); });
    return true;
}

void SettingUI::showButtons() {
    auto* logout = ChildBinder(m_rootNode).g<ButtonWithLabel*>("logout-bwl");
    logout->setColorType(ButtonWithLabel::ColorType::gold);
    logout->setBtnLabelString(localized("id_logout"));
    auto* redeem = ChildBinder(m_rootNode).g<ButtonWithLabel*>("redeem-bwl");
    redeem->setColorType(ButtonWithLabel::ColorType::blue);
    redeem->setBtnLabelString(localized("id_redeem_code"));
    redeem->setVisible(getWholeParam("mainTownSwitch_redeemBtn", 0) != 0);
    if (ThirdPlugin::getInstance()->hasLogoutFunc()) return;
    redeem->setPosition(logout->getPosition());
    logout->setVisible(false);
}

void SettingUI::onLogoutClicked() {
    ConfirmNoticeLayer* question =
        isOnTop() ? ConfirmNoticeLayer::create(localized("id_logout_question")) : nullptr;
    if (!question) return;
    question->m_confirmBtn->setColorType(ButtonWithLabel::ColorType::gold);
    question->m_confirmCallback = logOut;
    showWindow(question);
}

void SettingUI::onRedeemCodeClicked() {
    if (isOnTop()) addModuleUI(RedeemCodeUI::create());
}

void SettingUI::onMusicClicked() {
    AudioManager::getInstance()->Setting_enableMusic(m_musicBox->isSelected());
}

void SettingUI::onSoundClicked() {
    AudioManager::getInstance()->Setting_enableEffect(m_soundBox->isSelected());
}

void SettingUI::close() {
    if (!isOnTop()) return;
    OnlineLocalStorage::getInstance()->Flush();
    closeWindow();
}

}  // namespace Orvanta
