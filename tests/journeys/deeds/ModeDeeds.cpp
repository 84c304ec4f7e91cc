// Stages, trials and the special modes.
#include "battle/ui/sweep/FightSweepConfirmUI.h"
#include "battle/ui/sweep/TowerSweepUI.h"
#include "battle/world/scene/GameFrame.h"
#include "features/companions/souls/ui/SoulPillageResultLayer.h"
#include "journeys/deeds/Doer.h"
#include "journeys/support/Road.h"
#include "journeys/support/Town.h"
#include "modes/pve/PveMainScene.h"
#include "modes/pve/tower/TowerWin.h"
#include "modes/pve/wanted/WantedResultLayer.h"
#include "stages/chapters/StageChoose.h"
#include "stages/prefight/PrefightUI.h"
#include "stages/prefight/StageEntries.h"
#include "stages/prefight/StageInfoUI.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

// Three who make short work of their enemies.
const std::string kStrong = R"({"curRoleIdMap": {"0": {"roleIdList": [1, 2, 3]}},
    "characterEntMap": {"1": {"level": 60}, "2": {"level": 60}, "3": {"level": 60}}})";

// The same, before the last stage that is open; these are its stars.
std::string strongBefore13(int stars) {
    // Cuts the closing brace off `kStrong`, appends two more fields and closes the object again,
    // so `kStrong` must end in exactly that brace, with no space after it. With 1 star the text
    // ends in `"passLevel": 1}}}`: the braces close the stage, `recordInfos` and the whole. The
    // rows pass -1 for a stage not yet won, 1 for a win that can be bettered and 3 for one that
    // can be swept.
    return kStrong.substr(0, kStrong.size() - 1) + R"(, "maxStageIdx": 12, "recordInfos": {"stage13":
        {"stageName": "stage13", "enterCount": 1, "eventId": -1, "passLevel": )" +
           std::to_string(stars) + "}}}";
}

// Progress in the tower for the rows that sweep it, so that they needn't win any floor first.
const std::string kClimbed = R"({"rcTowerMaxPassedFloorIdx": 4})";

// The tab is copied into the step, which runs long after this function has returned.
Step toHub(const std::string& tab) {
    return [tab] { openHub(tab); };
}

// A sweep that is under way comes into sight by itself.
const Step seeSweep = [](Doer& player) {
    // Tapping regardless would look for a button that the open sweep window may cover. The two
    // rows that end a sweep go through here, because either case can meet them.
    if (!topWindow<TowerSweepUI>()) player.tap("sweep-bwl");
};

// Past what a result shows first.
Step readOnTo(const Target& sight) {
    // Only brings the sight about and doesn't touch it. The target is copied, as the step outlives
    // the argument.
    return [sight](Doer& player) {
        // Looks before each tap, so nothing is tapped if the sight is already there. The limit of
        // 20 keeps a sight that never comes from holding up the test for good. Running out of taps
        // is no failure here, so whatever needs the sight has to notice.
        for (int taps = 0; taps < 20 && !player.isShown(sight); ++taps) player.tapAt({20, 320});
    };
}

// Where nothing else lies.
const Step touchBeside = [](Doer& player) { player.tapAt({600, 40}); };

// Goes straight to the rooms without a tap in the town. The list must be there before the next
// step looks for a button in it, and the half second lets it settle.
const Step openStudies = [](Doer& player) {
    MainTownScene::showStudyRoomUI();
    player.waitFor("StudyRoomMainLayer/listView");
    player.wait(0.5f);
};

const Step fightDespiteTheAdvice = [](Doer& player) {
    // Looks only once and doesn't wait for the advice, so a pause has to come before this step, as
    // in `WinsStory`. If no advice shows, the fight has begun and there is nothing to tap.
    if (player.isShown("goFightBtn")) player.tap("goFightBtn");
};

// None is left after an earlier try of the same day.
const Step useUpEntries = [](Doer& player) {
    // `PrefightUI` has to be the top window here, so the row opens the stage and pauses first.
    // With no entries left there is nothing to sweep, and the row's next tap, on `fightBtn`,
    // already leads to the offer of a reset.
    if (topWindow<PrefightUI>()->getStageWindow()->getEntries().getLeft() == 0) return;
    player.tap("sweep-bwl");
    player.tap("sweep-ten-checkbox");
    // The name alone was enough for the button that opened this window. Here the checkbox serves
    // as the landmark, so that the tap goes to the button that belongs to it.
    player.tap(beside("sweep-ten-checkbox", "sweep-bwl"));
    // Time for the sweep to run its course before its window is closed.
    player.rest(12);
    player.tap("frame/closeBtn");
    player.wait(1);
};

const Step woundBoss = [](Doer& player) {
    // The fight must have its player before the damage is set. The amount is written straight into
    // the session, so what `HitsWorldBoss` reports doesn't hang on how well the blows land before
    // the player falls.
    player.waitUntil([] { return GameFrame::currentPlayer() != nullptr; });
    stageSession().setCurPubBossDamage(700);
};

