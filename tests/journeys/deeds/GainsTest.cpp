// Whatever pays pays all kinds, in ones and twos. The server numbers what has an id in another order than the
// game, and names in its answers only what it must.
#include <array>
#include <filesystem>
#include <regex>

#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "core/windows/AlertViewUI.h"
#include "engine/io/FileUtils.h"
#include "features/items/ExtraItemMgr.h"
#include "journeys/deeds/HastyDoer.h"
#include "journeys/items/BagJourney.h"
#include "journeys/support/Chance.h"
#include "journeys/weeks/GiftBook.h"
#include "support/SourceFolder.h"
#include "support/chooseSeeds.h"
#include "support/readSetting.h"
#include "testing/server/GameServer.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

constexpr char kCoins[] = R"([
    {"ItemID": "Arena_Coin", "ItemName": "Gold", "Type": 1, "SubType": "c4", "SrcName": "UI/item/gold.png"},
    {"ItemID": "Duel_Coin", "ItemName": "Gold", "Type": 1, "SubType": "c6", "SrcName": "UI/item/gold.png"},)";

// In three parts: no window has room for all.
constexpr std::array kGifts{"Gold_Coin:1,Copper_Coin:2,Arena_Coin:1,Duel_Coin:2,Energy:1,PetFood:2",
                            "Consumables_tea:2,Ore_1:1,Fragment_Ore_2:2,Gem_Atk1:2,Extra_wordH:1,Box_wood:2",
                            "Spear_1:2,Dagger_storm:1,GSWORD_1:1,POLICY_Pine:1,Aid_Sentry:1"};

// Where one thing comes at a time.
std::vector<std::string> listOnes() {
    std::vector<std::string> ones;
    for (const char* gift : kGifts)
        for (const std::string& one : splitToStringVector(gift, ",")) ones.push_back(one);
    return ones;
}

enum class Pays { all, one, oneOfTen, somethingElse };

struct Place {
    std::string_view deed;
    Pays pays = Pays::all;
};

constexpr std::array kPlaces{Place{"ClaimsAchievement"},
                             Place{"ClaimsDailyMission"},
                             Place{"OpensDailyChest"},
                             Place{"SignsIn", Pays::one},
                             Place{"OpensSignInChest"},
                             Place{"BuysDiscount"},
                             Place{"ClaimsSevenDayTarget"},
                             Place{"OpensFinalSevenDayChest"},
                             Place{"ClaimsFirstOfSevenGifts"},
                             Place{"ClaimsCarnivalTask"},
                             Place{"OpensFinalCarnivalChest"},
                             Place{"ClaimsWelfareCard"},
                             Place{"ClaimsWelcomeGift"},
                             Place{"ClaimsMail"},
                             Place{"ClaimsAllMails"},
                             Place{"EatsMeal"},
                             Place{"BuysVipGift"},
                             Place{"ClaimsVipGift"},
                             Place{"ClaimsOnlineReward"},
                             Place{"ClaimsFirstCharge"},
                             Place{"OpensMoneyTreeChest"},
                             Place{"OpensStarChest"},
                             Place{"ClaimsFirstClear"},
                             Place{"ClaimsChapterReward"},
                             Place{"WinsTowerFloor"},
                             Place{"EndsTowerSweep"},
                             Place{"EndsTowerSweepForGold"},
                             Place{"WinsWanted"},
                             Place{"WinsDuel"},
                             Place{"Pillages"},
                             Place{"ClaimsSummonedSouls"},
                             Place{"ClaimsTask"},
                             Place{"ClaimsFortReward"},
                             Place{"OpensBox", Pays::one},
                             Place{"DrawsFromCauldron", Pays::one},
                             Place{"TurnsTheWheel", Pays::oneOfTen},
                             Place{"BuysAtTownShop", Pays::one},
                             Place{"SweepsStage", Pays::one},
                             Place{"WinsStageFirst", Pays::one},
                             Place{"WinsStageBetter", Pays::one}};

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

// Their answers have the ids of the pieces, each in its own way.
constexpr std::array<std::string_view, 6> kNaming{"getForgeData", "role/fragment", "gachaNormal",
                                                  "gachaSpecial", "gachaVip",      "timeLimitGacha"};

