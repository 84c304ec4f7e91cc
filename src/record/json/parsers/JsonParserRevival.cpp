#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"

namespace Orvanta {

void JsonParser::getRebornData(const std::string& body, bool& state, int& gold) {
    Reply(body)
        .read("state", state)
        .read("gold", gold)
        .read("curTimes", GameRecord::getInstance()->m_SC_CurFreeRebornTimes, 0);
}

void JsonParser::getRebornCastData(const std::string& body, bool& isGold, int& cost) {
    Reply(body).read("isGold", isGold).read("castNum", cost);
}

void JsonParser::getFreeRebornTimes(const std::string& body, int& curTimes, int& maxTimes) {
    Reply(body).read("curFreeRebornTimes", curTimes).read("maxFreeRebornTimes", maxTimes);
}

}  // namespace Orvanta
