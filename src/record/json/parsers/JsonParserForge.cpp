#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"

namespace Orvanta {

void JsonParser::getForgeState(const std::string& body, std::string& forgeEntId, int& time, int& state,
                               int& consume) {
    Reply(body)
        .read("forgeEntId", forgeEntId)
        .read("time", time)
        .read("state", state)
        .read("consume", consume);
}

void JsonParser::getForgeResult(const std::string& body, std::string& forgeEntId, int& equipInstanceId) {
    const Reply reply(body);
    reply.read("forgeEntId", forgeEntId);
    const EquipData equip = reply.get<EquipData>("equipData");
    // The server gives each piece its id; one without an id is none.
    if (equip.m_saveInstanceId == -1) return;
    GameRecord::getInstance()->addEquipDataToMap(equip);
    equipInstanceId = equip.m_saveInstanceId;
}

void JsonParser::getEquipBreakdownResult(const std::string& body, bool& isOk, int& copper) {
    Reply(body).read("isOk", isOk).read("copper", copper);
}

}  // namespace Orvanta
