#pragma once

#include <functional>

#include "core/base/Observable.h"
#include "features/social/OnlineFakePlayerInfo.h"
#include "features/social/ranks/IOnlineFakePlayerObserver.h"
#include "record/json/Json.h"

namespace Orvanta {

// The players that the server lets walk through the hubs.
class OnlineFakePlayerMgr : public Observable<IOnlineFakePlayerObserver> {
public:
    static OnlineFakePlayerMgr* getInstance();

    void loadRecord(JsonValue& record, JsonAllocator& allocator);
    // At most so many of the hub's, drawn at random.
    std::vector<OnlineFakePlayerMiniInfo> getPlayers(const std::string& scene, int count);
    // Null until it was asked for.
    const OnlineFakePlayerInfo* getDetailInfo(const std::string& accountId) const;
    void requestDetailInfo(const std::string& scene, const std::string& accountId,
                           const std::function<void(bool, const std::string&)>& done);
};

}  // namespace Orvanta
