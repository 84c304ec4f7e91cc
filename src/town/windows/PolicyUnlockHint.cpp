/*
 * Builds a popup that shows a formation chart and the mission that unlocks it. The mission is
 * looked up first, because whether its target names a numbered stage decides which layout is
 * loaded. While the layout is being bound, the chart and the condition text are filled in, and the
 * confirming button may be turned into a way to the stages. Without an unclaimed mission only the
 * chart is filled in.
 */
#include "town/windows/PolicyUnlockHint.h"

#include "app/Navigation.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/windows/DarkMaskLayer.h"
#include "core/windows/ModuleUI.h"
#include "core/windows/PopupZOrder.h"
#include "engine/text/Label.h"
#include "features/activities/missions/MissionManager.h"
#include "player/items/ItemBoxWithText.h"
#include "stages/MainRoad.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {
namespace {

constexpr std::string_view kStagePrefix = "stage";

void showChart(const ChildBinder& children, const ItemDataInfo& item) {
    auto* box = children.g<ItemBoxWithText*>("head-ib");
    box->setIconWithFile(item.SrcName);
    box->setIconInfo(*ConfigDataManager::getInstance()->getCellConfigInfo(item.SrcName));
    box->setFrameWithFile("UI/Common/Deploy_Jiesuo.png");
    children.g<Label*>("name-label")->setString(localized(item.ItemName));
}

// Either label may be absent from a layout, and its text is then skipped.
void showCondition(const ChildBinder& children, const std::string& heading, const std::string& detail) {
    if (auto* label = children.optional<Label*>("ach-label")) label->setString(heading);
    if (auto* label = children.optional<OrvantaRichLabel*>("rate-richlabel")) label->setString(detail);
}

void goToStages() {
    ModuleUI::popWindowAtOnce();
    navigationFromMainTo("normal_lvl", "navigation");
}

// The cases are tried in order: a stage that could be put into words, then a mission shown with
// its progress. What remains is an open mission whose target has the stage prefix but gave no
// stage text; only there does the button lead to the stages.
void showMission(const ChildBinder& children, Mission& mission, const std::string& stageText) {
    if (!stageText.empty())
        return showCondition(children, mission.getTitle(), localized("id_policy_%s_unlock", stageText));
    const bool leadsToStages =
        mission.m_strTarget.starts_with(kStagePrefix) && !mission.m_isComplete && !mission.m_isClaimed;
    if (!leadsToStages)
        return showCondition(children, mission.getTitle(),
                             localized("(%s%s)", localized("id_ach_progress"), mission.getProcessDesc()));
    showCondition(children, mission.getDesc(), mission.getTitle());
    children.g<Label*>("nameLabel")->setString(localized("id_go_lvl"));
    onTap("ok-btn", goToStages)(children);
}

}  // namespace

ModuleUI* showPolicyUnlockHintUI(const PolicyDataInfo* policy) {
    if (!policy || !policy->itemData) return nullptr;
    Mission* mission = MissionManager::getInstance()->getUnclaimedMissionByType(policy->unlockMissionType);
    const std::string stageText = mission ? getStageNumStrByName(mission->m_strTarget) : "";
    // Captures locals by reference, so it must not be kept beyond this call.
    const auto fill = [&](const ChildBinder& children) {
        showChart(children, *policy->itemData);
        if (mission) showMission(children, *mission, stageText);
    };
    ModuleUI* window = ModuleUI::createDummy();
    const std::string file = std::string("UI/FuncMenuLayerRes/PolicyUI/PolicyUnlockInfoLayer") +
                             (stageText.empty() ? ".csb" : "Ex.csb");
    // The list holds the plain closing handler for ok-btn ahead of fill, which may bind the same
    // button to goToStages.
    if (!window->initWithLayout(file, {onTap("close-btn", ModuleUI::popWindowAtOnce),
                                       onTap("ok-btn", ModuleUI::popWindowAtOnce), fill}))
        return nullptr;
    showPopup(window);
    // showPopup raises only the window itself, so the shared dark frame needs the same order
    // separately, and after the window has been added.
    ModuleUI::s_darkFrame->setAllGlobalZOrder(kPopupZOrder);
    return window;
}

// Stage 25 becomes the words for 2, 10 and 5 followed by the stage suffix, 10 becomes those for 1
// and 10, and 107 just that for 7, as hundreds are dropped.
std::string getStageNumStrByName(const std::string& name) {
    const int number = name.starts_with(kStagePrefix) ? numberOfStage(name) : 0;
    if (number <= 0) return "";
    const auto digit = [](int value) { return localized("LC_" + std::to_string(value)); };
    const int tens = number / 10 % 10;
    const int units = number % 10;
    return (tens > 0 ? digit(tens) + digit(10) : "") + (units > 0 ? digit(units) : "") +
           localized("id_stage_lvl");
}

}  // namespace Orvanta
