/*
 * Times the loading of the full game's tables and single lookups in them, of records by id and of
 * texts by key. The lookup benchmarks load the tables and collect their ids before findAll enters
 * its loop, so that neither counts.
 */
#include <benchmark/benchmark.h>

#include "core/game.h"

#include "FullGame.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"

using namespace Orvanta;

namespace {

void loadTables(benchmark::State& state) {
    for (auto _ : state) loadFullGame();
}
BENCHMARK(loadTables)->Unit(benchmark::kMillisecond);

// Each id is far from the one before, so that the caches don't help.
template <class Find>
void findAll(benchmark::State& state, const std::vector<std::string>& ids, Find find) {
    std::size_t next = 0;
    for (auto _ : state) {
        // Keeps the compiler from dropping a lookup whose result nobody uses.
        benchmark::DoNotOptimize(find(ids[next]));
        // With 19,000 keys the steps go 0, 1009 and so on to 18162, then wrap to 171. As 1009 is
        // prime, all ids are visited before one repeats, unless their number is a multiple of
        // 1009. The list must not be empty.
        next = (next + 1009) % ids.size();
    }
}

template <class Tables, class Table, class Record>
void findRecord(benchmark::State& state, Table Tables::*table, Record* (Tables::*find)(const std::string&)) {
    loadFullGame();
    Tables& tables = *ConfigDataManager::getInstance();
    std::vector<std::string> ids;
    // The ids come from the table itself, so the lookups ask for records that exist.
    for (const auto& [id, record] : tables.*table) ids.push_back(id);
    findAll(state, ids, [&](const std::string& id) { return (tables.*find)(id); });
}
BENCHMARK_CAPTURE(findRecord, item, &ItemTables::m_itemInfoMap, &ItemTables::getItemDataByName);
BENCHMARK_CAPTURE(findRecord, equipment, &EquipTables::m_equipInfoMap, &EquipTables::getEquipDataInfoById);
BENCHMARK_CAPTURE(findRecord, monster, &EntityTables::m_npcEntInfoMap, &EntityTables::getNPCEntInfoById);

void findText(benchmark::State& state) {
    loadFullGame();
    std::vector<std::string> keys;
    for (int i = 1000; i < 20000; ++i) keys.push_back("LC_10_" + std::to_string(i));
    findAll(state, keys, [locale = LocaleManager::getInstance()](const std::string& key) {
        return locale->getLocalizedString(key.c_str());
    });
}
BENCHMARK(findText);

}  // namespace
