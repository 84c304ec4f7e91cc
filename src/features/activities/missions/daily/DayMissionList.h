#pragma once

#include <functional>

#include "features/activities/missions/MissionList.h"

namespace Orvanta {

// The day's missions that the player can do.
class DayMissionList : public MissionList {
public:
    static constexpr char kRowFile[] = "UI/DayMission/DayMissionItemTabNode.csb";

    DayMissionList(ListView& view, std::function<void()> onClaimed)
        : MissionList(view, kRowFile), m_claimedCallback(std::move(onClaimed)) {}

    // Uploads what the server doesn't know yet, too.
    void refresh();

private:
    Mission* findMission(const MissionKey& key) const override;
    void prepareRow(MissionRow& row, Mission& mission) override;
    void onClaimedMission(const MissionKey& key, const std::vector<std::string>& rewards);

    std::function<void()> m_claimedCallback;
};

// Tells the analytics services of the money in the rewards of a mission or a chest.
void reportDayMissionRewards(const std::vector<std::string>& rewards);

}  // namespace Orvanta
