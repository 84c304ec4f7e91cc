/*
 * Decides before the login whether the app's package has to be updated, and downloads the new
 * package if asked to. After a short delay the check leads to the data loading, the package check
 * or the login. A download runs on its own detached thread with the scene as its delegate, and its
 * reports are passed to the main thread before they touch the scene. Until success or failure has
 * been handled there, the scene holds a reference to itself.
 */
#include <thread>

#include "app/platform/channels/ThirdPlugin.h"
#include "app/start/BuildSwitches.h"
#include "app/title/LoadingCoverScene.h"
#include "config/LocaleManager.h"
#include "core/files/ResourceFiles.h"
#include "core/text/TextHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/text/Label.h"
#include "engine/ui/LoadingBar.h"
#include "server/downloads/CurlDown.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {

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
    // The login doesn't wait for this answer; it only tells the waiting window whether an update
    // is due.
    if (ThirdPlugin::getPluginType() == PluginType::tovix)
        ThirdPlugin::getInstance()->checkUpdate([](bool needUpdate, const std::string&, const std::string&) {
            WebServerWaitUI::getUI()->setWaitsForUpdate(needUpdate);
        });
    _gotoSplashLoginStage();
}

void LoadingCoverScene::_gotoSplashLoginStage() {
    // The exchange runs only if the splash is in use. The first call then finds false and shows
    // it; later ones go to the login.
    const bool showsSplash = isUseSplashScreen() && !std::exchange(s_isSplashShown, true);
    setState(showsSplash ? CoverState::Splash : CoverState::Login);
}

void LoadingCoverScene::downloadData() {
    m_progressNode->setVisible(true);
    m_isDownloading = false;
    const bool willAnswer = ThirdPlugin::getInstance()->checkUpdate(
        [cover = RefPtr(this)](bool needUpdate, const std::string& url, const std::string& folder) {
            cover->onCheckUpdateVersion(needUpdate, url, folder);
        });
    // No answer will come, so this counts as no update and the login follows.
    if (!willAnswer) onCheckUpdateVersion(false, "", "");
}

void LoadingCoverScene::onCheckUpdateVersion(bool needUpdate, const std::string&, const std::string&) {
    // With an update due, the state stays as it is and the login isn't reached.
    if (needUpdate) {
        if (m_noFlowTipLabel) m_noFlowTipLabel->setVisible(false);
        return;
    }
    showBasePercent();
    _gotoSplashLoginStage();
}

void LoadingCoverScene::_startupApkDownloadTask(const std::string& url, const std::string& folder) {
    if (std::exchange(m_isDownloading, true)) {
        showCommonAlert("", localized("repeat downloading"), nullptr, false);
        return;
    }
    m_packageURL = url;
    m_packagePath = folder;
    // The thread works with a plain pointer to this scene, so the reference keeps it alive until
    // onError() or onSuccess() lets go.
    m_heldByDownload = this;
    const auto download = std::make_shared<CurlDown>(url, folder);
    download->setDelegate(this);
    std::thread([download] { download->downloadControler(); }).detach();
}

void LoadingCoverScene::onProgress(double percent, const CurlDown& download, const std::string&) {
    constexpr double kMegabyte = 1 << 20;
    // Made at once, because the download is only borrowed for this call. 5242880 of 20971520 bytes
    // at 25 percent give "5.00mb/20.00mb(25.00%)".
    const std::string text =
        createStringFromFormat("%.2fmb/%.2fmb(%.2f%%)", download.getDownloadedLength() / kMegabyte,
                               download.getTotalLength() / kMegabyte, percent);
    Director::instance().scheduler().runOnMainThread([this, percent, text] {
        m_loadingBar->setPercent(static_cast<float>(percent));
        m_tipLabel->setString(text);
    });
}

void LoadingCoverScene::onError(int) {
    Director::instance().scheduler().runOnMainThread([this] {
        // The alert may outlive this scene.
        const auto retry = [this] {
            // Compares the pointer alone, without reading the scene, which may be gone by then.
            if (s_currentLoadingCoverScene == this) retryDownload();
        };
        showCommonAlert("", localized("download error"), retry, true);
        m_heldByDownload = nullptr;
    });
}

void LoadingCoverScene::onSuccess(const std::string& path) {
    Director::instance().scheduler().runOnMainThread([this, path] {
        ThirdPlugin::getInstance()->installApk(path);
        // Comes last, since this may be the final reference to the scene.
        m_heldByDownload = nullptr;
    });
}

void LoadingCoverScene::retryDownload() {
    // Without this the start would take the download for a running one and only show the alert.
    m_isDownloading = false;
    _startupApkDownloadTask(m_packageURL, m_packagePath);
}

}  // namespace Orvanta