// The new ones stand the other way round, behind a gap.
void countOtherwise(ServerCall& call) {
    Value& player = call.player();
    const int next = player["equipSn"].asInt();
    // The report of a battle tells the ids.
    const bool isToldByGame = !memberOf(call.request, "equipMap").isNone();
    const bool isNamed = std::ranges::count(kNaming, call.function) > 0;
    if (!isToldByGame && !isNamed && s_nextPiece > 0 && next > s_nextPiece) {
        player["equipMap"] = renumberPieces(player["equipMap"], next);
        for (const auto& [id, hero] : player["characterEntMap"].asMap())
            for (const auto& [slot, piece] : memberOf(hero, "equipMap").asMap())
                player["characterEntMap"][id]["equipMap"][slot] = renumber(piece.asInt(), next);
        player["equipSn"] = next + 1;
    }
    const auto tellOtherwise = [&](Value& told) {
        const bool isAllKnown = s_nextPiece == 0 || call.function == "getAllRecord";
        if (isToldByGame || isAllKnown || memberOf(told, "equipMap").isNone()) return;
        told["equipMap"] = renumberPieces(told["equipMap"], next);
        told["equipSn"] = player["equipSn"];
    };
    tellOtherwise(call.reply);
    for (const char* rewards : {"merge_rewards", "rewards_ret"})
        if (!memberOf(call.reply, rewards).isNone()) tellOtherwise(call.reply[rewards]);
    // Of the wheel.
    ValueList draws = memberOf(call.reply, "result").asList();
    for (Value& draw : draws)
        if (!memberOf(draw, "mergeReward").isNone()) tellOtherwise(draw["mergeReward"]);
    if (!draws.empty()) call.reply["result"] = draws;
    s_nextPiece = player["equipSn"].asInt();
}

const ServerFunctions kFunctions{{"after gains", [](ServerCall& call) {
                                      const bool isOfPlayer = !call.wealthBefore.isNone();
                                      if (isOfPlayer && s_isOn && s_server == Server::another)
                                          countOtherwise(call);
                                  }}};

// As the texts, lists and maps of the tables have it.
struct Gift {
    Gift(const std::string& rewards, Pays pays) : text(rewards) {
        list = '"' + std::regex_replace(rewards, std::regex(","), R"(", ")") + '"';
        for (const auto& [id, count] : goodsOf(rewards))
            map += (map.empty() ? "\"" : ", \"") + id + "\": " + std::to_string(count);
        for (int prize = 1; prize < 10 && pays == Pays::oneOfTen; ++prize) text += ',' + rewards;
        if (pays == Pays::one) box = std::regex_replace(rewards, std::regex(":"), "@");
    }

    std::string text, list, map;
    // Of a stage. Each holds one thing.
    std::string box;
};

