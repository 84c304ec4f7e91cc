#include "app/Navigation.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/guide/GuideTarget.h"
#include "engine/events/TouchListener.h"
#include "engine/io/FileUtils.h"
#include "engine/ui/Widget.h"
#include "features/activities/tabs/gifts/GodEquipActivityUI.h"
#include "journeys/support/Battle.h"
#include "journeys/support/Road.h"
#include "journeys/support/Town.h"
#include "modes/pve/PveMainScene.h"
#include "modes/pve/raid/TeamFightUI.h"
#include "modes/pve/tower/TowerWin.h"
#include "player/items/RewardNoticeUI.h"
#include "testing/package/LessonWidgets.h"
#include "testing/server/ServerTables.h"
#include "town/oldmenu/MainSceneNew.h"

namespace Orvanta {
namespace {

using Way = std::function<void()>;

// What lessons point at in one place; the ids stand without their "guide_".
struct Sight {
    std::string name;
    // From the town.
    Way open;
    std::vector<std::string> targets;
};

Way by(const std::vector<std::string>& taps) {
    return [taps] {
        for (const std::string& target : taps) {
            target.ends_with("Door") ? journey().tapInWorld(target) : journey().tap(target);
            journey().waitUntil([] { return !isWaiting(); });
            journey().wait(1.5f);
        }
    };
}

Way after(const Way& open, const std::vector<std::string>& taps = {}) {
    return [=] {
        open();
        journey().wait(3);
        by(taps)();
    };
}

Way inHub(const std::string& tab, const std::vector<std::string>& taps = {}) {
    return after([tab] { openHub(tab); }, taps);
}

const Way kToForge = [] { navigationFromMainTo("forge_weapon_ui", "test"); };
const Way kToCollection = [] { MainTownScene::jumpToThisSceneAndShowEntHandBookUI(); };
const Way kToOldMenu = [] {
    MainSceneNew::jumpToThisSceneAndShowEquipUI();
    journey().wait(3);
    closeAll();
};
const Way kIntoBattle = [] {
    enterStage("stage13");
    waitForTheStart();
};
const Way kToNewPiece = [] {
    kToForge();
    journey().wait(3);
    by({"oneKeyPutBtn", "forgeBtnNode/btn", "cuihuoBtn"})();
    journey().waitFor("ReturnBtn");
};
// No button leads there.
const Way kToStageTeam = [] { showWindow(TeamFightUI::create()); };
const Way kToLastFloor = [] {
    openHub(PVE_TOWER_TAG);
    journey().tap("ProjectNode_1");
    waitForTheStart();
    fellEnemiesUntil([] { return topWindow<TowerWin>() != nullptr; });
};
const Way kToVictory = [] {
    enterStage("stage13");
    winUntilHint();
    leaveResult();
    journey().waitFor("toMapBtn");
};
const Way kToGift = [] { showWindow(RewardNoticeUI::create("A gift", {"Gold_Coin:1"}, nullptr, false)); };
const Way kToDivineArms = [] { checkAndShowGodEquipHintUI(true); };
// Only a layout of its own has the way back.
const Way kToOwnSkills = [] {
    const std::string file = "UI/SkillUI/skillListNode.csb";
    std::string layout = FileUtils::instance().readFile(file);
    const std::string before = "  </node>\n </node>";
    layout.insert(layout.find(before), R"(<file name="returnBtn" src="UI/Common/ButtonWithLabel.csb"/>)");
    put(file, layout);
    by({"skillBtn"})();
};

const std::vector<Sight> kSights{
    {"Town",
     [] {},
     {"PetUIEnter", "achEnter", "activityUIEnter", "bagUIEnter", "charUIEnter", "dhammaUIEnter",
      "equipReinforceExUIEnter", "equipUIEnter", "gatyaEnter", "guildUIEnter", "policyUIEnter", "pvpUIEnter",
      "randomShopEnter", "rankUIEnter", "rewardUIEnter", "soulBtnEnter", "stageChooseEnter", "talentEnter"}},
    {"OldMenu",
     kToOldMenu,
     {"dhammaEnter", "forgeUIEnter", "packageUIEnter", "teamEnter", "towerEnter", "worldBossEnter"}},
    {"Heroes",
     by({"charBtn", "head-btns-node/2"}),
     {"advanceConfirm", "charSwitchAdvance", "charSwitchSkill", "charUIClose", "charUIEquipSlot1",
      "charUIEquipSlot2", "navCharSetBtn"}},
    {"Weapons",
     by({"charBtn", "EquipItem3"}),
     {"charUIEquipButton", "charUIEquipList", "charUIEquipListClose", "reinforceUIEnter"}},
    {"Promotion", by({"charBtn", "head-btns-node/4", "up-bwl"}), {"recruitConfirm"}},
    {"Skills", by({"skillBtn"}), {"skillLevelUpBtn1"}},
    {"OwnSkills", kToOwnSkills, {"skillListCloseBtn"}},
    {"Talents", by({"talentBtn"}), {"oneKeyTalent", "talentClose", "talentPractice"}},
    {"Collection", after(kToCollection), {"teamBook2", "teamChar_1", "teamClose", "teamCompose"}},
    {"Aids", after(kToCollection, {"mark-2-btn"}), {"teamChar_2_1"}},
    {"Growth", by({"qianghuaBtn"}), {"equipStrengthenAuto", "equipStrengthenOnce", "equipSwitchRefin"}},
    {"Refining",
     by({"qianghuaBtn", "head-btns-node/2"}),
     {"equipRefinBtn", "equipRefinBtnAuto", "equipRefinSlot1"}},
    {"RefiningPieces",
     by({"qianghuaBtn", "head-btns-node/2", "slot_0"}),
     {"equipRefinMt1", "equipRefinMt2", "equipRefinMtCloseBtn"}},
    {"Forge",
     after(kToForge),
     {"forgeClose", "forgeEnt", "forgeStart", "forgeType", "forgeUIQuick", "forgeUISlot1"}},
    {"ForgeMaterial", after(kToForge, {"mtBox0"}), {"forgeItem_1"}},
    {"Quenching", after(kToForge, {"oneKeyPutBtn", "forgeBtnNode/btn"}), {"fireStart"}},
    {"Forged", kToNewPiece, {"forgeResultConfirm"}},
    {"Manuals",
     by({"dhammaBtn"}),
     {"dhammaClose", "dhammaCompose", "dhammaLevel", "dhammaSlot1", "dhammaSlot2", "oneKeyDhamma"}},
    {"ManualLinks", by({"dhammaBtn", "s-2-ib"}), {"dhammaSkip1"}},
    {"Bag", by({"bagBtn"}), {"bagClose", "packageUISlot_1"}},
    {"Feats", by({"achBtn"}), {"achClose", "achFirstItem"}},
    {"Feat", by({"achBtn", "itemBg"}), {"achGetClose"}},
    {"Missions", by({"questBtn", "tab-2-checkbox"}), {"achReward1", "achSwtich"}},
    {"Pets", by({"petBtn"}), {"GetExpEnter", "PetUIClose", "gemSlot1Enter"}},
    {"PetFood", by({"petBtn", "feedBtn"}), {"GetExpClose", "GetExpOnce"}},
    {"Gems", by({"petBtn", "box1/btn"}), {"gemSlot1Equip", "gemUIClose"}},
    {"Artifacts", by({"shenqiBtn"}), {"shenqiCloseBtn", "shenqiLvlupBtn", "shenqiSlot1"}},
    {"ArtifactSlot",
     by({"shenqiBtn", "levelUpBtn", "levelUpBtn", "levelUpBtn", "slotBtn1"}),
     {"shenqiSlotClose", "shenqiSlotLvlUpOne", "shenqiSlotReplace"}},
    {"Formation",
     by({"policyDoor"}),
     {"policyCharListClose", "policyUIClose", "policyUIOnekeySet", "policyUISlot2", "policyUISlot3",
      "policyUISlot4", "preCharSlot2"}},
    {"FormationSlot", by({"policyDoor", "policyNodeRoot/slot2/charBtn"}), {"policyUIEnt1", "policyUIEnt2"}},
    {"Team",
     by({"policyDoor", "char-choose-node/roleNode2"}),
     {"preCharConfirm", "preCharList1", "preCharList2"}},
    {"Tavern", by({"gachaDoor"}), {"gatyaCopperBtn", "gatyaGoldBtn", "gatyaReturnBtn"}},
    {"TavernResult", by({"gachaDoor", "Btn1"}), {"gatyaResultConfirm"}},
    {"Map", openMap, {"exitMap", "hardDif", "normalDif", "sectionReward1", "stage12Enter"}},
    {"FirstChapter",
     after(openMap, {"leftjiantouBtn"}),
     {"stage1Enter", "stage2Enter", "stage3Enter", "stage4Enter", "stage5Enter", "stage6Enter", "stage7Enter",
      "stage8Enter", "stage9Enter", "stage10Enter"}},
    {"Stage", after(openMap, {"stage11_btn"}), {"enterFight", "groupRaidEnter"}},
    {"StageTeam", after(kToStageTeam), {"groupRaidFight"}},
    {"StageItem", after(openMap, {"stage11_btn", "itemBox"}), {"closeItemBtn", "prefightItem1"}},
    {"StageAid",
     after(openMap, {"stage11_btn", "aidBox"}),
     {"closeAidBtn", "policySlot3", "prefightAid1", "prefightAid1_2", "prefightChar2"}},
    {"Studies", after(MainTownScene::showStudyRoomUI), {"hangupUIClose", "roomAddRole", "roomEnter1"}},
    {"Study", after(MainTownScene::showStudyRoomUI, {"beforeCheckNode/checkRBtn"}), {"hangupInfoUIClose"}},
    {"Tower", inHub(PVE_TOWER_TAG), {"towerFight"}},
    {"TowerVictory", after(kToLastFloor), {"TowerExit"}},
    {"Boss", inHub(PVE_BOSS_TAB), {"pubBossFight", "pubBossSlot1"}},
    {"Stories", inHub(PVE_LIEZHUAN_TAB), {"historyReturn", "skillStoryFight"}},
    {"Story", inHub(PVE_LIEZHUAN_TAB, {"infoBtn"}), {"enterFight"}},
    {"Raids", after(MainTownScene::showRaidUI), {"teamClose", "teamOneLevel"}},
    {"Raid", after(MainTownScene::showRaidUI, {"oneDoor"}), {"teamFightUI"}},
    {"Trials", after(MainTownScene::showSpRaidUI), {"spStage1Enter"}},
    {"Trial", after(MainTownScene::showSpRaidUI, {"exp1Door"}), {"spStageFight"}},
    {"Gift", after(kToGift), {"getReward"}},
    {"DivineArms", after(kToDivineArms), {"activityEquipBtn", "activityEquipClose"}},
    {"GuildYard", by({"gangDoor"}), {"donateEnterUI", "hangupEnterUI"}},
    {"Guild", by({"gangDoor", "guanliBtnDoor"}), {"guildClose"}},
    {"Battle",
     kIntoBattle,
     {"attack", "autoFight", "dash", "helpA", "helpB", "item", "jump", "move", "pause", "skill1", "skill2",
      "skill3", "useBigSkill"}},
    {"Pause", after(kIntoBattle, {"PauseBtn"}), {"pause1"}},
    {"Victory", after(kToVictory), {"winAgain", "winBack"}},
};

class LessonTargets : public Journey, public testing::WithParamInterface<Sight> {
public:
    // Whoever has all that lessons could point at.
    static void prepare(Value& player) {
        constexpr int kLastFloor = 239;
        climbTo(player, kLastFloor, kLastFloor - 1);
        // Only the game's own lessons are over.
        player["guideStatusMap"]["guide_completed"] = false;
        for (const char* lesson : {"out_section", "out_hard", "out_name", "out_talent", "out_2", "out_policy",
                                   "out_gacha", "out_dhamma1", "out_reinforce", "out_unlock", "win_10"})
            player["guideStatusMap"][std::string("guide_") + lesson] = true;
        for (const std::string kind : {"Ore", "Bone", "Leather", "Wood"})
            player["materialMap"][kind + "_3"] = 12;
        for (int id = 901; id < 904; ++id)
            player["equipMap"][std::to_string(id)] =
                ValueMap{{"infoId", "Dagger_storm"}, {"id", id}, {"chId", -1}};
        player["equipSn"] = 904;
        player["hasOwnActivities"] = true;
        const Value samples = ServerTables::readJson("stand-in/tables/activities.json");
        for (Value activity : samples.asList())
            if (activity["base"]["id"].asString() == "godEquip") player["activityMap"]["godEquip"] = activity;
    }

