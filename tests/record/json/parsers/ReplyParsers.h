#pragma once

#include <functional>
#include <string>
#include <tuple>
#include <vector>

#include "config/tables/ShopTables.h"
#include "engine/base/Value.h"
#include "features/activities/activities/ActivityInfo.h"
#include "features/characters/growth/TalentOnlineData.h"
#include "features/guild/GuildMemberData.h"
#include "features/guild/GuildMiniData.h"
#include "features/shop/shops/RandomSoldData.h"
#include "features/shop/shops/StoreProductData.h"
#include "features/social/friends/FriendData.h"
#include "features/social/ranks/LeaderBoardData.h"
#include "features/social/ranks/OnlineFakePlayerInfo.h"
#include "modes/pve/TowerFloorReward.h"
#include "modes/pve/boss/PubBossBoardData.h"
#include "modes/pvp/OfflineOppEntData.h"
#include "modes/pvp/PvpBoardData.h"
#include "modes/pvp/PvpLogData.h"
#include "modes/pvp/PvpResultData.h"
#include "modes/pvp/WorldMatchInfo.h"
#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "server/LoginUIInfo.h"
#include "server/RepairErrorInfo.h"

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