// Wherever a table or a record promises something.
std::string payInstead(const std::string& table, const Gift& gift) {
    static const std::regex text(R"re(("(\w*[Rr]ewards?(Ids?)?|r\d)": )"[^"]*")re");
    static const std::regex list(R"re(("\w*[Rr]ewards?(Ids?)?": )\[[^\]]*\])re");
    static const std::regex map(R"re(("reward": )\{[^}]*\})re");
    static const std::regex attribute(R"re((rewardIds\d|total\w*Rewards|extraPassReward)="[^"]*")re");
    static const std::regex box(R"re(((w|firstW)inRewards\d)="[^"]*")re");
    std::string paying = std::regex_replace(table, text, R"($1")" + gift.text + '"');
    paying = std::regex_replace(paying, list, "$1[" + gift.list + ']');
    paying = std::regex_replace(paying, map, "$1{" + gift.map + '}');
    paying = std::regex_replace(paying, attribute, R"($1=")" + gift.text + '"');
    return gift.box.empty() ? paying : std::regex_replace(paying, box, R"($1=")" + gift.box + '"');
}

void payEverywhere(const Gift& gift) {
    const std::string folder = sourceFolder() + "/package/";
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        const std::string name = file.path().string().substr(folder.size());
        const bool isTable = name.ends_with(".json") || name.ends_with(".xml");
        if (!isTable || name == "stand-in/lean.json") continue;
        // These name what a soul or a mine yields.
        if (name.starts_with("data/soul/") || name.starts_with("data/goldMine/")) continue;
        const std::string table = FileUtils::instance().readFile(file.path());
        if (table.find("eward") == std::string::npos) continue;
        const std::string paying = payInstead(table, gift);
        if (paying != table) put(name, paying);
    }
}

// By kind, and each piece by its id, too.
struct Possessions {
    Goods goods;
    std::map<int, std::string> pieces;
};

// What the first has more than the other.
Goods compare(Goods one, const Goods& other) {
    for (const auto& [id, count] : other) one[id] -= count;
    std::erase_if(one, [](const auto& entry) { return entry.second == 0; });
    return one;
}

Possessions inGame() {
    const GameRecord& own = record();
    Possessions all{{{"Gold_Coin", own.m_saveGold},
                     {"Copper_Coin", own.m_saveCopper},
                     {"PetFood", own.m_OwnPetExp},
                     {"Arena_Coin", own.m_PvpCoin},
                     {"Duel_Coin", own.m_PveDuelCoin}}};
    for (const auto& counts :
         {own.firstAttr_ownItemMap, own.firstAttr_ownMaterialMap, own.firstAttr_ownFragmentMap,
          own.m_petGemMap, own.m_ownTreasureBoxMap, ExtraItemMgr::getInstance()->getCounts()})
        for (const auto& [id, count] : counts) all.goods[id] += count;
    const auto addEach = [&](const auto& entities) {
        for (const auto& [id, entity] : entities) ++all.goods[entity.m_infoId];
    };
    addEach(own.m_equipDataMap);
    addEach(own.m_characterDataMap);
    addEach(own.m_aidEntDataMap);
    addEach(own.m_policyEntDataMap);
    addEach(own.m_policyDataMap);
    for (const auto& [id, piece] : own.m_equipDataMap) all.pieces[id] = piece.m_infoId;
    return all;
}

Possessions onServer(Value player) {
    Possessions all{countGoods(player)};
    all.goods["Arena_Coin"] = player["pvpCoin"].asInt();
    all.goods["Duel_Coin"] = player["duelData"]["pveDuelCoin"].asInt();
    for (const auto& [id, chart] : player["policyMap"].asMap())
        ++all.goods[memberOf(chart, "infoId").asString()];
    for (const auto& [id, piece] : player["equipMap"].asMap())
        all.pieces[std::stoi(id)] = memberOf(piece, "infoId").asString();
    return all;
}

struct Gain {
    const Deed* deed;
    Pays pays;
    std::string gift;
    Server server;
    std::string name;

    friend void PrintTo(const Gain& gain, std::ostream* out) { *out << gain.deed->name; }
};

// Each place pays one of the gifts. ALL=1 has it pay all, by both servers, and tries what any other deed
// brings.
std::vector<Gain> chooseGains() {
    std::vector<Gain> gains;
    for (std::size_t place = 0; place < kPlaces.size(); ++place) {
        const auto [name, pays] = kPlaces[place];
        const auto deed = std::ranges::find(Deeds::all(), name, &Deed::name);
        const std::vector<std::string> gifts =
            pays == Pays::all ? std::vector<std::string>(kGifts.begin(), kGifts.end()) : listOnes();
        for (std::size_t gift = 0; gift < gifts.size(); ++gift)
            for (const Server server : {Server::talkative, Server::another})
                if (readSetting("ALL", 0) || (gift == place % gifts.size() && server == Server::another))
                    gains.push_back({&*deed, pays, gifts[gift], server,
                                     deed->name + "_" + std::to_string(gift) +
                                         (server == Server::another ? "_another" : "")});
    }
    for (const Deed& deed : Deeds::all())
        if (readSetting("ALL", 0) && std::ranges::count(kPlaces, deed.name, &Place::deed) == 0)
            gains.push_back({&deed, Pays::somethingElse, kGifts[1], Server::another, deed.name});
    return gains;
}

class Gains : public HastyDoer, public testing::WithParamInterface<Gain> {
protected:
    void SetUp() override {
        HastyDoer::SetUp();
        s_isOn = true;
        s_server = GetParam().server;
        if (s_server == Server::another) server().speakLeanly();
        payEverywhere(Gift(gift(), GetParam().pays));
        std::string items = FileUtils::instance().readFile("data/common/Item.json");
        put("data/common/Item.json", items.replace(0, 1, kCoins));
        const auto [id, count] = *goodsOf(gift()).begin();
        put("data/shop/randomShopInfo.json", R"([{"ItemId": ")" + id +
                                                 R"(", "PriceType": 1, "Price": 20, "Num": )" +
                                                 std::to_string(count) + R"(, "LimitNum": 5}])");
    }

    static const std::string& gift() { return GetParam().gift; }

    void onRecord(Value& player) override {
        for (const auto& [id, mail] : player["mailDataMap"].asMap())
            player["mailDataMap"][id]["reward"] = gift();
        for (const auto& [type, card] : player["card_map"].asMap())
            for (const char* reward : {"day_reward", "buy_reward"}) player["card_map"][type][reward] = gift();
    }

    // The shop's only offer is the gift.
    void take() {
        if (GetParam().deed->name != "BuysAtTownShop") return follow(GetParam().deed->deed);
        tapAt(find(goodsOf(gift()).begin()->first + "/costIconNode").convertToWorldSpace({}));
    }

    // Whoever pays may also take money or the box, and nobody owns a hero twice.
    static void expectPaid(const Possessions& before, const Possessions& after) {
        Goods gains = compare(after.goods, before.goods), owned = after.goods;
        for (const auto& [id, count] : goodsOf(gift()))
            if (id != "Energy" && id != "Box_wood" && !id.ends_with("_Coin"))
                EXPECT_TRUE(gains[id] >= count || (count == 1 && owned[id] == 1)) << id;
    }
};

