#pragma once

#include <functional>
#include <map>
#include <string>

#include "record/types/Mission.h"

namespace Orvanta {

// Brings the progress of the day's missions to the server. What it hasn't acknowledged goes up again with the
// next change.
class DayMissionUploads {
public:
    void upload(const std::function<void(bool)>& done);
    void clear() { m_missions.clear(); }

private:
    using Missions = std::map<std::string, Mission>;

    void addChanges();
    void removeSent(const Missions& sent);
    void tellFailure(const std::function<void(bool)>& done);

    Missions m_missions;
    // Whose progress it is.
    std::string m_recordId;
    int m_failures = 0;
};

}  // namespace Orvanta