    // Of the screen that a lesson would point on now.
    static GuideHelper& findScreen() {
        GuideHelper* screen = nullptr;
        const auto isHelper = [&](Node& node) {
            auto* helper = dynamic_cast<GuideHelper*>(&node);
            if (!helper) return false;
            // Asking makes the windows above known to it.
            helper->isCovered("");
            while (helper->m_parentGuideHelper) helper = helper->m_parentGuideHelper;
            screen = helper;
            return false;
        };
        Screen::findAll({"a screen", isHelper, Place::current()});
        if (!screen) journey().giveUp("No lesson could point at anything", Place::current());
        return *screen;
    }

    void beginLesson(const std::string& id, const std::string& more = "") {
        DramaManager& dramas = *DramaManager::getGlobalDramaManager();
        put("data/drama/guide_lesson.txt",
            "worldGuide.showGuideById(\"guide_" + id + "\", \"Use this\", 0, 0, 0, 0) waitInput " + more);
        dramas.m_curGuideHelper = &findScreen();
        dramas.startPlayWorldDrama("data/drama/guide_lesson.txt");
        wait(0.3f);
    }

    static constexpr char kWaitForUse[] = "worldGuide.waitEvent(\"used\")";

    static bool isOver() { return !isDramaPlaying() && !findScreen().isShowingGuide(); }

