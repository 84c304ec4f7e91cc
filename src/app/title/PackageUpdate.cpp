/*
 * Checks for a new package on behalf of the title scene and downloads it, changing the scene's
 * state and labels through a reference. The check ends in the data loading, the package check or
 * the way to the login. The download runs on a detached thread that reports to this object, and
 * the reports are queued for the main thread before any label changes. The scene is held while a
 * download runs, and this object must stay alive for as long as its callbacks can come.
 */
#include "app/title/PackageUpdate.h"

#include <thread>

#include "app/platform/channels/ThirdPlugin.h"
#include "app/start/BuildSwitches.h"
#include "app/title/LoadingCoverScene.h"
#include "config/LocaleManager.h"
#include "core/files/ResourceFiles.h"
#include "core/layout/ChildBinder.h"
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

PackageUpdate::PackageUpdate(LoadingCoverScene& cover, Node* layout)
    : m_cover(cover), m_layout(cover.getLayout()) {
    // The label is optional, so it may stay null and is tested before use.
    bindChildren(layout, {bindOptional("ProgressNode/noFlowTipLabel", m_noFlowTipLabel)});
}

void PackageUpdate::getUpdateInfo() {
    // The action runs on the scene but calls this object, so this object must still exist when the
    // delay is over.
    m_cover.runAction(actions::sequence({actions::delay(0.1f), actions::call([this] { checkUpdate(); })}));
}

void PackageUpdate::checkUpdate() {
    m_cover.showBasePercent();
    // Offline there is neither an update to ask for nor a login.
    if (isOfflineVer()) return m_cover.setState(CoverState::DataLoading);
    if (IsUseApkCheckUpdate()) {
        m_layout.tipLabel->setScale(0.7f);
        m_layout.tipLabel->setString(localized("check update info"));
        return m_cover.setState(CoverState::PackageCheck);
    }
    // Only informs the waiting window; the way to the login goes on without the answer.
    if (ThirdPlugin::getPluginType() == PluginType::tovix)
        ThirdPlugin::getInstance()->checkUpdate([](bool needUpdate, const std::string&, const std::string&) {
            WebServerWaitUI::getUI()->setWaitsForUpdate(needUpdate);
        });
    m_cover._gotoSplashLoginStage();
}

void PackageUpdate::downloadData() {
    m_layout.progressNode->setVisible(true);
    m_isDownloading = false;
    const bool willAnswer = ThirdPlugin::getInstance()->checkUpdate(
        [this, held = RefPtr(&m_cover)](bool needUpdate, const std::string& url, const std::string& folder) {
            onCheckUpdateVersion(needUpdate, url, folder);
        });
    if (!willAnswer) onCheckUpdateVersion(false, "", "");
}

void PackageUpdate::onCheckUpdateVersion(bool needUpdate, const std::string&, const std::string&) {
    if (needUpdate) {
        if (m_noFlowTipLabel) m_noFlowTipLabel->setVisible(false);
        return;
    }
    m_cover.showBasePercent();
    m_cover._gotoSplashLoginStage();
}

void PackageUpdate::_startupApkDownloadTask(const std::string& url, const std::string& folder) {
    // The exchange tests and sets the flag in one step: the first call finds false and goes on, a
    // second one gets the notice.
    if (std::exchange(m_isDownloading, true)) {
        showNotice(localized("repeat downloading"));
        return;
    }
    m_packageURL = url;
    m_packagePath = folder;
    // Released on the main thread by onError() or onSuccess(), after their last use of the scene.
    m_heldByDownload = &m_cover;
    const auto download = std::make_shared<CurlDown>(url, folder);
    download->setDelegate(this);
    // The thread owns a share of the download, which therefore outlives this method.
    std::thread([download] { download->downloadControler(); }).detach();
}

void PackageUpdate::onProgress(double percent, const CurlDown& download, const std::string&) {
    // A double, so the division keeps its decimals: 1572864 bytes are shown as 1.50mb.
    constexpr double kMegabyte = 1 << 20;
    const std::string text =
        createStringFromFormat("%.2fmb/%.2fmb(%.2f%%)", download.getDownloadedLength() / kMegabyte,
                               download.getTotalLength() / kMegabyte, percent);
    Director::instance().scheduler().runOnMainThread([this, percent, text] {
        m_layout.loadingBar->setPercent(static_cast<float>(percent));
        m_layout.tipLabel->setString(text);
    });
}

void PackageUpdate::onError(int) {
    Director::instance().scheduler().runOnMainThread([this] {
        // The alert may outlive the scene.
        const auto retry = [this, cover = &m_cover] {
            if (LoadingCoverScene::getCurrent() == cover) retryDownload();
        };
        showCommonAlert("", localized("download error"), retry, true);
        m_heldByDownload = nullptr;
    });
}

void PackageUpdate::onSuccess(const std::string& path) {
    Director::instance().scheduler().runOnMainThread([this, path] {
        ThirdPlugin::getInstance()->installApk(path);
        // Released after the installation was started, because the scene may end with this
        // reference.
        m_heldByDownload = nullptr;
    });
}

void PackageUpdate::retryDownload() {
    m_isDownloading = false;
    // The stored values are passed by reference and assigned to themselves, which std::string
    // allows.
    _startupApkDownloadTask(m_packageURL, m_packagePath);
}

}  // namespace Orvanta
