#pragma once

#include "config/tables/ShopTables.h"
#include "record/GameRecord.h"
#include "record/types/FriendData.h"
#include "record/types/GuildMemberData.h"
#include "record/types/LeaderBoardData.h"
#include "record/types/OnlineFakePlayerInfo.h"
#include "record/types/PvpBoardData.h"
#include "record/types/PvpResultData.h"
#include "record/types/RaidTeammateData.h"
#include "record/types/ShenqiData.h"
#include "record/types/TowerFloorReward.h"
#include "record/types/WorldMatchInfo.h"
#include "support/ServerTest.h"

namespace Orvanta {

// What a request calls back with, as a text: "true 5 7". A record shows by a member or two.
struct Heard {
    template <class... Values>
    void operator()(const Values&... values) const {
        std::string line;
        ((line += (line.empty() ? "" : " ") + text(values)), ...);
        lines->push_back(line);
        if (beforeAlert) *beforeAlert = !isAlertOpen();
    }

    static std::string text(bool value) { return value ? "true" : "false"; }
    static std::string text(const std::string& value) { return "'" + value + "'"; }
    static std::string text(const WebServers::Gacha& value) {
        return std::to_string(value.size()) + " cards";
    }
    static std::string text(const ValueMap& value) { return std::to_string(value.size()) + " values"; }
    static std::string text(const std::map<std::string, int>& value) {
        return std::to_string(value.size()) + " rewards";
    }
    static std::string text(const ShenqiData& value) { return "level=" + text(value.curLevel); }
    static std::string text(const PropSlotData& value) { return "atk=" + text(value.atk); }
    static std::string text(const WorldMatchInfo& value) { return text(value.scheduleData); }
    static std::string text(const ScheduleData& value) { return "phase=" + text(value.curPhase); }
    static std::string text(const MatchRecordData& value) { return "start=" + text(value.startTime); }
    static std::string text(const GuildMemberData& value) { return "power=" + text(value.power); }
    static std::string text(const TowerFloorReward& value) {
        return text(value.rewards) + text(value.copper);
    }
    static std::string text(const OnlineLeaderBoardOnlineData& value) {
        return "rank=" + text(value.selfRank);
    }
    static std::string text(const FriendData& value) { return value.ac + "/" + value.name; }
    static std::string text(const PvpResultData& value) { return "rank=" + text(value.afterRank); }
    static std::string text(const PvpBoardData& value) { return "rank=" + text(value.rank); }
    static std::string text(const OnlineFakePlayerInfo& value) { return "power=" + text(value.power); }
    static std::string text(const RaidTeammateData& value) { return text(value.name); }
    static std::string text(float value) { return Value(value).asString(); }
    template <class Other>
    static std::string text(const Other& value) {
        if constexpr (std::is_arithmetic_v<Other>)
            return std::to_string(value);
        else
            return "[" + std::to_string(value.size()) + "]";
    }

    std::vector<std::string>* lines;
    bool* beforeAlert;
    bool (*isAlertOpen)();
};

// A request with its way to fail and what the caller hears then; nothing when it hears nothing.
struct Request {
    void (*ask)(const Heard&);
    const char* function;
    // A whole JSON object, or a part of the text; nothing for requests without one.
    const char* body;
    const char* reply;
    const char* success;
    Failure failure;
    const char* refusal = "";
    // What the offline game tells in place of sending it.
    const char* offline = nullptr;
};

// A player with character 7, and an ear for what requests call back with.
class RequestsTest : public ServerTest {
protected:
    using Lines = std::vector<std::string>;

    void SetUp() override;
    void TearDown() override;

    Heard listener();
    void ask(const Request& request, const std::string& reply);
    // Of the test that is running.
    void goOffline();
    static GameRecord& record() { return *GameRecord::getInstance(); }

    Lines heard;
    bool heardBeforeAlert = false;
};

// Sends each request of a table, and has it succeed and fail.
class RequestTableTest : public RequestsTest, public testing::WithParamInterface<std::vector<Request>> {};

}  // namespace Orvanta
