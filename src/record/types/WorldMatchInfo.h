#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// A player of the world match. An empty record id is a free place.
struct SinglePlayerInfo {
    int iconIndex = -1;
    int power = 0;
    std::string recordId;
    std::string name;
};

struct SingleMatchData {
    SinglePlayerInfo playerInfoOne;
    SinglePlayerInfo playerInfoTwo;
    std::string winRecordId;
    std::string score;
};

// The bracket: four quarter-finals, two semi-finals, the final.
struct ScheduleData {
    std::vector<SingleMatchData> matchDataVec;
    // A server time, whatever its name says.
    int nextScheduleLeftTime = 0;
    // 0 may register, 1 registered, 2 too late.
    int joinType = 0;
    int curPhase = 1;
};

struct MatchMsgData {
    std::string turns;
    std::string desc;
    SinglePlayerInfo playerInfoOne;
    SinglePlayerInfo playerInfoTwo;
    // 0 when the first player won.
    int winTag = 0;
};

// Fights that are presented one after another.
struct MatchRecordData {
    int startTime = 0;
    int interval = 0;
    std::vector<MatchMsgData> matchMsgVec;
};

// A bet of the player.
struct GuessRecordData {
    std::string name;
    std::string recordId;
    int iconIndex = 0;
    int betNumber = 0;
    // -1 open, 0 lost, 1 won.
    int isRight = -1;
};

struct WorldMatchInfo {
    int matchNumber = 0;
    std::vector<int> betNumList;
    ScheduleData scheduleData;
    MatchRecordData matchRecordData;
    MatchRecordData selfMatchRecordData;
    std::vector<GuessRecordData> guessRecordDataVec;
    std::vector<SinglePlayerInfo> historyInfoVec;
};

}  // namespace Orvanta
