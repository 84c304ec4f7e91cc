#include "features/guild/join/GuildViewUI.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/lists/ListRows.h"
#include "core/text/EmojiFilter.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/actions/Actions.h"
#include "engine/ui/ListView.h"
#include "engine/ui/TextField.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/join/GuildCreateUI.h"
#include "features/guild/join/GuildViewTab.h"
#include "player/notices/RecordViews.h"

namespace Orvanta {

namespace {

// It follows what its manager hears: some guild may have taken the player in.
const FollowsRecord<GuildViewUI> kStays([](GuildViewUI&) {});

GuildMgr& guild() {
    return *GuildMgr::getInstance();
}

}  // namespace

bool GuildViewUI::init() {
    const bool isBuilt =
        initWithLayout("UI/GuildUI/GangHomeLayer.csb",
                       {
                           bind("content-listview", m_list),
                           bind("query-textfield", m_query),
                           bind("wait-sprite", m_waitSprite),
                           labelledButton("create-bwl", "LC_CRETE_GUILD", ButtonWithLabel::ColorType::red,
                                          [this] { onCreateBtnClicked(); }),
                           onTap("query-bwl", [this] { onQueryBtnClicked(); }),
                           onTap("close-btn", [this] { closeIfOnTop(); }),
                       });
    if (!isBuilt) return false;
    if (m_rootNode->getChildByName("mag-btn"))
        bindChildren(m_rootNode, {onTap("mag-btn", [this] { m_query->attach(); })});
    m_query->setFontName(TTFLabelHelper::getFontname());
    m_query->setPlaceHolder(localized("input name"));
    appendFixedEmojiListener(m_query);
    m_waitSprite->runAction(actions::repeatForever(actions::rotateBy(1, 360)));
    m_waitSprite->setVisible(false);
    refreshCountLabel();
    snapToRows(*m_list);
    return true;
}

void GuildViewUI::onEnter() {
    constexpr int kFirstGuilds = 15;
    ObservesGuild<ModuleUI>::onEnter();
    // Some may have answered the player's requests since the last time.
    guild().forgetOtherGuilds();
    beginWaiting(Content::ranking);
    guild().queryGlobalRank(kFirstGuilds);
}

void GuildViewUI::refreshCountLabel() {
    const int count = guild().m_sentRequestCount;
    bindChildren(m_rootNode,
                 {showText("count-label", localized(count < 1 ? "id_red_ci_%d_%d" : "id_green_ci_%d_%d",
                                                    count, GuildMgr::kMostJoinRequests))});
}

void GuildViewUI::syncRankData() {
    const std::vector<GuildMiniData>& ranking = guild().getGlobalRankList();
    for (int place = m_list->getItemCount(); place < std::ssize(ranking); ++place) addRow(ranking[place]);
}

void GuildViewUI::onQueryBtnClicked() {
    if (!m_isReady) return;
    const std::string name = m_query->getString();
    beginWaiting(name.empty() ? Content::ranking : Content::search);
    guild().queryByName(name);
}

void GuildViewUI::onCreateBtnClicked() {
    if (m_isReady) addModuleUI(GuildCreateUI::create());
}

void GuildViewUI::OBS_OnGetMyGuildInfo(bool isOk, bool isInGuild, Text error) {
    if (!isOk) return showGuildNotice(error);
    if (isInGuild) return closeWindow();
    // It comes with each new record: what the player has searched for, or scrolled to, stays.
    refreshCountLabel();
}

void GuildViewUI::OBS_OnQueryGlobalRank(bool isOk, Text error) {
    if (!isOk) showGuildNotice(error);
    // A late page has no place among what a search has found.
    if (m_content != Content::ranking) return;
    endWaiting();
    syncRankData();
}

void GuildViewUI::OBS_OnQueryByName(bool isOk, Text error, const std::vector<GuildMiniData>& guilds) {
    endWaiting();
    if (!isOk) return showGuildNotice(error);
    m_content = Content::search;
    clearRows();
    for (const GuildMiniData& found : guilds) addRow(found);
    if (guilds.empty()) showGuildNotice("id_havent_find_guild");
}

void GuildViewUI::OBS_OnRequestJoinGuild(bool isOk, Text guildName, Text error) {
    if (GuildViewTab** row = findRecord(m_rows, guildName)) (*row)->onRequestJoinResult(isOk);
    if (!isOk) showGuildNotice(error);
    refreshCountLabel();
}

void GuildViewUI::OBS_OnCreateGuild(bool isOk, Text error) {
    if (!isOk) {
        audio_utils::playUISound("duo_fail");
        return showGuildNotice(error);
    }
    if (!isOnTop()) return;
    popWindowAtOnceWithoutReInit();
    showGuildCreateSuccessUI();
}

void GuildViewUI::beginWaiting(Content content) {
    m_content = content;
    m_isReady = false;
    m_waitSprite->setVisible(true);
    clearRows();
}

void GuildViewUI::endWaiting() {
    m_isReady = true;
    m_waitSprite->setVisible(false);
}

void GuildViewUI::clearRows() {
    m_rows.clear();
    m_list->removeAllItems();
}

void GuildViewUI::addRow(const GuildMiniData& data) {
    GuildViewTab* row = GuildViewTab::create();
    if (!row) return;
    row->setData(data);
    m_list->pushBackCustomItem(m_rows[data.name] = row);
}

}  // namespace Orvanta