// For fights whose result asks for a touch anywhere. The pause lets the result settle, so that the
// touch beside it isn't lost on a window still on its way in.
const std::vector<Step> kWin{fellAllUntil(textWith("Touch anywhere")), pause(), touchBeside};
// After fewer than three stars it tells what those would bring.
const Target kRewardsEnd{"the text under a stage's rewards",
                         [](Node& node) {
                             // A node without a parent, such as the root, can't match. The label
                             // must hold text as well: one that is in place but still empty
                             // doesn't end the fight's step.
                             const Node* place = node.getParent();
                             return place && place->getName() == "continueNode" &&
                                    !Screen::ownText(node).empty();
                         },
                         Place::current()};
// Fights until the rewards are told, then taps on through them until `toMapBtn` is in sight. That
// button itself is left untouched.
const std::vector<Step> kWinAndLeave{fellAllUntil(kRewardsEnd), readOnTo("toMapBtn")};

// Where the line between the way and the deed runs depends on the function that a row is about.
// `EntersStage` is about `stage/enter`, so `fightBtn` is its deed; `WinsStage` is about
// `stage/success`, so the same tap belongs to the way and the fight is the deed. `LosesStage`
// names `stage/enter` too, because no window asks for `stage/fail`. The rows of `ClaimsFirstClear`
// and `ClaimsChapterReward` are also picked by name in `KnownRewardsTest.cpp`, so rename them in
// both places.
const Deeds kModes{
    {"EntersStage", {"stage/enter"}, {openMap, "stage11_btn"}, {"fightBtn"}, kStrong},
    {"WinsStage", {"stage/success"}, {openMap, "stage11_btn", "fightBtn"}, kWinAndLeave, kStrong},
    {"WinsStageFirst",
     {"stage/success"},
     {openMap, "stage13_btn", "fightBtn"},
     kWinAndLeave,
     strongBefore13(-1)},
    {"WinsStageBetter",
     {"stage/success"},
     {openMap, "stage13_btn", "fightBtn"},
     kWinAndLeave,
     strongBefore13(1)},
    {"SweepsStage",
     {"stage/sweep"},
     {[](Doer&) { showFightSweepUI("stage13", "", 0); }, pause()},
     {"sweep-bwl"},
     strongBefore13(3)},
    {"OpensStarChest",
     {"claimSectionStarReward"},
     {openMap, "leftjiantouBtn", pause(2)},
     {"box-1-btn"},
     "{}",
     Deed::Again::never},
    {"ClaimsFirstClear",
     {"stage/extraReward"},
     {openMap, "leftjiantouBtn", pause(2)},
     {"stage4_firstClear/firstClearBtn"},
     "{}",
     Deed::Again::never},
    {"ClaimsChapterReward",
     {"stage/claimSectionReward"},
     {openMap, "leftjiantouBtn", pause(2)},
     {"t-2-ib"},
     "{}",
     Deed::Again::never},
    {"ResetsHardStage",
     {"resetCurStageEnterTimes"},
     {openMap, "HardDifBtn", pause(2), "stage1_btn", pause(), useUpEntries, "fightBtn"},
     {"confirmBtn"},
     R"({"curJYStageResetTimes": 1, "recordInfos": {"stage1_Hard": {"stageName": "stage1_Hard", "enterCount": 1, "passLevel": 3, "eventId": -1}}})",
     Deed::Again::nextDay},
    {"BuysTravelPoints",
     {"buyTravelPoints"},
     {enter("travel", "travelOneBtn"), "travelOneBtn", pause()},
     {"OK"},
     R"({"travelPoints": 0})",
     Deed::Again::notTomorrow},
    {"Travels", {"startTravel"}, {enter("travel", "travelOneBtn")}, {"travelOneBtn"}},

    {"UnlocksStudy",
     {"unlockNewStudyRoom"},
     {openStudies, "unlockBtn"},
     {"RoomUnlockLayer/unlockBtn"},
     R"({"materialMap": {"Ore_1": 90, "Herb_1": 90, "Pearl_1": 90}})"},
    {"SendsToStudy",
     {"startStudy"},
     {openStudies, "addRoleBtn", beside("charListView", "Old Wen")},
     {"returnBtn"},
     "{}",
     Deed::Again::never},
    {"CollectsStudy",
     {"getStudyResult"},
     {openStudies},
     {"checkBtn"},
     R"({"studyRoomDataMap": {"0": {"curStudyCharId": 2, "finishStudyTime": 1}}})",
     Deed::Again::never},

    {"WinsTowerFloor",
     {"towerFightSuccess"},
     {toHub(PVE_TOWER_TAG), "ProjectNode_1"},
     {fellAllUntil<TowerWin>()},
     kStrong},
    {"EntersTower", {"enterTowerFight"}, {toHub(PVE_TOWER_TAG)}, {"ProjectNode_1"}, "{}", Deed::Again::never},
    {"StartsTowerSweep",
     {"towerSweepStart"},
     {toHub(PVE_TOWER_TAG)},
     {"sweep-bwl"},
     kClimbed,
     Deed::Again::never},
    {"EndsTowerSweep",
     {"towerSweepEnd"},
     {toHub(PVE_TOWER_TAG), seeSweep},
     {pause(60)},
     kClimbed,
     Deed::Again::never},
    {"EndsTowerSweepForGold",
     {"towerSweepImmed"},
     {toHub(PVE_TOWER_TAG), seeSweep, pause()},
     {"immed-btn"},
     kClimbed,
     Deed::Again::never},
    {"ResetsTower",
     {"towerReset"},
     {toHub(PVE_TOWER_TAG), "reset-btn"},
     {"resetBtn"},
     R"({"curTTStageResetTimes": 1})",
     Deed::Again::nextDay},
    {"LosesOnTowerFloor",
     {"towerFightFailed"},
     {toHub(PVE_TOWER_TAG), "ProjectNode_1"},
     {fallUntil("tipsLabel")},
     "{}",
     Deed::Again::never},
    {"LosesDuel",
     {"failDuel"},
     {toHub(PVE_LUNJIAN_TAB), beside(textWith("second blow"), "selBtn"), "enterBtn"},
     {fallUntil("tipsLabel"), pause(2), touchBeside},
     "{}",
     Deed::Again::never},
    {"ResetsDuel",
     {"resetDuel"},
     {toHub(PVE_LUNJIAN_TAB), "resetBtn", pause()},
     {"Confirm"},
     R"({"duelResets": 1})",
     Deed::Again::nextDay},
    {"WinsDuel",
     {"successDuel"},
     {toHub(PVE_LUNJIAN_TAB), beside(textWith("second blow"), "selBtn"), "enterBtn"},
     kWin,
     kStrong,
     Deed::Again::never},
    {"WinsWanted",
     {"passWantedStage"},
     {toHub(PVE_XUANSHANG_TAG), beside("Quick Finn", "enterBtn")},
     {fellAllUntil<WantedResultLayer>(), fellAllUntil("Touch anywhere to go on"), touchBeside},
     kStrong,
     Deed::Again::never},
    {"WinsStory",
     {"stage/success"},
     {toHub(PVE_LIEZHUAN_TAB), beside("An old debt", "infoBtn"), pause(), "fightBtn", pause(),
      fightDespiteTheAdvice},
     kWin,
     kStrong},
    {"WinsTeamRaid",
     {"stage/success"},
     {[](Doer&) { MainTownScene::showRaidUI(); }, pause(3), "oneDoor", pause(), "piPeiBtn"},
     kWin,
     kStrong},
    {"WinsExpTrial",
     {"stage/success"},
     {[](Doer&) { MainTownScene::showSpRaidUI(); }, pause(3), "exp1Door", pause(), "fightBtn"},
     kWin,
     kStrong},
    {"WinsCoinTrial",
     {"stage/success"},
     {[](Doer&) { MainTownScene::showSpRaidUI(); }, pause(3), "coin1Door", pause(), "fightBtn"},
     kWin,
     kStrong},
    {"LosesStage", {"stage/enter"}, {openMap, "stage11_btn"}, {"fightBtn", fallUntil("tipsLabel")}},
    {"Pillages",
     {"soulPillageReport"},
     {"soulBtn", pause(2), "head-btns-node/4", pause(), "fight-btn"},
     {fellAllUntil<SoulPillageResultLayer>()},
     kStrong},
    {"StartsOnWorldBoss", {"startHitPubBoss"}, {toHub(PVE_BOSS_TAB)}, {"fight-bwl"}},
    {"HitsWorldBoss",
     {"hitPubBoss"},
     {toHub(PVE_BOSS_TAB), "fight-bwl"},
     {woundBoss, strikeAndFallUntil("BossLayer1")},
     "{}",
     Deed::Again::anyTime},
    {"LosesPillage",
     {"soulPillageReport"},
     {"soulBtn", pause(2), "head-btns-node/4", pause(), "fight-btn"},
     {fallUntil("tipsLabel")}},
    {"WinsCoinStage",
     {"stage/success"},
     {openMap, "stage20_btn", "fightBtn"},
     {fellAllUntil("toMapBtn")},
     kStrong.substr(0, kStrong.size() - 1) + R"(, "maxStageIdx": 19, "recordInfos": {"stage20":
        {"stageName": "stage20", "enterCount": 0, "eventId": -1, "passLevel": -1}}})"},
    {"FinishesTrial",
     {"oneKeyDoneCoinRaid"},
     {[](Doer&) { MainTownScene::showSpRaidUI(); }, pause(3), "coin1Door"},
     {"completeBtn"},
     R"({"coinRaidEnterTimes": 2})",
     Deed::Again::nextDay},
    {"FinishesExpTrial",
     {"oneKeyDoneExpRaid"},
     {[](Doer&) { MainTownScene::showSpRaidUI(); }, pause(3), "exp1Door"},
     {"completeBtn"},
     R"({"expRaidEnterTimes": 2})",
     Deed::Again::nextDay},
    {"BeatsTheDrum",
     {"buyPubBossInspire"},
     {toHub(PVE_BOSS_TAB)},
     {"drumbuff-btn"},
     "{}",
     Deed::Again::never},
};

}  // namespace
}  // namespace Orvanta
