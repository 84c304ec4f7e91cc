#include "record/StringDefine.h"
#include "record/json/DescribeRecord.h"
#include "record/types/FriendData.h"
#include "record/types/LeaderBoardData.h"
#include "record/types/MailData.h"
#include "record/types/OnlineFakePlayerInfo.h"
#include "record/types/OperInfo.h"
#include "record/types/RepairErrorInfo.h"
#include "record/types/ServerCardData.h"
#include "record/types/ServerInfo.h"
#include "record/types/SystemBroadcastData.h"

namespace Orvanta {

using namespace StringDefine;

// Other players, mails and what the servers tell of themselves.

template <>
RecordFields<MailData> describe() {
    return {
        {"id", &MailData::id},
        {UI_MAIL_TITLE, &MailData::title, onlyRead},
        {UI_MAIL_DESC, &MailData::desc, onlyRead},
        {UI_MAIL_SENDBY, &MailData::sendBy, onlyRead},
        {UI_MAIL_STARTTIME, &MailData::startTime, onlyRead},
        {UI_MAIL_ENDTIME, &MailData::endTime, onlyRead},
        {UI_MAIL_REWARD, &MailData::reward, onlyRead},
        {UI_MAIL_TYPE, &MailData::mailType, onlyRead},
        {UI_MAIL_HASREAD, &MailData::hasRead},
        {UI_MAIL_HASDEL, &MailData::hasDelete, onlyWritten},
        {UI_MAIL_HASGETREWARD, &MailData::hasGetReward},
    };
}

template <>
RecordFields<FriendData> describe() {
    return {
        {"name", &FriendData::name},           {"ac", &FriendData::ac},
        {"icon", &FriendData::icon, headIcon}, {"power", &FriendData::power},
        {"level", &FriendData::level},         {"req_time", &FriendData::req_time, 0},
        {"gift", &FriendData::gift, "0"},      {"get", &FriendData::get, "0"},
    };
}

template <>
RecordFields<LeaderBoardData> describe() {
    return {
        {"recordId", &LeaderBoardData::recordId},
        {"name", &LeaderBoardData::name, playerName},
        {"iconId", &LeaderBoardData::iconId, ""},
        {"iconId", &LeaderBoardData::iconPath, headIcon, onlyRead},
        {"rank", &LeaderBoardData::rank},
        {"power", &LeaderBoardData::power},
        {"score", &LeaderBoardData::score, 0},
        {"level", &LeaderBoardData::level},
        {"thumbUpNum", &LeaderBoardData::thumbUpNum},
        {"thumbUp", &LeaderBoardData::thumbUp},
    };
}

template <>
RecordFields<SystemBroadcastData> describe() {
    return {
        {"priority", &SystemBroadcastData::priority},
        {"perShowTime", &SystemBroadcastData::perShowTime},
        {"maxShowTimes", &SystemBroadcastData::maxShowTimes},
        {"showType", &SystemBroadcastData::showType},
        {"msg", &SystemBroadcastData::msg},
    };
}

template <>
RecordFields<OnlineFakePlayerMiniInfo> describe() {
    using Info = OnlineFakePlayerMiniInfo;
    return {
        {"ac", &Info::ac},       {"name", &Info::name},     {"title", &Info::title},
        {"level", &Info::level}, {"charId", &Info::charId}, {"equips", &Info::equips},
    };
}

template <>
RecordFields<OnlineFakePlayerUnlockCharInfo> describe() {
    return {
        {"infoId", &OnlineFakePlayerUnlockCharInfo::infoId},
        {"starLevel", &OnlineFakePlayerUnlockCharInfo::starLevel, 0},
    };
}

template <>
RecordFields<OnlineFakePlayerInfo> describe() {
    return {
        {"icon_id", &OnlineFakePlayerInfo::icon_id},
        {"power", &OnlineFakePlayerInfo::power},
        {"exp", &OnlineFakePlayerInfo::exp},
        {"unlock_chars", &OnlineFakePlayerInfo::unlock_chars},
    };
}

template <>
RecordFields<ServerInfo> describe() {
    return {
        {"id", &ServerInfo::id},
        {"name", &ServerInfo::name},
        {"state", &ServerInfo::state},
        {"state_str", &ServerInfo::state_str},
        {"location", &ServerInfo::location},
        {"leancloud_world", &ServerInfo::leancloud_world},
    };
}

template <>
RecordFields<ServerCardData> describe() {
    return {
        {"type", &ServerCardData::type},
        {"end_time", &ServerCardData::end_time},
    };
}

template <>
RecordFields<OperInfo> describe() {
    return {
        {"type", &OperInfo::type},
        {"param", &OperInfo::param},
    };
}

template <>
RecordFields<RepairErrorInfo> describe() {
    return {
        {"tp", &RepairErrorInfo::tp},
        {"err_info", &RepairErrorInfo::err_info},
    };
}

}  // namespace Orvanta
