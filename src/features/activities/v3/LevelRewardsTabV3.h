#pragma once

#include <string>

#include "features/activities/activities/ActivityRef.h"
#include "features/activities/v3/ActivityTabV3.h"
#include "features/activities/window/StepList.h"

namespace Orvanta {

// A gift for each of some team levels.
class LevelRewardsTabV3 : public ActivityTabV3 {
public:
    static LevelRewardsTabV3* create(const ActivityInfo* activity) {
        return createObject<LevelRewardsTabV3>(activity);
    }
    using Node::init;
    bool init(const ActivityInfo* activity);

    void updateData() { m_rows.refreshItems(); }
    void onBtnClicked(int step);
    void onClaimed(int step, bool isOk, const std::string& text) override;

private:
    // By the team's level.
    int getStatus(int step) const;
    Widget* createRow(int step);
    void refreshRow(Widget& row, int step) const;

    ActivityRef m_activity;
    StepList m_rows;
};

}  // namespace Orvanta
