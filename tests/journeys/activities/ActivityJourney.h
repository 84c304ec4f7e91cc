#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/ui/ListView.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/window/ActivityUI.h"
#include "journeys/shop/ShopJourney.h"
#include "testing/server/ServerTables.h"

namespace Orvanta {

// A veteran at noon, for whom some of the sample activities run. Rows of the window's list have their
// activity's id for a name, those of a tab "step0", "step1"...
class ActivityJourney : public ShopJourney {
public:
    using Names = std::vector<std::string>;

    // Without other activities, and without the offer that a first payment redeems.
    void enterDuring(const Names& ids, const Preparation& prepare = nullptr) {
        enterAs("veteran", [&](Value& player) {
            player["hasOwnActivities"] = true;
            player["limitTimeCharge"] = ValueMap{{"haveLimitTimeCharge", false}};
            const Value& samples = ServerTables::readJson("stand-in/tables/activities.json");
            for (Value activity : samples.asList()) {
                const std::string id = activity["base"]["id"].asString();
                activity["base"]["startTime"] = "2024-1-1";
                activity["base"]["endTime"] = "2024-1-31";
                if (std::ranges::count(ids, id) > 0) player["activityMap"][id] = activity;
            }
            if (prepare) prepare(player);
        });
    }

    static const ActivityInfo& activity(const std::string& id) {
        return ActivityRecord::getInstance()->m_activityContainer.at(id);
    }

    void openWindow() {
        tap("actBtn");
        waitForWindow<ActivityUI>();
    }
    void closeWindow() {
        tap("closeBtn");
        waitUntil([] { return !topWindow(); });
        wait(0.3f);
    }
    void dismissGoldAlert() {
        waitForWindow<ConfirmNoticeLayer>();
        ModuleUI::popWindow();
        wait(0.5f);
    }

    Names rowsOf(const std::string& list = "content-listview") {
        Names names;
        for (const auto& row : find<ListView>(list).getItems()) names.push_back(row->getName());
        return names;
    }

    // Also about the progress of all activities.
    static void expectAgreementWithServer() {
        const auto readProgress = [] {
            std::map<std::string, int> progress;
            for (const auto& [id, activity] : ActivityRecord::getInstance()->m_activityContainer)
                progress[id] = activity.basic.progress;
            return progress;
        };
        const auto before = readProgress();
        Orvanta::expectAgreementWithServer();
        EXPECT_EQ(readProgress(), before);
    }
};

}  // namespace Orvanta
