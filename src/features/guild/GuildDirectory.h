#pragma once

#include <map>
#include <string>
#include <vector>

#include "record/types/GuildMiniData.h"

namespace Orvanta {

// The other guilds that the player has seen: the ranking so far, and what searches have found.
class GuildDirectory {
public:
    using Guilds = std::vector<GuildMiniData>;

    const Guilds& getRankList() const { return m_rankList; }
    void clearRankList() { m_rankList.clear(); }
    // A guild of an earlier page keeps its place.
    void addRankPage(const Guilds& page);

    // Empty when the name has to be asked for.
    Guilds getFound(const std::string& name) const;
    void beginSearch(const std::string& name);
    void setFound(const std::string& name, const Guilds& guilds) { m_searches[name] = guilds; }
    void dropSearch(const std::string& name) { m_searches.erase(name); }

    void markRequested(const std::string& guildName);

private:
    Guilds m_rankList;
    std::map<std::string, Guilds> m_searches;
};

}  // namespace Orvanta
