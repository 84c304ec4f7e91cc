#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/layout/OVUIProtocol.h"
#include "engine/scene/Node.h"

namespace Orvanta {

struct Mission;

// What finds a mission again: the type of an achievement, the id of a daily one.
struct MissionKey {
    static MissionKey of(const Mission& mission);
    bool operator==(const MissionKey&) const = default;

    int type = -1;
    std::string id;
};

// Base of the rows of achievements and daily missions. Lists use a row again for another mission.
class MissionRow : public Node, public OVUIProtocol {
public:
    using ClaimedCallback = std::function<void(MissionRow* row, const std::vector<std::string>& rewards)>;

    virtual void setMission(Mission* mission, bool hasGot);
    const MissionKey& getMissionKey() const { return m_key; }
    bool getHasGot() const { return m_hasGot; }
    // Changes nothing that shows.
    void setHasGot(bool hasGot) { m_hasGot = hasGot; }

    // A claim calls the one that was set at its tap: the row may show another mission by then.
    ClaimedCallback m_claimedCallback;

private:
    MissionKey m_key;
    bool m_hasGot = false;
};

}  // namespace Orvanta
