#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "engine/base/RefPtr.h"
#include "server/downloads/IImageDownloaderObserver.h"

namespace engine {
class HttpReply;
class Image;
class Texture;
}  // namespace engine

namespace Orvanta {

// Pictures that the server names by their address. Each is kept under a key until it is removed.
class ImageDownloader : public Singleton<ImageDownloader>, public Observable<IImageDownloaderObserver> {
public:
    struct ImageDownloadInfo {
        enum class State : int { fresh = 0, loading = 1, finished = 2, forgotten = 3 };

        ImageDownloadInfo();
        ~ImageDownloadInfo();

        State state = State::fresh;
        // Null without a picture, also after a failed download.
        std::shared_ptr<const Image> image;
        RefPtr<Texture> texture;
    };
    // The bytes that came; null after a failure.
    using DataHandler = std::function<void(const std::string* data)>;

    // False when this picture is on its way already; `done` then runs without waiting for it.
    bool downloadImage(const std::string& key, const std::string& url, const std::function<void()>& done);
    // Null for an unknown key.
    const ImageDownloadInfo* getImage(const std::string& key) const;
    // Null until the picture has come.
    Texture* findTexture(const std::string& key) const;
    bool removeImage(const std::string& key);

    // Posts the body, if there is one.
    static void requestHttpData(const DataHandler& done, const std::string& url, const std::string& body,
                                const std::string& tag);

private:
    static void onHttpResponsed(const DataHandler& done, const HttpReply* reply);
    void finish(const std::string& key, const std::shared_ptr<const Image>& image);

    std::map<std::string, ImageDownloadInfo> m_images;
};

}  // namespace Orvanta
