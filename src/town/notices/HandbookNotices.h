#pragma once

#include <map>
#include <set>
#include <string>

#include "config/GameTypes.h"

namespace Orvanta {

class NoticeRegistry;

// The red dots of those whom the player's fragments can recruit or give another star.
class HandbookNotices {
public:
    void updateAll(NoticeRegistry& dots);
    void update(NoticeRegistry& dots, const std::string& fragmentId, int count);

    bool hasCharacterDot(const std::string& characterId) const;
    bool canRecruit(const std::string& characterId) const { return m_recruitableIds.contains(characterId); }

private:
    void applyRule(NoticeRegistry& dots, const std::string& fragmentId, int count);
    void checkShowHandBookNotices(NoticeRegistry& dots) const;

    // Who has a dot, and what it is.
    std::map<std::string, ItemType> m_dotted;
    std::set<std::string> m_recruitableIds;
};

}  // namespace Orvanta
