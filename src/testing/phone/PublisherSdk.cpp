#include "testing/phone/PublisherSdk.h"

#include <algorithm>

#include "app/platform/channels/TovixSDKApi.h"
#include "app/platform/java/AndroidHelpers.h"
#include "app/platform/java/AppActivity.h"
#include "app/platform/java/JavaClass.h"
#include "app/start/GameIniter.h"
#include "config/LocaleManager.h"
#include "core/windows/AlertViewUI.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"

namespace Orvanta {
namespace {

constexpr const char* kPaySignature =
    "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;I"
    "Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;"
    "Ljava/lang/String;Ljava/lang/String;IILjava/lang/String;Ljava/lang/String;)V";

// The SDK's own question before the game ends.
void askToExit() {
    constexpr const char* kName = "exitQuestion";
    constexpr float kGlobalZOrder = 3000;
    const auto isOpen = [](const auto& window) { return window->getName() == kName; };
    if (std::ranges::any_of(ModuleUI::s_waitingStack, isOpen)) return;
    AlertViewUI* question = AlertViewUI::create({.text = localized("id_quitGame"), .hasCancel = true});
    if (!question) return exitApp();
    question->setName(kName);
    question->onOk(exitApp);
    showWindow(question, kGlobalZOrder);
}

// A Java method that answers nothing.
JavaBridge::Function does(std::function<void()> action) {
    return [action](const JavaArguments&) {
        action();
        return JavaResult();
    };
}

}  // namespace

PublisherSdk& PublisherSdk::instance() {
    static PublisherSdk instance;
    return instance;
}

void PublisherSdk::install() {
    const auto answer = [](const char* method, const char* signature, JavaBridge::Function function) {
        JavaBridge::instance().setFunction(JavaClass::ofApp("TovixSDKApi").path(), method, signature,
                                           std::move(function));
    };
    const auto nothing = does([] {});
    answer("TovIxInit", "()V", does([] { TovixSDKApi::nativeTovIxOnInit(true); }));
    answer("TovIxLogin", "()V", does([this] { login(); }));
    answer("TovIxSwitchLogin", "()V", does([this] { switchLogin(); }));
    answer("TovIxLogout", "()V", does([] { TovixSDKApi::nativeTovixOnLogout(); }));
    answer("TovIxCheckUpdate", "()V",
           does([this] { TovixSDKApi::nativeTovIxOnCheckUpdate(!updateUrl.empty(), updateUrl, ""); }));
    answer("TovIxInstallApk", "(Ljava/lang/String;)V", nothing);
    answer("TovIxExit", "()V", does(askToExit));
    answer("TovIxSubmitExtraData", "(Ljava/lang/String;)V", nothing);
    answer("TovIxQueryAntiAddiction", "()V",
           does([this] { TovixSDKApi::nativeTovixOnAntiAddiction(isOfAge, false); }));
    answer("TovIxShowFloatMenu", "()V", nothing);
    answer("TovIxRealNameRegister", "()V", nothing);
    answer("SetEnterGameSuccess", "()V", nothing);
    answer("TovIxPay2", kPaySignature, does([this] {
               if (payCode == 0) onPayment();
               if (answersPayments) TovixSDKApi::nativeTovIxOnPayResult(payCode, payMessage);
           }));
    answer("TovixHasFunc", "(Ljava/lang/String;)Z",
           [this](const JavaArguments& arguments) { return functions[std::get<std::string>(arguments[0])]; });
    answer("TovixGetCurrFlag", "()I", [](const JavaArguments&) { return 1; });
    answer("TovixGetChannelId", "()Ljava/lang/String;",
           [](const JavaArguments&) { return std::string("desktop"); });
    JavaBridge::instance().setFunction(JavaClass::ofApp("AppActivity").path(), "restartAppWithCommand",
                                       "(Ljava/lang/String;)V", [this](const JavaArguments& arguments) {
                                           restart(std::get<std::string>(arguments[0]));
                                           return JavaResult();
                                       });
    TovixSDKApi::nativeTovIxOnInit(true);
}

void PublisherSdk::chooseAccount(const std::string& token) {
    m_account = static_cast<std::size_t>(std::ranges::find(tokens, token) - tokens.begin());
    if (m_account == tokens.size()) tokens.push_back(token);
}

void PublisherSdk::login() {
    if (refusedLogins > 0) {
        --refusedLogins;
        TovixSDKApi::nativeTovIxOnLogin(false, "cancelled");
    } else {
        TovixSDKApi::nativeTovIxOnLogin(true, tokens.at(m_account));
    }
}

void PublisherSdk::switchLogin() {
    m_account = (m_account + 1) % tokens.size();
    refusedLogins = 0;
    login();
}

// The game goes back to its login in place of a new start, and finds the command there.
void PublisherSdk::restart(const std::string& command) {
    nativeOnRestartAppCommand(command);
    Director::instance().scheduler().runOnMainThread([] { GameIniter::getInstance()->relogin(""); });
}

}  // namespace Orvanta
