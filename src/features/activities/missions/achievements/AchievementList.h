#pragma once

#include <functional>

#include "features/activities/missions/MissionList.h"

namespace engine {
class Label;
}

namespace Orvanta {

// The achievements that show, with their count and points: the content of their window and of their tab.
class AchievementList : public MissionList {
public:
    enum class Host { window, tab };

    // `root` has "itemList" and the two labels in "LeftNode".
    AchievementList(Node& root, Host host);

    // Uploads what the server doesn't know yet, too.
    void refresh();

    // Before the list takes in a claim.
    std::function<void()> m_claimedCallback;

private:
    Mission* findMission(const MissionKey& key) const override;
    void prepareRow(MissionRow& row, Mission& mission) override;
    std::vector<Mission*> collect();
    void showCounts();
    void takeClaim(const MissionKey& key, const std::vector<std::string>& rewards);

    const Host m_host;
    Label* m_doneLabel = nullptr;
    Label* m_pointLabel = nullptr;
    int m_doneCount = 0;
    int m_totalCount = 0;
};

}  // namespace Orvanta
