// Whatever pays pays all kinds, in ones and twos. The server numbers what has an id in another order than the
// game, and names in its answers only what it must.
#include <array>
#include <filesystem>
#include <regex>

#include "engine/io/FileUtils.h"
#include "features/items/ExtraItemMgr.h"
#include "journeys/deeds/Doer.h"
#include "journeys/weeks/GiftBook.h"
#include "support/SourceFolder.h"
#include "support/readSetting.h"
#include "testing/server/GameServer.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

constexpr char kCoins[] = R"([
    {"ItemID": "Arena_Coin", "ItemName": "Gold", "Type": 1, "SubType": "c4", "SrcName": "UI/item/gold.png"},
    {"ItemID": "Duel_Coin", "ItemName": "Gold", "Type": 1, "SubType": "c6", "SrcName": "UI/item/gold.png"},)";

// In three parts: no window has room for all.
constexpr std::array kGifts{
    "Gold_Coin:1,Copper_Coin:2,Arena_Coin:1,Duel_Coin:2,Energy:1,PetFood:2",
    "Consumables_tea:2,Ore_1:1,Fragment_Ore_2:2,Gem_Atk1:2,Extra_wordH:1,Box_wood:2",
    "Spear_1:2,Dagger_storm:1,GSWORD_1:1,POLICY_Moon:1,Aid_Sentry:1,Policy7:1"};

constexpr std::array<std::string_view, 30> kPaying{
    "ClaimsAchievement",       "ClaimsDailyMission",      "OpensDailyChest",
    "SignsIn",                 "OpensSignInChest",        "ClaimsFirstOfSevenGifts",
    "ClaimsSevenDayTarget",    "ClaimsCarnivalTask",      "OpensFinalCarnivalChest",
    "ClaimsWelfareCard",       "ClaimsMail",              "ClaimsAllMails",
    "EatsMeal",                "DrawsFromCauldron",       "TurnsTheWheel",
    "BuysDiscount",            "BuysVipGift",             "ClaimsVipGift",
    "ClaimsOnlineReward",      "ClaimsFirstCharge",       "OpensMoneyTreeChest",
    "OpensBox",                "OpensStarChest",          "ClaimsFirstClear",
    "ClaimsChapterReward",     "WinsTowerFloor",          "EndsTowerSweep",
    "WinsWanted",              "WinsDuel",                "Pillages"};

enum class Server {
    // Says all that the game can read, but sends no record.
    talkative,
    // Numbers pieces in another order, and names only what it must.
    another
};
Server s_server = Server::talkative;
bool s_isOn = false;
int s_nextPiece = 0;

int renumber(int id, int next) {
    return id < s_nextPiece ? id : s_nextPiece + next - id;
}

Value renumberPieces(const Value& pieces, int next) {
    ValueMap renumbered;
    for (auto [key, piece] : pieces.asMap()) {
        const int id = renumber(std::stoi(key), next);
        piece["id"] = id;
        renumbered[std::to_string(id)] = piece;
    }
    return renumbered;
}

// The new ones stand the other way round, behind a gap.
void countOtherwise(ServerCall& call) {
    Value& player = call.player();
    const int next = player["equipSn"].asInt();
    if (s_nextPiece > 0 && next > s_nextPiece) {
        player["equipMap"] = renumberPieces(player["equipMap"], next);
        for (const auto& [id, hero] : player["characterEntMap"].asMap())
            for (const auto& [slot, piece] : memberOf(hero, "equipMap").asMap())
                player["characterEntMap"][id]["equipMap"][slot] = renumber(piece.asInt(), next);
        player["equipSn"] = next + 1;
    }
    for (const char* rewards : {"", "merge_rewards", "rewards_ret"}) {
        Value told = *rewards ? memberOf(call.reply, rewards) : call.reply;
        if (call.function == "getAllRecord" || memberOf(told, "equipMap").isNone()) continue;
        told["equipMap"] = renumberPieces(told["equipMap"], next);
        told["equipSn"] = player["equipSn"];
        *rewards ? call.reply[rewards] = told : call.reply = told;
    }
    s_nextPiece = player["equipSn"].asInt();
}

const ServerFunctions kFunctions{{"after gains", [](ServerCall& call) {
                                      if (s_isOn && s_server == Server::another) countOtherwise(call);
                                  }}};

// In each table that promises something.
void payEverywhere(const std::string& gift) {
    const std::string folder = sourceFolder() + "/package/";
    const std::regex text(R"re(("\w*[Rr]eward\w*": )"[^"]*:[^"]*")re");
    const std::regex list(R"re(("\w*[Rr]eward\w*": )\[[^\]]*\])re");
    const std::regex attribute(R"re((rewardIds\d|total\w*Rewards|extraRewards)="[^"]*")re");
    const std::string quoted = "\"" + gift + "\"";
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        const std::string name = file.path().string().substr(folder.size());
        if (!name.ends_with(".json") && !name.ends_with(".xml")) continue;
        const std::string before = FileUtils::instance().readFile(file.path());
        if (before.find("eward") == std::string::npos) continue;
        std::string after = std::regex_replace(before, text, "$1" + quoted);
        after = std::regex_replace(after, list, "$1[" + quoted + "]");
        after = std::regex_replace(after, attribute, "$1=" + quoted);
        if (after != before) put(name, after);
    }
}

