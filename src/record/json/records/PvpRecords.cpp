#include "record/GameRecord.h"
#include "record/json/DescribeRecord.h"
#include "record/types/PvpBoardData.h"
#include "record/types/PvpLogData.h"
#include "record/types/PvpOppProfileData.h"
#include "record/types/WorldMatchInfo.h"

namespace Orvanta {

// The arena and the world match.

template <>
RecordFields<PvpOppProfileData> describe() {
    return {
        {"recordId", &PvpOppProfileData::recordId},     {"playerName", &PvpOppProfileData::playerName},
        {"guildName", &PvpOppProfileData::guildName},   {"charInfoIds", &PvpOppProfileData::charInfoIds},
        {"totalPower", &PvpOppProfileData::totalPower}, {"rank", &PvpOppProfileData::rank},
    };
}

template <>
RecordFields<PvpLogOppData> describe() {
    return {
        {"headIcon", &PvpLogOppData::headIcon, headIcon},
        {"name", &PvpLogOppData::name},
    };
}

template <>
RecordFields<PvpLogData> describe() {
    return RecordFields<PvpLogData>{
        {"existTime", &PvpLogData::existTime}, {"diffRank", &PvpLogData::diffRank},
        {"score1", &PvpLogData::score1},       {"score2", &PvpLogData::score2},
        {"oppData", &PvpLogData::oppData},
    }
        .then([](const JsonValue&, PvpLogData& fight) {
            fight.selfIcon = JsonReader::getHeadIcon(GameRecord::getInstance()->getPlayerHeadIconIdx());
        });
}

template <>
RecordFields<PvpBoardData> describe() {
    return {
        {"id", &PvpBoardData::id},         {"iconID", &PvpBoardData::icon, headIcon},
        {"name", &PvpBoardData::name},     {"rank", &PvpBoardData::rank},
        {"winNum", &PvpBoardData::winNum}, {"loseNum", &PvpBoardData::loseNum},
    };
}

template <>
RecordFields<SinglePlayerInfo> describe() {
    return {
        {"iconIndex", &SinglePlayerInfo::iconIndex},
        {"name", &SinglePlayerInfo::name},
        {"power", &SinglePlayerInfo::power},
        {"recordId", &SinglePlayerInfo::recordId},
    };
}

template <>
RecordFields<SingleMatchData> describe() {
    return {
        {"playerInfoOne", &SingleMatchData::playerInfoOne},
        {"playerInfoTwo", &SingleMatchData::playerInfoTwo},
        {"score", &SingleMatchData::score},
        {"winRecordId", &SingleMatchData::winRecordId},
    };
}

template <>
RecordFields<ScheduleData> describe() {
    return {
        {"curPhase", &ScheduleData::curPhase, 0},
        {"joinType", &ScheduleData::joinType, 0},
        {"nextScheduleLeftTime", &ScheduleData::nextScheduleLeftTime, 0},
        {"matchDataVec", &ScheduleData::matchDataVec},
    };
}

template <>
RecordFields<MatchMsgData> describe() {
    return {
        {"playerInfoOne", &MatchMsgData::playerInfoOne},
        {"playerInfoTwo", &MatchMsgData::playerInfoTwo},
        {"desc", &MatchMsgData::desc},
        {"turns", &MatchMsgData::turns},
        {"winTag", &MatchMsgData::winTag},
    };
}

template <>
RecordFields<MatchRecordData> describe() {
    return {
        {"startTime", &MatchRecordData::startTime, 0},
        {"interval", &MatchRecordData::interval, 0},
        {"matchMsgVec", &MatchRecordData::matchMsgVec},
    };
}

template <>
RecordFields<GuessRecordData> describe() {
    return {
        {"betNumber", &GuessRecordData::betNumber}, {"iconIndex", &GuessRecordData::iconIndex},
        {"name", &GuessRecordData::name},           {"recordId", &GuessRecordData::recordId},
        {"isRight", &GuessRecordData::isRight},
    };
}

template <>
RecordFields<WorldMatchInfo> describe() {
    return {
        {"matchNumber", &WorldMatchInfo::matchNumber},
        {"scheduleData", &WorldMatchInfo::scheduleData},
        {"matchRecordData", &WorldMatchInfo::matchRecordData},
        {"selfMatchRecordData", &WorldMatchInfo::selfMatchRecordData},
        {"betNumList", &WorldMatchInfo::betNumList},
        {"guessRecordDataVec", &WorldMatchInfo::guessRecordDataVec},
        {"historyInfoVec", &WorldMatchInfo::historyInfoVec},
    };
}

}  // namespace Orvanta
