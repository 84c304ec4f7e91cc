// The tables of souls, and what the player has of them.

#include "core/text/TextHelpers.h"
#include "record/json/DescribeRecord.h"
#include "record/types/SoulCfg.h"
#include "record/types/SoulData.h"

namespace Orvanta {

namespace {

void readMaterials(const JsonValue& object, SoulStepCfg& row) {
    constexpr int kMostMaterials = 4;
    for (int place = 1; place <= kMostMaterials; ++place) {
        const std::string number = std::to_string(place);
        const std::string id = JsonReader::getConfigString(object, ("item" + number).c_str(), "");
        if (id.empty()) return;
        row.items.push_back({id, JsonReader::getInt(object, ("number" + number).c_str(), 1)});
    }
}

void readBuffs(const JsonValue& object, SoulAdvanceLevelCfg& row) {
    const auto text = [&object](const char* key) { return JsonReader::getConfigString(object, key, ""); };
    const std::vector<int> ids = splitToIntVector(text("buffId"), "_");
    const std::vector<float> chances = splitToFloatVector(text("probability"), "_");
    const std::vector<int> moments = splitToIntVector(text("buffType"), "_");
    for (std::size_t i = 0; i < std::min({ids.size(), chances.size(), moments.size()}); ++i)
        row.buffs.push_back({ids[i], chances[i], static_cast<SoulBuffCfg::Moment>(moments[i])});
}

void readTargets(const JsonValue& object, SoulPillageData& pillage) {
    const JsonValue* lists = JsonReader::find(object, "opp_map");
    if (!lists || !lists->IsObject()) return;
    for (const auto& list : lists->GetObject())
        JsonReader::getVectorValue(list.value, pillage.targets[JsonReader::toInt(list.name.GetString())]);
}

}  // namespace

template <>
RecordFields<SoulUICfg> describe() {
    return {
        {"soul", &SoulUICfg::soul},
        {"name", &SoulUICfg::name, ConfigText{}},
        {"ui", &SoulUICfg::ui, ConfigText{}},
        {"job1", &SoulUICfg::job1, ConfigInt{-1}},
        {"job2", &SoulUICfg::job2, ConfigInt{-1}},
    };
}

template <>
RecordFields<SoulLevelCfg> describe() {
    using Row = SoulLevelCfg;
    return RecordFields<Row>{
        {"soul", &Row::soul}, {"level", &Row::level}, {"rarityLimit", &Row::rarityLimit, 0},
        {"cost", &Row::cost}, {"atk", &Row::atk},     {"def", &Row::def},
        {"hp", &Row::hp},     {"skill", &Row::skill},
    }
        .then(readMaterials);
}

template <>
RecordFields<SoulAdvanceLevelCfg> describe() {
    using Row = SoulAdvanceLevelCfg;
    return RecordFields<Row>{
        {"soul", &Row::soul}, {"quality", &Row::quality}, {"levelLimit", &Row::levelLimit},
        {"cost", &Row::cost}, {"atk", &Row::atk},         {"def", &Row::def},
        {"hp", &Row::hp},     {"skill", &Row::skill},     {"buffDes", &Row::buffDes, ConfigText{}},
    }
        .then([](const JsonValue& object, Row& row) {
            readBuffs(object, row);
            readMaterials(object, row);
        });
}

template <>
RecordFields<SoulDecomposeCfg> describe() {
    return {
        {"soul", &SoulDecomposeCfg::soul},
        {"decompose", &SoulDecomposeCfg::decompose, ConfigText{}},
        {"reward", &SoulDecomposeCfg::reward, ConfigText{}},
        {"probability", &SoulDecomposeCfg::probability},
        {"numberMin", &SoulDecomposeCfg::numberMin},
        {"numberMax", &SoulDecomposeCfg::numberMax},
    };
}

template <>
RecordFields<SoulLightCfg> describe() {
    return {
        {"light", &SoulLightCfg::light},
        {"probability", &SoulLightCfg::probability},
        {"cost1", &SoulLightCfg::cost1},
        {"cost2", &SoulLightCfg::cost2},
    };
}

template <>
RecordFields<SoulData> describe() {
    return {
        {"level", &SoulData::level},
        {"advance_lv", &SoulData::advanceLevel},
        {"saveCharInstanceId", &SoulData::charInstanceId},
        {"atk", &SoulData::atk},
        {"def", &SoulData::def},
        {"hp", &SoulData::hp},
        {"skill", &SoulData::skill},
    };
}

template <>
RecordFields<SoulLightData> describe() {
    return {{"lights", &SoulLightData::lights, 0}, {"rewards", &SoulLightData::rewards}};
}

template <>
RecordFields<SoulPillageTargetMiniData> describe() {
    return {
        {"recordId", &SoulPillageTargetMiniData::recordId},
        {"icon", &SoulPillageTargetMiniData::icon, headIcon},
        {"playerName", &SoulPillageTargetMiniData::playerName},
        {"totalPower", &SoulPillageTargetMiniData::totalPower},
    };
}

template <>
RecordFields<SoulPillageData> describe() {
    return RecordFields<SoulPillageData>{
        {"times", &SoulPillageData::times, 0},
        {"fresh_time", &SoulPillageData::freshTime, 0},
    }
        .then(readTargets);
}

}  // namespace Orvanta
