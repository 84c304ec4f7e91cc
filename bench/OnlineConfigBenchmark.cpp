/*
 * Times how long the game takes to apply a large config from the server. The text is built from
 * the tables in memory: the item and text files go in as they are, and for the other parts
 * objectsOf writes one object for each id of a table. The tables therefore have to be loaded
 * before fullConfig is called. The text is made once, and its size is reported beside the time.
 */
#include <benchmark/benchmark.h>

#include "core/game.h"

#include "FullGame.h"
#include "app/start/ModeFlags.h"
#include "config/ConfigDataManager.h"
#include "config/SkillInfoReader.h"
#include "core/files/ResourceFiles.h"
#include "record/json/JsonParser.h"
#include "record/json/JsonReader.h"

using namespace Orvanta;

namespace {

// Objects made from a pattern, in which "$" stands for an id of the table.
template <class Table>
std::string objectsOf(const Table& table, const std::string& pattern) {
    std::string objects;
    // Only the first "$" is replaced, so a pattern needs exactly one. The ids A and B with the
    // pattern {"Id":"$"} give {"Id":"A"},{"Id":"B"}. The brackets around the list are left to the
    // caller, and an empty table gives an empty string.
    const std::size_t mark = pattern.find('$');
    for (const auto& [id, record] : table) {
        if (!objects.empty()) objects += ',';
        objects += pattern.substr(0, mark) + id + pattern.substr(mark + 1);
    }
    return objects;
}

// The server overrides every item, text, piece of equipment, monster, stage and skill of the game.
std::string fullConfig() {
    const ConfigDataManager& config = *ConfigDataManager::getInstance();
    const auto& skills = SkillInfoReader::getInstance()->m_skillCompositeInfoMap;
    // Serves as a set: an object used by several skills gets in once, so its key isn't repeated in
    // the text. The value 0 is never read; it is there because objectsOf walks over pairs.
    std::map<std::string, int> objects;
    for (const auto& [id, skill] : skills)
        for (const SkillObjInfo& object : skill.skillObjs) objects[object.name] = 0;
    // Where the pattern is a whole object with the id in a field, the parts stand in square
    // brackets as an array. Where it begins with the id as a key, they stand in curly ones. A new
    // pattern has to fit its brackets, or the text is no longer valid JSON.
    return R"({"itemList":)" + getFileData("data/common/Item.json") + R"(,"LocalTextInfo":)" +
           getFileData("data/LocalTextInfo/LocalTextInfo.json") + R"(,"equipInfo":[)" +
           objectsOf(config.m_equipInfoMap,
                     R"({"Id":"$","ApartName":"Weapon","SkinId":"1","CharacterType":"-1",)"
                     R"("Atk":12,"Def":3,"Hp":40,"Skill":5,"Color":3,"BuffIds":"1_2"})") +
           R"(],"npcInfo":[)" +
           objectsOf(
               config.m_npcEntInfoMap,
               R"({"Id":"$","Attack":12,"Defence":3,"Hp":400,"Skill":5,"AttackAdd":1,"DefenceAdd":1,)"
               R"("HpAdd":10,"SkillAdd":1,"AttackSpeed":1.5,"MoveSpeed":200,"width":80,"height":120,)"
               R"("JumpHeight":100,"SeekRange":500,"rarity":2,"dx":0.5,"dy":0.5,"breakResistVal":0.1,)"
               R"("breakFloatResistVal":0.1,"breakBackResistVal":0.1,"breakDownResistVal":0.1,)"
               R"("palsyResistVal":0.1,"inFireResistVal":0.1,"freezeResistVal":0.1,"poisonResistVal":0.1,)"
               R"("BeHitGenEp":[{"genEp":1,"prob":0.5}],"Drops":[{"LowLevel":1,"HighLevel":9}]})") +
           R"(],"stageInfo":[)" +
           objectsOf(
               skills,
               R"({"name":"$","firstCharExp":20,"spExpend":6,"stageTitle":"id_title","enterMapId":1,)"
               R"("isCanUseFriend":"yes","coinGet":"100_200","firstCoinGet":"100_200","teamExp":6,)"
               R"("winRewards1":"Material_1:2#30,Material_2:1#20,Material_3:1#10,Reward_100#5",)"
               R"("winRewards2":"Material_1:2#30,Material_2:1#20,Material_3:1#10,Reward_100#5",)"
               R"("firstWinRewards1":"Material_1:2,Material_2:1","enemyLevelFixFactor":1.5,"totalTask":{)"
               R"("1":{"type":4,"countTarget":3,"title":"id_task_1","desc":"id_desc_1","reward":"Reward_1"},)"
               R"("2":{"type":5,"countTarget":3,"title":"id_task_2","desc":"id_desc_2","reward":"Reward_2"},)"
               R"("3":{"type":6,"countTarget":3,"title":"id_task_3","desc":"id_desc_3","reward":"Reward_3"}},)"
               R"("taskConfig":{"1":{"randomList":"1,2,3","commonProbability":0.5},"2":{"seqList":"1,2"}}})") +
           R"(],"skillCompositeInfoMap":{)" +
           objectsOf(skills, R"("$":{"skillPerLevAdd":2,"cdTime":4.5,"attackRange":90})") +
           R"(},"skillObjInfoMap":{)" +
           objectsOf(objects, R"("$":{"responds":[{"type":"decreaseHP","decreaseHP":{"value":70}}]})") + "}}";
}

void applyOnlineConfig(benchmark::State& state) {
    isDebugMode = false;
    loadFullGame();
    const std::string text = fullConfig();
    // A static switch shared by the whole program, so it is on just for the loop and off again for
    // the benchmarks that follow.
    JsonReader::shouldParseStrUpperLowerCheck = true;
    // The first turn changes the tables as loaded from the files; later turns write the same
    // values over those of the turn before.
    for (auto _ : state) JsonParser::parseNetworkConfigData(text);
    JsonReader::shouldParseStrUpperLowerCheck = false;
    state.counters["MB"] = static_cast<double>(text.size()) / 1e6;
}
BENCHMARK(applyOnlineConfig)->Unit(benchmark::kMillisecond);

}  // namespace
