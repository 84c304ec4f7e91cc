#include "testing/server/rules/EquipmentRules.h"

#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "testing/server/PropertySource.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

constexpr std::pair<const char*, const char*> kValues[] = {
    {"atk", "Atk"}, {"def", "Def"}, {"hp", "Hp"}, {"skill", "Skill"}};
constexpr int kTopManualLevel = 70;
constexpr int kManualSlots = 5;
// A stage keeps what its slots gave.
constexpr int kStepsPerStage = kManualSlots + 3;

const PropertySource kManuals([](const Value& player, const Value&) {
    const auto total = [&player](const char* key) {
        return memberOf(memberOf(player, "DhammaManager"), key).asInt();
    };
    return PropertySource::Adds{total("m_atk"), total("m_def"), total("m_hp"), total("m_skill")};
});

void refreshManual(Value& manual, const Value& rules) {
    const int level = manual["curLevel"].asInt();
    const int stage = manual["curForge"].asInt();
    ValueList marks = manual["curSlotEquipped"].asList();
    marks.resize(kManualSlots, 0);
    const auto filled = std::ranges::count_if(marks, [](const Value& mark) { return mark.asInt() > 0; });
    const int steps = level + static_cast<int>(filled) + stage * kStepsPerStage;
    for (const auto& [key, column] : kValues)
        manual[key] = steps * memberOf(memberOf(rules, "step"), key).asInt();

    const Value* materials = findRecordAt(memberOf(rules, "stages").asList(), stage);
    ValueList slots = materials ? materials->asList() : ValueList();
    slots.resize(kManualSlots, "");
    merge(manual, ValueMap{{"curLevel", level},
                           {"curForge", stage},
                           {"curSlotEquipped", marks},
                           {"curSlots", slots},
                           {"rarity", 10 + 20 * stage},
                           {"lvlCost", level < kTopManualLevel ? 100 * (level + 1) : 0},
                           {"forgeCost", 2000 * (stage + 1)}});
}

}  // namespace

const GrowthFormulas& serverGrowthFormulas() {
    static const GrowthFormulas formulas(ServerTables::getFraction);
    return formulas;
}

const Value& getStrengtheningTable() {
    return ServerTables::readJson("stand-in/equipForceCfg.json");
}

int getRarityOfPiece(const Value& piece) {
    if (const Value& rarity = memberOf(piece, "rarity"); !rarity.isNone()) return rarity.asInt();
    return ServerTables::findRow("data/common/Item.json", "ItemID",
                                 memberOf(piece, "infoId").asString())["Rarity"]
        .asInt();
}

std::set<std::string> listForgeKinds() {
    std::set<std::string> kinds;
    const Value& types = ServerTables::readJson("data/equip/ForgeItemTable.json");
    for (const Value& type : types.asList())
        kinds.merge(splitToStringSet(memberOf(type, "slots").asString(), ","));
    return kinds;
}

bool isWorn(const Value& player, const Value& pieceId) {
    for (const auto& [key, character] : memberOf(player, "characterEntMap").asMap())
        for (const auto& [slot, worn] : memberOf(character, "equipMap").asMap())
            if (worn.asInt() == pieceId.asInt()) return true;
    return false;
}

// Each piece of a set but the first brings one of its bonuses.
PropertySource::Adds getSetBonus(const Value& player, const Value& character,
                                 const PropertySource::Adds& properties) {
    std::vector<std::string> worn;
    for (const auto& [slot, id] : memberOf(character, "equipMap").asMap())
        worn.push_back(memberOf(memberOf(memberOf(player, "equipMap"), id.asString()), "infoId").asString());
    PropertySource::Adds bonus{};
    const Value& sets = ServerTables::readJson("data/equip/EquipSetInfo.json");
    for (const Value& set : sets.asList()) {
        const std::vector<std::string> pieces = splitToStringVector(memberOf(set, "equips").asString(), ",");
        const auto count = std::ranges::count_if(
            worn, [&pieces](const std::string& piece) { return isInVector(pieces, piece) >= 0; });
        for (int step = 1; step < count; ++step) {
            const Value& type = memberOf(set, "addType" + std::to_string(step));
            if (type.isNone()) break;
            const int percent = memberOf(set, "addParam" + std::to_string(step)).asInt();
            bonus.at(type.asInt()) += properties.at(type.asInt()) * percent / 100;
        }
    }
    return bonus;
}

void refreshPiece(Value& piece) {
    const GrowthFormulas& formulas = serverGrowthFormulas();
    Value kind = ServerTables::findEquipKind(piece["infoId"].asString());
    const int level =
        formulas.refiningProgress(memberOf(piece, "refining_exp").asInt(), getRarityOfPiece(piece)).level;
    const std::string strengthening = std::to_string(memberOf(piece, "strengthening_lv").asInt());
    const float add = memberOf(memberOf(getStrengtheningTable(), strengthening), "add").asFloat();
    piece["level"] = level;
    for (const auto& [key, column] : kValues) {
        const int base = (kind.isNone() ? memberOf(piece, "base_" + std::string(key)) : kind[column]).asInt();
        piece[key] = formulas.grownValue(base, add, level);
    }
}

Value makePiece(const Value& kind) {
    Value piece = ValueMap{{"infoId", memberOf(kind, "Id")}, {"level", 0}, {"chId", -1}};
    piece["rarity"] = getRarityOfPiece(piece);
    for (const auto& [key, column] : kValues)
        piece[key] = piece["base_" + std::string(key)] = memberOf(kind, column);
    return piece;
}

void takeMaterial(Value& stock, const std::string& id, int count) {
    pay(stock[id], count, ReturnCodes::RET_NOT_ENOUGH_MATERIAL);
    if (stock[id].asInt() == 0) eraseMember(stock, id);
}

Value makeManuals() {
    Value manuals;
    refreshManuals(manuals);
    return manuals;
}

void refreshManuals(Value& manuals) {
    const Value& rules = ServerTables::readJson("stand-in/dhamma.json");
    ValueList kinds = manuals["m_kinds"].asList();
    kinds.resize(rules.asList().size());
    for (std::size_t kind = 0; kind < kinds.size(); ++kind) refreshManual(kinds[kind], rules.asList()[kind]);
    for (const auto& [key, column] : kValues) {
        Value& total = manuals["m_" + std::string(key)] = 0;
        for (Value& manual : kinds) add(total, manual[key].asInt());
    }
    manuals["m_kinds"] = kinds;
}

}  // namespace Orvanta
