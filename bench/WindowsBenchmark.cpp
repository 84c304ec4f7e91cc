// The feature windows, one row for each, opened by a veteran in the town. "first_ms" is the longest frame
// from the first tap until the window is full: below 10 ms for what the town's lower row opens. The time is
// the same for later openings, averaged over five; "worst_ms" is the longest of these, which stays below 16
// ms; "open_ms" is a frame while it stands open, below 1 ms.
#include <benchmark/benchmark.h>

#include "VeteransGame.h"
#include "app/platform/payment/StoreMgr.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/lists/ListHelperManager.h"
#include "core/windows/StateEnableModuleUI.h"
#include "engine/director/Scheduler.h"
#include "engine/scene/Scene.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/missions/MissionManager.h"
#include "features/activities/missions/achievements/AchievementUILayer.h"
#include "features/activities/missions/daily/DayMissionWithAchLayer.h"
#include "features/activities/window/ActivityUI.h"
#include "features/characters/collection/EntHandbookUI.h"
#include "features/characters/skills/SkillUpgradeUI.h"
#include "features/characters/talents/TalentUI.h"
#include "features/characters/window/CharInfoLayer.h"
#include "features/companions/artifacts/ShenqiManagerUI.h"
#include "features/companions/pets/PetGemEquipUI.h"
#include "features/companions/pets/PetManagerUI.h"
#include "features/companions/souls/ui/SoulMainUI.h"
#include "features/equipment/dhamma/DhammaUI.h"
#include "features/equipment/growth/EquipFuncLayer.h"
#include "features/equipment/handbook/EquipSetHandbookUI.h"
#include "features/guild/goldmine/GoldMineLogLayer.h"
#include "features/guild/tabs/GuildMainUI.h"
#include "features/items/bag/BagLayer.h"
#include "features/items/pack/PackLayer.h"
#include "features/policy/PolicyLayerV3.h"
#include "features/policy/PolicyMgr.h"
#include "features/shop/gacha/GachaResults.h"
#include "features/shop/gacha/GatyaResultLayer.h"
#include "features/shop/shops/RandomShopGoods.h"
#include "features/shop/shops/RandomShopLayer.h"
#include "features/shop/shops/ShopLayer.h"
#include "features/social/chat/ChatMgr.h"
#include "features/social/chat/ChatUI.h"
#include "features/social/friends/FriendMgr.h"
#include "features/social/friends/FriendUI.h"
#include "features/social/mail/MailUILayer.h"
#include "features/social/ranks/LeaderBoardDataManager.h"
#include "features/social/ranks/RankUI.h"
#include "modes/pve/PveMainScene.h"
#include "modes/pvp/arena/PvpRankUI.h"
#include "modes/pvp/worldmatch/WorldMatchMainScene.h"
#include "record/types/PetData.h"
#include "record/types/PvpBoardData.h"
#include "record/types/TowerParam.h"
#include "stages/prefight/StageRoleChooseListView.h"
#include "town/hub/WindowPictures.h"

