#pragma once

#include <functional>
#include <string>
#include <tuple>
#include <vector>

#include "config/tables/ShopTables.h"
#include "engine/base/Value.h"
#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/types/ActivityInfo.h"
#include "record/types/FriendData.h"
#include "record/types/GuildMemberData.h"
#include "record/types/GuildMiniData.h"
#include "record/types/LeaderBoardData.h"
#include "record/types/LoginUIInfo.h"
#include "record/types/OfflineOppEntData.h"
#include "record/types/OnlineFakePlayerInfo.h"
#include "record/types/PubBossBoardData.h"
#include "record/types/PvpBoardData.h"
#include "record/types/PvpLogData.h"
#include "record/types/PvpResultData.h"
#include "record/types/RandomSoldData.h"
#include "record/types/RepairErrorInfo.h"
#include "record/types/StoreProductData.h"
#include "record/types/TalentOnlineData.h"
#include "record/types/TowerFloorReward.h"
#include "record/types/WorldMatchInfo.h"

namespace Orvanta {

using ParseReply = std::function<void(const std::string& reply)>;

// A parser whose other arguments are new each time.
template <class Result, class... Outputs>
ParseReply parserOf(Result (*parse)(const std::string&, Outputs...)) {
    return [parse](const std::string& reply) {
        std::tuple<std::remove_cvref_t<Outputs>...> outputs{};
        std::apply([&](auto&... output) { parse(reply, output...); }, outputs);
    };
}

struct ReplyParser {
    const char* name;
    // A good reply with all that the parser reads.
    std::string sample;
    ParseReply parse;
};

// Every parser of replies: broken and damaged ones are tried on each of them.
const std::vector<ReplyParser>& replyParsers();

}  // namespace Orvanta