TEST_P(Gains, AreThePlayersAtOnceAndStay) {
    const Deed& deed = *GetParam().deed;
    approach(deed);
    const Possessions before = Orvanta::onServer(onServer());
    if (GetParam().server == Server::talkative) failOnServer("getAllRecord", "badRange");
    take();
    wait(5);
    const Possessions present = Orvanta::onServer(onServer());
    if (GetParam().pays != Pays::somethingElse) expectPaid(before, present);
    // No record comes in a battle.
    if (GetParam().server == Server::talkative || !deed.endsBattle())
        EXPECT_EQ(compare(inGame().goods, present.goods), Goods());
    if (GetParam().server == Server::another) EXPECT_EQ(inGame().pieces, present.pieces);
    failOnServer("getAllRecord", "");

    logInAgain();
    EXPECT_EQ(compare(inGame().goods, present.goods), Goods());
    EXPECT_EQ(inGame().pieces, present.pieces);
}

INSTANTIATE_TEST_SUITE_P(Places, Gains, testing::ValuesIn(chooseGains()),
                         [](const auto& gain) { return gain.param.name; });

// The tests have one that the record tells, and those that another function does.
constexpr std::array<std::string_view, 5> kUnheard{"ClaimsCarnivalTask", "ClaimsOnlineReward",
                                                   "ClaimsSummonedSouls", "ClaimsTask", "ClaimsFortReward"};

// Energy comes and goes by itself: only the claim shows that it was paid.
std::vector<Gain> chooseUnheard() {
    std::vector<Gain> gains;
    for (const auto& [name, pays] : kPlaces)
        if (const auto deed = std::ranges::find(Deeds::all(), name, &Deed::name);
            !deed->endsBattle() && name != "BuysAtTownShop" &&
            (readSetting("ALL", 0) || std::ranges::count(kUnheard, name) > 0))
            gains.push_back({&*deed, pays, "Energy:1", Server::another, deed->name});
    return gains;
}

class UnheardGains : public Gains {};

TEST_P(UnheardGains, AreNoFailures) {
    const Deed& deed = *GetParam().deed;
    server().setSilence(4);
    approach(deed);
    failOnServer(deed.functions.front(), "silent:1");
    followHastily(deed.deed, Haste::none);
    wait(12);
    EXPECT_EQ(getRefusals().count("The server can't be reached."), 0u);
    EXPECT_EQ(countChanges(deed.functions.front()), 1);
}

INSTANTIATE_TEST_SUITE_P(Places, UnheardGains, testing::ValuesIn(chooseUnheard()),
                         [](const auto& gain) { return gain.param.name; });

// A spear and a dagger by mail, each with the id that the game takes for the other's.
class NewPieces : public Journey {
protected:
    void SetUp() override {
        Journey::SetUp();
        s_isOn = true;
        s_server = Server::another;
        enter();
    }

