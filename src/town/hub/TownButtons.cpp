/*
 * The town's buttons are described here as rows of data: the node's path in the layout, what a tap
 * does, and where needed the notice dot, the guide targets and the function that the button
 * belongs to. The small functions above the table hold the actions that need more than one call,
 * such as asking the server first or logging the page. The list only describes; the caller wires
 * it to the nodes. Many actions keep a reference to the town, so the town must outlive its
 * buttons.
 */
#include "town/hub/TownButtons.h"

#include "app/platform/analytics/PageEvents.h"
#include "app/platform/java/AndroidHelpers.h"
#include "app/platform/java/AppActivity.h"
#include "app/platform/java/AppFiles.h"
#include "app/platform/services/KTPlayAdapter.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/Logging.h"
#include "core/windows/CommonAlerts.h"
#include "engine/base/StepTimer.h"
#include "features/characters/skills/SkillUpgradeUI.h"
#include "features/characters/talents/TalentUI.h"
#include "features/companions/artifacts/ShenqiManagerUI.h"
#include "features/companions/pets/PetManagerUI.h"
#include "features/social/friends/FriendMgr.h"
#include "features/social/friends/FriendUI.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "record/StringDefine.h"
#include "server/transport/ScreenWait.h"
#include "testing/autoplay/FakeSettingUI.h"
#include "town/hub/MainTownScene.h"
#include "town/navigation/SettingUI.h"
#include "town/navigation/WindowOpening.h"

