/*
 * Works through a queue of activity ids and holds each one back until its pictures are there. The
 * first fetch for an id starts the downloads and returns null; a later one returns the activity.
 * advance drops the first id and starts on the next, and a failed download does the same. A filled
 * m_pictures means that the first id has been started.
 */
#include "features/activities/activities/AdvanceNoticeQueue.h"

#include "engine/io/FileUtils.h"
#include "features/activities/activities/ActivityRecord.h"
#include "server/downloads/ImageDownloader.h"

namespace Orvanta {

void AdvanceNoticeQueue::refill(std::deque<std::string> activityIds) {
    // Compares with the last full list, not with what is left of it, so loading the same list
    // again doesn't repeat notices already shown.
    if (activityIds == std::exchange(m_announcedIds, activityIds)) return;
    m_activityIds = std::move(activityIds);
    releasePictures();
    fetch();
}

const ActivityInfo* AdvanceNoticeQueue::fetch() {
    if (m_activityIds.empty()) return nullptr;
    const ActivityInfo* activity = ActivityRecord::getInstance()->findActivity(m_activityIds.front());
    if (!activity) {
        advance();
        return nullptr;
    }
    ImageDownloader& downloader = *ImageDownloader::getInstance();
    if (!m_pictures.empty()) {
        const auto hasCome = [&](const std::string& picture) { return downloader.findTexture(picture); };
        // If no picture needed a download, the set is empty and all_of is true at once.
        return std::ranges::all_of(m_downloads, hasCome) ? activity : nullptr;
    }
    m_pictures = {activity->basic.icon, activity->basic.desc};
    for (const std::string& picture : m_pictures) {
        if (FileUtils::instance().fileExists(picture)) continue;
        m_downloads.insert(picture);
        downloader.downloadImage(picture, picture, nullptr);
    }
    return nullptr;
}

void AdvanceNoticeQueue::advance() {
    if (!m_activityIds.empty()) m_activityIds.pop_front();
    releasePictures();
    fetch();
}

void AdvanceNoticeQueue::onDownloadEnded(const std::string& picture) {
    const auto* download = ImageDownloader::getInstance()->getImage(picture);
    // An ended download without a texture has failed, and waiting for it would block the queue.
    if (m_downloads.contains(picture) && download && !download->texture) advance();
}

void AdvanceNoticeQueue::releasePictures() {
    m_pictures.clear();
    for (const std::string& picture : std::exchange(m_downloads, {}))
        ImageDownloader::getInstance()->removeImage(picture);
}

}  // namespace Orvanta