    void tryHidden(const std::string& id, Node& target) {
        const bool isVisible = target.isVisible();
        target.setVisible(false);
        beginLesson(id, kWaitForUse);
        EXPECT_FALSE(findScreen().isShowingGuide());
        // The longest wait: fewer frames do.
        setFrames([] { return 0.2f; });
        waitUntil(isOver, 16);
        setFrames(nullptr);
        target.setVisible(isVisible);
    }

    // Some, such as boxes, are pointed at all the same: then a tap tells.
    void tryOff(const std::string& id, Node& target) {
        std::vector<Widget*> widgets;
        const auto hears = [&](Node& node) {
            auto* widget = dynamic_cast<Widget*>(&node);
            if (widget && widget->isTouchEnabled()) widgets.push_back(widget);
            return false;
        };
        Screen::findIn(target, {"a widget", hears, Place::current()});
        for (Widget* widget : widgets) widget->setTouchEnabled(false);
        beginLesson(id);
        wait(1.8f);
        if (!isOver()) tapOnce(target);
        waitUntil(isOver, 16);
        for (Widget* widget : widgets) widget->setTouchEnabled(true);
    }

    void tryCovered(const std::string& id, Node& target) {
        beginLesson(id);
        const RefPtr<ModuleUI> cover = ModuleUI::createDummy();
        ModuleUI::addWithoutMask(cover);
        wait(2);
        cover->closeWindowAtOnce();
        // What was covered before it could be shown is shown now, or looked for.
        wait(2.5f);
        if (!isOver()) tapOnce(target);
        waitUntil(isOver, 16);
    }