    void enter(const Preparation& prepare = nullptr) {
        enterAs("veteran", [&prepare](Value& player) {
            player["mailDataMap"] = ValueMap();
            sendMail(player, {"Arms", "", "Odo", "Dagger_storm:1,Spear_1:1"});
            if (prepare) prepare(player);
        });
        waitForTown();
    }

    void claim() {
        tap("mailBtn");
        tap("getAllBtn");
        closeAll();
        wait(1);
    }

    void sellTheSpear() {
        tap("bagBtn");
        tapItem("Spear_1");
        tap("BtnR");
        tap("Confirm");
        wait(1);
        closeAll();
    }

    static Goods own() { return inGame().goods; }
};

TEST_F(NewPieces, AreThoseThatThePlayerSells) {
    claim();
    sellTheSpear();
    logInAgain();
    EXPECT_EQ(own()["Spear_1"], 0);
    EXPECT_EQ(own()["Dagger_storm"], 1);
}

// The first tap brings the record, and does nothing else.
TEST_F(NewPieces, AreUsedUpAsThePlayerChose) {
    failOnServer("getAllRecord", "badRange");
    claim();
    tap("qianghuaBtn");
    waitFor("navEquipSetBtn");
    wait(1);
    tap("head-btns-node/2");
    tap("slot_0");
    wait(1);
    // The better one: the boxes lie the other way round.
    tap(find("bagNode/content").getChildren().front());
    failOnServer("getAllRecord", "");
    for (int taps = 0; taps < 2; ++taps) {
        tap("up-bwl");
        wait(2);
    }
    EXPECT_EQ(own()["Spear_1"], 1);
    EXPECT_EQ(own()["Dagger_storm"], 0);
}

TEST_F(NewPieces, AreKeptUntilARecordTellsTheirIdsAndHinderNothingElse) {
    failOnServer("getAllRecord", "badRange");
    claim();
    sellTheSpear();
    EXPECT_EQ(countCalls("sellEquip"), 0);
    tap("addBtn1");
    tap("oneBuyBtn");
    wait(1);
    EXPECT_EQ(countCalls("buyCopper"), 1);
    failOnServer("getAllRecord", "");
    logInAgain();
    EXPECT_EQ(own()["Spear_1"], 1);
    EXPECT_EQ(own()["Dagger_storm"], 1);
}

// The game is killed before a record has told their ids.
class NewPiecesInAKilledGame : public NewPieces {
protected:
    void SetUp() override {
        Journey::SetUp();
        s_isOn = true;
        s_server = Server::another;
    }

    static std::string weapon() {
        const GameRecord& own = record();
        const auto& worn = own.m_characterDataMap.at(1).m_saveEquipInstanceIdMap;
        const auto slot = worn.find(CharacterEquipType::Weapon);
        const auto piece = own.m_equipDataMap.find(slot == worn.end() ? -1 : slot->second);
        return piece == own.m_equipDataMap.end() ? "" : piece->second.m_infoId;
    }

    void wear(const Target& weapon) {
        tap("charBtn");
        waitFor("char-info-node/power-richlabel");
        wait(1);
        tap("EquipItem3");
        wait(1);
        tap(weapon);
        tap("npx-btn");
        wait(1);
    }
};

TEST_F(NewPiecesInAKilledGame, AreWornByWhomThePlayerGaveThemTo) {
    inEarlierRun([this] {
        enter();
        failOnServer("getAllRecord", "badRange");
        claim();
        wear(itemBox("Dagger_storm"));
        EXPECT_EQ(weapon(), "Dagger_storm");
    });
    enterAs("veteran");
    waitForTown();
    EXPECT_EQ(weapon(), "Dagger_storm");
    logInAgain();
    EXPECT_EQ(weapon(), "Dagger_storm");
}

