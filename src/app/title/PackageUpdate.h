#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "server/downloads/CurlDownDelegate.h"

namespace Orvanta {

class LoadingCoverScene;
struct CoverLayout;

// Before the login: asks the channel whether there is a newer package, and downloads it.
class PackageUpdate : public CurlDownDelegate {
public:
    PackageUpdate(LoadingCoverScene& cover, Node* layout);

    void getUpdateInfo();
    void downloadData();
    void onCheckUpdateVersion(bool needUpdate, const std::string&, const std::string&);
    void _startupApkDownloadTask(const std::string& url, const std::string& folder);

    void onError(int code) override;
    void onProgress(double percent, const CurlDown& download, const std::string& path) override;
    void onSuccess(const std::string& path) override;

private:
    void checkUpdate();
    void retryDownload();

    LoadingCoverScene& m_cover;
    const CoverLayout& m_layout;
    Node* m_noFlowTipLabel = nullptr;
    bool m_isDownloading = false;
    // The scene, while a download reports to it.
    RefPtr<LoadingCoverScene> m_heldByDownload;
    std::string m_packageURL;
    std::string m_packagePath;
};

}  // namespace Orvanta
