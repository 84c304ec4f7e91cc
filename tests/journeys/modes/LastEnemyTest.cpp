#include "battle/actors/effects/SkillEffect.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "core/text/TextHelpers.h"
#include "engine/audio/AudioEngine.h"
#include "engine/io/FileUtils.h"
#include "journeys/battle/OwnStage.h"
#include "journeys/modes/HubJourney.h"
#include "modes/pve/boss/PubBossResultUI.h"
#include "modes/pve/duel/PveDuelWinLayer.h"
#include "modes/pve/tower/TowerWin.h"
#include "record/types/TowerParam.h"

namespace Orvanta {
namespace {

// A fight that is won by beating whoever is there.
struct Field {
    const char* name;
    const char* logicFile;
    // Its first enemy, who is called "first".
    const char* enemy;
    bool (*isWon)();
};

template <class Window>
bool shows() {
    return topWindow<Window>() != nullptr;
}

constexpr Field kFields[]{
    {"Floor", "modes/tower2", "id='WOLF_1'", shows<TowerWin>},
    {"Duel", "duel/master1", "id='BOSS_Cateran22' isBoss='yes'", shows<PveDuelWinLayer>},
    {"Boss", "modes/world_boss", "id='BOSS_Captain' isBoss='yes'", shows<PubBossResultUI>},
};

// What there is besides the first enemy.
struct Company {
    const char* name;
    // Are called "other".
    const char* entities = "";
    // Of the first enemy's script.
    const char* script = "";
    // Of the other's charm.
    float charmSeconds = 0;
    // Until somebody fights on; 0 for a victory.
    float comesWithin = 0;
    // Once the player has walked to the end of the road.
    bool comesLast = false;
};

const Company kCompanies[]{
    {.name = "Nobody"},
    {.name = "ATrapAPrisonerABystanderAndAGuest",
     .entities =
         "<param id='TRAP_SPIKES' name='spikes' posX='1500' posY='150' campType='2' isCanBeAttack='no'/>"
         "<param id='VILLAGER_1' name='prisoner' posX='600' campType='0' isBgNpc='yes' isCanBeAttack='no'/>"
         "<param id='VILLAGER_1' name='bystander' posX='500' isCanBeAttack='no'/>"
         "<param id='VILLAGER_1' name='guest' posX='1000' campType='2'/>"},
    {.name = "OneWhoIsWonOver",
     .entities = "<param id='WOLF_1' name='other' posX='900'/>",
     .charmSeconds = -1},
    {.name = "OneWhoIsCharmed",
     .entities = "<param id='WOLF_1' name='other' posX='900'/>",
     .charmSeconds = 7,
     .comesWithin = 8},
    {.name = "OneWhoComesInTime",
     .entities = "<param id='WOLF_1' name='other' posX='900'>"
                 "<enterParam activateType='2' activateTime='7' appearType='1'/></param>",
     .comesWithin = 8},
    {.name = "OneWhomNobodyWakes",
     .entities = "<param id='WOLF_1' name='other' posX='900'>"
                 "<enterParam activateType='5' appearType='1'/></param>",
     .comesWithin = 34,
     .comesLast = true},
    {.name = "OneWhoIsCalledLate",
     .script = "function OnDie(self) addEntityByGroupIdDelay('wolf_pack', 5) end",
     .comesWithin = 8},
    {.name = "OneWhoComesWithADrama",
     .script = "function OnDie(self) playMovie('data/drama/fallen.txt') end",
     .comesWithin = 8},
    {.name = "OneWhoCountsTheSeconds",
     .entities = "<param id='VILLAGER_1' name='counter' posX='500' isCanBeAttack='no' "
                 "scriptName='data/trigger/counter.lua'/>"},
};

void PrintTo(const Field& field, std::ostream* out) {
    *out << field.name;
}
void PrintTo(const Company& company, std::ostream* out) {
    *out << company.name;
}

// Bodies lie where they fell.
void letNobodyFade() {
    static constexpr char kTable[] = "data/object/npcInfo.xml";
    static constexpr std::string_view kEnd = "</EntInfo>";
    std::string table = replaceAllStr(FileUtils::instance().readFile(kTable), "disappearType=\"2\"", "");
    for (std::size_t end = table.find(kEnd); end != std::string::npos; end = table.find(kEnd, end + 60)) {
        const std::size_t acts = table.rfind("<ActionNameParam", end);
        const bool hasActs = acts != std::string::npos && acts > table.rfind("<EntInfo ", end);
        hasActs ? table.insert(acts + 16, " disappearType='3'")
                : table.insert(end, "<ActionNameParam disappearType='3'/>");
        end = table.find(kEnd, end);
    }
    put(kTable, table);
}

void charm(const std::string& name, float seconds) {
    SkillEffect* effect = SkillEffect::createSkillEffectById(212);
    effect->setExistTime(seconds);
    npc(name).attachAEffect(effect);
}

void walkToTheEnd() {
    walkTo(static_cast<float>(world().getWorldMaxLogicPos()) - 20);
}

bool canSomebodyBeStruck() {
    return std::ranges::any_of(world().getEnemyObjSet(), [](const EntityObject* enemy) {
        return !enemy->isDeadOrDying() && !enemy->getIsWaitingActivate() && enemy->getIsCanBeAttack() &&
               enemy->getCurCampType() == CampType::Enemy;
    });
}

class LastEnemy : public HubJourney, public testing::WithParamInterface<std::tuple<Field, Company>> {
protected:
    void SetUp() override {
        setenv("TZ", "UTC", 1);
        tzset();
        HubJourney::SetUp();
    }

