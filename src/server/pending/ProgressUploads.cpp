#include "server/pending/ProgressUploads.h"

#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "server/WebServers.h"

namespace Orvanta {
namespace {

template <class Map>
Done<> forgetSent(Map GameRecord::* cache, const std::function<void()>& then) {
    return [cache, then, sent = GameRecord::getInstance()->*cache,
            player = PlayerScoped::getGeneration()](bool isOk) {
        if (player != PlayerScoped::getGeneration()) return;
        if (isOk)
            std::erase_if(GameRecord::getInstance()->*cache, [&sent](const auto& entry) {
                const auto found = sent.find(entry.first);
                return found != sent.end() && found->second == entry.second;
            });
        if (then) then();
    };
}

}  // namespace

void uploadPendingAchievements(const std::function<void()>& then) {
    WebServers::uploadAchievement(GameRecord::getInstance()->m_tmpCacheAchMap,
                                  forgetSent(&GameRecord::m_tmpCacheAchMap, then));
}

void uploadPendingStatistics(const std::function<void()>& then) {
    WebServers::uploadStatisticsData(forgetSent(&GameRecord::m_tmpCacheStatisticsMap, then));
}

void uploadPendingProgress(const std::function<void()>& then) {
    uploadPendingAchievements([then] { uploadPendingStatistics(then); });
}

}  // namespace Orvanta
