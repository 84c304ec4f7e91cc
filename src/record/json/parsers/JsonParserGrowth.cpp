#include <algorithm>

#include "battle/ui/overlay/OverlapHint.h"
#include "config/LocaleManager.h"
#include "player/money/DeedPrice.h"
#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/ReplyParts.h"

namespace Orvanta {

namespace {

void takeSkillPointsAndMoney(const ReplyObject& reply, int spent) {
    GameRecord& record = *GameRecord::getInstance();
    record.setSC_CurSkillPoint(std::max(0, reply.get("curSkillPoint", record.getSC_CurSkillPoint() - spent)));
    takeCurGoldAndCopper(reply);
}

}  // namespace

void JsonParser::parseUnlockRoleResult(const std::string& text) {
    const Reply reply(text);
    if (!reply) return;
    takeCopper(reply, "curCopper");
    takeGold(reply, "curGold");
}

void JsonParser::parseInstanceIdFromJsonStr(const std::string& text, int& id) {
    Reply(text).read("ID", id);
}

void JsonParser::parseCurGoldCoinResult(const std::string& text) {
    if (const Reply reply(text); reply) takeCurGold(reply);
}

void JsonParser::parseOneKeyDoneExpRaidResult(const std::string& text) {
    const Reply reply(text);
    if (!reply) return;
    GameRecord& record = *GameRecord::getInstance();
    const int exp = reply.get("getExp", 0);
    reply.read("ExpRaidEnterTimes", record.m_SC_CurExpRaidEnterTimes, 0);
    record.addTeamExp(exp);
    OverlapHint::showGetText(localized("id_oneKeyDoneExp_result_%d", exp), 1);
    reply.readNews("nextExpRaidEnterTime", record.m_NextExpRaidEnterTime);
}

void JsonParser::parseOneKeyDoneCoinRaidResult(const std::string& text, int& coin) {
    GameRecord& record = *GameRecord::getInstance();
    Reply(text)
        .read("CoinRaidEnterTimes", record.m_SC_CurCoinRaidEnterTimes, 0)
        .read("getCoin", coin)
        .readNews("nextCoinRaidEnterTime", record.m_NextCoinRaidEnterTime);
}

void JsonParser::parseBuySkillPointData(const std::string& text) {
    const Reply reply(text);
    if (!reply) return;
    GameRecord& record = *GameRecord::getInstance();
    reply.read("lastGetSkillPointTime", record.m_LastGetSkillPointTime)
        .read("curSkillPoint", record.m_SC_CurSkillPoint)
        .readCount("curSkillPointBuyTimes", record.m_SC_CurSkillPointBuyTimes);
    takeGold(reply, "curGold");
}

void JsonParser::parseAdvanceSkillData(const std::string& text) {
    for (const auto& [id, count] : Reply(text).get<std::map<std::string, int>>("curMtIdMap")) {
        if (id == "Copper_Coin") {
            takeCopperTotal(count);
        } else if (id == "Gold_Coin") {
            takeGoldTotal(count);
        } else {
            takeMaterialTotal(id, count);
        }
    }
}

void JsonParser::parseLevUpSkillData(const std::string& text) {
    const Reply reply(text);
    if (!reply) return;
    auto& characters = GameRecord::getInstance()->m_characterDataMap;
    const auto character = characters.find(reply.get("charInstanceId", 0));
    if (character != characters.end()) {
        for (const auto& [skillId, level] : reply.get<std::map<std::string, int>>("skillIdLevMap")) {
            character->second.setSaveSkillData(skillId, level);
        }
    }
    takeSkillPointsAndMoney(reply, 1);
}

void JsonParser::parseCharSkillJson(const std::string& text) {
    if (const Reply reply(text); reply) takeSkillPointsAndMoney(reply, 0);
}

void JsonParser::parseNewMaterialMapData(const std::string& text) {
    takeMaterialMap(Reply(text));
}

void JsonParser::parseBuyTeamTicketData(const std::string& text) {
    const Reply reply(text);
    if (!reply) return;
    takeGold(reply, "goldNum");
    if (!reply.hasNumber("ticketNum")) GameRecord::getInstance()->addMaterials("ChallengeTicket", 1);
    takeTeamTickets(reply);
}

}  // namespace Orvanta
