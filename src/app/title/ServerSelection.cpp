#include "app/title/ServerSelection.h"

#include "app/platform/channels/ThirdPlugin.h"
#include "app/start/BuildSwitches.h"
#include "app/title/GameEntry.h"
#include "app/title/LoadingCoverScene.h"
#include "app/title/PreloginBulletin.h"
#include "app/title/PublisherLogin.h"
#include "app/title/SelectLayer.h"
#include "app/title/VersionUpdater.h"
#include "config/LocaleManager.h"
#include "core/files/ResourceFiles.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/windows/CommonAlerts.h"
#include "engine/actions/Actions.h"
#include "engine/director/Scheduler.h"
#include "engine/text/Label.h"
#include "engine/ui/CheckBox.h"
#include "server/ServerSession.h"
#include "server/transport/ScreenWait.h"
#include "testing/autoplay/FakeFighter.h"
#include "town/windows/UserAgreementUI.h"

namespace Orvanta {
namespace {

// Where the player was last, or what the account server recommends; else the newest. None, with the id -1,
// when the one that is wanted lies beyond the list.
ServerInfo chooseServer(const LoginUIInfo& login) {
    constexpr int kNewest = 1;
    if (login.servers.empty()) return {};
    const auto& [newestId, newest] = *login.servers.rbegin();
    if (login.lastId == -1 && login.re == kNewest) return newest;
    const int wantedId = login.lastId == -1 ? login.re : login.lastId;
    if (const auto wanted = login.servers.find(wantedId); wanted != login.servers.end())
        return wanted->second;
    return wantedId > newestId ? ServerInfo() : newest;
}

// Above the mask of the list of servers.
constexpr float kAboveMask = 1500;

}  // namespace

ServerSelection::ServerSelection(LoadingCoverScene& cover) : m_cover(cover), m_layout(cover.getLayout()) {}

void ServerSelection::show() {
    VersionUpdater::getInstance()->persentUpdateViewIfNeed();
    checkAndShowPreloginTextBulletinUI();
    m_cover.showLoginLoadingFlower(false);
    for (Node* login : {m_layout.loginNode, m_layout.autoLoginNode, m_layout.ysdkNode})
        if (login) login->setVisible(false);
    m_layout.serverSelectNode->setVisible(true);
    // Not above the notices any more, where the list of servers had put some of it.
    m_layout.serverSelectNode->setAllGlobalZOrder(m_layout.serverSelectNode->getGlobalZOrder());

    bindChildren(m_layout.serverSelectNode, {
                                                bind("BtnLabel1", m_serverNumberLabel),
                                                bind("BtnLabel2", m_serverNameLabel),
                                                onClick("StartBtn", [this] { onStartTapped(); }),
                                                onTap("back-btn", [this] { leave(); }),
                                                onTap("selBtn", [this] { openServerList(); }),
                                            });
    const ServerInfo server = chooseServer(serverSession().m_loginInfo);
    _refreshSelNodeLabel(server.id, server.name, static_cast<ServerStatus>(server.state));
    showUserArgeementInServerSelectUI();
    showTestGuideButton();
    m_isOpen = true;
    listenToLogout();
    if (is_auto_test_login()) enterLater();
}

void ServerSelection::showTestGuideButton() {
    auto* button = m_layout.serverSelectNode->getChild<Widget>("fake-btn");
    if (!button) return;
    button->setVisible(FakeFighter::HasModes());
    button->addClickEventListener([](Ref*) { FakeFighter::toggleTestGuide(); });
}

// The player may log out in the publisher's own windows, also after a server could not be entered.
void ServerSelection::listenToLogout() {
    const auto leave = [] {
        if (LoadingCoverScene* cover = LoadingCoverScene::getCurrent()) cover->serverSelection().leave();
    };
    ThirdPlugin* plugin = ThirdPlugin::getInstance();
    plugin->enableLogoutInLoginPhaseHandler(true);
    plugin->setLogoutInLoginPhaseHandler(leave);
    plugin->queryAntiAddiction();
    if (!YSDKInterface::isEnabled()) return;
    YSDKInterface* ysdk = YSDKInterface::getInstance();
    ysdk->setLoginHandler(nullptr);
    ysdk->setDiffLoginHandler(nullptr);
    ysdk->setErrorHandler([leave](const YSDKInterface::ErrorMsg& error) {
        if (LoadingCoverScene* cover = LoadingCoverScene::getCurrent())
            cover->publisherLogin().ysdkCheckLoginErrorInLogin(error);
        leave();
    });
}

void ServerSelection::onStartTapped() {
    if (!m_isOpen) return;
    if (!isReadUserAgreement()) return showNotice(localized("zulk_gxxy"));
    m_isOpen = false;
    enterLater();
}

void ServerSelection::enterLater() {
    Node::scheduler().runOnMainThread(
        [wait = ScreenWait(), cover = RefPtr(&m_cover)] { cover->gameEntry()._enterGame(); });
}

void ServerSelection::leave() {
    constexpr float kFadeTime = 0.33f;
    if (!m_isOpen) return;
    m_isOpen = false;
    const auto returnToLogin = [this] {
        m_layout.serverSelectNode->setVisible(false);
        m_layout.serverSelectNode->setOpacity(255);
        m_cover.publisherLogin().skipNextAutoLogin();
        ThirdPlugin::getInstance()->enableLogoutInLoginPhaseHandler(false);
        if (YSDKInterface::isEnabled()) YSDKInterface::getInstance()->logout();
        m_cover.setState(CoverState::Login);
    };
    m_layout.serverSelectNode->runAction(
        actions::sequence({actions::fadeOut(kFadeTime), actions::call(returnToLogin)}));
}

void ServerSelection::openServerList() {
    constexpr long kLockTime = 800;
    if (!m_isOpen || !m_serverListLock.Lock(kLockTime)) return;
    SelectLayer* list = SelectLayer::create();
    if (!list) return;
    list->m_openSound = SoundID::SD_LD_SEL_BTN;
    list->m_maskOpacity = 80;
    list->m_chooseCallback = [this](const ServerInfo& server) {
        _refreshSelNodeLabel(server.id, server.name, static_cast<ServerStatus>(server.state));
        ModuleUI::popWindow();
    };
    showWindow(list, kAboveMask);
    for (const char* name : {"BtnLabel1", "BtnLabel2", "selBtn"})
        ChildBinder(m_layout.serverSelectNode).g<Node*>(name)->setAllGlobalZOrder(kAboveMask);
}

void ServerSelection::_refreshSelNodeLabel(int id, const std::string& name, ServerStatus state) {
    m_selectedServerId = id;
    const bool isChosen = id >= 0;
    m_serverNumberLabel->setString(isChosen ? std::to_string(id) + localized("id_gs")
                                            : localized("id_plase_choose_server"));
    m_serverNameLabel->setString(isChosen ? localized(name) : "");
    const auto color = getServerColor(state);
    if (!color) return;
    m_serverNumberLabel->setColor(*color);
    m_serverNameLabel->setColor(*color);
}

void ServerSelection::showUserArgeementInServerSelectUI() {
    Node* agreement = m_layout.serverSelectNode->getChildByName("UserAgreementNode");
    if (!agreement) return;
    agreement->setVisible(needShowUserAgreement());
    if (!needShowUserAgreement()) return;
    constexpr float kGap = 8;
    CheckBox* checkbox = nullptr;
    OrvantaRichLabel* label = nullptr;
    bindChildren(agreement, {bind("agree-checkbox", checkbox), bind("agree-richlabel", label)});
    label->setClickCallback([](const std::string&) {
        UserAgreementUI::showUserAgreement(getFileData("data/other/zulk_user_agreement.txt"));
    });
    checkbox->setPositionX(label->getBoundingBox().getMinX() - kGap);
    checkbox->setSelected(m_isUserAgreementAccepted);
    checkbox->addEventListener([this](Ref*, CheckBox::EventType type) {
        m_isUserAgreementAccepted = type == CheckBox::EventType::selected;
    });
}

bool ServerSelection::needShowUserAgreement() const {
    return IsUseZULKUserAgreement();
}

bool ServerSelection::isReadUserAgreement() const {
    return !needShowUserAgreement() || m_isUserAgreementAccepted;
}

}  // namespace Orvanta
