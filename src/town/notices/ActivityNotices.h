#pragma once

#include <map>
#include <set>
#include <string>

namespace Orvanta {

class NoticeRegistry;
enum class ActivityType : int;
struct ActivityInfo;

// The red dots of the activities: something to claim, or a preview that the player has not opened.
class ActivityNotices {
public:
    // In the activity window; the others have buttons of their own, or none.
    static bool isListed(const ActivityInfo& activity);

    void updateAll(NoticeRegistry& dots);
    void update(NoticeRegistry& dots, const std::string& name);
    // Those that have begun or ended since, such as a meal or a day's sign-in.
    void updateByClock(NoticeRegistry& dots);
    void markTrailerSeen(const std::string& name) { m_seenTrailers.insert(name); }

    // Dots that are counted by hand, under keys of their own.
    void complete(NoticeRegistry& dots, const std::string& name);
    void claim(NoticeRegistry& dots, const std::string& name);

private:
    bool isOn(const std::string& name, const ActivityInfo& activity) const;

    std::set<std::string> m_dottedNames;
    // As they were last worked out, listed or not.
    std::map<std::string, bool> m_states;
    std::set<std::string> m_seenTrailers;
    int m_completedCount = 0;
};

}  // namespace Orvanta
