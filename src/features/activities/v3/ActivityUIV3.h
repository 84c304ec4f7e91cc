#pragma once

#include <string>
#include <vector>

#include "features/activities/window/ClaimingWindow.h"

namespace Orvanta {

class ActivityTabV3;
class TabHeadItemNode;

// The smaller window of activities. So far its only tab is that of the level gifts.
class ActivityUIV3 : public ClaimingWindow {
public:
    static ActivityUIV3* create() { return createObject<ActivityUIV3>(); }
    bool init() override;

    void switchTab(int index);
    void onClaimed(int step, bool isOk, const std::string& text) override;

private:
    struct Entry {
        TabHeadItemNode* head;
        ActivityTabV3* tab;
        ActivityRef activity;
    };

    void buildModel();
    void addEntry(const std::string& titleKey, ActivityTabV3* tab, const ActivityRef& activity);

    std::vector<Entry> m_model;
    ActivityTabV3* m_curTab = nullptr;
};

}  // namespace Orvanta
