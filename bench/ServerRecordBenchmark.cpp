/*
 * Times how the game takes in replies of the server: the whole record of a veteran, and a short
 * reply of everyday size. The long text is put together by functions that write one entry for an
 * id, which numbered repeats under consecutive keys. Both texts are built before the loops, so
 * that their making isn't timed.
 */
#include <benchmark/benchmark.h>

#include "record/GameRecord.h"
#include "record/json/JsonParser.h"

using namespace Orvanta;

namespace {

// {"1":entry(1),"2":entry(2)...}
template <class Entry>
std::string numbered(int count, const std::string& prefix, Entry entry) {
    // The prefix goes into the key only; entry gets the bare number as text. A count of 2 with the
    // prefix "stage" gives {"stage1":entry(1),"stage2":entry(2)}, and a count of 0 gives {}.
    std::string text = "{";
    for (int i = 1; i <= count; ++i) {
        text += (i > 1 ? ",\"" : "\"") + prefix + std::to_string(i) + "\":" + entry(std::to_string(i));
    }
    return text + "}";
}

std::string character(const std::string& id) {
    // The id goes in three times: into infoId, as the number id and as the first value of
    // equipMap, so character 7 has piece 7 there. The record has 300 characters and 3000 pieces,
    // so the numbers in equipMap all belong to pieces that exist.
    return R"({"infoId":"Character_)" + id + R"(","id":)" + id +
           R"(,"title":"","level":80,"advanceLv":5,"exp":123456,"atk":4000,"def":3000,"hp":50000,"skill":2500,)"
           R"("power":123456,"equipMap":{"0":)" +
           id +
           R"(,"1":2,"2":3,"3":4},"starLevel":5,"skillMap":{"Skill_one":10,"Skill_two":10,"Skill_three":9,)" +
           R"("Skill_four":8},"colorMap":{"1":2,"2":3},"policyContentMaps":[{"policyContentMap":{"1":5,"2":6,"3":7}},)" +
           R"({"policyContentMap":{"1":8}},{"policyContentMap":{}}],"curUsePolicyId":[1,2,3],"policyColorNums":[1,2,3,4]})";
}

std::string equip(const std::string& id) {
    // The id is written without quotes, as a number, and equals the key that numbered gives the
    // piece.
    return R"({"infoId":"Equip_Weapon_)" + id + R"(","id":)" + id +
           R"(,"titleA":"","titleB":"","level":12,"exp":3000,"refining_exp":1200,"strengthening_lv":40,"hp":900,)"
           R"("hpType":1,"atk":800,"atkType":1,"def":700,"defType":1,"base_atk":400,"base_def":300,"base_hp":500,)"
           R"("base_skill":200,"skill":350,"skilltype":1,"rqLevel":60,"chId":-1,"bindingChId":-1,"rarity":40})";
}

std::string stage(const std::string& id) {
    // The name has to match the key, so "stage" here and the prefix in veteransRecord belong
    // together: entry 5 is named stage5 under the key "stage5".
    return R"({"stageName":"stage)" + id +
           R"(","enterCount":20,"passLevel":3,"unlockDoors":["door1","door2"],"arrivedMaps":["map1","map2","map3"],)"
           R"("getTreasures":["t1"],"eventId":-1,"extra_reward":1})";
}

// Of someone who has played for years, about 2 MB.
std::string veteransRecord() {
    // An item is no object but a bare number, here the same as in its key: "Consumables_item_7":7.
    const auto count = [](const std::string& id) { return id; };
    return R"({"record_id":"1","energy":100,"gold":100000,"copper":90000000,"teamLevel":80,"characterEntMap":)" +
           numbered(300, "", character) + ",\"equipMap\":" + numbered(3000, "", equip) +
           ",\"itemMap\":" + numbered(2000, "Consumables_item_", count) +
           ",\"recordInfos\":" + numbered(1500, "stage", stage) +
           R"(,"curRoleIdMap":{"0":{"roleIdList":[1,2,3]}}})";
}

void applyServerRecord(benchmark::State& state) {
    const std::string reply = veteransRecord();
    for (auto _ : state) {
        state.PauseTiming();
        // Without this, later turns would write over the entries of the turn before instead of
        // filling a new record. Taking down the old one isn't part of the measured work, hence the
        // pause.
        GameRecord::deleteInstance();
        state.ResumeTiming();
        JsonParser::coverRecord(reply);
    }
    state.counters["bytes"] = static_cast<double>(reply.size());
}
BENCHMARK(applyServerRecord)->Unit(benchmark::kMillisecond);

void applyOrdinaryReply(benchmark::State& state) {
    const std::string reply =
        R"({"notifyInfoMap":{"chargeUserCount":"5"},"gold":100,"copper":200,"teamLevel":20,"teamExp":300,"energy":50,)"
        R"("isUnlockSection":false,"ticketNum":3,"charPropsMap":{"1":{"atk":1,"def":2,"hp":3,"skill":4,"power":5},)"
        R"("2":{"atk":1,"def":2,"hp":3,"skill":4,"power":5}},"tp":"normal","curTimes":2})";
    // The same text goes through both parsers, so the time is the sum of the two. The record stays
    // from turn to turn here, unlike in the test above.
    for (auto _ : state) {
        JsonParser::parseNotifyInfoMap(reply);
        JsonParser::parseStageSuccess(reply);
    }
}
BENCHMARK(applyOrdinaryReply)->Unit(benchmark::kMicrosecond);

}  // namespace
