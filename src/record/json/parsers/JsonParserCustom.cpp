#include "core/base/ClampedNumbers.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/equipment/dhamma/DhammaManager.h"
#include "player/money/DeedPrice.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/EnergyClock.h"
#include "record/GameRecord.h"
#include "record/Untold.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/ReplyParts.h"
#include "record/json/parsers/ServerRecordSteps.h"
#include "record/types/TalentOnlineData.h"

namespace Orvanta {

namespace {

// Nothing is written in less.
constexpr std::size_t kShortestJson = 2;

using Counts = std::map<std::string, int>;

// The player ends with exactly the counts that came.
void setCounts(const Value& counts, const Counts& owned, void (GameRecord::*add)(const std::string&, int)) {
    for (const auto& [id, count] : counts.asMap()) {
        const auto current = owned.find(id);
        const std::int64_t change =
            std::int64_t{count.asInt()} - (current == owned.end() ? 0 : current->second);
        (GameRecord::getInstance()->*add)(id, clampToInt(change));
        noteTold(id);
    }
}

void setTeamLevel(int level) {
    GameRecord& record = *GameRecord::getInstance();
    if (std::exchange(record.m_teamLevel, level) != level) {
        record.setTeamLevel(level);
        GlobalObservableCenter::getInstance()->notifyCharacterLevelChanged();
    }
    ActivityRecord::getInstance()->finishActivity(ActivityType::TeamLevel, "", level);
}

void applyChange(const std::string& name, const Value& value) {
    GameRecord& record = *GameRecord::getInstance();
    if (name == "copper") {
        takeCopperTotal(value.asInt());
    } else if (name == "gold") {
        takeGoldTotal(value.asInt());
    } else if (name == "energy") {
        takeEnergyTotal(value.asInt());
    } else if (name == "energy_lefttime") {
        if (EnergyClock::getInstance()->getSecondsToNext() <= 0) record.setEnergyLeftTime(value.asInt());
    } else if (name == "item_map") {
        setCounts(value, record.firstAttr_ownItemMap, &GameRecord::addItems);
    } else if (name == "fragment_map") {
        setCounts(value, record.firstAttr_ownFragmentMap, &GameRecord::addFragments);
    } else if (name == "teamLevel") {
        setTeamLevel(value.asInt());
    } else if (name == "teamExp") {
        record.m_teamExp = value.asInt();
        noteTold("teamExp");
    } else if (name == "ReduceTime") {
        record.setDiscountChargeEntTime(value.asInt());
    }
}

void applyChanges(const ReplyObject& changes) {
    if (!changes) return;
    ValueMap values;
    JsonParser::parseCustomDict(changes.json(), values);
    for (const auto& [name, value] : values) applyChange(name, value);
}

// A whole record says whose it is. One without that has only what has changed.
void takeCover(Reply& reply) {
    if (!reply.object("cover_record")) return;
    JsonValue& record = reply.forManagers()["cover_record"];
    for (const auto& member : record.GetObject()) noteTold(member.name.GetString());
    if (record.HasMember("record_id"))
        JsonParser::coverRecordImp(record, reply.allocator());
    else
        coverMembers(record, reply.allocator());
}

// A text doesn't count here.
bool hasJsonNumber(const ReplyObject& reply, const char* key) {
    const JsonValue* member = JsonReader::find(reply.json(), key);
    return member && member->IsNumber();
}

void takeTotals(const ReplyObject& reply) {
    if (hasJsonNumber(reply, "copper")) takeCopper(reply, "copper");
    if (hasJsonNumber(reply, "gold")) takeGold(reply, "gold");
    applyChanges(reply.object("extra"));
}

}  // namespace

void JsonParser::parseCustomResult(const std::string& text, Value& out) {
    if (text.size() < kShortestJson) return;
    Reply reply(text);
    if (!reply) return;
    if (const ReplyObject rewards = reply.object("merge_rewards")) mergeReward(rewards.json());
    const JsonValue* result = JsonReader::find(reply.json(), "result");
    JsonReader::getCustomValue(result ? *result : reply.json(), out);
    takeCover(reply);
    takeTotals(reply);
    takeRoleHistoryTimes(reply);
}

void JsonParser::parseTotals(const std::string& text) {
    if (const Reply reply(text); reply) takeTotals(reply);
}

void JsonParser::parseCustomDict(const std::string& text, ValueMap& out) {
    out.clear();
    if (text.size() < kShortestJson) return;
    if (const Reply reply(text); reply) parseCustomDict(reply.json(), out);
}

void JsonParser::parseCustomDict(const JsonValue& value, ValueMap& out) {
    Value converted;
    JsonReader::getCustomValue(value, converted);
    out = converted.asMap();
}

void JsonParser::parseTalentOnlineData(const std::string& text, TalentOnlineData& talent, ValueMap& extra) {
    extra.clear();
    if (text.size() < kShortestJson) return;
    const Reply reply(text);
    reply.read("talent", talent);
    if (const ReplyObject more = reply.object("extra")) parseCustomDict(more.json(), extra);
}

void JsonParser::parseAndApplyDhammaData(const std::string& text) {
    Reply reply(text);
    if (!reply) return;
    if (reply.object("DhammaManager")) {
        DhammaManager::getInstance()->loadRecord(reply.forManagers(), reply.allocator());
    }
    takeCopper(reply, "copper");
    takeCharPropsAndPower(reply);
}

}  // namespace Orvanta
