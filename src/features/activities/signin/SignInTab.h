#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/widgets/RewardChest.h"
#include "features/activities/signin/SignInCalendar.h"
#include "features/activities/window/ActivityTab.h"

namespace Orvanta {

// The daily sign-in: its calendar, and four chests along the count of signed days.
class SignInTab : public ActivityTab {
public:
    // The activity may be null.
    static SignInTab* create(const ActivityInfo* activity) { return createEx(activity, nullptr); }
    // On a piece of its owner's layout.
    static SignInTab* createEx(const ActivityInfo* activity, Node* root) {
        return createObject<SignInTab>(activity, root);
    }
    using ActivityTab::init;
    bool init(const ActivityInfo* activity) override { return init(activity, nullptr); }
    bool init(const ActivityInfo* activity, Node* root);

private:
    // The chest of this index plays its opening; -1 for none.
    void _refreshRewardNode(int opened);
    void onBagClicked(int index);

    // Held: a reply may come when the window that lent it has gone.
    RefPtr<Node> m_root;
    std::optional<SignInCalendar> m_calendar;
    Node* m_rewardInfo = nullptr;
    std::vector<RewardChest> m_chests;
};

}  // namespace Orvanta
