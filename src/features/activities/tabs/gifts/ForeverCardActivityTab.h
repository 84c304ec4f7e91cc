#pragma once

#include <string>

#include "features/activities/window/ActivityTab.h"

namespace Orvanta {

// A card from the charge shop and the two gifts that its owner gets. The second step names card and price.
class ForeverCardActivityTab : public ActivityTab {
public:
    static ForeverCardActivityTab* create(const ActivityInfo* activity) {
        return createObject<ForeverCardActivityTab>(activity);
    }
    // Works a layout that its parent has loaded.
    static ForeverCardActivityTab* createEx(const ActivityInfo* activity, Node* host) {
        return createObject<ForeverCardActivityTab>(activity, host);
    }
    bool init(const ActivityInfo* activity) override;
    bool init(const ActivityInfo* activity, Node* host);

    void refresh() override { updateData(); }
    void updateData();
    void onClaimed(int step, bool isOk, const std::string& text) override;
    bool isShowAttachInfo() const override { return false; }

private:
    void build();
};

}  // namespace Orvanta
