#include "features/activities/tabs/draws/GachaChanceUpTab.h"

#include "app/Navigation.h"
#include "config/LocaleManager.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ModuleUI.h"
#include "features/activities/activities/ActivityRecord.h"

namespace Orvanta {

bool GachaChanceUpTab::init(const ActivityInfo* activity) {
    return initWithLayout(activity, "UI/ActivityUI/GachaChanceUp.csb",
                          {onTap("goto-gacha-btn", onBtnClicked)});
}

void GachaChanceUpTab::onBtnClicked() {
    if (!ActivityRecord::getInstance()->gachaChanceUpActived()) {
        showNotice(localized("id_ac_not_start"));
        return;
    }
    ModuleUI::popWindowAtOnce();
    navigationFromMainTo("gacha_ui", "ActivityUI");
}

}  // namespace Orvanta
