#include "features/activities/v3/PictureActivityNoticePersenter.h"

#include "core/windows/ModuleUI.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/activities/ActivityTimeTexts.h"
#include "features/activities/window/ActivityWidgets.h"
#include "player/rules/GuideStatus.h"
#include "town/hub/TownNews.h"

namespace Orvanta {

namespace {

constexpr std::pair<ActivityType, const char*> kBonuses[] = {
    {ActivityType::DoubleCharge, "UI/ActivityUI/DoubleChargeGold.csb"},
    {ActivityType::HalfEnergyCost, "UI/ActivityUI/HalfCostEnergy.csb"},
    {ActivityType::HalfPriceEnergy, "UI/ActivityUI/HalfBuyEnergyGold.csb"},
};

}  // namespace

void PictureActivityNoticePersenter::checkAndPersentStartupSeq() {
    if (s_nextBonus < std::size(kBonuses) && getIsGuideDramaDone() && isTownIdle())
        persentActivity(kBonuses[s_nextBonus++].first);
}

ModuleUI* PictureActivityNoticePersenter::persentActivity(ActivityType type) {
    const ActivityRecord& record = *ActivityRecord::getInstance();
    for (const auto& [bonus, layout] : kBonuses) {
        if (bonus == type && record.isActived(type))
            return persentActivity(record.getActivityByType(type), layout);
    }
    return nullptr;
}

ModuleUI* PictureActivityNoticePersenter::persentActivity(const ActivityInfo* activity,
                                                          const std::string& layout) {
    ModuleUI* window = ModuleUI::createDummy();
    const bool isBuilt = window->initWithLayout(
        layout, {
                    showText("activity-time-label", activity ? getActivityPeriodDesc(activity) : ""),
                    onTap("closeButton",
                          [window] {
                              if (window->isOnTop()) window->closeWindowAtOnce();
                          }),
                });
    if (!isBuilt) return nullptr;
    window->m_openSound = SoundID::SD_COMMON_ALERT;
    ModuleUI::addAfterPrevious(window);
    return window;
}

}  // namespace Orvanta
