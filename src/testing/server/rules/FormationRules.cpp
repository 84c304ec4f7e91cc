#include "testing/server/rules/FormationRules.h"

#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"

namespace Orvanta {

namespace {

using Adds = PropertySource::Adds;

constexpr char kPiecesFile[] = "data/object/policyEntInfo.json";

struct LineBonus {
    // Among red, yellow, blue and green.
    int color;
    int percent;
};
// For attack, defence, hit points and skill.
constexpr std::array<LineBonus, 4> kLineBonuses{{{0, 1}, {1, 2}, {3, 4}, {2, 2}}};

Adds getPieceValues(const Value& piece) {
    const Value row = ServerTables::findRow(kPiecesFile, "Id", memberOf(piece, "infoId").asString());
    const int stars = std::clamp(memberOf(piece, "starLevel").asInt(), 1, 5);
    return PropertySource::read(row, memberOf(row, "MMstart" + std::to_string(stars)).asFloat());
}

}  // namespace

int findTeamPosition(const Value& player, const Value& character) {
    const ValueList& team = memberOf(memberOf(memberOf(player, "curRoleIdMap"), "0"), "roleIdList").asList();
    const auto member = std::ranges::find(team, memberOf(character, "id").asInt(), &Value::asInt);
    return member == team.end() ? -1 : static_cast<int>(member - team.begin());
}

Value getOfPosition(const Value& player, const char* list, int position) {
    const Value* entry = findRecordAt(memberOf(memberOf(player, "policy"), list).asList(), position);
    return entry ? *entry : Value();
}

Adds getFormationBonus(const Value& player, const Value& character, Adds properties) {
    const int position = findTeamPosition(player, character);
    const Value board = getOfPosition(player, "policy_maps", position);
    Adds bonus{};
    for (const auto& [slot, id] : board.asMap())
        if (slot != "0")
            PropertySource::accumulate(
                bonus, getPieceValues(memberOf(memberOf(player, "policyEntMap"), id.asString())));
    PropertySource::accumulate(properties, bonus);

    const Value lines = getOfPosition(player, "policy_color_nums", position);
    for (std::size_t stat = 0; stat < bonus.size(); ++stat) {
        const Value* count = findRecordAt(lines.asList(), kLineBonuses[stat].color);
        const double percent = count ? count->asDouble() * kLineBonuses[stat].percent : 0;
        bonus[stat] = clampedSum(bonus[stat], Value(properties[stat] * percent / 100).asInt());
    }
    return bonus;
}

Value getSideColors(const std::string& characterInfoId) {
    const Value row = ServerTables::findRow(kPiecesFile, "RelateId", characterInfoId);
    Value colors;
    for (int side = 0; side < 4; ++side)
        colors[std::to_string(side)] =
            row.isNone() ? side + 1 : memberOf(row, "Color" + std::to_string(side + 1)).asInt();
    return colors;
}

}  // namespace Orvanta
