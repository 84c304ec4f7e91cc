#include "app/platform/channels/PublisherRoleData.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/ReplyParts.h"
#include "record/types/AidEntData.h"
#include "record/types/ForgeEntData.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"
#include "record/types/RoleHistoryStageData.h"

namespace Orvanta {

namespace {

void takeDrawTimes(const ReplyObject& reply) {
    GameRecord& record = *GameRecord::getInstance();
    reply.read("statistics_normalGatyaTimes", record.statistics_normalGatyaTimes)
        .read("statistics_rareGatyaTimes", record.statistics_rareGatyaTimes);
}

// The server gives each entity its id; one without an id is none.
template <class Entity>
bool addNew(const Entity& entity, void (GameRecord::*setSerial)(const int&),
            void (GameRecord::*add)(const Entity&)) {
    if (entity.m_saveInstanceId == -1) return false;
    GameRecord* record = GameRecord::getInstance();
    (record->*setSerial)(entity.m_saveInstanceId);
    (record->*add)(entity);
    return true;
}

void addNewEquip(const EquipData& equip) {
    addNew(equip, &GameRecord::setSaveEquipDataInstanceSn, &GameRecord::addEquipDataToMap);
}

void addNewCharacter(const CharacterData& character) {
    if (!addNew(character, &GameRecord::setSaveCharacterDataInstanceSn, &GameRecord::addCharDataToMap))
        return;
    const CharacterEntInfo* info =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(character.m_infoId);
    if (info) logTovixRoleCreate(localized(info->visual.Title), character.m_saveInstanceId);
}

void addNewAid(const AidEntData& aid) {
    addNew(aid, &GameRecord::setSaveAidEntDataInstanceSn, &GameRecord::addAidEntDataToMap);
}

void addNewPolicyEnt(const PolicyEntData& entity) {
    addNew(entity, &GameRecord::setSavePolicyEntDataInstanceSn, &GameRecord::addPolicyEntDataToMap);
}

}  // namespace

void JsonParser::getCardData(const std::string& body, std::vector<GachaItemInfo>& items,
                             int& leftNormalFreeTime, int& leftRareFreeTime, int& mustGetTimes) {
    const Reply reply(body);
    if (!reply) return;
    reply.read("gachaItemInfoList", items)
        .read("leftNormalFreeTime", leftNormalFreeTime)
        .read("leftRareFreeTime", leftRareFreeTime)
        .read("mustGetTimes", mustGetTimes);
    takeGoldAndCopper(reply);
    takeDrawTimes(reply);
    takeCharPropsAndPower(reply);
}

void JsonParser::getNormalCardData(const std::string& body, std::vector<GachaItemInfo>& items,
                                   int& nextFreeTime, int& leftFreeTimes, int& maxFreeTimes) {
    const Reply reply(body);
    if (!reply) return;
    reply.read("gachaItemInfoList", items)
        .read("nextFreeTime", nextFreeTime)
        .read("leftFreeTimes", leftFreeTimes)
        .read("maxFreeTimes", maxFreeTimes)
        .read("statistics_normalGatyaTimes", GameRecord::getInstance()->statistics_normalGatyaTimes);
    takeGoldAndCopper(reply);
}

void JsonParser::getTimeLimitedCharCardData(const std::string& body, std::vector<GachaItemInfo>& items,
                                            int& nextFreeTime) {
    const Reply reply(body);
    if (!reply) return;
    reply.read("gachaItemInfoList", items).read("nextFreeLimitGachaTime", nextFreeTime);
    takeGoldAndCopper(reply);
    takeCharPropsAndPower(reply);
}

void JsonParser::getTLItemUsedata(const std::string& body, int& times, std::string& effectId, float& value,
                                  int& count) {
    Reply(body).read("times", times).read("effectId", effectId).read("val", value).read("num", count);
}

void JsonParser::getSPAddData(const std::string& body, int& energy, int& count) {
    Reply(body).read("energy", energy).read("num", count);
}

void JsonParser::getExpAddData(const std::string& body, int& level, int& exp, int& count) {
    Reply(body).read("num", count).read("level", level).read("exp", exp);
}

void JsonParser::getOneKyeSign(const std::string& body, std::string& account, std::string& password) {
    Reply(body).read("ac", account).read("pw", password);
}

void JsonParser::parseCharPropsAndPower(const std::string& body) {
    if (const Reply reply(body); reply) takeCharPropsAndPower(reply);
}

void JsonParser::parseNewRoleData(const std::string& body, const char* key) {
    if (const Reply reply(body); reply) parseNewRoleData(reply.json(), key);
}

void JsonParser::parseNewRoleData(const JsonValue& value, const char* key) {
    if (const ReplyObject member = ReplyObject(value).object(key)) parseNewRoleData(member.json());
}

void JsonParser::parseNewRoleData(const JsonValue& value) {
    const ReplyObject data(value);
    for (const auto& [id, equip] : data.get<std::map<int, EquipData>>("equipData")) addNewEquip(equip);
    data.object("roleHistory").read("roleHistoryDataMap", GameRecord::getInstance()->m_roleHistoryDataMap);
    addNewCharacter(data.get<CharacterData>("charData"));
    addNewAid(data.get<AidEntData>("aidData"));
    addNewPolicyEnt(data.get<PolicyEntData>("policyEntData"));
    addNew(data.get<ForgeEntData>("forgeEntData"), &GameRecord::setSaveForgeEntDataInstanceSn,
           &GameRecord::addForgeEntDataToMap);
}

void JsonParser::addGachaItem(const JsonValue& value, const GachaItemInfo& item) {
    GameRecord& record = *GameRecord::getInstance();
    const ReplyObject draw(value);
    if (item.gachaType == "Role" || item.gachaType == "PlayRole") {
        parseNewRoleData(value, "data");
    } else if (item.gachaType == "PolicyEnt") {
        addNewPolicyEnt(draw.get<PolicyEntData>("data"));
    } else if (item.gachaType == "AidEnt") {
        const ReplyObject data = draw.object("data");
        addNewAid(data.get<AidEntData>("aidData"));
        addNewPolicyEnt(data.get<PolicyEntData>("policyEntData"));
    } else if (item.gachaType == "Equip") {
        addNewEquip(draw.get<EquipData>("data"));
    } else if (item.gachaType == "Material") {
        record.addMaterials(item.infoId, item.num);
    } else if (item.gachaType == "Consumables") {
        record.addItems(item.infoId, item.num);
    } else if (item.gachaType == "Fragment") {
        record.addFragments(item.infoId, item.num);
    } else if (item.gachaType == "Policy") {
        addNew(draw.get<PolicyChartData>("data"), &GameRecord::setSavePolicyDataInstanceSn,
               &GameRecord::addPolicyDataToMap);
    }
}

}  // namespace Orvanta
