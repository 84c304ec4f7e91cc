/*
 * Describes the gold mine: the configuration row of each level, the state of a mine, its defenders
 * and its log. A level row is read in two passes, first the plain fields and then the extra reward
 * and upgrade materials, which are gathered from numbered keys into lists. Defenders come in two
 * forms: as full records, or as a bare array of ids that fills only the ch_id of each slot.
 */
#include "record/types/GoldMineRecords.h"

#include "core/base/ClampedNumbers.h"
#include "record/json/DescribeRecord.h"

namespace Orvanta {

// The configuration gives minutes and the record holds seconds: 90 becomes 5400. A plain int
// product would overflow above 35,791,394 minutes, hence clampedProduct.
static void minutesAsSeconds(const JsonValue& object, const char* key, int& out) {
    out = clampedProduct(JsonReader::getConfigInt(object, key, 0), 60);
}

static void readRewardAndMaterials(const JsonValue& object, GoldMineLevelCfg& row) {
    // The extra reward is added without a check, so its id can be empty and its number 0. Both
    // lists are appended to, so the row has to start out empty, or a second read would double its
    // entries.
    row.extraRewards.push_back({JsonReader::getConfigString(object, "extraReward", ""),
                                JsonReader::getFloat(object, "extraRewardProbability", 0),
                                JsonReader::getInt(object, "extraRewardNumber", 0)});
    // The first pair is spelled out so that the compiler can deduce the type of the list; the
    // second takes it over. A third material needs only another pair of keys.
    for (const auto& [idKey, countKey] :
         {std::pair{"upgradeItem1", "number1"}, {"upgradeItem2", "number2"}}) {
        const Ingredient material{JsonReader::getConfigString(object, idKey, ""),
                                  JsonReader::getConfigInt(object, countKey, 0)};
        // A material counts only with an id and at least one piece, so an unused pair of keys
        // leaves no entry. The list can thus hold zero, one or two materials.
        if (!material.id.empty() && material.count >= 1) row.upgradeItems.push_back(material);
    }
}

template <>
RecordFields<GoldMineLevelCfg> describe() {
    using Row = GoldMineLevelCfg;
    return RecordFields<Row>{
        {"id", &Row::id, ConfigInt{}},
        {"level", &Row::level, ConfigInt{}},
        {"name", &Row::name, ""},
        {"upgradeStatus", &Row::upgradeStatus, ConfigInt{}},
        {"goldMiningTime", &Row::goldMiningTime, minutesAsSeconds},
        {"basalEarnings", &Row::basalEarnings, 0},
        {"stealNumber", &Row::stealNumber, 0},
        {"stealReward", &Row::stealReward, 0.0f},
        {"probability", &Row::probability, 0.0f},
        {"hireAddition", &Row::hireAddition, 0.0f},
        {"hirePrice", &Row::hirePrice, 0},
        {"pillageAddition", &Row::pillageAddition, 0.0f},
    }
        .then(readRewardAndMaterials);
}

template <>
RecordFields<GoldMineMineData> describe() {
    using Mine = GoldMineMineData;
    // addition falls back to 1, unlike the counters, which fall back to 0. The empty set and map
    // are the defaults for a mine without visitors on record.
    return {
        {"level", &Mine::level, ConfigInt{}},
        {"end_time", &Mine::end_time, 0},
        {"earn_copper", &Mine::earn_copper, 0},
        {"addition", &Mine::addition, 1.0f},
        {"be_steal_times", &Mine::be_steal_times, 0},
        {"be_steal_copper", &Mine::be_steal_copper, 0},
        {"impress", &Mine::impress, std::set<std::string>()},
        {"thieves", &Mine::thieves, std::map<std::string, int>()},
    };
}

template <>
RecordFields<GoldMineDefendData> describe() {
    return {
        {"ch_id", &GoldMineDefendData::ch_id, -1},
        {"info_id", &GoldMineDefendData::info_id, ""},
        {"advance_lv", &GoldMineDefendData::advance_lv, 0},
        {"star_lv", &GoldMineDefendData::star_lv, 0},
    };
}

static void instanceIds(const JsonValue& object, const char* key, GoldMineDefenders& out) {
    // The ids start from what the slots hold, so a position that getArray doesn't fill gets its
    // old id back. The other members of a slot aren't touched. The three ids are written out by
    // hand: if GoldMineDefenders grows, this array must grow too, or the loop below would run past
    // its end.
    std::array ids{out[0].ch_id, out[1].ch_id, out[2].ch_id};
    JsonReader::getArray(object, key, ids);
    for (std::size_t slot = 0; slot < out.size(); ++slot) out[slot].ch_id = ids[slot];
}

// guard holds bare ids in this JSON, hence instanceIds; GoldMineOnlineData lists its guard without
// that reader.
template <>
RecordFields<GoldMineData> describe() {
    return {
        {"steal_times", &GoldMineData::steal_times, 0},
        {"info", &GoldMineData::info},
        {"last_fresh_steal_time", &GoldMineData::last_fresh_steal_time, 0},
        {"guard", &GoldMineData::guard, instanceIds},
    };
}

template <>
RecordFields<GoldMineOnlineData> describe() {
    return {
        {"info", &GoldMineOnlineData::info},
        {"guard", &GoldMineOnlineData::guard},
        {"steal_times", &GoldMineOnlineData::steal_times, 0},
        {"last_fresh_steal_time", &GoldMineOnlineData::last_fresh_steal_time, 0},
    };
}

// A log entry without an event counts as earned.
template <>
RecordFields<GoldMineLogData> describe() {
    return {
        {"event", &GoldMineLogData::event, GoldMineLogData::Event::earned},
        {"params", &GoldMineLogData::params, 0},
        {"name", &GoldMineLogData::name, ""},
        {"time", &GoldMineLogData::time, 0},
        {"rewards", &GoldMineLogData::rewards, ""},
    };
}

}  // namespace Orvanta
