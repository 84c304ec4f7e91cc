/*
 * Keeps the server's announcements in a queue and hands them out one at a time. loadOnlineRecord
 * fills the queue; fetch walks it from the front, passes over what has yet to begin, waits for a
 * picture that is still loading, and drops what no longer holds. A notice leaves the queue as it
 * is fetched, so each is handed out once per load.
 */
#include "features/activities/activities/ForenoticeMgr.h"

#include "features/activities/activities/ActivityRecord.h"
#include "record/PlayerScoped.h"
#include "record/json/JsonReader.h"
#include "server/NetWorkTime.h"
#include "server/downloads/ImageDownloader.h"

namespace Orvanta {

namespace {

const PlayerScoped kForget([] { ForenoticeMgr::deleteInstance(); });

ForenoticeData readNotice(const JsonValue& entry) {
    const auto text = [&entry](const char* key) { return JsonReader::getConfigString(entry, key, ""); };
    return {.type = text("type"),
            .Nav = text("Nav"),
            .startTime = text("startTime"),
            .endTime = text("endTime"),
            .UI = text("UI"),
            .Title = text("Title"),
            .desc = text("desc"),
            .reward = text("reward")};
}

std::optional<ActivityType> findAnnouncedType(const std::string& destination) {
    constexpr std::string_view kPrefix = "activity:";
    // "activity:12" gives the type with the number 12; a destination of no known form gives none.
    if (destination.starts_with(kPrefix))
        return static_cast<ActivityType>(Value(destination.substr(kPrefix.size())).asInt());
    if (destination == "nav_limitgacha") return ActivityType::TimeLimitedCharGacha;
    if (destination == "nav_sevensignday") return ActivityType::SevenDaySign;
    return {};
}

}  // namespace

void ForenoticeMgr::loadOnlineRecord(const JsonValue& record) {
    const JsonValue* notices = JsonReader::find(record, "activitylink");
    // Without a list the old queue stays; a list, even an empty one, replaces it whole.
    if (!notices || !notices->IsArray()) return;
    m_queue.clear();
    for (const JsonValue& entry : notices->GetArray()) m_queue.push_back(readNotice(entry));
}

bool ForenoticeMgr::fetch(ForenoticeData& next) {
    for (auto notice = m_queue.begin(); notice != m_queue.end();) {
        if (getTimeFromString(notice->startTime) > NetWorkTime::getTime()) {
            ++notice;
            continue;
        }
        // A picture on its way holds up the notices behind it too, which keeps the server's order.
        // The caller has to ask again later, as nothing reports the end of the download.
        if (!checkPrepared(*notice)) return false;
        next = *notice;
        notice = m_queue.erase(notice);
        // Checked after the removal: a notice that has ended, or whose download failed, is gone
        // for good and the search goes on.
        if (checkValided(next)) return true;
    }
    return false;
}

bool ForenoticeMgr::checkPrepared(const ForenoticeData& notice) {
    if (!notice.needsDownload()) return true;
    ImageDownloader& downloader = *ImageDownloader::getInstance();
    // A failed download counts as prepared as well, or it would block the queue; checkValided then
    // finds no texture and rejects it.
    if (const auto* download = downloader.getImage(notice.UI))
        return download->state != ImageDownloader::ImageDownloadInfo::State::loading;
    downloader.downloadImage(notice.UI, notice.UI, nullptr);
    return false;
}

bool ForenoticeMgr::checkValided(const ForenoticeData& notice) {
    return (!notice.needsDownload() || ImageDownloader::getInstance()->findTexture(notice.UI)) &&
           checkIsActived(notice);
}

bool ForenoticeMgr::checkIsActived(const ForenoticeData& notice) {
    if (!ActivityInfo{{.startTime = notice.startTime, .endTime = notice.endTime}}.isActived()) return false;
    const std::optional<ActivityType> announced = findAnnouncedType(notice.Nav);
    // A picture needs only its own period. A card also needs the activity it leads to, if its
    // destination names one.
    return notice.isPicture() || !announced || ActivityRecord::getInstance()->isActived(*announced);
}

}  // namespace Orvanta