TEST_F(NewPiecesInAKilledGame, StayOnThoughAnOlderOneOfTheirKindIsSold) {
    static constexpr int kOlder = 12;
    const auto isNew = [](Node& node) {
        const auto* box = dynamic_cast<ItemBoxWithText*>(&node);
        const EquipData* piece =
            box ? findRecord(record().m_equipDataMap, box->m_cellData.equipInstanceId) : nullptr;
        return piece && piece->m_saveInstanceId > kOlder && piece->m_infoId == "Dagger_storm";
    };
    inEarlierRun([&, this] {
        enter([](Value& player) {
            player["equipMap"]["12"] = ValueMap{{"infoId", "Dagger_storm"}, {"id", kOlder}, {"chId", -1}};
            player["equipSn"] = kOlder + 1;
        });
        failOnServer("getAllRecord", "badRange");
        claim();
        wear({"the new dagger", isNew, Orvanta::Place::current()});
        tap("ButtonBack");
        closeAll();
        tap("bagBtn");
        tap(BagJourney::piece(kOlder));
        tap("BtnR");
        tap("Confirm");
        wait(1);
    });
    enterAs("veteran");
    waitForTown();
    EXPECT_EQ(weapon(), "Dagger_storm");
    EXPECT_EQ(own()["Dagger_storm"], 1);
}

// New pieces are worn, sold and strengthened by chance, while answers get lost, and in the end the game is
// killed.
class AnyNewPieces : public NewPiecesInAKilledGame, public testing::WithParamInterface<int> {
protected:
    // Who wears what, how strong it is, and what lies in the bag.
    static std::string describe() {
        const GameRecord& own = record();
        std::ostringstream text;
        std::multiset<std::string> spares;
        for (const auto& [id, piece] : own.m_equipDataMap)
            if (piece.m_equipCharInstanceId < 0)
                spares.insert(piece.m_infoId + "+" + std::to_string(piece.m_strengtheningLv));
        for (const auto& [id, hero] : own.m_characterDataMap)
            for (const auto& [slot, id] : hero.m_saveEquipInstanceIdMap)
                if (const EquipData* piece = findRecord(own.m_equipDataMap, id))
                    text << hero.m_infoId << ' ' << static_cast<int>(slot) << ' ' << piece->m_infoId << '+'
                         << piece->m_strengtheningLv << '\n';
        for (const std::string& spare : spares) text << spare << ' ';
        return text.str();
    }

    static std::string anyKind() {
        return anyOf(std::array{"Spear_1", "Dagger_storm", "Ring_tempered", "Helmet_reed", "Armor_suit_storm",
                                "Dagger_night", "GSWORD_1"});
    }

    void act() {
        switch (draw(10)) {
            case 0:
            case 1:
            case 2:
                changeOnServer([](Value& player) {
                    sendMail(player, {"Arms", "", "Odo", anyKind() + ":1," + anyKind() + ":1"});
                });
                return claim();
            case 3:
                tap("charBtn");
                wait(2);
                return tap("auto-equip-bwl");
            case 4:
                tap("bagBtn");
                tapItem(anyKind());
                tap("BtnR");
                return tap("Confirm");
            case 5:
                tap("qianghuaBtn");
                wait(2);
                return tap("up-bwl");
            case 6:
                return failOnServer("getAllRecord", anyOf(std::array{"badRange:1", "slow:1", "0002:2"}));
            case 7:
                return failOnServer("*", anyOf(std::array{"badRange:1", "cutOff:1", "slow:1", "0002:1"}));
            case 8:
                return skipTime(400);
            default:
                const std::string expected = describe();
                logInAgain();
                EXPECT_EQ(describe(), expected);
        }
    }
    std::string file() const { return writablePath() + "pieces.txt"; }
};

TEST_P(AnyNewPieces, StayWhereThePlayerPutThem) {
    inEarlierRun([this] {
        constexpr int kTurns = 20;
        chance.seed(GetParam());
        server().setSilence(0.5f);
        enter();
        for (int turn = 0; turn < kTurns; ++turn) {
            attempt([this] { act(); });
            wait(1);
            while (topWindow<AlertViewUI>()) tap(isShown("Confirm") ? "Confirm" : "OK");
            closeAll();
        }
        FileUtils::instance().writeFile(file(), describe());
    });
    const std::string expected = FileUtils::instance().readFile(file());
    enterAs("veteran");
    waitForTown();
    EXPECT_EQ(describe(), expected);
    logInAgain();
    EXPECT_EQ(describe(), expected);
}

INSTANTIATE_TEST_SUITE_P(Seeds, AnyNewPieces, testing::ValuesIn(chooseSeeds(1)));

}  // namespace
}  // namespace Orvanta
