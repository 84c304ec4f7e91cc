#include "app/title/AccountLogin.h"

#include "app/platform/channels/ThirdPlugin.h"
#include "app/start/ServerSettings.h"
#include "app/title/LoadingCoverScene.h"
#include "app/title/PublisherLogin.h"
#include "config/LocaleManager.h"
#include "core/labels/RichTextMarkup.h"
#include "core/layout/Places.h"
#include "core/layout/ScreenHelpers.h"
#include "core/lists/ListViewText.h"
#include "core/text/EmojiFilter.h"
#include "core/text/KeywordStringVerifier.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/CommonAlerts.h"
#include "engine/director/Scheduler.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "engine/ui/TextField.h"
#include "server/ServerSession.h"
#include "server/transport/NetworkAlerts.h"
#include "server/transport/NetworkFailedHint.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/SingleRequest.h"
#include "testing/autoplay/FakeFighter.h"

namespace Orvanta {
namespace {

// A hasty tap must not make a second account, or log in to one while another is made.
constexpr char kAccountRequest[] = "account";
constexpr LabelLook kSignupLook{.fontSize = 36, .outline = 1};

ServerSession& servers() {
    return serverSession();
}

// The key of what the player should mend; null when the form can be sent.
const char* findSignupError(const std::string& account, const std::string& password,
                            const std::string& repeated) {
    if (account.empty()) return "InputAC";
    if (account.find('@') != std::string::npos) return "id_dont_have_at";
    if (account.find('_') != std::string::npos) return "id_dont_have_underline";
    if (password.empty()) return "InputPW";
    if (password != repeated) return "ConfirmPW";
    const KeywordStringVerifier& words = *KeywordStringVerifier::getInstance();
    return words.isStringOk(account) && words.isStringOk(password) ? nullptr : "id_illegal_words";
}

struct DialogLine {
    std::string text;
    Color3B color;
    int outline = 2;
    int padTop = 5;
};

void showSignupSuccess(const std::string& title, const std::vector<DialogLine>& lines,
                       const std::function<void()>& onConfirm) {
    constexpr int kFontSize = 22;
    constexpr int kPadBottom = 5;
    AlertViewUI* dialog =
        NetworkFailedHint::getUI()->showOnCurScene(title, Color4B(255, 210, 0, 255), "", onConfirm);
    if (!dialog) return;
    ListView* list = dialog->getListView();
    for (const DialogLine& line : lines) {
        list->pushBackCustomItem(ListViewText::create(line.text, kFontSize, line.color, line.outline,
                                                      {0, 0, 0}, line.padTop, kPadBottom,
                                                      list->getContentSize().width, 0));
    }
    dialog->setAllGlobalZOrder(dialog->getGlobalZOrder());
}

}  // namespace

AccountLogin::AccountLogin(LoadingCoverScene& cover, Node* layout)
    : m_cover(cover), m_layout(cover.getLayout()) {
    bindChildren(layout, {bind("signupNode", m_signupNode)});
}

bool AccountLogin::isUsed() {
    return !YSDKInterface::isEnabled() && ThirdPlugin::getInstance()->useOrvantaLoginSystem();
}

void AccountLogin::showLoginOrvantaUI(bool allowAutoLogin) {
    ServerSession::s_isUseCachePW = false;
    m_layout.progressNode->setVisible(false);
    if (!m_accountField) setUpLoginForm();
    m_accountField->setString("");
    m_passwordField->setString("");
    const bool isAutomatic = allowAutoLogin && !servers().getAccountName().empty();
    m_layout.loginNode->setVisible(!isAutomatic);
    if (isAutomatic) showAutoLoginUI();
}

void AccountLogin::setUpLoginForm() {
    const auto login = [this] { _checkLoginPass(m_accountField->getString(), m_passwordField->getString()); };
    const auto signUp = [this] {
        m_layout.loginNode->setVisible(false);
        showSignupUI();
    };
    bindChildren(m_layout.loginNode, {
                                         showTextIn("signupDesc", localized("Signup"), kSignupLook),
                                         bind("ac", m_accountField),
                                         bind("pw", m_passwordField),
                                         onClick("login", login),
                                         onClick("signup", signUp),
                                         onClick("return", [this] { m_cover.showLoginUI(true, false); }),
                                     });
    listenToField(m_accountField);
    listenToField(m_passwordField);
    if (!is_auto_test_login()) return;
    Node::scheduler().runOnMainThread(
        [this, held = RefPtr(&m_cover)] { _checkLoginPass(servers().getAccountName(), ""); });
}

void AccountLogin::showAutoLoginUI() {
    ServerSession::s_isUseCachePW = true;
    m_layout.autoLoginNode->setVisible(true);
    if (!m_autoLoginAccountLabel) {
        const auto showForm = [this] {
            m_layout.autoLoginNode->setVisible(false);
            m_cover.showLoginUI(false, false);
        };
        bindChildren(m_layout.autoLoginNode,
                     {
                         showTextIn("acHint", localized("Account:"), {.anchor = {1, 0.5f}}),
                         bind("ac", m_autoLoginAccountLabel),
                         onClick("loginBtn", [this] { _checkLoginPass(servers().getAccountName(), ""); }),
                         onClick("moreBtn", showForm),
                     });
    }
    m_autoLoginAccountLabel->setString(servers().getAccountName());
}

void AccountLogin::showSignupUI() {
    if (!m_signupAccountField) setUpSignupForm();
    m_signupNode->setVisible(true);
}

void AccountLogin::setUpSignupForm() {
    bindChildren(m_signupNode,
                 {
                     showTextIn("signupDesc", localized("Signup"), kSignupLook),
                     showTextIn("onkeySignupDesc", localized("OneKeySignup"), {.fontSize = 24, .outline = 1}),
                     bind("ac", m_signupAccountField),
                     bind("pw", m_signupPasswordField),
                     bind("repw", m_signupRepeatField),
                     onClick("return", [this] { leaveSignup(); }),
                     onClick("signup", [this] { _checkSignup(); }),
                     onClick("onkeySignup", [this] { _checkOneKeySignUp(); }),
                 });
    listenToField(m_signupAccountField);
    listenToField(m_signupPasswordField);
    listenToField(m_signupRepeatField);
}

void AccountLogin::leaveSignup() {
    m_signupNode->setVisible(false);
    m_cover.showLoginUI(true, false);
}

void AccountLogin::listenToField(TextField* field) {
    field->addEventListener([this, field](Ref*, TextField::EventType type) {
        switch (type) {
            case TextField::EventType::attached:
                return keepAboveKeyboard(true);
            case TextField::EventType::detached:
                fixedEmojiStr(field);
                return keepAboveKeyboard(false);
            case TextField::EventType::inserted:
            case TextField::EventType::deletedBackward:
                ServerSession::s_isUseCachePW = false;
        }
    });
}

// The tap that closes the keyboard may be meant for a button or for the next field: these stay under the
// finger until it has ended.
void AccountLogin::keepAboveKeyboard(bool isOpen) {
    constexpr float kTapTime = 0.3f;
    constexpr const char* kTimer = "keyboardClosed";
    if (!isOpen) return m_cover.scheduleOnce([this](float) { _moveDownLoginNode(); }, kTapTime, kTimer);
    if (m_cover.isScheduled(kTimer)) return m_cover.unschedule(kTimer);
    _moveUpLoginNode();
}

void AccountLogin::_moveUpLoginNode() {
    for (Node* form : {m_layout.loginNode, m_signupNode})
        form->setPositionY(form->getPositionY() + phoneSize.height / 2);
}

void AccountLogin::_moveDownLoginNode() {
    for (Node* form : {m_layout.loginNode, m_signupNode})
        form->setPositionY(form->getPositionY() - phoneSize.height / 2);
}

void AccountLogin::_checkSignup() {
    const std::string account = m_signupAccountField->getString();
    const std::string password = m_signupPasswordField->getString();
    if (const char* error = findSignupError(account, password, m_signupRepeatField->getString()))
        return showNotice(localized(error));
    const auto turn = SingleRequest::begin(kAccountRequest);
    if (!turn) return;
    servers().registAccount(
        account, password, [this, held = RefPtr(&m_cover), turn, account](const std::string& code) {
            turn->noteAnswer();
            if (!ReturnCodes::checkRetCodeIsOk(code)) {
                showNetworkAlert("", ReturnCodes::getErrorCodeDesc(code), nullptr, false);
                return;
            }
            showSignupSuccess(localized("Signup Success"),
                              {
                                  {.text = localized("Congratulation user:"), .padTop = 30},
                                  {withoutMarkup(localized("Account:") + account), {0, 174, 255}, 1, 10},
                              },
                              [this, held] { leaveSignup(); });
        });
}

void AccountLogin::_checkOneKeySignUp() {
    const auto turn = SingleRequest::begin(kAccountRequest);
    if (!turn) return;
    servers().registOneKeyAccount([this, held = RefPtr(&m_cover), turn](const std::string& code,
                                                                        const std::string& account,
                                                                        const std::string& password) {
        turn->noteAnswer();
        if (!ReturnCodes::checkRetCodeIsOk(code)) {
            showNetworkAlert("", ReturnCodes::getErrorCodeDesc(code), nullptr, true);
            return;
        }
        showSignupSuccess(localized("OneKey Signup Success"),
                          {
                              {.text = localized("Congratulation user:")},
                              {withoutMarkup(localized("Account:") + account), {0, 100, 255}, 1},
                              {withoutMarkup(localized("PassWord:") + password), {255, 0, 0}, 1},
                              {.text = localized("Please Save It Carefull!")},
                          },
                          [this, held] { leaveSignup(); });
    });
}

void AccountLogin::_checkLoginPass(const std::string& account, const std::string& password) {
    m_layout.versionLabel->setString(account + "#" + GetSvnVersion());
    if (account.empty()) return showNotice(localized("InputAC"));
    if (password.empty() && account != servers().getAccountName()) return showNotice(localized("InputPW"));
    const auto turn = SingleRequest::begin(kAccountRequest);
    if (!turn) return;
    servers().login(account, password, [this, held = RefPtr(&m_cover), turn](const std::string& code) {
        turn->noteAnswer();
        onLoginReply(code);
    });
}

void AccountLogin::onLoginReply(const std::string& code) {
    m_cover.showLoginLoadingFlower(false);
    if (ReturnCodes::checkRetCodeIsOk(code)) {
        m_layout.loginNode->setVisible(false);
        m_layout.autoLoginNode->setVisible(false);
        m_cover.setState(CoverState::ServerSelection);
        return PublisherLogin::countSuccess();
    }
    // The player's own form is still there.
    if (isUsed()) return;
    const auto loginAgain = [cover = RefPtr(&m_cover)] {
        constexpr float kPause = 2.5f;
        cover->scheduleOnce([cover = cover.get()](float) { cover->showLoginUI(false, false); }, kPause,
                            "showLoginUI");
    };
    showCommonAlert("", ReturnCodes::getErrorCodeDesc(code), loginAgain, true);
}

}  // namespace Orvanta
