#include "app/platform/services/ShareHelpers.h"

#include "app/platform/services/IShare.h"
#include "config/LocaleManager.h"
#include "core/base/LockClick.h"
#include "core/windows/CommonAlerts.h"
#include "engine/io/FileUtils.h"
#include "engine/render/ScreenCapture.h"
#include "record/PlayerScoped.h"

namespace Orvanta {
namespace {

constexpr long kLockTime = 5000;
constexpr const char* kPicture = "share.jpg";

LockClick s_pictureLock;
LockClick s_screenLock;
const PlayerScoped kForget([] {
    s_pictureLock.Unlock();
    s_screenLock.Unlock();
});

void showFailure() {
    showNotice(localized("id_share_fail"));
}

void share(const std::string& picturePath, const std::function<void()>& done) {
    const std::map<std::string, std::string> parameters = {
        {"title", localized("share_title")},
        {"titleUrl", ""},
        {"site", localized("share_site")},
        {"siteUrl", ""},
        {"imagePath", picturePath},
        {"imageUrl", ""},
        {"url", ""},
        {"text", localized("share_text")},
        {"comment", localized("comment")},
    };
    IShare::getInstance()->share(parameters, [done](int result, const char*) {
        if (result != 0) showFailure();
        if (done) done();
    });
}

}  // namespace

void shareToFriend() {
    if (!s_pictureLock.Lock(kLockTime)) return;
    // Other apps can read the copy, not the package. By its name alone the former copy would be found.
    const FileUtils& files = FileUtils::instance();
    files.writeFile(kPicture, files.readFile(files.packagePath() + kPicture));
    share(files.writablePath() + kPicture, [] { s_pictureLock.Unlock(); });
}

void shareImageToFriend(const std::string& picturePath) {
    share(picturePath, nullptr);
}

void shareScreenToFriend() {
    if (!s_screenLock.Lock(kLockTime)) return;
    captureScreen("share.png", [](bool ok, const std::string& path) {
        if (ok) return shareImageToFriend(path);
        showFailure();
    });
}

}  // namespace Orvanta
