#pragma once

#include <map>
#include <string>

#include "core/base/Singleton.h"

namespace Orvanta {

// Which reminders the player has turned off, until the game ends.
class NoNoticeAgainModel : public Singleton<NoNoticeAgainModel> {
public:
    bool isNotice(const std::string& key) const {
        const auto choice = m_choices.find(key);
        return choice == m_choices.end() || choice->second;
    }
    void setNotice(const std::string& key, bool isWanted) { m_choices[key] = isWanted; }

private:
    std::map<std::string, bool> m_choices;
};

}  // namespace Orvanta
