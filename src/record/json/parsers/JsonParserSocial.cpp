#include "core/text/TextHelpers.h"
#include "features/guild/GuildMgr.h"
#include "player/items/RewardNotices.h"
#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "record/types/FriendData.h"
#include "record/types/LeaderBoardData.h"
#include "record/types/MailData.h"

namespace Orvanta {

void JsonParser::parseSelfRank(const std::string& body, int& rank, int& score) {
    const Reply reply(body);
    if (!reply) return;
    reply.read("data", rank).read("score", score, 0);
}

void JsonParser::parseLeaderBoardData(const std::string& body, std::vector<LeaderBoardData>& rows) {
    Reply(body).read("data", rows);
}

void JsonParser::parseOnlineLeaderBoardGetRankResult(const std::string& body,
                                                     OnlineLeaderBoardOnlineData& page) {
    const Reply reply(body);
    if (!reply) return;
    reply.read("selfRank", page.selfRank, -1)
        .read("selfScore", page.selfScore, -1)
        .read("rankInfo", page.rankInfo);
}

void JsonParser::parseThumbUpData(const std::string& body, std::vector<LeaderBoardData>& rows) {
    const Reply reply(body);
    if (!reply) return;
    reply.read("data", rows);
    grantFormatRewards(splitToStringVector(reply.get("reward", ""), ","));
    GameRecord& record = *GameRecord::getInstance();
    reply.object("thumbUp")
        .read("user", record.m_CurUserFavorRecordId)
        .read("guild", record.m_CurGuildFavorRecordId);
}

void JsonParser::parseGetFriendsResult(const std::string& body, std::map<std::string, FriendData>& friends) {
    const Reply reply(body);
    const ReplyObject data = reply.object("data");
    if (!data) return;
    for (const auto& member : data.json().GetObject()) {
        FriendData& friendData = friends[member.name.GetString()];
        JsonReader::autoConvert(member.value, friendData);
        friendData.ac = member.name.GetString();
    }
}

void JsonParser::parseAddFriendResult(const std::string& body, FriendData& newFriend) {
    Reply(body).read("data", newFriend);
}

void JsonParser::parseGetGiftEnergyResult(const std::string& body, int& curEnergy, int& claimEnergy) {
    Reply(body).read("curEnergy", curEnergy).read("claimEnergy", claimEnergy);
}

void JsonParser::parseGetFriendAllEnergyResult(const std::string& body, int& curEnergy,
                                               std::vector<std::string>& ids, int& claimEnergy) {
    Reply(body).read("curEnergy", curEnergy).read("ids", ids).read("claimEnergy", claimEnergy);
}

void JsonParser::getMailDataMap(const std::string& body, std::map<std::string, MailData>& mails) {
    std::string guildChatId = GuildMgr::getInstance()->m_guildData.chat_id;
    Reply(body).read("mailDataMap", mails).read("guildChatId", guildChatId);
    GuildMgr::getInstance()->takeChatId(guildChatId);
}

}  // namespace Orvanta
