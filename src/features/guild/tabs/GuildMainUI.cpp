/*
 * Runs a window of seven tabs, of which one is shown at a time, from the table m_tabs that
 * GuildTab indexes. init stores a factory and a button for each tab; switchTab builds the tab's
 * node when it is first needed, hides the others and calls onSwitchTo. m_shownTab stops a switch
 * to the tab already shown, and is emptied while fresh guild data replaces the tabs. Leaving the
 * guild closes the window.
 */
#include "features/guild/tabs/GuildMainUI.h"

#include "app/platform/analytics/PageEvents.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/windows/showGotoHint.h"
#include "engine/ui/Button.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/members/GuildMemberTab.h"
#include "features/guild/tabs/GuildBuildingTab.h"
#include "features/guild/tabs/GuildDonateTab.h"
#include "features/guild/tabs/GuildHangupTab.h"
#include "features/guild/tabs/GuildInfoTab.h"
#include "player/notices/RecordViews.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

// These two show nothing, and their buttons are hidden.
class GuildPvpTab : public GuildMainTabFrame {
public:
    static GuildPvpTab* create() { return createObject<GuildPvpTab>(); }
};

class GuildPveTab : public GuildMainTabFrame {
public:
    static GuildPveTab* create() { return createObject<GuildPveTab>(); }
};

// The create methods return different pointer types. This gives them one signature, so that m_tabs
// can hold them as plain function pointers.
template <class Tab>
GuildMainTabFrame* createTab() {
    return Tab::create();
}

// It follows what its manager hears of the guild.
const FollowsRecord<GuildMainUI> kStays([](GuildMainUI&) {});

}  // namespace

bool GuildMainUI::init() {
    if (!initWithLayout("UI/GuildUI/GangBuildAttLayer.csb",
                        {bind("attach-node", m_attachNode), bind("close-btn", m_closeBtn),
                         onTap("close-btn", [this] { close(); })}))
        return false;
    bindTab(GuildTab::info, createTab<GuildInfoTab>);
    bindTab(GuildTab::members, createTab<GuildMemberTab>);
    bindTab(GuildTab::buildings, createTab<GuildBuildingTab>);
    bindTab(GuildTab::donations, createTab<GuildDonateTab>);
    bindTab(GuildTab::hangup, createTab<GuildHangupTab>);
    bindTab(GuildTab::pvp, createTab<GuildPvpTab>);
    bindTab(GuildTab::pve, createTab<GuildPveTab>);
    // This comes last, as it needs the factory that bindTab stores and the attach node from the
    // layout.
    switchTab(GuildTab::info);
    return true;
}

void GuildMainUI::bindTab(GuildTab tab, GuildMainTabFrame* (*create)()) {
    GuildMainTabData& entry = m_tabs[static_cast<std::size_t>(tab)];
    // The layout numbers its buttons from 1: info, which is 0, has "1-btn" and pve, which is 6,
    // has "7-btn".
    const std::string name = std::to_string(static_cast<int>(tab) + 1) + "-btn";
    const auto open = [this, tab] {
        audio_utils::playUISound("click");
        switchTab(tab);
    };
    entry.create = create;
    bindChildren(m_rootNode, {bind(name, entry.button), onTap(name, open)});
    // Tabs 0 to 4 keep their buttons; pvp and pve, 5 and 6, have theirs hidden.
    if (entry.button) entry.button->setVisible(tab < GuildTab::pvp);
}

void GuildMainUI::onEnter() {
    ObservesGuild<ModuleUI>::onEnter();
    NoticeManager::getInstance()->updateGuildNotice();
}

void GuildMainUI::registerNeedToGuideNode() {
    if (m_parentGuideHelper)
        m_parentGuideHelper->registerNodeToGuideMap(m_closeBtn, "guide_guildClose", "guildClose");
}

void GuildMainUI::switchTab(GuildTab tab) {
    // The new tab is noted and compared with the former one in one step. An empty m_shownTab
    // equals no tab, so the first switch goes through.
    if (std::exchange(m_shownTab, tab) == tab) return;
    GuildMainTabData& entry = m_tabs.at(static_cast<std::size_t>(tab));
    // A tab that isn't built yet has no node to show here, but its button is marked all the same.
    markShown(entry);
    if (!entry.node) {
        entry.node = entry.create();
        if (!entry.node) return;
        // The owner is set before the node is added and onSwitchTo runs, so that both find it in
        // place.
        entry.node->m_owner = this;
        m_attachNode->addChild(entry.node);
    }
    entry.node->onSwitchTo();
    logEnterGuildTabPage(static_cast<int>(tab));
}

// Entries are told apart by address, so the argument must be an element of m_tabs; a copy would
// match none and hide every tab.
void GuildMainUI::markShown(const GuildMainTabData& shown) {
    for (const GuildMainTabData& entry : m_tabs) {
        const bool isShown = &entry == &shown;
        if (entry.node) entry.node->setVisible(isShown);
        if (!entry.button) continue;
        entry.button->loadTextureNormal(isShown ? "UI/GuildUI/kuangliangA.png" : "UI/GuildUI/kuanganA.png");
        entry.button->setLocalZOrder(isShown ? 1 : 0);
    }
}

ModuleUI* GuildMainUI::showNotEnoughGuildCoinUI(int unlockLevel) {
    // The reference keeps this window alive for as long as the hint may still call back.
    const auto goToDonations = [window = RefPtr(this)] {
        // The hint is on top and has to go before the tab behind it changes.
        popWindowAtOnce();
        window->switchTab(GuildTab::donations);
    };
    const bool needsLevel = unlockLevel > 0;
    ModuleUI* hint = showGotoHint("UI/ReverseLinkRes/GuildGoToDonateLayer.csb",
                                  needsLevel ? localized("id_gd_not_enough_lev") : "", goToDonations);
    if (!hint || !needsLevel) return hint;
    const int level = GuildMgr::getInstance()->m_guildData.level;
    // Both levels are stored from 0 and shown one higher: guild level 2 and an unlock level of 4
    // read as 3 and 5.
    bindChildren(hint->getChildren().front(),
                 {showText("rate-richlabel",
                           localized("id_need_gd_lev_%d_%d", clampedSum(level, 1), unlockLevel + 1))});
    return hint;
}

void GuildMainUI::OBS_OnGetMyGuildInfo(bool isOk, bool isInGuild, Text) {
    if (!isOk) return;
    if (!isInGuild) return closeWindow();
    // Emptying m_shownTab lets the switchTab below go through even for the same tab, which is how
    // the shown tab gets built again. If the tab can follow the news itself, m_shownTab is
    // restored and that switchTab does nothing.
    const GuildTab shown = std::exchange(m_shownTab, std::nullopt).value_or(GuildTab::info);
    for (GuildMainTabData& entry : m_tabs) {
        // Only the shown tab may keep its node. The others are removed, even if they could follow,
        // and are built when next opened. Their pointers are cleared first, so that none is left
        // to a removed node.
        if (&entry == &m_tabs[static_cast<std::size_t>(shown)] && entry.node && entry.node->followGuild())
            m_shownTab = shown;
        else if (Node* former = std::exchange(entry.node, nullptr))
            former->removeFromParent();
    }
    switchTab(shown);
}

void GuildMainUI::OBS_OnExitGuild(bool isOk, Text error) {
    isOk ? closeIfOnTop() : showGuildNotice(error);
}

void GuildMainUI::close() {
    // A tap while another window lies above neither closes this one nor ends the guide's step.
    if (!isOnTop()) return;
    closeWindow();
    if (m_parentGuideHelper) m_parentGuideHelper->finishGuideStep();
}

}  // namespace Orvanta
