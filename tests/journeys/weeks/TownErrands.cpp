// What the town offers each day, apart from fights.
#include "journeys/weeks/Errands.h"

namespace Orvanta {
namespace {

constexpr int kGold = 1;

bool drawCards(FreePlayer& player) {
    constexpr int kFreeDraws = 5;
    constexpr int kSavings = 200;
    constexpr int kSpareCopper = 100000;
    constexpr int kTenDraws = 1800;
    for (int draw = 0; draw < kFreeDraws; ++draw) {
        if (player.ask("gachaNormal", {{"times", 1}})) player.countFor(DayMission::draws);
        player.rest(601);
    }
    player.ask("getGachaFreeTimeInfo");
    const Value waits = player.answer;
    if (Value(waits)["leftRareFreeTime"].asInt() == 0) player.ask("gachaSpecial", {{"times", 1}});
    if (Value(waits)["leftRareFreeTime2"].asInt() == 0) player.ask("gachaVip", {{"times", 1}});
    while (player.own()["gold"].asInt() >= kTenDraws + kSavings) player.ask("gachaSpecial", {{"times", 10}});
    // What the growth of the team leaves over.
    while (player.own()["copper"].asInt() >= kSpareCopper) player.ask("gachaNormal", {{"times", 10}});
    return true;
}

bool shakeTheTree(FreePlayer& player) {
    if (!player.ask("buyCopper", {{"number", 1}})) return false;
    player.countFor(DayMission::copper);
    return true;
}

// With what is earned there, but for the gold that the draws take.
bool shopIn(FreePlayer& player, const char* shop) {
    if (!player.ask("getRandomSoldList", {{"id", shop}})) return false;
    bool hasBought = false;
    const ValueList offers = player.answer["shopSellList"].asList();
    for (Value offer : offers) {
        if (offer["PriceType"].asInt() == kGold) continue;
        hasBought |= player.askWhileGranted("buyRandomItem", {{"id", shop}, {"itemId", offer["ItemId"]}});
    }
    return hasBought;
}

bool emptyTheBag(FreePlayer& player) {
    Value own = player.own();
    for (const auto& [id, count] : own["ownTreasureBoxMap"].asMap())
        player.askWhileGranted("openTreasureBox", {{"boxId", id}, {"openNum", 1}});
    bool hasSold = false;
    for (const char* id : {"Jade_1", "MoonPearl_1", "Pearl_1", "Tooth"})
        if (const int count = own["materialMap"][id].asInt())
            hasSold |= player.ask("sellMaterial", {{"objId", id}, {"count", count}});
    return hasSold;
}

bool sendToStudy(FreePlayer& player) {
    constexpr int kRooms = 4;
    bool hasStudied = false;
    const std::vector<int> heroes = player.listHeroes();
    for (int room = 0; room < kRooms; ++room) {
        player.ask("unlockNewStudyRoom", {{"roomIdx", room}});
        if (room < std::ssize(heroes))
            player.ask("startStudy", {{"roomIdx", room}, {"charInstanceId", heroes[room]}});
    }
    player.rest(61);
    for (int room = 0; room < kRooms; ++room) hasStudied |= player.ask("getStudyResult", {{"roomIdx", room}});
    return hasStudied;
}

void sendOnGuildTasks(FreePlayer& player) {
    player.ask("getHangupTasks");
    const ValueList tasks = player.answer["tasks"].asList();
    ValueList heroes;
    for (const int id : player.listHeroes())
        heroes.emplace_back(player.record().m_characterDataMap.at(id).m_infoId);
    for (int index = 0; index < std::ssize(tasks); ++index) {
        const std::size_t size = Value(tasks[index])["config"]["need_count"].asUnsigned();
        if (heroes.size() < size) break;
        player.ask("takeHangupTask",
                   {{"index", index}, {"ent", ValueList(heroes.begin(), heroes.begin() + size)}});
        player.rest(121);
        player.ask("claimHangupTask", {{"index", index}});
    }
}

bool serveTheGuild(FreePlayer& player) {
    player.ask("requestJoinGuild", {{"id", "OpenGate"}, {"msg", ""}});
    if (player.own()["guildId"].asString().empty()) return false;
    player.askWhileGranted("guildDonate", {{"type", 2}});
    sendOnGuildTasks(player);
    shopIn(player, "5");
    return true;
}

bool joinTheWorldMatch(FreePlayer& player) {
    constexpr int kPhases = 9;
    for (int phase = 0; phase < kPhases; ++phase) {
        if (player.ask("congressRegister")) return true;
        player.rest(20);
    }
    return false;
}

}  // namespace

const std::vector<Errand> kTown{
    {std::nullopt,
     [](FreePlayer& player) {
         return player.ask("useTLItem", {{"id", "Consumables_speaker"}, {"count", 1}});
     }},
    {std::nullopt, shakeTheTree},
    {FuncUIType::Gacha, drawCards},
    {FuncUIType::Bag, emptyTheBag},
    {FuncUIType::Travel, [](FreePlayer& player) { return player.askWhileGranted("startTravel"); }},
    {FuncUIType::Rank,
     [](FreePlayer& player) {
         return player.ask("thumbUp", {{"tp", "totalFight"}, {"tg", player.own()["record_id"]}});
     }},
    {FuncUIType::RandomShop, [](FreePlayer& player) { return shopIn(player, "0"); }},
    {FuncUIType::StudyRoom, sendToStudy},
    {FuncUIType::Guild, serveTheGuild},
    {FuncUIType::WorldMatch, joinTheWorldMatch}};

}  // namespace Orvanta
