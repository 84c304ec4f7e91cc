#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/base/Observable.h"
#include "features/social/ranks/IOnlineFakePlayerObserver.h"
#include "record/json/Json.h"
#include "record/types/OnlineFakePlayerInfo.h"

namespace Orvanta {

struct LeaderBoardData;

// The players that the server lets walk through the hubs ("main") or that were looked up in the ranks
// ("rank"), and their details.
class OnlineFakePlayerMgr : public Observable<IOnlineFakePlayerObserver> {
public:
    using Text = const std::string&;
    using Players = std::vector<OnlineFakePlayerMiniInfo>;

    static OnlineFakePlayerMgr* getInstance();
    void loadRecord(JsonValue& record, JsonAllocator& allocator);
    void clear();

    const Players& getPlayers(Text scene) { return m_players[scene]; }
    // At most so many, drawn at random.
    Players getPlayers(Text scene, int count);
    const OnlineFakePlayerMiniInfo* getPlayerMiniInfo(Text scene, Text accountId) const;
    // False when it is listed already.
    bool insertRankIfHavent(const LeaderBoardData& row);

    // Null until it was asked for.
    const OnlineFakePlayerInfo* getDetailInfo(Text accountId) const;
    // One at a time; answers whether it is on its way.
    bool requestDetailInfo(Text scene, Text accountId, const std::function<void(bool, Text)>& done);
    // Whether a request could be made now.
    bool requestPlayers(Text scene) const;

private:
    std::map<std::string, Players> m_players;
    std::map<std::string, OnlineFakePlayerInfo> m_details;
};

}  // namespace Orvanta