namespace Orvanta {
namespace {

using Step = void (*)();

constexpr int kFramesOfLoading = 60;
// At a thirtieth of a second each, ten seconds of game time for a window to fill.
constexpr int kFramesOfFilling = 300;

// The layer under which the windows open. Its hooks do nothing, as the benchmarks send no touches
// and the host has no content of its own to set up again.
class Host : public StateEnableModuleUI {
public:
    void enableLayerTouch() override {}
    void disableLayerTouch() override {}
    void reInit() override {}
};

// Runs one frame and returns its length in seconds. The optional step comes first and within the
// timing, so that the work of a tap counts towards the frame it falls in.
double secondsOfFrame(Step before) {
    const auto start = std::chrono::steady_clock::now();
    if (before) before();
    // The lists' helper is advanced by hand here, by the same thirtieth of a second as the
    // director.
    ListHelperManager::getInstance()->update(1.0f / 30);
    Director::instance().runFrame(1.0f / 30);
    const std::chrono::duration<double> spent = std::chrono::steady_clock::now() - start;
    // Waits after the clock has been read: the loader's own time doesn't count, but its work is
    // finished when the next frame starts, which makes the runs comparable.
    AsyncLoader::instance().waitUntilIdle();
    return spent.count();
}

// Measures one window. The prepare step fills the record once, before any frame runs; the open
// step is called six times, once for first_ms and five times in the loop. Both may rely on the
// veteran's record and on a running scene, and prepare may be null.
void window(benchmark::State& state, Step prepare, Step open, int frames = kFramesOfFilling) {
    const VeteransGame game;
    Host* host = createObject<Host>();
    Director::instance().runningScene()->addChild(host);
    Director::instance().runningScene()->setVisible(false);  // The limits leave the drawing aside.
    ModuleUI::create();
    // The module and its parent layer must be there before the first window opens.
    ModuleUI::setParentLayer(host);
    if (prepare) prepare();
    // A player who has come to the town has the font loaded, and the pictures that most windows share.
    TTFLabelHelper::createRichLabel("Town", 20, 100);
    preloadWindowPictures(*host);
    // These frames are not recorded. They let the font, the shared pictures and whatever prepare
    // has started settle, so that first_ms holds only what the window itself costs.
    for (int frame = 0; frame < kFramesOfLoading; ++frame) secondsOfFrame(nullptr);
    // Opens the window and runs on until it should be full; the result is the longest single frame
    // in seconds, the opening one included, not the sum.
    const auto measure = [&] {
        double longest = secondsOfFrame(open);
        for (int frame = 0; frame < frames; ++frame) longest = std::max(longest, secondsOfFrame(nullptr));
        return longest;
    };
    // The first opening stays outside the loop, since it may load what later ones find ready, and
    // would distort the average.
    state.counters["first_ms"] = 1000 * measure();
    // Cleared so that the loop's first opening starts without the window, like those after it.
    ModuleUI::clearAllWindow();
    double worst = 0;
    for (auto _ : state) {
        const double longest = measure();
        // Each iteration counts as its longest frame: one of 0.012 s gives 12 ms, however many
        // short ones surround it. The library averages these values.
        state.SetIterationTime(longest);
        worst = std::max(worst, longest);
        // Written anew in each iteration: worst_ms is the maximum so far, so the last write covers
        // all five.
        state.counters["worst_ms"] = 1000 * worst;
        // One more frame after the filling, while the window still stands; it must come before the
        // clearing. The value of the last opening is the one that remains.
        state.counters["open_ms"] = 1000 * secondsOfFrame(nullptr);
        ModuleUI::clearAllWindow();
    }
    // The parent layer is static and would outlast this host; the next benchmark sets its own.
    ModuleUI::setParentLayer(nullptr);
}

// Registers one row. The number of iterations is fixed, because the library would otherwise choose
// it from the reported times, which are far shorter than an opening really takes. The variadic
// part lets commas inside a lambda pass through to the capture, and an optional last argument
// replaces the number of filling frames.
#define WINDOW(name, ...)                        \
    BENCHMARK_CAPTURE(window, name, __VA_ARGS__) \
        ->Iterations(5)                          \
        ->UseManualTime()                        \
        ->Unit(benchmark::kMillisecond)

// Each instance is a plain function without parameters and can be passed as a Step. It suits
// windows that create() returns complete; those that load first need a callback.
template <class Window>
void show() {
    showWindow(Window::create());
}

// The veteran's pieces get an item each, as the lists need one.
void describePieces() {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    for (auto& [id, kind] : tables.m_equipInfoMap) {
        // Kinds that have an item already keep their id and item. The ones that addEquip made have
        // none, and all receive that of Sword_1.
        if (kind.itemData) continue;
        kind.id = id;
        kind.itemData = tables.getItemDataByName("Sword_1");
    }
}

// The window is shown from the callback, which may come some frames after the tap; the filling
// frames catch it, so the longest one may well be a later frame than the first.
void showEquipment() {
    EquipFuncLayer::getInstance()->showAsync([](EquipFuncLayer* window) { showWindow(window); });
}
WINDOW(equipment, describePieces, showEquipment);
WINDOW(setHandbook, describePieces,
       [] { EquipSetHandbookUI::createAsync([](EquipSetHandbookUI* book) { showWindow(book); }); });

void showBag() {
    showWindow(BagLayer::getInstance());
}
WINDOW(bag, describePieces, showBag);
WINDOW(dhamma, nullptr, [] { DhammaUI::createAsync([](DhammaUI* window) { showWindow(window); }); });

void showPack() {
    PackDataMangaer::getInstance()->refreshCellData(ItemType::Equip, UITypeName::None);
    PackLayer::getInstance()->setPackItemsWithPackListByType(ItemType::Equip, "Body_-1",
                                                             PackDataSortType::None, true);
    showWindow(PackLayer::getInstance());
}
WINDOW(pack, describePieces, showPack);

// Gives the veteran a hundred policy entities, with odd ids as cranes and even ones as tigers, and
// puts the first eight into map 0, each under its own id.
void addFormation() {
    GameRecord& record = *GameRecord::getInstance();
    record.m_policyDataMap[0].m_infoId = "Policy7";
    for (int id = 1; id <= 100; ++id) {
        record.m_policyEntDataMap[id].m_saveInstanceId = id;
        record.m_policyEntDataMap[id].m_infoId = id % 2 ? "POLICY_Crane" : "POLICY_Tiger";
        if (id <= 8) PolicyMgr::getInstance()->m_policyMaps[0][id] = id;
    }
}

// Without its preload, which these frames would not wait for: the pictures count too.
void showFormation() {
    // Called directly, so that the work that follows a preload falls into the opening frame.
    PolicyLayerV3::getInstance()->afterPreloaded();
    // showWindow hands back the window it was given, which lets the refresh follow in the same
    // step.
    showWindow(PolicyLayerV3::getInstance())->refreshWhenOpen();
}
WINDOW(formation, addFormation, showFormation);

void showCharacters() {
    CharInfoLayer::getInstance()->showAsync([](CharInfoLayer* window) { showWindow(window); });
}
WINDOW(characters, nullptr, showCharacters);

void showCollection() {
    EntHandbookUI::getInstance()->showAsync([](EntHandbookUI* window) { showWindow(window); }, -1, "");
}
WINDOW(collection, nullptr, showCollection);

void showCharacterList() {
    showWindow(StageRoleChooseListView::create(StageType::Normal, -1, RoleType::Character, nullptr,
                                               UITypeName::CurrentTeam));
}
WINDOW(characterList, nullptr, showCharacterList);

WINDOW(skills, nullptr, show<SkillUpgradeUI>);
WINDOW(talents, nullptr, show<TalentUI>);

// Three rows come in a second.
constexpr int kFramesOfAchievements = 3400;

// 300 rows at three a second need 100 seconds, or 3,000 frames; the 3,400 of kFramesOfAchievements
// leave 400 to spare. More rows here need more frames there, or the measurement ends before the
// list is full. Every third achievement is complete, 100 in all.
void addAchievements() {
    for (int type = 0; type < 300; ++type)
        MissionManager::getInstance()->m_allAchievementMap[type] = {.m_type = type,
                                                                    .isShow = true,
                                                                    .m_iconFile = "UI/AchievementUI/wins.png",
                                                                    .m_isComplete = type % 3 == 0,
                                                                    .rewards = {"Gold_Coin:10", "Ore_1:2"},
                                                                    .desc = "Win",
                                                                    .title = "Deed " + std::to_string(type)};
}
WINDOW(
    achievements, addAchievements, [] { showWindow(AchievementUILayer::getInstance())->updateView(); },
    kFramesOfAchievements);

void showMissions() {
    DayMissionWithAchLayer::getInstance()->showAsync(
        [](DayMissionWithAchLayer* window) { showWindow(window)->updateView(); });
}
WINDOW(missions, addAchievements, showMissions, kFramesOfAchievements);

// A hundred mails, each with a reward. The map's key and the mail's own id are the same string.
void addMails() {
    for (int number = 0; number < 100; ++number) {
        const std::string id = std::to_string(number);
        GameRecord::getInstance()->m_mailDataMap[id] = {.id = id,
                                                        .title = "Letter " + id,
                                                        .desc = "Hello.",
                                                        .reward = "Gold_Coin:1",
                                                        .sendBy = "Odo",
                                                        .mailType = 1};
    }
}
WINDOW(mail, addMails, show<MailUILayer>);

void addFriends() {
    for (int number = 0; number < 30; ++number) {
        const std::string id = "friend" + std::to_string(number);
        FriendMgr::getInstance()->m_friends[id] = {.ac = id, .name = id, .icon = "UI/avatar/ASSA_1.png"};
    }
}
WINDOW(friends, addFriends, show<FriendUI>);

// The roles take turns as r2, r3 and r4, so that ten of the thirty members have each.
void addGuild() {
    for (int number = 0; number < 30; ++number) {
        const std::string id = "member" + std::to_string(number);
        GuildMgr::getInstance()->m_memberMap[id] = {
            .id = id, .name = id, .role = "r" + std::to_string(2 + number % 3)};
    }
}

WINDOW(guildMembers, addGuild, [] { showWindow(GuildMainUI::create())->switchTab(GuildTab::members); });

void showMineLog() {
    // A hundred equal lines are enough, since their number is what loads the window, not their
    // content.
    const GoldMineLogData line{.event = GoldMineLogData::Event::robbed, .params = 400, .name = "Odo"};
    showWindow(GoldMineLogLayer::create())->refreshUI(std::vector(100, line));
}

WINDOW(goldMineLog, nullptr, showMineLog);

// A leaderboard service that needs no network: it has as many rows as anyone asks for, whatever
// the board, and reports a player who is logged in.
class FullBoards : public ILeaderBoardImp {
public:
    // The start counts from zero and the ranks from one: a start of 20 and a count of 10 give
    // ranks 21 to 30.
    void getGlobalLeaderBoardData(Text boardId, int start, int count, const RowsDone& done) override {
        std::vector<LeaderBoardData> rows;
        for (int rank = start + 1; rank <= start + count; ++rank)
            rows.push_back({.name = "Player", .iconPath = "UI/avatar/ASSA_1.png", .rank = rank});
        // The answer is queued for the main thread and not given inside the call, so the caller
        // has returned before its callback runs. The rows and the callback are captured by value,
        // because this function's own are gone by then.
        Node::scheduler().runOnMainThread([=] { done(boardId, rows, true); });
    }
    // The player's own row is refused, and at once, within the call.
    void getCurPlayerData(const RowDone& done) override { done({}, false); }
    void reportScore(int, Text, Text, const ReportDone&) override {}
    bool isLoggedIn() const override { return true; }
};

void addBoards() {
    LeaderBoardDataManager::getInstance()->setCurImp(std::make_unique<FullBoards>());
}
WINDOW(ranks, addBoards, show<RankUI>);

void addProducts() {
    std::vector<StoreProductData> products;
    // Ten products that differ only in their id.
    for (int number = 0; number < 10; ++number)
        products.push_back(
            {.itemId = std::to_string(number), .ItemType = 1, .ItemName = "Gold", .SrcName = "Purse"});
    StoreMgr::getInstance()->setProducts(products);
}
WINDOW(chargeShop, addProducts, show<ShopLayer>);

void showRandomShop() {
    RandomShopGoods goods;
    for (const char* id :
         {"Ore_1", "Ore_2", "Wood_1", "Tooth", "Sword_1", "Jade_1", "MoonPearl_1", "Fragment_ASSA_1"}) {
        // Offers and stock are filled in step, so that entries at the same index concern the same
        // item. The numbers agree with each other: 70 is seven tenths of 100.
        goods.offers.push_back({.ItemId = id, .PriceType = 1, .Price = 100, .offPrice = 70, .discount = 7});
        goods.stock.push_back({.ItemId = id, .leftNum = 1, .LimitNum = 2});
    }
    showWindow(createObject<RandomShopLayer>(RandomShopType::Town))->showGoods(goods);
}
WINDOW(randomShop, nullptr, showRandomShop);

void showTenCards() {
    const GachaResults results{.equips = {"Sword_1", "Sword_2"},
                               .characters = {"ASSA_1", "MASTER_1"},
                               .materials = {{"Jade_1", 1}, {"MoonPearl_1", 1}, {"Ore_1", 2}},
                               .fragments = {3, {"Fragment_ASSA_1", 3}}};
    GatyaResultLayer* window = GatyaResultLayer::create();
    // The cards are laid out before the window is shown, but within the same step, so their cost
    // belongs to the opening frame.
    for (const GachaCard& card : results.createCards(10)) window->_layoutCardNodeMore(card);
    showWindow(window);
}
WINDOW(tenDraws, nullptr, showTenCards);

// The hub is a scene's layer, and takes the place of the host while it stands.
template <const std::string& tab>
void showHub() {
    Scene& scene = *Director::instance().runningScene();
    // The hub is added to the scene and not through showWindow, so the former one is found by its
    // name and removed here; otherwise the hubs could pile up over the six openings. From the
    // second opening on, the removal is part of the timed frame.
    if (Node* former = scene.getChildByName("hub")) former->removeFromParent();
    scene.addChild(PveMainScene::create(tab), 0, "hub");
}

// What the hub would wait for.
void nameModes() {
    GameRecord& record = *GameRecord::getInstance();
    record.m_curTowerParams.resize(1);
    // Fills exp1 to exp4 and coin1 to coin4; the four slots of a kind share one stage name.
    for (const std::string slot : {"1", "2", "3", "4"}) {
        record.m_raidStageNameMap["exp" + slot] = "expTrial";
        record.m_raidStageNameMap["coin" + slot] = "coinTrial";
    }
    for (const char* id : {"w1", "w2", "w3", "w4", "w5"})
        record.setNewWantedData({.id = id,
                                 .title = "id_wanted_wolf",
                                 .desc = "id_wanted_wolf1,id_wanted_wolf2",
                                 .headIcon = "UI/WantedUI/head_wolf.png",
                                 .rewardId = "Gold_Coin:10",
                                 .stageName = "drill"});
}
// The tab is a template argument taken by reference, so it must be a string object with static
// storage; a literal or a temporary would not compile.
WINDOW(hubTower, nameModes, showHub<PVE_TOWER_TAG>);
WINDOW(hubTrials, nameModes, showHub<PVE_LILIAN_TAG>);
WINDOW(hubBoss, nameModes, showHub<PVE_BOSS_TAB>);
WINDOW(hubWanted, nameModes, showHub<PVE_XUANSHANG_TAG>);
WINDOW(hubStories, nameModes, showHub<PVE_LIEZHUAN_TAB>);
WINDOW(hubDuel, nameModes, showHub<PVE_LUNJIAN_TAB>);
void addActivities() {
    for (int number = 0; number < 30; ++number) {
        // Thirty activities with six equal steps of three rewards each come to 180 steps and 540
        // rewards.
        const ActivityExtraInfo step{.cntTarget = 100, .rewardIds = {"Gold_Coin:10", "Ore_1:2", "Jade_1:1"}};
        ActivityRecord::getInstance()->addActivity({{.id = std::to_string(number),
                                                     .title = "Treasury",
                                                     .startTime = "2020-1-1",
                                                     .endTime = "2037-1-1",
                                                     .type = static_cast<int>(ActivityType::TotalCharge)},
                                                    std::vector(6, step)});
    }
}
WINDOW(activities, addActivities,
       [] { ActivityUI::createAsync([](ActivityUI* window) { showWindow(window); }, -1); });

void showArenaBoard() {
    std::vector<PvpBoardData> players;
    // Fifty players, whose lost fights equal their rank, so that the rows are not all alike.
    for (int rank = 1; rank <= 50; ++rank)
        players.push_back(
            {.name = "Player", .icon = "UI/avatar/ASSA_1.png", .rank = rank, .winNum = 9, .loseNum = rank});
    showWindow(PvpRankUI::create())->showPlayers(players);
}
WINDOW(arenaBoard, nullptr, showArenaBoard);

// A scene, which takes the place of the last one.
void showWorldMatch() {
    const SinglePlayerInfo player{.iconIndex = 1, .power = 9000, .recordId = "mira", .name = "Mira"};
    Scene& scene = *Director::instance().runningScene();
    scene.removeChildByName("worldMatch");
    WorldMatchMainScene* match = WorldMatchMainScene::create();
    // The match joins the scene first and gets its schedule afterwards, both within the opening
    // frame.
    scene.addChild(match, 0, "worldMatch");
    // Seven equal entries, in which the player meets itself; "mira" is that player's record id.
    match->refreshByScheduleData({.matchDataVec = {7, {player, player, "mira", "2:1"}}, .curPhase = 9});
}
WINDOW(worldMatch, nullptr, showWorldMatch);
void addPet() {
    GameRecord& record = *GameRecord::getInstance();
    // Replaces the whole list, so the fox is the only pet and has index 0, which showGemPanel
    // relies on.
    record.m_petDataVec = {{.infoId = "Pet_Fox",
                            .iconFile = "UI/PetUI/petFox.png",
                            .curLevel = 1,
                            .unlock_level = -1,
                            .gemMap = {{0, ""}},
                            .gemTypeMap = {{0, 1}},
                            .slot_unlock = {1}}};
    // Nine of each gem that the tables know, so that the panel has its longest list.
    for (const auto& [id, gem] : ConfigDataManager::getInstance()->m_petGemInfoMap)
        record.m_petGemMap[id] = 9;
}

// The pet's window counts with it.
void showGemPanel() {
    // Reads the first pet directly, so addPet must have run as the prepare step. The panel is a
    // child of the pet's window and goes with it.
    showWindow(PetManagerUI::create())
        ->addChild(PetGemEquipUI::create(GameRecord::getInstance()->m_petDataVec[0], 0));
}
WINDOW(pets, addPet, show<PetManagerUI>);
WINDOW(gemPanel, addPet, showGemPanel);
WINDOW(artifacts, nullptr, show<ShenqiManagerUI>);
WINDOW(souls, nullptr, show<SoulMainUI>);

// The chat stands in the scene before the measurement; what is timed as the opening is the arrival
// of the lines.
void addChat() {
    Director::instance().runningScene()->addChild(ChatUI::getInstance());
}

// All 10,000 lines arrive within one step, and so within one frame. The step runs six times, which
// makes 60,000 lines by the end.
void receiveLines() {
    for (int number = 0; number < 10000; ++number)
        ChatMgr::getInstance()->onChatKitWorldMessage(
            R"({"m": "Anybody for the tower?", "t": 0, "n": "Odo", "i": 1})", "", false);
}
WINDOW(tenThousandChatLines, addChat, receiveLines);

}  // namespace
}  // namespace Orvanta
