#include "core/base/ClampedNumbers.h"
#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "record/types/TowerFloorReward.h"
#include "record/types/TowerParam.h"

namespace Orvanta {

namespace {

void takeTowerRuns(const ReplyObject& reply) {
    reply.read("rcTowerParam", GameRecord::getInstance()->m_curTowerParams);
}

// The floor that is fought now is not passed yet, unless it was the last.
void raisePassedFloor(bool hasNext) {
    GameRecord& record = *GameRecord::getInstance();
    const auto& runs = record.m_curTowerParams;
    const int current = record.getCurTowerIdx();
    if (current < 0 || current >= static_cast<int>(runs.size())) return;
    const int floor = runs[current].curFloorIdx;
    record.setMaxPassedFloorIdx(hasNext ? std::max(record.getMaxPassedFloorIdx(), clampedDifference(floor, 1))
                                        : floor);
}

}  // namespace

void JsonParser::parseTowerFightSuccess(const std::string& body, int& floorIdx, bool& hasNext,
                                        TowerFloorReward& reward) {
    const Reply reply(body);
    if (!reply) return;
    JsonParser::mergeReward(reply.json());
    takeTowerRuns(reply);
    reply.read("tpFloorIdx", floorIdx).read("hasNext", hasNext);
    raisePassedFloor(hasNext);
    reply.read("floor_rewards", reward);
}

void JsonParser::parseTowerFightFailed(const std::string& body, int& roleSn) {
    const Reply reply(body);
    reply.read("roleSn", roleSn);
    takeTowerRuns(reply);
}

void JsonParser::parseTowerSweepStart(const std::string& body, int& startFloor, int& endFloor,
                                      int& timePerFloor, std::vector<TowerFloorReward>& rewards) {
    const Reply reply(body);
    reply.read("start_floor", startFloor)
        .read("end_floor", endFloor)
        .read("diff_time", timePerFloor)
        .read("floors_rewards", rewards);
    takeTowerRuns(reply);
}

void JsonParser::parseTowerSweepResult(const std::string& body) {
    const Reply reply(body);
    if (!reply) return;
    JsonParser::mergeReward(reply.json());
    takeTowerRuns(reply);
}

void JsonParser::parseTowerReset(const std::string& body) {
    GameRecord& record = *GameRecord::getInstance();
    Reply(body)
        .readCount("curTTStageResetTimes", record.m_SC_CurTTStageResetTimes)
        .read("maxTTStageResetTimes", record.m_SC_MaxTTStageResetTimes);
}

}  // namespace Orvanta
