#pragma once

#include <string>

#include "features/activities/window/ActivityTab.h"

namespace Orvanta {

// A free meal at certain times of the day, which gives energy.
class EnergyActivityTab : public ActivityTab {
public:
    static EnergyActivityTab* create(const ActivityInfo* activity) {
        return createObject<EnergyActivityTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    void refresh() override;
    void onEatBtnClicked();
    void onClaimed(int step, bool isOk, const std::string& text) override;

private:
    // By the time of day.
    int updateStatus() const;

    Armature* m_table = nullptr;
    int m_shownStatus = 0;
};

}  // namespace Orvanta
