/*
 * Decides which state the cover screen enters after its start: loading data when offline, the
 * package check, the splash or the login. The check begins with getUpdateInfo and a short delay.
 * downloadData asks the plugin once more, and its answer either leaves the screen as it is or
 * leads on to splash or login.
 */
#include "app/BuildSwitches.h"
#include "app/LoadingCoverScene.h"
#include "app/platform/ThirdPlugin.h"
#include "config/LocaleManager.h"
#include "core/ResourceFiles.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "server/WebServerWaitUI.h"

namespace Orvanta {
namespace {

// The channel brings the new version itself; until then the screen stays closed.
void waitForUpdate(bool needUpdate) {
    constexpr int kWaits = 10;
    // Nothing here closes the wait window again.
    for (int i = 0; needUpdate && i < kWaits; ++i) WebServerWaitUI::getUI()->showForUI();
}

}  // namespace

void LoadingCoverScene::getUpdateInfo() {
    runAction(actions::sequence({actions::delay(0.1f), actions::call([this] { checkUpdate(); })}));
}

void LoadingCoverScene::checkUpdate() {
    showBasePercent();
    if (isOfflineVer()) return setState(CoverState::DataLoading);
    if (IsUseApkCheckUpdate()) {
        m_tipLabel->setScale(0.7f);
        m_tipLabel->setString(localized("check update info"));
        return setState(CoverState::PackageCheck);
    }
    // The flow goes on without waiting for the answer. The callback captures nothing, so it may
    // come after this scene is gone.
    if (ThirdPlugin::getPluginType() == PluginType::tovix)
        ThirdPlugin::getInstance()->checkUpdate(
            [](bool needUpdate, const std::string&, const std::string&) { waitForUpdate(needUpdate); });
    _gotoSplashLoginStage();
}

void LoadingCoverScene::_gotoSplashLoginStage() {
    // The flag is touched only when splash screens are in use. The first pass then shows the
    // splash, and later ones go straight to the login.
    const bool showsSplash = isUseSplashScreen() && !std::exchange(s_isSplashShown, true);
    setState(showsSplash ? CoverState::Splash : CoverState::Login);
}

void LoadingCoverScene::downloadData() {
    m_progressNode->setVisible(true);
    m_isDownloading = false;
    // The callback holds a reference to the cover, which therefore lives until the answer has
    // come.
    ThirdPlugin::getInstance()->checkUpdate(
        [cover = RefPtr(this)](bool needUpdate, const std::string& url, const std::string& folder) {
            cover->onCheckUpdateVersion(needUpdate, url, folder);
        });
}

void LoadingCoverScene::onCheckUpdateVersion(bool needUpdate, const std::string&, const std::string&) {
    // No state is set here, so the screen stays where it is while an update is needed.
    if (needUpdate) {
        if (m_noFlowTipLabel) m_noFlowTipLabel->setVisible(false);
        return;
    }
    showBasePercent();
    _gotoSplashLoginStage();
}

void LoadingCoverScene::_startupApkDownloadTask(const std::string&, const std::string&) {
    NOT_BUILT("LoadingCoverScene::_startupApkDownloadTask");
}

void LoadingCoverScene::onError(int) {
    NOT_BUILT("LoadingCoverScene::onError");
}

void LoadingCoverScene::onProgress(double, const CurlDown&, const std::string&) {
    NOT_BUILT("LoadingCoverScene::onProgress");
}

void LoadingCoverScene::onSuccess(const std::string&) {
    NOT_BUILT("LoadingCoverScene::onSuccess");
}

}  // namespace Orvanta
