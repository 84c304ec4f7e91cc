// The forge: it makes a piece at once, and keeps it until the game fetches it.
#include "core/base/Chances.h"
#include "core/text/TextHelpers.h"
#include "engine/io/FileUtils.h"
#include "features/equipment/forge/ForgeRules.h"
#include "testing/server/JsonText.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/EquipmentRules.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

// Turns materials and copper into a randomly drawn piece. The rarities of the materials are
// summed; the sum sets the price and, together with the smith's quality, the chances of the grade.
// The result waits in the player's record, one at a time: a new forge is refused until the old
// piece is handed over or cancelled. An id and a place in equipMap come with the handover.
constexpr char kWaiting[] = "forgeWaiting";
// Rises in handOver alone, and takeCost asks nothing while it is 0. So the first forge is free,
// and stays free if it is cancelled.
constexpr char kCount[] = "statistics_forgeSuccessTimes";
constexpr int kRarityBand = 20;
constexpr int kBestSum = 570;

Value findOwnedSmith(ServerCall& call) {
    const std::string name = call.request["forgeEntId"].asString();
    // The request names the smith by infoId, not by the key of the map, so the owned ones are
    // searched. The table knows the smith by the part after the first underscore.
    for (const auto& [id, smith] : memberOf(call.player(), "forgeEntMap").asMap())
        if (memberOf(smith, "infoId").asString() == name)
            return ServerTables::findRow("data/equip/ForgeEntInfo.json", "charId",
                                         name.substr(name.find('_') + 1));
    throw Refusal{ReturnCodes::RET_NOT_OK};
}

// Answers the sum of their rarities.
int takeMaterials(ServerCall& call, const std::string& typeName) {
    Value type = ServerTables::findRow("data/equip/ForgeItemTable.json", "type", typeName);
    const std::vector<std::string> kinds = splitToStringVector(type["slots"].asString(), ",");
    const ValueList ids = call.request["materialList"].asList();
    if (ids.size() != kinds.size()) throw Refusal{ReturnCodes::RET_NOT_OK};
    Value& stock = call.player()["materialMap"];
    // Set before anything is taken, so that a refusal in the loop has a stock to tell; overwritten
    // once the materials are gone.
    call.reply["materialMap"] = stock;
    int sum = 0;
    for (std::size_t slot = 0; slot < ids.size(); ++slot) {
        Value item = ServerTables::findRow("data/common/Item.json", "ItemID", ids[slot].asString());
        // The order counts: the first material must be of the first slot's kind, and so on.
        if (item["SubType"].asString() != kinds[slot]) throw Refusal{ReturnCodes::RET_NOT_OK};
        takeMaterial(stock, ids[slot].asString(), 1);
        sum += item["Rarity"].asInt();
    }
    call.reply["materialMap"] = stock;
    return sum;
}

void takeCost(ServerCall& call, int raritySum, const Value& smith) {
    Value& player = call.player();
    if (memberOf(player, kCount).asInt() == 0) return;
    const Value vipFactor = ServerTables::findVip(player["vipLev"].asInt())["forgeReduceCost"];
    const int cost = getForgeCost(raritySum, memberOf(smith, "reduceCost").asFloat(),
                                  vipFactor.isNone() ? 1 : vipFactor.asFloat());
    // Replaces the reply, stock of materials included, just before pay refuses for the same lack
    // of copper.
    if (player["copper"].asInt() < cost)
        call.reply = ValueMap{{"gold", player["gold"]}, {"copper", player["copper"]}};
    pay(player["copper"], cost, ReturnCodes::RET_NOT_ENOUGH_SILVER);
}

// Jobs are joined by underscores, as in "1_3"; a -1 among them suits any job.
bool suitsJob(const Value& kind, int job) {
    const std::vector<int> jobs = splitToIntVector(memberOf(kind, "CharacterType").asString(), "_");
    return isInVector(jobs, job) >= 0 || isInVector(jobs, -1) >= 0;
}

// From the band of the grade, or the nearest one.
Value drawPiece(const std::string& typeName, int job, int raritySum) {
    const std::array<int, 5> chances = getForgeChances(std::clamp(raritySum, 1, kBestSum));
    const int grade = ChooseProbability({chances.begin(), chances.end()});
    const std::string file = "data/equip/" + typeName.substr(typeName.find('_') + 1) + "Info.json";
    const Value kinds = valueOfJson(FileUtils::instance().readFile(file));
    // Sorted by distance, so begin() holds the pieces nearest to the grade. For grade 3, rarities
    // 45 and 70 fall in bands 2 and 3, with distances 1 and 0, and the 70 is taken. Bands 2 and 4
    // would be equally near and share one list. The rarity is known from a made piece, so one is
    // made of each suitable kind.
    std::map<int, ValueList> byDistance;
    for (const Value& kind : kinds.asList()) {
        if (!suitsJob(kind, job)) continue;
        const Value piece = makePiece(kind);
        byDistance[std::abs(getRarityOfPiece(piece) / kRarityBand - grade)].push_back(piece);
    }
    if (byDistance.empty()) throw Refusal{ReturnCodes::RET_NOT_OK};
    const ValueList& nearest = byDistance.begin()->second;
    return nearest[Random::between(0, static_cast<int>(nearest.size()) - 1)];
}

void tellState(ServerCall& call) {
    const Value& waiting = memberOf(call.player(), kWaiting);
    call.reply["state"] = waiting.isNone() ? 0 : 1;
    call.reply["forgeEntId"] = memberOf(waiting, "forgeEntId").asString();
}

void startForge(ServerCall& call) {
    const Value smith = findOwnedSmith(call);
    const std::string typeName =
        getForgeTypeName(static_cast<ForgeEquipType>(call.request["equipType"].asInt()));
    if (typeName.empty() || !memberOf(call.player(), kWaiting).isNone())
        throw Refusal{ReturnCodes::RET_NOT_OK};
    const int raritySum = takeMaterials(call, typeName);
    // The price goes by the true sum. The sum for the draw is lifted to at least kPlainSum, and
    // the smith's quality comes on top.
    takeCost(call, raritySum, smith);
    // A careful smith makes something of the plainest materials, too.
    const int quality = std::max(raritySum, kPlainSum) + memberOf(smith, "quality").asInt();
    const Value piece = drawPiece(typeName, call.request["jobType"].asInt(), quality);
    call.player()[kWaiting] = ValueMap{{"forgeEntId", call.request["forgeEntId"]}, {"equipData", piece}};
    tellState(call);
}

void handOver(ServerCall& call) {
    Value& player = call.player();
    // With nothing waiting the request isn't refused; the reply just stays as it is.
    if (memberOf(player, kWaiting).isNone()) return;
    call.reply = player[kWaiting];
    eraseMember(player, kWaiting);
    // Starts at the stored number and passes over ids in use: at 7, with 7 and 8 taken, the piece
    // gets 9 and the next search starts at 10.
    int id = player["equipSn"].asInt();
    while (player["equipMap"].asMap().contains(std::to_string(id))) ++id;
    call.reply["equipData"]["id"] = id;
    // Copied from the reply after the id was written there, so the stored piece carries its id
    // too.
    player["equipMap"][std::to_string(id)] = call.reply["equipData"];
    player["equipSn"] = id + 1;
    add(player[kCount], 1);
}

const ServerFunctions kFunctions{
    {"getForgeState", tellState},
    {"startForge", startForge},
    {"getForgeData", handOver},
    // What went into it is lost.
    {"cancelForge", [](ServerCall& call) { eraseMember(call.player(), kWaiting); }},
};

}  // namespace
}  // namespace Orvanta
