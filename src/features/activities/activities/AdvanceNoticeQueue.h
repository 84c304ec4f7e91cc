#pragma once

#include <deque>
#include <set>
#include <string>

namespace Orvanta {

struct ActivityInfo;

// The activities that a picture announces, one after the other. Only the first one's pictures are fetched.
class AdvanceNoticeQueue {
public:
    // Those of the former record are no news.
    void refill(std::deque<std::string> activityIds);
    // The first, once its pictures are there; else null.
    const ActivityInfo* fetch();
    void advance();
    void onDownloadEnded(const std::string& picture);

private:
    void releasePictures();

    std::deque<std::string> m_announcedIds;
    std::deque<std::string> m_activityIds;
    std::set<std::string> m_pictures;
    // Those of them that are no files of the game.
    std::set<std::string> m_downloads;
};

}  // namespace Orvanta