    void tryRefused(const std::string& id, Node& target) {
        beginLesson(id, kWaitForUse);
        EXPECT_EQ(findScreen().isShowingGuide(), GuideTarget::canBeTapped(target));
        const RefPtr<TouchListener> refuser = TouchListener::create();
        refuser->setSwallowTouches(true);
        refuser->onTouchBegan = [](Touch*, Event*) { return true; };
        Node::events().addListener(refuser, -500);
        tapOnce(target);
        Node::events().removeListener(refuser);
        waitUntil(isOver, 16);
    }

    void tapOnce(Node& target) {
        touchAt(Screen::middleOf(target));
        lift();
        nextFrame();
    }
};

// The target is hidden, off, or covered, or its use is refused.
TEST_P(LessonTargets, HoldNobodyWhoCannotFollow) {
    callAs(kVeteran, "createGuild", {{"id", "Otters"}, {"icon", "4"}});
    enterAs("veteran", prepare);
    waitForTown();
    GetParam().open();
    const std::size_t windows = ModuleUI::s_waitingStack.size();
    for (const std::string& id : GetParam().targets) {
        SCOPED_TRACE(id);
        for (const auto hinder : {&LessonTargets::tryHidden, &LessonTargets::tryOff,
                                  &LessonTargets::tryCovered, &LessonTargets::tryRefused}) {
            // Whoever uses some of them closes their window.
            if (ModuleUI::s_waitingStack.size() < windows) {
                closeAll();
                GetParam().open();
            }
            // A list may have been filled anew.
            const RefPtr<Node> target(
                findScreen().getGuideWidgetById(record().getWidgetIdByGuideId("guide_" + id)));
            ASSERT_TRUE(target) << "No lesson can reach it";
            (this->*hinder)(id, *target);
            while (ModuleUI::s_waitingStack.size() > windows) ModuleUI::popWindowAtOnce();
        }
    }
    logInAgain();
    waitForTown();
    EXPECT_FALSE(isDramaPlaying());
    tap("bagBtn");
    EXPECT_TRUE(topWindow());
}

// But two places that lessons only talk of.
TEST(LessonSights, HaveEachWidgetThatLessonsCanName) {
    std::set<std::string> tried{"pause2", "pause3"};
    for (const Sight& sight : kSights) tried.insert(sight.targets.begin(), sight.targets.end());
    EXPECT_EQ(tried, getLessonWidgets());
}

INSTANTIATE_TEST_SUITE_P(Sights, LessonTargets, testing::ValuesIn(kSights),
                         [](const auto& info) { return info.param.name; });

}  // namespace
}  // namespace Orvanta
