/*
 * Finds the GodEquip activity, opens a window for it, and lets the player claim its gift or go to
 * the stages. checkAndShowGodEquipHintUI decides whether to open, and init then looks up the
 * activity anew and fills the layout. The main button acts on the status of step 0, and both it
 * and the close button end by finishing the guide step. s_isHintShown is shared by all windows, so
 * a hint shown once keeps later unforced ones away.
 */
#include "features/activities/tabs/gifts/GodEquipActivityUI.h"

#include "app/loading/LoadingUI.h"
#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/ui/Button.h"
#include "features/activities/activities/ActivityMgr.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/tabs/gifts/GodEquipActivityTab.h"
#include "features/activities/window/ActivityWidgets.h"
#include "record/GameRecord.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

namespace {

// Passes over activities without steps, so a caller may read extras.front() of a result that isn't
// null. The pointer leads into ActivityRecord's own container.
const ActivityInfo* findGodEquip() {
    for (const auto& [id, activity] : ActivityRecord::getInstance()->m_activityContainer) {
        if (activity.getType() == ActivityType::GodEquip && !activity.extras.empty()) return &activity;
    }
    return nullptr;
}

// The time for the hint lies between two guide records: guide_activity is completed and
// guide_win_12 is not. A running drama or loading screen only puts it off, since s_isHintShown is
// not touched here.
bool isHintDue() {
    const GameRecord& record = *GameRecord::getInstance();
    return !GodEquipActivityUI::s_isHintShown && record.getIsCompletedByGuideId("guide_activity") &&
           !record.getIsCompletedByGuideId("guide_win_12") &&
           !DramaManager::getGlobalDramaManager()->isDramaPlaying() && !LoadingUI::getInstance()->isRunning();
}

// Uses nothing of the window, which may be closed when the claim is answered. The town is looked
// up at that moment and may be gone too.
void refreshTownButton() {
    if (MainTownScene* town = MainTownScene::getSelf()) town->refreshGodEquipEnterUI();
}

}  // namespace

bool GodEquipActivityUI::init() {
    m_activity = findGodEquip();
    if (!m_activity.find()) return false;
    const ActivityExtraInfo& step = m_activity.step(m_activity->basic.curStep);
    // Filled while the layout is bound, so its text can be set only afterwards. It stays null if
    // the layout has no such label.
    OrvantaRichLabel* condition = nullptr;
    const bool isBuilt = initWithLayout("UI/ActivityUI/GodEquipLayer.csb",
                                        {
                                            bindOptional("last-get-richlabel", condition),
                                            showText("desc-richlabel", localized(m_activity->basic.desc)),
                                            GodEquipActivityTab::showStep(step, "id_lvl"),
                                            onTap("g-bwl", [this] { onBtnClicked(); }),
                                            onTap("close-btn", [this] { onCloseBtnClicked(); }),
                                        });
    if (!isBuilt) return false;
    if (condition) condition->setString(localized(step.desc));
    return true;
}

void GodEquipActivityUI::onBtnClicked() {
    if (!isOnTop()) return;
    // Read once, before claiming or closing, so both decisions below rest on the same value. A
    // claimable step is claimed and the window closes, one in progress leads to the stages, and a
    // claimed one just closes.
    const int status = m_activity.step(0).status;
    if (status == ActivityExtraInfo::kClaimable)
        ActivityMgr::getInstance()->claimActivity(m_activity.id(), 0, true, refreshTownButton);
    status == ActivityExtraInfo::kInProgress ? leaveForStages() : closeWindowAtOnce();
    finishGuideStep();
}

void GodEquipActivityUI::onCloseBtnClicked() {
    if (!isOnTop()) return;
    closeWindowAtOnce();
    finishGuideStep();
}

void GodEquipActivityUI::registerNeedToGuideNode() {
    if (!m_parentGuideHelper) return;
    const ChildBinder children(m_rootNode);
    m_parentGuideHelper->registerNodeToGuideMap(children.g<Node*>("close-btn"), "guide_activityEquipClose",
                                                "activityEquipClose");
    m_parentGuideHelper->registerNodeToGuideMap(children.g<ButtonWithLabel*>("g-bwl")->getButton(),
                                                "guide_activityEquipBtn", "activityEquipBtn");
}

bool isGodEquipGeted() {
    const ActivityInfo* activity = findGodEquip();
    return !activity || activity->extras.front().isClaimed();
}

bool checkAndShowGodEquipHintUI(bool isForced) {
    if (!isForced && !isHintDue()) return false;
    // Set before the gift is checked, so a call that finds it already claimed uses up the hint of
    // this run as well. A forced call sets it too, but skips both checks.
    GodEquipActivityUI::s_isHintShown = true;
    GodEquipActivityUI* window = isForced || !isGodEquipGeted() ? GodEquipActivityUI::create() : nullptr;
    if (!window) return false;
    window->attachToGuideParent(MainTownScene::getSelf());
    ModuleUI::addModuleUI(window);
    return true;
}

}  // namespace Orvanta
