#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "features/social/ranks/IRankUIDataObserver.h"
#include "record/types/Property.h"

namespace Orvanta {

enum class RankTypeEnum : int {
    TotalFight = 1,
    GuildPower = 2,
    StageProcess = 3,
    TowerFloor = 4,
    AchPoint = 5
};

// The boards of the ranks window: loaded page by page, and kept.
class RankUIDataManager : public Singleton<RankUIDataManager>, public Observable<IRankUIDataObserver> {
public:
    using Rows = std::vector<LeaderBoardData>;

    static std::string getLeaderBoardIDByType(RankTypeEnum type);
    // The kept rows come in the next turn; a caller who knows another version has them loaded anew, too.
    void requestLeaderBoardDataVec(const std::string& boardId, int knownVersion);
    void loadRank(const std::string& boardId, bool reset);
    void clearLearderBoardTmpMap() { m_records.clear(); }
    void reportScore(RankTypeEnum type, int score);
    static std::string convertInfoToTag(const std::string& name, const std::string& icon) {
        return name + "," + icon;
    }
    // A row takes the place of that with its rank.
    static void _mergeRankData(Rows& rows, const Rows& more);

    PROPERTY(int, PageSize, 20)
    PROPERTY(int, MaxSize, 100)
    // As last seen in the window.
    PROPERTY(int, SelfRank, -1)
    PROPERTY(int, GuildRank, -1)

private:
    struct LeaderboardRecord {
        Rows rows;
        int version = 0;
    };
    struct Page {
        std::string boardId;
        int version;
        int start;
        int rowLimit;
    };

    void takePage(const Page& page, const std::string& boardId, const Rows& rows, bool isOk);

    std::map<std::string, LeaderboardRecord> m_records;
    int m_versionCounter = 0;
};

}  // namespace Orvanta
