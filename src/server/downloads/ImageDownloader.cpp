/*
 * Fetches pictures over HTTP, decodes them through the AsyncLoader and keeps image and texture
 * under a key. downloadImage marks the entry as loading and starts the request; the reply's bytes
 * go through decodeImage to finish, and then the caller and the observers are told. The entry's
 * state ties the steps together: it prevents a second download of the same key and lets
 * removeImage cancel the result of a running one. requestHttpData also serves callers that only
 * want bytes.
 */
#include "server/downloads/ImageDownloader.h"

#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/io/AsyncLoader.h"
#include "engine/net/HttpClient.h"
#include "engine/render/Image.h"
#include "engine/render/Texture.h"

namespace Orvanta {
namespace {

// Null when the bytes can't be decoded, which finish treats like a failed download.
std::shared_ptr<Image> decodeImage(const std::string& bytes) {
    auto image = std::make_shared<Image>();
    return image->decode(bytes) ? image : nullptr;
}

}  // namespace

// Defined here, where Image and Texture are complete types; the header only declares them.
ImageDownloader::ImageDownloadInfo::ImageDownloadInfo() = default;
ImageDownloader::ImageDownloadInfo::~ImageDownloadInfo() = default;

bool ImageDownloader::downloadImage(const std::string& key, const std::string& url,
                                    const std::function<void()>& done) {
    using State = ImageDownloadInfo::State;
    // A new key gets its entry here. A forgotten one goes back to loading, so the download still
    // under way will be kept after all.
    const State before = std::exchange(m_images[key].state, State::loading);
    if (before == State::loading || before == State::forgotten) {
        if (done) Director::instance().scheduler().runOnMainThread(done);
        return false;
    }
    const auto take = [this, key, done](const AsyncLoader::Result& image) {
        // Stored first, so that `done` and the observers already find the picture.
        finish(key, std::static_pointer_cast<Image>(image));
        if (done) done();
        notify(&IImageDownloaderObserver::OBS_OnImageDownloaded, key);
    };
    const auto decode = [take](const std::string* data) {
        AsyncLoader::Work work;
        // `data` points into the reply, so the work takes its own copy of the bytes. After a
        // failure the work stays empty.
        if (data) work = [bytes = *data] { return decodeImage(bytes); };
        AsyncLoader::instance().load(work, take);
    };
    requestHttpData(decode, url, "", key);
    return true;
}

// A picture that was there before stays when the new one doesn't come.
void ImageDownloader::finish(const std::string& key, const std::shared_ptr<const Image>& image) {
    ImageDownloadInfo& info = m_images[key];
    if (info.state == ImageDownloadInfo::State::forgotten) {
        // removeImage was called during the download, so the result is dropped with the entry.
        m_images.erase(key);
        return;
    }
    info.state = ImageDownloadInfo::State::finished;
    if (!image) return;
    info.image = image;
    // The function holds the image as well, so the pixels live as long as the texture keeps that
    // function.
    info.texture = Texture::create(*image, [image] { return image; });
}

const ImageDownloader::ImageDownloadInfo* ImageDownloader::getImage(const std::string& key) const {
    const auto found = m_images.find(key);
    return found == m_images.end() ? nullptr : &found->second;
}

Texture* ImageDownloader::findTexture(const std::string& key) const {
    const ImageDownloadInfo* download = getImage(key);
    return download ? download->texture.get() : nullptr;
}

// False only for an unknown key. A loading entry is just marked, because finish would create it
// anew if it were erased here.
bool ImageDownloader::removeImage(const std::string& key) {
    const auto found = m_images.find(key);
    if (found == m_images.end()) return false;
    // A download under way ends first.
    if (found->second.state == ImageDownloadInfo::State::loading)
        found->second.state = ImageDownloadInfo::State::forgotten;
    else if (found->second.state != ImageDownloadInfo::State::forgotten)
        m_images.erase(found);
    return true;
}

void ImageDownloader::requestHttpData(const DataHandler& done, const std::string& url,
                                      const std::string& body, const std::string& tag) {
    constexpr int kPatience = 90;
    HttpRequest* request = HttpRequest::create();
    request->url = url;
    request->method = body.empty() ? HttpRequest::Method::get : HttpRequest::Method::post;
    request->data = body;
    request->tag = tag;
    request->handler = [done](HttpClient*, const HttpReply* reply) { onHttpResponsed(done, reply); };
    // The timeouts are set on the shared client, not on this request alone.
    HttpClient::instance().setConnectTimeout(kPatience);
    HttpClient::instance().setReadTimeout(kPatience);
    HttpClient::instance().send(request);
}

void ImageDownloader::onHttpResponsed(const DataHandler& done, const HttpReply* reply) {
    constexpr long kOk = 200;
    // The handler gets a pointer into the reply and must copy what it wants to keep.
    done(reply && reply->transferred && reply->status == kOk ? &reply->data : nullptr);
}

}  // namespace Orvanta
