/*
 * Holds copies of other guilds in two places, a ranking built page by page and a cache of searches
 * by name, so markRequested has to update both.
 */
#include "features/guild/GuildDirectory.h"

#include "core/base/FindRecord.h"

namespace Orvanta {

void GuildDirectory::addRankPage(const Guilds& page) {
    const auto earlier = std::ssize(m_rankList);
    for (const GuildMiniData& guild : page) {
        // Taken anew each time because push_back may move the elements. The search ends at the
        // earlier pages: twenty guilds and a page of twenty with two known ones make 38.
        const auto end = m_rankList.begin() + earlier;
        const auto known = std::ranges::find(m_rankList.begin(), end, guild.name, &GuildMiniData::name);
        if (known == end)
            m_rankList.push_back(guild);
        else
            *known = guild;
    }
}

GuildDirectory::Guilds GuildDirectory::getFound(const std::string& name) const {
    const Guilds* found = findRecord(m_searches, name);
    return found ? *found : Guilds();
}

void GuildDirectory::beginSearch(const std::string& name) {
    constexpr std::size_t kKeptSearches = 16;
    // The map is sorted by name, so the first name in that order goes, not the oldest search.
    if (m_searches.size() > kKeptSearches) m_searches.erase(m_searches.begin());
    m_searches[name].clear();
}

void GuildDirectory::markRequested(const std::string& guildName) {
    const auto ranked = std::ranges::find(m_rankList, guildName, &GuildMiniData::name);
    if (ranked != m_rankList.end()) ranked->req = "1";
    for (auto& [name, guilds] : m_searches) {
        for (GuildMiniData& guild : guilds)
            if (guild.name == guildName) guild.req = "1";
    }
}

}  // namespace Orvanta
