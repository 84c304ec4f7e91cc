// How the server's answers tell whether the end of a raid on a mine has arrived.
#include <algorithm>

#include "core/base/FindRecord.h"
#include "features/guild/goldmine/GoldMineMgr.h"
#include "record/json/JsonCreator.h"
#include "record/json/parsers/Reply.h"
#include "record/types/GoldMineRecords.h"
#include "server/NetWorkTime.h"
#include "server/pending/BattleRules.h"
#include "server/record/deed.h"

namespace Orvanta {
namespace {

// A raid for a worker has brought one, or a name that can't be raided again.
Silence shownByMines(const BattleReport& report) {
    return shownBy("oreInfo", "", [report](const std::string& answer) {
        const Reply told(report.body);
        GoldMineData own;
        Reply(answer).readInto(own);
        const GoldMineMineData* mine = findRecord(own.info, told.get("ore_id", 0));
        return mine && (told.get("is_win", 0) != 0 ? mine->end_time > 0
                                                   : mine->impress.contains(told.get("user_id", "")));
    });
}

Silence shownByLog(const BattleReport& report, GoldMineLogData::Event outcome) {
    return shownBy("oreStealLog", "", [=](const std::string& answer) {
        return std::ranges::any_of(
            Reply(answer).get<std::vector<GoldMineLogData>>("steal_log"), [&](const GoldMineLogData& line) {
                return report.isAround(line.time) && line.name == report.opponent && line.event == outcome;
            });
    });
}

// The log doesn't say which mine it was, but each mine names its thieves until it is worked anew.
Silence shownByThieves(const BattleReport& report) {
    using Event = GoldMineLogData::Event;
    const Reply told(report.body);
    if (told.get("is_win", 0) == 0) return shownByLog(report, Event::beatenBack);
    if (report.day != getServerDay()) return shownByLog(report, Event::stole);
    const std::string question = JsonCreator::getCustomDictJson({{"user_id", told.get("user_id", "")}});
    return shownBy("oreInfo", question, [mineId = told.get("ore_id", 0)](const std::string& answer) {
        const auto mines = Reply(answer).get<GoldMines>("info");
        const GoldMineMineData* mine = findRecord(mines, mineId);
        return mine && GoldMineMgr::isStolen(*mine);
    });
}

const BattleRules::Rows kBattles{{"oreGetStealReward", {.arrival = shownByThieves}},
                                 {"oreImpressMiningReport", {.arrival = shownByMines}}};

}  // namespace
}  // namespace Orvanta
