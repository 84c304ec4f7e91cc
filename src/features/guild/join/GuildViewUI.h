#pragma once

#include <map>
#include <string>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "features/guild/ObservesGuild.h"

namespace engine {
class ListView;
class TextField;
}  // namespace engine

namespace Orvanta {

class GuildViewTab;

// For a player without a guild: the ranking, a search by name, and the way to found one.
class GuildViewUI : public ObservesGuild<ModuleUI>, public GuideHelper {
public:
    static GuildViewUI* create() { return createObject<GuildViewUI>(); }

    bool init() override;
    void onEnter() override;
    void refreshCountLabel();
    // Adds the guilds of the ranking that have no row yet.
    void syncRankData();
    void onQueryBtnClicked();
    void onCreateBtnClicked();

    void OBS_OnGetMyGuildInfo(bool isOk, bool isInGuild, Text error) override;
    void OBS_OnQueryGlobalRank(bool isOk, Text error) override;
    void OBS_OnQueryByName(bool isOk, Text error, const std::vector<GuildMiniData>& guilds) override;
    void OBS_OnRequestJoinGuild(bool isOk, Text guildName, Text error) override;
    void OBS_OnCreateGuild(bool isOk, Text error) override;

private:
    enum class Content { ranking, search };

    void beginWaiting(Content content);
    void endWaiting();
    void clearRows();
    void addRow(const GuildMiniData& guild);

    ListView* m_list = nullptr;
    TextField* m_query = nullptr;
    Node* m_waitSprite = nullptr;
    // By the guild's name.
    std::map<std::string, GuildViewTab*> m_rows;
    Content m_content = Content::ranking;
    // For a search or a foundation.
    bool m_isReady = false;
};

}  // namespace Orvanta