    static const Field& field() { return std::get<Field>(GetParam()); }
    static const Company& company() { return std::get<Company>(GetParam()); }

    static void writeField() {
        put("data/trigger/first.lua", std::string("--\n") + company().script);
        put("data/trigger/counter.lua",
            "function OnEnterTrigger(counter) counter:addTimer(1, 1, 60, 1) end "
            "function OnEntTimer(self, id) end");
        put("data/drama/fallen.txt",
            "world.addCover(0.1) holdOn:5 world.addEntityByGroupId(\"wolf_pack\") holdOn:0 "
            "world.delCover(0.1) holdOn:0.2");
        put("data/map/" + std::string(field().logicFile) + ".xml",
            "<logic><entity><param " + std::string(field().enemy) +
                " name='first' posX='800' scriptName='data/trigger/first.lua'/>" + company().entities +
                "</entity><trigger><info fileName='counter' posX='0' posY='0' width='2272' height='900' "
                "npcName='counter'/></trigger></logic>");
    }

    void enterField() {
        enterStrong([](Value& player) { climbTo(player, 1, 0); });
        if (field().isWon == shows<TowerWin>) {
            openHub(PVE_TOWER_TAG);
            tap("ProjectNode_1");
        } else if (field().isWon == shows<PveDuelWinLayer>) {
            openHub(PVE_LUNJIAN_TAB);
            tap(beside(textWith("second blow"), "selBtn"));
            tap("enterBtn");
        } else {
            openHub(PVE_BOSS_TAB);
            tap("fight-bwl");
        }
        waitForTheStart();
    }
};

TEST_P(LastEnemy, IsWhoCanBeBeaten) {
    letNobodyFade();
    writeField();
    enterField();
    if (company().charmSeconds != 0) charm("other", company().charmSeconds);
    wait(0.2f);
    EXPECT_FALSE(battle().getIsPreEnd());
    kill("first");
    wait(0.2f);
    if (company().comesLast) walkToTheEnd();
    if (company().comesWithin > 0) {
        waitUntil([] { return canSomebodyBeStruck() || field().isWon(); }, company().comesWithin);
        look("next");
        EXPECT_TRUE(canSomebodyBeStruck() && !battle().getIsPreEnd());
        fellEnemiesUntil(field().isWon);
    }
    waitUntil(field().isWon, 10);
}

INSTANTIATE_TEST_SUITE_P(Of, LastEnemy,
                         testing::Combine(testing::ValuesIn(kFields), testing::ValuesIn(kCompanies)),
                         [](const auto& row) {
                             return std::string("A") + std::get<Field>(row.param).name + "Beside" +
                                    std::get<Company>(row.param).name;
                         });

using LeftOvers = HubJourney;

TEST_F(LeftOvers, HoldNeitherDoorNorGroupNorMusic) {
    letNobodyFade();
    expectMissing("data/trigger/own.lua");
    enterAs("veteran");
    const std::string kind = "groupId='pack' isLimitDoor='yes'";
    const std::string wolves =
        OwnStage::wolf("a", 900, kind) +
        OwnStage::wolf("b", 1000, kind + " isBoss='yes'", "<enterParam themeSound='boss1'/>");
    const auto isOpen = [] { return world().getIsDoorLimitCleared(); };
    const auto hasTheme = [] {
        return std::ranges::any_of(AudioEngine::instance().recentPlays(), [](const auto& play) {
            return play.path.ends_with("boss1.mp3") &&
                   AudioEngine::instance().getState(play.id) == AudioEngine::State::playing;
        });
    };
    for (const std::string condition : {"", "<info type='7' npcName='pack'/>"}) {
        const std::string stage = condition.empty() ? "door" : "group";
        OwnStage::writeStage(stage, wolves, condition,
                             "<door><info name='d' fromMapId='0' toMapId='1' fromPosX='1800'/></door>");
        enterStage(stage);
        wait(0.5f);
        EXPECT_TRUE(hasTheme());
        kill("a");
        wait(4);
        EXPECT_FALSE(isOpen() || OwnStage::isDecided() || !hasTheme());
        kill("b");
        waitUntil(condition.empty() ? isOpen : OwnStage::isDecided);
        EXPECT_FALSE(hasTheme());
    }
}

TEST_F(LeftOvers, OfACharmThatLastsNeedNotFall) {
    expectMissing("data/trigger/own.lua");
    enterAs("veteran");
    for (const std::string condition : {"2' winOrFailed='0", "4' npcTypeId='WOLF_1' count='1", "6", "7"}) {
        const std::string stage = "charmed" + condition.substr(0, 1);
        OwnStage::writeStage(stage, OwnStage::wolf("pack", 900, "groupId='pack'"),
                             "<info type='" + condition + "' npcName='pack'/>");
        enterStage(stage);
        wait(0.5f);
        charm("pack", 1);
        wait(0.5f);
        EXPECT_FALSE(OwnStage::isDecided()) << condition;
        wait(1);
        charm("pack", -1);
        waitUntil(OwnStage::isDecided);
    }
}

TEST_F(LeftOvers, OfACharmThatLastsAreFallenToTheScriptOfTheirGroup) {
    put("data/trigger/pack.lua",
        "function OnGroupEnemyDie(id, dead, size) setGlobalVar(id, dead * 10 + size) end");
    expectMissing("data/trigger/own.lua");
    enterAs("veteran");
    OwnStage::writeStage("pack", OwnStage::wolf("a", 900, "groupId='pack'") +
                                     OwnStage::wolf("b", 1000, "groupId='pack'") +
                                     "</entity><trigger worldTriggerFile='pack'/><entity>");
    enterStage("pack");
    const auto fallen = [] { return LuaScriptEngine::getInstance()->getGlobalVar("pack"); };
    wait(0.5f);
    charm("a", 1);
    wait(2);
    EXPECT_EQ(fallen(), 0);
    charm("a", -1);
    wait(0.1f);
    EXPECT_EQ(fallen(), 12);
    kill("b");
    wait(0.1f);
    EXPECT_EQ(fallen(), 22);
}

TEST_F(LeftOvers, OfACharmCountWhenTheyFall) {
    expectMissing("data/trigger/own.lua");
    enterAs("veteran");
    for (const std::string condition : {"4' npcTypeId='WOLF_1' count='1", "6"}) {
        const std::string stage = "fallen" + condition.substr(0, 1);
        OwnStage::writeStage(stage, OwnStage::wolf("pack", 900),
                             "<info type='" + condition + "' npcName='pack'/>");
        enterStage(stage);
        wait(0.5f);
        charm("pack", 9);
        wait(0.2f);
        npc("pack").tryDieBehavior();
        waitUntil(OwnStage::isDecided);
    }
}

// The last of a group may call the next of it.
TEST_F(LeftOvers, OfAGroupAreAwaited) {
    expectMissing("data/trigger/own.lua");
    enterAs("veteran");
    for (const std::string call :
         {"addEntityByGroupId('wolf_pack')", "addEntityByGroupIdDelay('wolf_pack', 3)"}) {
        put("data/trigger/first.lua", "function OnDie(self) " + call + " end");
        const std::string stage = call.find("Delay") == std::string::npos ? "now" : "later";
        OwnStage::writeStage(
            stage, OwnStage::wolf("first", 900, "groupId='wolf_pack' scriptName='data/trigger/first.lua'"),
            "<info type='7' npcName='wolf_pack'/>");
        enterStage(stage);
        wait(0.5f);
        kill("first");
        wait(4);
        EXPECT_FALSE(OwnStage::isDecided() || world().getEnemyObjSet().empty()) << call;
        fellEnemiesUntil(OwnStage::isDecided);
    }
}

class Waves : public HubJourney, public testing::WithParamInterface<const char*> {};

// An author may leave numbers out.
TEST_P(Waves, ComeOneAfterTheOther) {
    std::string guards;
    for (const std::string& wave : splitToStringVector(GetParam(), "_"))
        guards += "<param id='WOLF_1' name='guard" + wave + "' posX='800' queueIdx='" + wave +
                  "'><enterParam activateType='4'/></param>";
    put("data/map/modes/tower2.xml",
        "<logic><entity><param id='TRAP_SPIKES' name='spikes' posX='1500' posY='150' campType='2' "
        "isCanBeAttack='no'/>" +
            guards + "</entity></logic>");
    enterStrong([](Value& player) { climbTo(player, 1, 0); });
    openHub(PVE_TOWER_TAG);
    tap("ProjectNode_1");
    waitForTheStart();
    const std::vector<std::string> waves = splitToStringVector(GetParam(), "_");
    for (std::size_t i = 0; i < waves.size(); ++i) {
        waitUntil([&] { return findNpc("guard" + waves[i]); });
        waitFor("Wave " + std::to_string(i + 1) + "/" + std::to_string(waves.size()));
        EXPECT_TRUE(findNpc("spikes") && findNpc("spikes")->isVisible());
        kill("guard" + waves[i]);
    }
    waitForWindow<TowerWin>();
}

// Whoever meets nobody for half a minute, up to the end of the road, has passed.
TEST_F(LeftOvers, AreAFloorOfTrapsAlone) {
    put("data/map/modes/tower2.xml",
        "<logic><entity><param id='TRAP_SPIKES' name='spikes' posX='1500' posY='150' campType='2' "
        "isCanBeAttack='no'/></entity></logic>");
    enterStrong([](Value& player) { climbTo(player, 1, 0); });
    openHub(PVE_TOWER_TAG);
    tap("ProjectNode_1");
    waitForTheStart();
    tap("autoFightBtn");
    wait(20);
    EXPECT_FALSE(topWindow<TowerWin>());
    waitUntil(shows<TowerWin>, 20);
}

// However long the player rests before he goes on.
TEST_F(LeftOvers, AreWaitedForWhenTheyWaitForThePlayer) {
    put("data/trigger/call.lua", "function OnEnterTrigger() addEntityByGroupId('wolf_pack') end");
    put("data/trigger/wake.lua", "function OnEnterTrigger() setActivate('other') end");
    const auto twoWolves = [](const std::string& entrance) {
        return "<entity><param id='WOLF_1' name='first' posX='800'/><param id='WOLF_1' name='other' "
               "posX='1900'><enterParam appearType='1' " +
               entrance + "/></param></entity>";
    };
    const auto areaOf = [](const std::string& script) {
        return "<trigger><info fileName='" + script +
               "' posX='1500' posY='0' width='300' height='900'/></trigger>";
    };
    const std::string floors[]{areaOf("call"), twoWolves("activateType='1' activatePos='400'"),
                               twoWolves("activateType='5'") + areaOf("wake")};
    for (int floor = 0; floor < std::ssize(floors); ++floor)
        put("data/map/modes/tower" + std::to_string(floor + 2) + ".xml",
            "<logic>" + floors[floor] + "</logic>");

    enterStrong([](Value& player) { climbTo(player, 1, 0); });
    openHub(PVE_TOWER_TAG);
    tap("ProjectNode_1");
    for (int floor = 1; floor <= std::ssize(floors); ++floor) {
        waitUntil([&] { return isInBattle() && battle().getCurMapId() == std::to_string(floor); }, 15);
        waitForTheStart();
        if (findNpc("first")) kill("first");
        wait(40);
        EXPECT_FALSE(canSomebodyBeStruck() || battle().getIsPreEnd()) << floor;
        walkTo(1700);
        waitUntil(canSomebodyBeStruck);
        fellEnemiesUntil(shows<TowerWin>);
        tap("rewardBoxBtn_0");
    }
}

TEST_F(LeftOvers, SleepOnARingUntilThePlayerHasBeenRound) {
    const std::string stage = "data/stage/stage_tianti.xml";
    put(stage, replaceAllStr(FileUtils::instance().readFile(stage), "fortress_yard", "ring_arena"));
    put("data/map/modes/tower2.xml",
        "<logic><entity><param id='WOLF_1' name='wolf' posX='1900'>"
        "<enterParam activateType='5' appearType='1'/></param></entity></logic>");
    enterStrong([](Value& player) { climbTo(player, 1, 0); });
    openHub(PVE_TOWER_TAG);
    tap("ProjectNode_1");
    waitForTheStart();
    wait(40);
    EXPECT_FALSE(canSomebodyBeStruck());
    tap("autoFightBtn");
    waitUntil(canSomebodyBeStruck, 40);
}

// It goes no further than to one in sight, though somebody is awake behind him. A player who rests still may.
TEST_F(LeftOvers, WakeWhenTheAutomaticFightStrikesAtThemInVain) {
    put("data/map/modes/tower2.xml",
        "<logic><entity><param id='WOLF_1' name='next' posX='1900'/><param id='WOLF_1' name='sleeper' "
        "posX='900'><enterParam activateType='5'/></param></entity></logic>");
    enterStrong([](Value& player) { climbTo(player, 1, 0); });
    openHub(PVE_TOWER_TAG);
    tap("ProjectNode_1");
    waitForTheStart();
    tap("autoFightBtn");
    wait(10);
    tap("autoFightBtn");
    wait(40);
    EXPECT_TRUE(npc("sleeper").getIsWaitingActivate());
    tap("autoFightBtn");
    waitUntil(shows<TowerWin>, 60);
}

// The automatic fight passes it, and the door back, before it comes to the end of either room.
TEST_F(LeftOvers, SleepBehindADoorUntilThePlayerComesBack) {
    put("data/map/duel/master1.xml",
        "<logic><entity><param id='BOSS_Cateran22' isBoss='yes' name='master' posX='1500'>"
        "<enterParam activateType='5' appearType='1'/></param></entity></logic>");
    const std::string stage = "data/stage/stage_Duel1.xml";
    put(stage,
        replaceAllStr(FileUtils::instance().readFile(stage), "</mapMapping>",
                      "<info id='1' mapFile='snow_peak' logicFile='empty'/></mapMapping><door>"
                      "<info name='out' fromMapId='0' toMapId='1' fromPosX='900' toPosX='300'/>"
                      "<info name='back' fromMapId='1' toMapId='0' fromPosX='900' toPosX='300'/></door>"));
    enterStrong();
    openHub(PVE_LUNJIAN_TAB);
    tap(beside(textWith("second blow"), "selBtn"));
    tap("enterBtn");
    waitForTheStart();
    if (!battle().getOperateLayer()->getIsInAutoFight()) tap("autoFightBtn");
    waitUntil(shows<PveDuelWinLayer>, 200);
}

TEST_F(LeftOvers, OfPoisonFellNobodyWhoHasClearedAFloor) {
    put("data/map/modes/tower2.xml",
        "<logic><entity><param id='WOLF_1' name='wolf' posX='800'/></entity></logic>");
    enterStrong([](Value& player) { climbTo(player, 1, 0); });
    openHub(PVE_TOWER_TAG);
    tap("ProjectNode_1");
    waitForTheStart();
    hero().hurtByDamange(1e6f, true);
    kill("wolf");
    waitForWindow<TowerWin>();
    EXPECT_GT(record().getCurTowerParam()->getCurRoleHp(), 0);
    tap("rewardBoxBtn_0");
    waitUntil([] { return isInBattle() && battle().getCurMapId() == "2"; }, 15);
    EXPECT_GT(hero().getCurHp(), 0);
}

TEST_F(LeftOvers, OfAClearedFloorFellNobody) {
    put("data/map/modes/tower2.xml",
        "<logic><entity><param id='WOLF_1' name='wolf' posX='800'/><param id='TRAP_SPIKES' name='spikes' "
        "posX='1500' posY='150' campType='2' isCanBeAttack='no'/></entity></logic>");
    enterStrong([](Value& player) { climbTo(player, 1, 0); });
    openHub(PVE_TOWER_TAG);
    tap("ProjectNode_1");
    waitForTheStart();
    kill("wolf");
    waitUntil([] { return battle().getWinCheckEnemyAllDie(); });
    nextFrame();
    hero().hurtByDamange(1e6f, true);
    waitForWindow<TowerWin>();
    tap("rewardBoxBtn_0");
    waitUntil([] { return isInBattle() && battle().getCurMapId() == "2"; }, 15);
    waitForTheStart();
    hero().hurtByDamange(1e6f, true);
    EXPECT_LT(hero().getCurHp(), 0) << "from now on he can fall";
}

INSTANTIATE_TEST_SUITE_P(Numbered, Waves, testing::Values("1_2", "0_2", "3"),
                         [](const auto& row) { return std::string(row.param); });

}  // namespace
}  // namespace Orvanta
