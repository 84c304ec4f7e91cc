#include "app/Navigation.h"
#include "battle/world/drama/DramaManager.h"
#include "engine/events/TouchListener.h"
#include "engine/ui/Widget.h"
#include "journeys/support/Battle.h"
#include "journeys/support/Road.h"
#include "journeys/support/Town.h"
#include "modes/pve/PveMainScene.h"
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
    {"Skills", by({"skillBtn"}), {"skillLevelUpBtn1"}},
    {"Talents", by({"talentBtn"}), {"oneKeyTalent", "talentClose", "talentPractice"}},
    {"Collection", after(kToCollection), {"teamBook2", "teamChar_1", "teamClose", "teamCompose"}},
    {"Aids", after(kToCollection, {"mark-2-btn"}), {"teamChar_2_1"}},
    {"Growth", by({"qianghuaBtn"}), {"equipStrengthenAuto", "equipStrengthenOnce", "equipSwitchRefin"}},
    {"Refining",
     by({"qianghuaBtn", "head-btns-node/2"}),
     {"equipRefinBtn", "equipRefinBtnAuto", "equipRefinSlot1"}},
    {"Forge",
     after(kToForge),
     {"forgeClose", "forgeEnt", "forgeStart", "forgeType", "forgeUIQuick", "forgeUISlot1"}},
    {"ForgeMaterial", after(kToForge, {"mtBox0"}), {"forgeItem_1"}},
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
     {"policyCharListClose", "policyUIClose", "policyUIOnekeySet", "policyUISlot2", "policyUISlot4",
      "preCharSlot2"}},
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
    {"StageItem", after(openMap, {"stage11_btn", "itemBox"}), {"closeItemBtn", "prefightItem1"}},
    {"StageAid",
     after(openMap, {"stage11_btn", "aidBox"}),
     {"closeAidBtn", "policySlot3", "prefightAid1", "prefightAid1_2", "prefightChar2"}},
    {"Studies", after(MainTownScene::showStudyRoomUI), {"hangupUIClose", "roomAddRole", "roomEnter1"}},
    {"Tower", inHub(PVE_TOWER_TAG), {"towerFight"}},
    {"Boss", inHub(PVE_BOSS_TAB), {"pubBossFight", "pubBossSlot1"}},
    {"Stories", inHub(PVE_LIEZHUAN_TAB), {"historyReturn", "skillStoryFight"}},
    {"Story", inHub(PVE_LIEZHUAN_TAB, {"infoBtn"}), {"enterFight"}},
    {"Raids", after(MainTownScene::showRaidUI), {"teamClose", "teamOneLevel"}},
    {"Raid", after(MainTownScene::showRaidUI, {"oneDoor"}), {"teamFightUI"}},
    {"Trials", after(MainTownScene::showSpRaidUI), {"spStage1Enter"}},
    {"Trial", after(MainTownScene::showSpRaidUI, {"exp1Door"}), {"spStageFight"}},
    {"Battle",
     kIntoBattle,
     {"attack", "autoFight", "dash", "helpA", "helpB", "item", "jump", "move", "pause", "skill1", "skill2",
      "skill3", "useBigSkill"}},
    {"Pause", after(kIntoBattle, {"PauseBtn"}), {"pause1"}},
};

class LessonTargets : public Journey, public testing::WithParamInterface<Sight> {
public:
    // Of the screen that a lesson would point on now.
    static GuideHelper& findScreen() {
        GuideHelper* screen = nullptr;
        const auto isHelper = [&](Node& node) {
            auto* helper = dynamic_cast<GuideHelper*>(&node);
            // Asking makes the windows above known to it.
            if (helper) helper->isCovered("");
            if (helper && !helper->m_parentGuideHelper) screen = helper;
            return false;
        };
        Screen::findAll({"a screen", isHelper, Place::current()});
        if (!screen) journey().giveUp("No lesson could point at anything", Place::current());
        return *screen;
    }

    void beginLesson(const std::string& id) {
        DramaManager& dramas = *DramaManager::getGlobalDramaManager();
        put("data/drama/lesson.txt",
            "worldGuide.showGuideById(\"guide_" + id + "\", \"Use this\", 0, 0, 0, 0) waitInput");
        dramas.m_curGuideHelper = &findScreen();
        dramas.startPlayWorldDrama("data/drama/lesson.txt");
        wait(0.3f);
    }

    static bool isOver() { return !isDramaPlaying() && !findScreen().isShowingGuide(); }

    void tryHidden(const std::string& id, Node& target) {
        const bool isVisible = target.isVisible();
        target.setVisible(false);
        beginLesson(id);
        EXPECT_FALSE(findScreen().isShowingGuide());
        waitUntil(isOver, 16);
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
        beginLesson(id);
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
    enterAs("veteran", [](Value& player) { player["guideStatusMap"]["guide_win_10"] = true; });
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

INSTANTIATE_TEST_SUITE_P(Sights, LessonTargets, testing::ValuesIn(kSights),
                         [](const auto& info) { return info.param.name; });

}  // namespace
}  // namespace Orvanta