// By kind, and each piece by its id, too.
struct Possessions {
    Goods goods;
    std::map<int, std::string> pieces;
    bool operator==(const Possessions&) const = default;
};

void PrintTo(const Possessions& own, std::ostream* out) {
    for (const auto& [id, count] : own.goods) *out << id << ' ' << count << ' ';
    for (const auto& [id, kind] : own.pieces) *out << id << ' ' << kind << ' ';
}

Possessions inGame() {
    const GameRecord& own = record();
    Possessions all{{{"Gold_Coin", own.m_saveGold},
                     {"Copper_Coin", own.m_saveCopper},
                     {"PetFood", own.m_OwnPetExp},
                     {"Arena_Coin", own.m_PvpCoin},
                     {"Duel_Coin", own.m_PveDuelCoin}}};
    for (const auto& counts :
         {own.firstAttr_ownItemMap, own.firstAttr_ownMaterialMap, own.firstAttr_ownFragmentMap, own.m_petGemMap,
          own.m_ownTreasureBoxMap, ExtraItemMgr::getInstance()->getCounts()})
        for (const auto& [id, count] : counts) all.goods[id] += count;
    const auto addEach = [&](const auto& entities) {
        for (const auto& [id, entity] : entities) ++all.goods[entity.m_infoId];
    };
    addEach(own.m_equipDataMap);
    addEach(own.m_characterDataMap);
    addEach(own.m_aidEntDataMap);
    addEach(own.m_policyEntDataMap);
    addEach(own.m_policyDataMap);
    std::erase_if(all.goods, [](const auto& entry) { return entry.second == 0; });
    for (const auto& [id, piece] : own.m_equipDataMap) all.pieces[id] = piece.m_infoId;
    return all;
}

Possessions onServer(Value player) {
    Possessions all{countGoods(player)};
    all.goods["Arena_Coin"] = player["pvpCoin"].asInt();
    all.goods["Duel_Coin"] = player["duelData"]["pveDuelCoin"].asInt();
    for (const auto& [id, chart] : player["policyMap"].asMap())
        ++all.goods[memberOf(chart, "infoId").asString()];
    std::erase_if(all.goods, [](const auto& entry) { return entry.second == 0; });
    for (const auto& [id, piece] : player["equipMap"].asMap())
        all.pieces[std::stoi(id)] = memberOf(piece, "infoId").asString();
    return all;
}

struct Gain {
    const Deed* deed;
    int gift;
    Server server;

    friend void PrintTo(const Gain& gain, std::ostream* out) { *out << gain.deed->name; }
};

// Each place pays one of the gifts; ALL=1 has it pay all, by both servers.
std::vector<Gain> chooseGains() {
    std::vector<Gain> gains;
    for (const Deed& deed : Deeds::all()) {
        const auto place = std::ranges::find(kPaying, deed.name);
        if (place == kPaying.end()) continue;
        for (int gift = 0; gift < std::ssize(kGifts); ++gift)
            for (const Server server : {Server::talkative, Server::another})
                if (readSetting("ALL", 0) || (gift == (place - kPaying.begin()) % std::ssize(kGifts) &&
                                              server == Server::another))
                    gains.push_back({&deed, gift, server});
    }
    return gains;
}

class Gains : public Doer, public testing::WithParamInterface<Gain> {
protected:
    void SetUp() override {
        Doer::SetUp();
        s_isOn = true;
        s_server = GetParam().server;
        if (s_server == Server::another) server().speakLeanly();
        payEverywhere(kGifts[GetParam().gift]);
        std::string items = FileUtils::instance().readFile("data/common/Item.json");
        put("data/common/Item.json", items.replace(0, 1, kCoins));
    }

    // Whoever pays may also take something.
    static void expectPaid(Goods before, Goods after) {
        for (const auto& [id, count] : goodsOf(kGifts[GetParam().gift]))
            if (id != "Energy" && !id.ends_with("_Coin")) EXPECT_GT(after[id], before[id]) << id;
    }
};

TEST_P(Gains, AreThePlayersAtOnceAndStay) {
    const auto& [deed, gift, server] = GetParam();
    approach(*deed);
    const Goods before = Orvanta::onServer(onServer()).goods;
    if (server == Server::talkative) failOnServer("getAllRecord", "badRange");
    follow(deed->deed);
    wait(3);
    const Possessions servers = Orvanta::onServer(onServer());
    expectPaid(before, servers.goods);
    EXPECT_EQ(inGame().goods, servers.goods);
    if (server == Server::another) EXPECT_EQ(inGame().pieces, servers.pieces);
    failOnServer("getAllRecord", "");

    logInAgain();
    EXPECT_EQ(inGame(), Orvanta::onServer(onServer()));
    EXPECT_EQ(inGame().goods, servers.goods);
}

INSTANTIATE_TEST_SUITE_P(Places, Gains, testing::ValuesIn(chooseGains()), [](const auto& gain) {
    return gain.param.deed->name + "_" + std::to_string(gain.param.gift) +
           (gain.param.server == Server::another ? "_another" : "");
});

}  // namespace
}  // namespace Orvanta