namespace Orvanta {
namespace {

constexpr char kBehaviorLog[] = "behaviorLog.txt";

void showDayMissions() {
    // The timer lives until the function returns, so it spans both the sound and the opening of
    // the window.
    const StepTimer timer("click-dm-btn");
    audio_utils::playUISound("click");
    MainTownScene::showDayMissionLayer(kTownPage);
}

// Testers' devices mail their diary with this button, and delete it with the friends' one.
void giveFeedback() {
    // Outside the mail mode the button starts a support chat, and a notice tells the player when
    // that can't be started.
    if (!isMailBehaviorMode) {
        if (!KF_startChat()) showNotice(localized("id_no_support"));
        return;
    }
    LogBehavior("#####Behavior Info file send to mail#####");
    sendEMail("behaviorLog", "", "", kBehaviorLog);
}

void showFriends(MainTownScene& town) {
    if (isMailBehaviorMode) {
        deleteFile(getExternalStorageDirectory() + kBehaviorLog);
        showNotice("behaviorLog.txt file deleted!");
        return;
    }
    // The wait object is owned by the callback, so it lasts until the answer has been handled and
    // the callback is dropped, whether the request succeeded or failed. The counted pointer keeps
    // the town alive meanwhile, since the player may leave before the answer comes.
    FriendMgr::getInstance()->getFriendList([wait = ScreenWait(), town = RefPtr(&town)](bool isOk) {
        if (!isOk) return showNotice(localized("get the friend list failed!"));
        // The window is made only inside the inner function, so nothing is built when the town has
        // been left in the meantime.
        town->openAfterWait([] { ModuleUI::addModuleUI(withSound(FriendUI::create())); });
    });
}

// The window is built asynchronously, and the callback owns the wait object until then. The page
// is logged once the window has been added, not when the button is tapped.
void showTalents() {
    TalentUI::createAsync([wait = ScreenWait()](TalentUI* window) {
        ModuleUI::addModuleUI(withSound(guidedByTown(window)));
        logEnterTalentPage(kTownPage);
    });
}

// This runs after the wait, so it ends the guide step itself once the window is there. Its row
// sets endsGuideStep to false for that reason; ending the step at the tap would be too early.
void showPets(MainTownScene& town) {
    ModuleUI::addModuleUI(guidedByTown(PetManagerUI::create()));
    logEnterPetPage(kTownPage);
    town.finishGuideStep();
}

void showArtifacts() {
    ModuleUI::addModuleUI(guidedByTown(ShenqiManagerUI::create()));
}

}  // namespace

// clang-format off
std::vector<ButtonRig::Row> getTownButtons(MainTownScene& town) {
    using namespace StringDefine;
    // Turns a plain function into an action that goes through the town's short wait. The function
    // is copied into the action, because the argument is gone by the time of a tap, while the town
    // is held by reference.
    const auto afterWait = [&town](auto open) { return [&town, open] { town.openAfterWait(open); }; };
    // Fields that a row leaves out keep the defaults of ButtonRig::Row, so a row names only what
    // differs. The initializers have to follow the order in which Row declares its fields. Actions
    // with a default argument or a page to pass are wrapped in a lambda, as a bare function name
    // can't carry them.
    return {
        {.path = "topButtonNode/achBtn", .action = MainTownScene::showAchLayer, .dot = NOTICE_ACH_UI,
         .guides = {{"guide_achEnter", "achUI"}}, .function = FuncUIType::Achievement},
        {.path = "topButtonNode/setBtn", .action = openNew<SettingUI>},
        {.path = "topButtonNode/shequBtn", .action = KTPlayAdapter::showMainUI},
        {.path = "topButtonNode/feedBackBtn",
         .action = giveFeedback, .clicks = true},

        {.path = "rightAllNode/questBtn", .action = showDayMissions, .dot = NOTICE_DM_UI,
         .guides = {{"guide_rewardUIEnter", "rewardUIEnter"}}},
        {.path = "rightAllNode/mailBtn", .action = MainTownScene::showMailLayer, .dot = "mailBtn"},
        {.path = "rightAllNode/friendBtn", .action = [&town] { showFriends(town); },
         .dot = "notice_friend_ui", .clicks = true},
        {.path = "rightAllNode/rankBtn", .action = MainTownScene::showRankUI,
         .guides = {{"guide_rankUIEnter", "rankUIEnter"}}, .lockMilliseconds = 0},

        {.path = "buttomAllNode/skillBtn", .action = openNew<SkillUpgradeUI>, .dot = "notice_skill_ui"},
        {.path = "buttomAllNode/qianghuaBtn",
         .action = afterWait([] { MainTownScene::showEquipReinforceExUI(); }), .dot = NOTICE_NEW_REQUIP_ENTRY,
         .guides = {{"guide_equipReinforceExUIEnter", "equipReinforceExUI"},
                    {"guide_equipUIEnter", "equipUIEnter"}}, .clicks = true},
        {.path = "buttomAllNode/charBtn", .action = MainTownScene::showEquipLayer, .dot = NOTICE_CHAR_UI,
         .guides = {{"guide_charUIEnter", "charUI"}}, .lockMilliseconds = 0, .clicks = true},
        {.path = "buttomAllNode/talentBtn", .action = showTalents, .dot = "talent_ui",
         .guides = {{"guide_talentEnter", "talentUI"}}, .function = FuncUIType::Talent},
        {.path = "buttomAllNode/dhammaBtn", .action = [] { MainTownScene::showDhammaUI(kTownPage); },
         .dot = "dh_ui", .guides = {{"guide_dhammaUIEnter", "DhammaUI"}}, .function = FuncUIType::Dhamma},
        {.path = "buttomAllNode/petBtn", .action = afterWait([&town] { showPets(town); }), .dot = "pet_ui",
         .guides = {{"guide_PetUIEnter", "PetUI"}}, .endsGuideStep = false, .lockMilliseconds = 0},
        {.path = "buttomAllNode/bagBtn", .action = [] { MainTownScene::showBagUI(kTownPage); },
         .guides = {{"guide_bagUIEnter", "bagUIEnter"}}, .lockMilliseconds = 0},
        {.path = "buttomAllNode/soulBtn", .action = MainTownScene::showSoulLayer,
         .guides = {{"guide_soulBtnEnter", "soulBtnEnter"}}, .lockMilliseconds = 0},

        {.path = "botButtonNode/liveMatchBtn",
         .action = [] { MultiPlayDelegate::getInstance()->ON_UI_PvpEntryClick(); }, .clicks = true,
         .isOptional = true},
        {.path = "buttomAllNode/shenqiBtn", .action = showArtifacts, .isOptional = true},
        {.path = "botButtonNode/fakeBtn", .action = [] { showWindow(FakeSettingUI::create()); },
         .lockMilliseconds = 0},
    };
}
// clang-format on

}  // namespace Orvanta
